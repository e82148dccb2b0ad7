export default [
  {
    id: 600101,
    show_item: [
      [100102, 1],
      [200102, 20],
      [200104, 5],
    ],
    show_gene: [[41001, 1, 1, 1]],
  },
] satisfies Tables['cfg_drop'][];
