const headquarters = '曙光城指挥部';

/** "#" stands for what the letter itself brings. */
export default [
  {
    id: 1,
    fromname: headquarters,
    title: '欢迎来到曙光城',
    content:
      '#，你好！\n城墙外的世界仍然危险，但从今天起你不再孤身一人。后勤处为你准备了一份见面礼，请查收。\n愿曙光与你同在。',
  },
] satisfies Tables['cfg_mail'][];
