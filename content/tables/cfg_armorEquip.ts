export default [
  {
    id: 300301,
    item_type: 1,
    rank: 1,
    type: [1000],
    attribute: [
      [11001, 350],
      [11012, 18],
    ],
    need_num: 3,
    score: 120,
  },
] satisfies Tables['cfg_armorEquip'][];
