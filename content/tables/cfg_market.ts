export default [
  { id: 1, name: '礼包商店', uiview: 390902 },
  { id: 2, name: '道具商店', uiview: 390905 },
  // `uiview` is where players can earn genes by playing.
  { id: 3, name: '基因商店', uiview: 391101 },
] satisfies Tables['cfg_market'][];
