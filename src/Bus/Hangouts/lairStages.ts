import { showRewards } from '#src/Bus/Common/rewardCells';
import { EngineUtil } from '#src/ui/EngineUtil';

export type Stage = Tables['cfg_instanceZombie'];

/** Emitted when the player leaves a stage's result. The argument is whether the stage was won. */
export const ON_Hangout_BATTLE_END = 'ON_Hangout_BATTLE_END';

declare global {
  interface GameEvents {
    [ON_Hangout_BATTLE_END]: [isWon: boolean];
  }
}

const MOST_REWARDS = 5;

export const stageRow = (id: number): Stage | undefined => m.st.table.cfg_instanceZombie.row(id);

export const stageName = ({ name, instance_lv }: Stage): string => `${name}${instance_lv}关`;

export const colored = (words: string, color: string): string => `<span style="color:${color}">${words}</span>`;

/** Fills a list with the stage's rewards and fits its width to them. */
export function showStageRewards(list: Parameters<typeof showRewards>[0], { award_drop_id = [] }: Stage): void {
  const items = m.st.getDetailAllItems(award_drop_id[0] ?? 0);
  showRewards(
    list,
    items.map(({ id, num }) => [id, num]),
  );
  EngineUtil.resetListWidth(items.length, list, MOST_REWARDS);
}
