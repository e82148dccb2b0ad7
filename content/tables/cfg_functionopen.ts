/** Five heroes of level 999: nobody has them. */
const never = [5, 999] as const;

export default [
  { id: 380001, name: '敬请期待', lvl_num: never },
  { id: 380101, name: '野外', lvl_num: never, open_des: '走出城墙，清剿辐射丛林' },
] satisfies Tables['cfg_functionopen'][];
