/**
 * Holds the texts of the system mails, which are chosen by id, so the order of rows does not
 * matter. Mail 147 takes two parameters, the day before the rank; 71 has its "#" in the title, and
 * 72 and 73 have none. The activation codes in mails 1 and 72 are plain text and must match the
 * codes that the game accepts.
 */
const headquarters = '曙光城指挥部';

/** "#" is replaced by the mail's parameters. */
export default [
  {
    id: 1,
    fromname: headquarters,
    title: '欢迎来到曙光城',
    content:
      '#，你好！\n城墙外的世界仍然危险，但从今天起你不再孤身一人。后勤处为你准备了一份见面礼，请查收。\n对了，城防广播说福利页的激活码“DAWN666”还能换到一箱补给。\n愿曙光与你同在。',
  },
  {
    id: 45,
    fromname: '竞技场',
    title: '赛季奖励',
    content: '本赛季已经结束，你的最终排名是第#名。\n这是属于你的荣誉，下个赛季再会。',
  },
  {
    id: 46,
    fromname: '积分竞技',
    title: '每日排名奖励',
    content: '今天凌晨你在积分榜上位列第#名，奖励已随信送达。',
  },
  {
    id: 147,
    fromname: headquarters,
    title: '领地征服奖励',
    content: '领地征服榜第#日的结算已经完成，你位列第#名。\n曙光城记得每一寸夺回来的土地。',
  },
  {
    id: 47,
    fromname: '巅峰对决',
    title: '本服赛季奖励',
    content: '本赛季的巅峰对决已经落幕，你在本服位列第#名。\n奖励随信送达，下个赛季再战。',
  },
  {
    id: 48,
    fromname: '巅峰对决',
    title: '跨服赛季奖励',
    content: '本赛季的巅峰对决已经落幕，你在所有服务器中位列第#名。\n奖励随信送达，下个赛季再战。',
  },
  {
    id: 71,
    fromname: headquarters,
    title: '#奖励',
    content: '你还有一份补给没有领取，后勤处把它随信寄来了。\n趁新鲜打开吧，罐头还是刚开的好吃。',
  },
  {
    id: 72,
    fromname: headquarters,
    title: '激活码礼包',
    content:
      '激活码核对无误，补给已随信送达。\n广播站的值班员让我转告：他接下来要念的激活码是“FIRSTLIGHT”，这次会念得慢一点。',
  },
  {
    id: 73,
    fromname: headquarters,
    title: '激活码礼包',
    content: '激活码核对无误，补给已随信送达。\n广播站的值班员说，他手里的激活码都念完了。',
  },
] satisfies Tables['cfg_mail'][];
