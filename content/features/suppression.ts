import { stageCount } from '#content/maps/mainLine';

/**
 * Chapter bosses that deal more damage to weaker heroes and take less from them, by stage from 1. A threshold lies
 * below what a typical hero has there. The second number is millionths for each missing level or point of power.
 */
export const suppression: Readonly<
  Record<number, { readonly text: string; readonly columns: Partial<Tables['cfg_monster']> }>
> = {
  34: { text: '压制40级以下的英雄。', columns: { lvl_press: [40, 2000] } },
  [stageCount]: { text: '压制战力低于2万的英雄。', columns: { combat_press: [20_000, 5] } },
};
