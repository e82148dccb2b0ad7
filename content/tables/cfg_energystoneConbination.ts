export default [
  {
    id: 1,
    type: 1,
    rare: 3,
    energystone_id: [300101, 300102],
    num_1: 1,
    attribute_1: [[11009, 15]],
    num_2: 2,
    attribute_2: [
      [11009, 40],
      [12019, 200],
    ],
    name: '焚城',
  },
] satisfies Tables['cfg_energystoneConbination'][];
