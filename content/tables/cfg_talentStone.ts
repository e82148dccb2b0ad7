export default [
  {
    id: 300201,
    stone_type: 1,
    stone_name: '先锋天赋石',
    quality: 3,
    stone_detail: '冲锋在前者的战斗本能。',
    attributes: [
      [11009, 45],
      [12003, 150],
    ],
    decompose: [5, 20],
  },
] satisfies Tables['cfg_talentStone'][];
