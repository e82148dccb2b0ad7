/**
 * Three texts that tell what first place, second place and mere participation in the training
 * earn.
 */
export default [
  { id: 12, txt: '第一名获得三倍物资、稀有道具和全部基因' },
  { id: 13, txt: '第二名获得双倍物资和一枚基因' },
  { id: 14, txt: '参与训练即可获得一份物资' },
] satisfies Tables['cfg_texts'][];
