export default [
  { id: 1, name: '礼包商店', uiview: 390902 },
  { id: 2, name: '道具商店', uiview: 390905 },
  // Where its visitors earn genes themselves.
  { id: 3, name: '基因商店', uiview: 391102 },
] satisfies Tables['cfg_market'][];
