const icon = (name: string) => `uiRes/main-view/icon_sys_${name}.png`;
const NAMED_ONLY = 2;

/** The stage that the player is at when something opens, told at the end of the stages before. */
const notices: readonly (readonly [stage: number, name: string, icon: string])[] = [
  [200004, '自动分解', 'zhuangbeiqianghua'],
  [200006, '第2名英雄', 'juese'],
  [200021, '第3名英雄', 'juese'],
];

export default notices.map(([instanceplot, unlock_detail, name], index) => ({
  id: index + 1,
  instanceplot,
  type: NAMED_ONLY,
  unlock_detail,
  icon: icon(name),
})) satisfies Tables['cfg_advanceNotice'][];
