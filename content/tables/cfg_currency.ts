/**
 * Lists the currencies with their icon, name and the numbers of where to get them. In each row
 * type repeats id. Gold is 2 here and also in the costs of cfg_genelv.ts, so a renumbering has to
 * cover both.
 */
export default [
  { id: 1, type: 1, src: 'uiRes/common2/icon_diamond.png', explain: '钻石', get_currency: [391002] },
  { id: 2, type: 2, src: 'uiRes/common2/coin.png', explain: '金币', get_currency: [390201, 391002] },
  { id: 3, type: 3, src: 'uiRes/arena/icon_arena_01.png', explain: '荣誉币', get_currency: [392601] },
  { id: 4, type: 4, src: 'uiRes/main-view/icon_sys_zongmengongxian.png', explain: '兵团贡献', get_currency: [391901] },
  {
    id: 5,
    type: 5,
    src: 'uiRes/main-view/icon_expedition_currency.png',
    explain: '天赋碎片',
    get_currency: [401001, 390905],
  },
  { id: 6, type: 6, src: 'uiRes/headicon/icon_achievement_point.png', explain: '成就点', get_currency: [392701] },
  { id: 7, type: 7, src: 'uiRes/common1/icon_water.png', explain: '纯水', get_currency: [390905] },
] satisfies Tables['cfg_currency'][];
