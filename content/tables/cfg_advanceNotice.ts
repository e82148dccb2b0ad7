import { CHEST_STAGES, stageId } from '#content/maps/mainLine';

const icon = (name: string) => `uiRes/main-view/icon_sys_${name}.png`;
const NAMED_ONLY = 2;

/** The stage that the player is at when something opens, told at the end of the stages before. */
const notices: readonly (readonly [stage: number, name: string, icon: string])[] = [
  [200004, '自动分解', 'zhuangbeiqianghua'],
  ...[0, 1, 2, 3].map(
    (chapter) => [stageId(chapter, CHEST_STAGES[0]!) + 1, `第${chapter + 2}名英雄`, 'juese'] as const,
  ),
];

export default notices.map(([instanceplot, unlock_detail, name], index) => ({
  id: index + 1,
  instanceplot,
  type: NAMED_ONLY,
  unlock_detail,
  icon: icon(name),
})) satisfies Tables['cfg_advanceNotice'][];
