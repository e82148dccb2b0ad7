export default [
  {
    id: 1001,
    type: 1000,
    type_lv: 1,
    name: '疾行',
    icon: 'uiRes/headicon/suit_jixing.png',
    item_num: 2,
    attribute: [[12001, 200]],
    score: 80,
  },
] satisfies Tables['cfg_armorSuit'][];
