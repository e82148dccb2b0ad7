/** A whole team of the highest level: nobody has it yet. */
const never = [5, 100] as const;

export default [
  { id: 380001, name: '敬请期待', lvl_num: never },
  { id: 380101, name: '野外', lvl_num: never, open_des: '走出城墙，清剿辐射丛林' },
] satisfies Tables['cfg_functionopen'][];
