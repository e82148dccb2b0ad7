export default [
  { id: 2, lvl_num: 5 },
  { id: 3, lvl_num: 20 },
  { id: 4, lvl_num: 50 },
  { id: 5, lvl_num: 100 },
] satisfies Tables['cfg_roleunlock'][];
