const part = { helmet: 2, clothes: 3, weapon: 6 };
const attribute = { hp: 11001, attack: 11009, defence: 11012, crit: 12019, luck: 12015, attackRate: 12003 };

export default [
  {
    id: 100101,
    name: '民兵护甲',
    rare: 1,
    parts: part.clothes,
    melting: 5,
    equip_lvl: 1,
    base_attribute: [
      [attribute.hp, 200],
      [attribute.defence, 15],
    ],
  },
  {
    id: 100102,
    name: '猎虫步枪',
    rare: 2,
    parts: part.weapon,
    melting: 12,
    equip_lvl: 1,
    base_attribute: [[attribute.attack, 40]],
    high_num: 1,
    high_attribute: [
      [attribute.crit, 200],
      [attribute.luck, 200],
    ],
  },
  {
    id: 100103,
    name: '曙光头盔',
    rare: 3,
    parts: part.helmet,
    melting: 30,
    equip_lvl: 5,
    base_attribute: [
      [attribute.hp, 450],
      [attribute.defence, 22],
    ],
    high_num: 2,
    high_attribute: [
      [attribute.crit, 300],
      [attribute.luck, 300],
      [attribute.attackRate, 200],
    ],
  },
] satisfies Tables['cfg_itemequip'][];
