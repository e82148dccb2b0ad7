const line = { main: 1 };
const guide = { goToNpc: 2 };
const city = 390101;

/** Talk to somebody in the city. */
const talk = (npc: number) => ({
  mis_line: line.main,
  target1_type: 1,
  progress_detection: [1],
  guide_type: [guide.goToNpc],
  guide_parameter: [[city, npc]],
});

export default [
  {
    mis_id: 310001,
    mis_name: '初到曙光城',
    mis_introduction: '你从休眠舱中醒来，城市的灯还亮着。',
    mis_goal: '与指挥官林岚交谈',
    mis_dialog:
      '你醒了？比医生预计的早了三天。;[P]这里是……哪里？;曙光城，人类最后的几盏灯之一。城墙外就是辐射丛林。;[P]我能做些什么？;先熟悉一下城市，老莫博士想看看你的基因。',
    next_mis: [310002],
    ...talk(44101),
    award_gold: [[2, 100]],
    award_exp: 100,
  },
  {
    mis_id: 310002,
    mis_name: '沉睡的基因',
    mis_introduction: '每个幸存者的血液里都有辐射留下的礼物。',
    mis_goal: '找基因博士老莫检查身体',
    mis_dialog:
      '别动，针头很细……好了。;[P]结果怎么样？;有意思，你的基因还在生长。它会随着战斗慢慢觉醒。;[P]听起来不像好消息。;在这个时代，这就是最好的消息。去找阿铁领一副装甲吧。',
    next_mis: [310003],
    ...talk(44102),
    award_gold: [[2, 200]],
    award_exp: 200,
  },
  {
    mis_id: 310003,
    mis_name: '第一副装甲',
    mis_introduction: '没有装甲的人，在丛林里活不过一个晚上。',
    mis_goal: '向机甲技师阿铁领取装甲',
    mis_dialog:
      '又是新面孔？站直了，我量一下肩宽。;[P]这副装甲……有点旧。;旧？它守过三次城，比你见过的辐射虫都多。;[P]那就拜托它了。;活着回来，记得把螺丝也带回来。',
    ...talk(44103),
    award_gold: [[2, 300]],
    award_item: [[100101, 1]],
    award_exp: 300,
  },
] satisfies Tables['cfg_mission'][];
