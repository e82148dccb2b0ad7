export default [
  {
    id: 41001,
    name: '岩甲基因',
    role_limit: 1,
    skill_id: [
      [10103, 0],
      [10103, 1],
    ],
    resolve_needs: 3,
    resolve_item: [200103, 5],
    match: [41002],
    sort: 1,
    icon: 'uiRes/headicon/gene_yanjia.png',
    dec: '让皮肤硬化如岩，提高防御。',
    show_gene: 1,
  },
  {
    id: 41002,
    name: '猎豹基因',
    resolve_needs: 3,
    resolve_item: [200103, 5],
    match: [41001],
    sort: 2,
    icon: 'uiRes/headicon/gene_liebao.png',
    dec: '肌肉纤维重新排列，行动更加敏捷。',
    show_gene: 1,
  },
] satisfies Tables['cfg_gene'][];
