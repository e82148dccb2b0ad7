const diamond = 1;

export default [
  {
    id: 1,
    type: 1,
    item: [[110191, 1]],
    original: [[diamond, 60]],
    discount: [[diamond, 30]],
    buy_explain: '守卫犬三天租期',
  },
] satisfies Tables['cfg_marketItemgene'][];
