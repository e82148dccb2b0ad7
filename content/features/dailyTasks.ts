/*
 * Turns one hand-written list of daily tasks into the rows of two config tables: a display row
 * with reward, points and hours, and a mission row with what to count and where to guide the
 * player. Both rows of a task are built from the same entry and meet through the mission id that
 * `missionOf` computes. A third table, the boxes for activity points, is written out separately.
 * Rewards throughout are pairs of an id and an amount.
 */
import { Deed } from '#src/config/deeds';
import type { Pair } from '#src/config/rows/Row';
import { trainingPermit } from './neutralBosses';

/** Daily tasks and their rewards. */

const [diamond, gold] = [1, 2];
/**
 * Ids for the first place of reward pairs. `warrant` and `comforts` occur in the activity boxes,
 * the others in the tasks.
 */
const item = {
  nano: 200102,
  potion: 200104,
  catalyst: 200153,
  alloy: 200151,
  ticket: 200142,
  tonic: 200145,
  warrant: 200144,
  comforts: 200115,
};
const icon = (name: string): string => `uiRes/main-view/icon_sys_${name}.png`;
const kind = { normal: 1, limited: 2 };

/**
 * The id must be unique, as the daily row and the mission are both keyed by it. `view`, `copy` and
 * `opens` are tested for truthiness when the rows are built, so a 0 would be dropped like a
 * missing value.
 */
interface Daily {
  /** Also the last digits of its mission id. */
  readonly id: number;
  readonly title: string;
  readonly goal: string;
  readonly story: string;
  /**
   * Tasks may share a deed: 4 and 13 both count `Deed.train` and differ in their hours, so a deed
   * does not identify a task.
   */
  readonly deed: number;
  /** How many times it must be done. */
  readonly count?: number;
  /**
   * Goes into the row as award and as limit, and a third time as the recovery cost if the task has
   * no hours.
   */
  readonly points: number;
  readonly award: readonly Pair[];
  readonly icon: string;
  /** Id in cfg_uiview. The next two fields are ids in cfg_instance and cfg_functionopen. */
  readonly view?: number;
  readonly copy?: number;
  readonly opens?: number;
  /** Local hours between which it counts. */
  readonly hours?: readonly [from: number, to: number];
}

/**
 * The order here is the order of the rows in both tables; ids need not ascend, as 44 and 45 stand
 * between 6 and 7. The points add up to 325, of which 45 belong to the three tasks with hours,
 * against 140 for the highest box.
 */
const daily: readonly Daily[] = [
  {
    id: 1,
    title: '每日登录',
    goal: '登录游戏',
    deed: Deed.logIn,
    points: 10,
    icon: 'zhucheng',
    opens: 381002,
    story: '城防队每天清晨点名，到了就有补给。',
    award: [
      [gold, 500],
      [item.nano, 2],
    ],
  },
  {
    id: 2,
    title: '每日签到',
    goal: '在福利中签到1次',
    deed: Deed.signIn,
    points: 10,
    icon: 'meiriqiandao',
    view: 391001,
    opens: 381001,
    story: '签到簿从不缺墨水，只缺名字。',
    award: [[gold, 500]],
  },
  {
    id: 3,
    title: '野外收获',
    goal: '领取2次挂机收益',
    deed: Deed.collect,
    count: 2,
    points: 10,
    icon: 'yewai',
    view: 390201,
    opens: 380101,
    story: '英雄们在城外忙了半天，别忘了把战利品搬回来。',
    award: [[item.potion, 1]],
  },
  {
    id: 4,
    title: '速战训练',
    goal: '完成1次速战训练',
    deed: Deed.train,
    points: 15,
    icon: 'suzhan',
    view: 391401,
    opens: 380904,
    story: '舱里练到腿软，舱外一眨眼的工夫。',
    award: [
      [item.potion, 1],
      [gold, 800],
    ],
  },
  {
    id: 5,
    title: '强化装备',
    goal: '强化3次装备部位',
    deed: Deed.strengthen,
    count: 3,
    points: 15,
    icon: 'zhuangbeiqianghua',
    view: 392001,
    opens: 382001,
    story: '锻造台的炉火不该熄灭。',
    award: [[item.alloy, 3]],
  },
  {
    id: 6,
    title: '个人首领',
    goal: '击败2次个人首领',
    deed: Deed.personalBoss,
    count: 2,
    points: 20,
    icon: 'gerenboss',
    view: 391102,
    copy: 3,
    opens: 380905,
    story: '每个序列都有自己的宿敌，今天也去见见它。',
    award: [
      [item.catalyst, 5],
      [gold, 1000],
    ],
  },
  {
    id: 44,
    title: '兵团首领',
    goal: '参与击败1次兵团首领',
    deed: Deed.guildBoss,
    points: 15,
    icon: 'gonghui',
    view: 391903,
    opens: 381708,
    story: '城墙破了一个口子，兵团的旗帜就插在那里。',
    award: [[item.alloy, 3]],
  },
  {
    id: 45,
    title: '篝火盛宴',
    goal: '在兵团营地用餐1次',
    deed: Deed.guildMeal,
    points: 10,
    icon: 'gonghui',
    view: 391906,
    opens: 381701,
    story: '阿铁放下扳手拿起汤勺，味道居然不错。',
    award: [[gold, 800]],
  },
  {
    id: 7,
    title: '竞技场',
    goal: '进行3场竞技场对决',
    deed: Deed.arena,
    count: 3,
    points: 20,
    icon: 'huangyejingjichang',
    view: 392601,
    copy: 101,
    opens: 380914,
    story: '胜负不论，站上擂台就有奖励。',
    award: [
      [diamond, 20],
      [item.nano, 5],
    ],
  },
  {
    id: 8,
    title: '世界首领',
    goal: '参与击败1次世界首领',
    deed: Deed.worldBoss,
    points: 20,
    icon: 'shijieboss',
    view: 391101,
    copy: 2,
    opens: 380910,
    story: '荒原上的巨兽倒下时，在场的人都算有功。',
    award: [
      [diamond, 20],
      [item.catalyst, 5],
    ],
  },
  {
    id: 9,
    title: '辐射丛林',
    goal: '参与击败1次丛林首领',
    deed: Deed.jungle,
    points: 20,
    icon: 'fusheconglin',
    view: 391103,
    copy: 7,
    opens: 380911,
    story: '丛林深处的珍宝，值得多喝一瓶抗辐射药剂。',
    award: [
      [item.tonic, 1],
      [gold, 1000],
    ],
  },
  {
    id: 31,
    title: '异种试炼',
    goal: '通过1次异种试炼考核',
    deed: Deed.teamTrial,
    points: 20,
    icon: 'zuduizuozhan',
    view: 391803,
    copy: 11,
    opens: 381803,
    story: '收容所的警报又响了，带上队友去看看。',
    award: [
      [item.alloy, 3],
      [gold, 1000],
    ],
  },
  {
    id: 34,
    title: '战力训练',
    goal: '参与击败1次训练首领',
    deed: Deed.neutralBoss,
    points: 15,
    icon: 'zhongliboss',
    view: 391801,
    copy: 10,
    opens: 381801,
    story: '训练场的靶子从不还手，正好放开手脚。',
    award: [
      [trainingPermit, 1],
      [gold, 1000],
    ],
  },
  {
    id: 10,
    title: '积分竞技',
    goal: '发起2次积分挑战',
    deed: Deed.rating,
    count: 2,
    points: 15,
    icon: 'jifenpaiming',
    view: 393103,
    copy: 19,
    opens: 380915,
    story: '名次就在眼前，伸手就能够到。',
    award: [[item.ticket, 1]],
  },
  {
    id: 20,
    title: '巅峰对决',
    goal: '参加1场巅峰对决',
    deed: Deed.groupPvp,
    points: 15,
    icon: 'dianfengduijue',
    view: 393001,
    copy: 18,
    opens: 384001,
    story: '一个人能赢一场，三个人才能赢到最后。',
    award: [[item.alloy, 3]],
  },
  {
    id: 26,
    title: '废土探索',
    goal: '通过3关废土探索',
    deed: Deed.explore,
    count: 3,
    points: 15,
    icon: 'tansuo',
    view: 401001,
    opens: 384201,
    story: '旧日公路每天都不一样，总得有人去看看。',
    award: [[item.catalyst, 3]],
  },
  {
    id: 11,
    title: '合成制造',
    goal: '合成1次装备或道具',
    deed: Deed.compose,
    points: 10,
    icon: 'hecheng',
    view: 391203,
    opens: 380603,
    story: '零散的材料放着也是放着。',
    award: [[item.nano, 5]],
  },
  {
    id: 38,
    title: '丧尸巢穴',
    goal: '通关或扫荡1次丧尸巢穴',
    deed: Deed.lair,
    points: 15,
    icon: 'sangshichaoxue',
    view: 392010,
    opens: 382010,
    story: '巢穴一天不清，隧道里就多一窝卵。',
    award: [[gold, 1000]],
  },
  {
    id: 12,
    title: '商城购物',
    goal: '在商城购买1件商品',
    deed: Deed.buy,
    points: 10,
    icon: 'shangcheng',
    view: 390902,
    opens: 380902,
    story: '老板说，常来的客人总有惊喜。',
    award: [[gold, 800]],
  },
  {
    id: 13,
    title: '晨间操练',
    goal: '完成1次速战训练',
    deed: Deed.train,
    points: 15,
    icon: 'suzhan',
    view: 391401,
    opens: 380904,
    hours: [5, 12],
    story: '太阳升起之前就开始流汗的人，经验药剂管够。',
    award: [[item.potion, 2]],
  },
  {
    id: 14,
    title: '午后擂台',
    goal: '进行2场竞技场对决',
    deed: Deed.arena,
    count: 2,
    points: 15,
    icon: 'huangyejingjichang',
    view: 392601,
    copy: 101,
    opens: 380914,
    hours: [12, 18],
    story: '午饭后的擂台最热闹，观众的嗓门也最大。',
    award: [[diamond, 30]],
  },
  {
    id: 15,
    title: '夜巡荒原',
    goal: '击败1次个人首领',
    deed: Deed.personalBoss,
    points: 15,
    icon: 'gerenboss',
    view: 391102,
    copy: 3,
    opens: 380905,
    hours: [18, 24],
    story: '天黑以后，宿敌离城墙更近。',
    award: [
      [item.catalyst, 5],
      [diamond, 10],
    ],
  },
];

/**
 * Task 13 becomes mission 340_013. Both tables must go through this function, or a daily row would
 * name a mission that `dailyMissions` does not contain.
 */
const missionOf = (id: number): number => 340_000 + id;
/**
 * Expects whole hours. 5 gives '05:00', and 24 stays '24:00', so a range can end at midnight.
 */
const clock = (hour: number): string => `${String(hour).padStart(2, '0')}:00`;

/**
 * Task 13, with hours 5 to 12, gets the time '05:00~12:00', the limited class and a `condition`,
 * but no recovery fields. Task 1 has no hours, so it reads '全天' and gets `recover_times` 1 and
 * `recover_cost` 10. Spreading an undefined value adds no key, which keeps absent settings out of
 * the row.
 */
export const dailyRows: Tables['cfg_missionDaily'][] = daily.map(
  ({ id, title, goal, story, points, award, icon: picture, opens, hours }) => ({
    id,
    title,
    award,
    icon: icon(picture),
    form: goal,
    describe: story,
    classify_id: hours ? kind.limited : kind.normal,
    mis_id: missionOf(id),
    time: hours ? hours.map(clock).join('~') : '全天',
    ...(hours && { condition: hours }),
    ...(opens && { complete1: opens }),
    active_award: points,
    award_limit: points,
    ...(!hours && { recover_times: 1, recover_cost: points }),
  }),
);

/**
 * The count defaults to 1 when the entry leaves it out. Task 6 yields progress [2], parameter
 * [[3]] and guide [[391102]], while task 1 has neither `copy` nor `view` and so gets neither the
 * parameter nor the guide fields.
 */
export const dailyMissions: Tables['cfg_mission'][] = daily.map(({ id, title, goal, deed, count = 1, view, copy }) => ({
  mis_id: missionOf(id),
  mis_line: 4,
  mis_name: title,
  mis_goal: goal,
  progress_detection: [count],
  target1_type: deed,
  ...(copy && { target1_type_parameter: [[copy]] }),
  ...(view && { guide_type: [1], guide_parameter: [[view]] }),
}));

/**
 * Ids follow position, so the box at 20 points is 1 and the one at 140 is 5; inserting a box
 * renumbers those after it. `active_award` is a list of pairs here, but a number of points in
 * `dailyRows`.
 */
export const activityBoxes: Tables['cfg_missionDailyactive'][] = (
  [
    [20, [gold, 2000]],
    [50, [item.comforts, 1]],
    [80, [diamond, 30]],
    [110, [item.warrant, 2]],
    [140, [diamond, 60]],
  ] as const
).map(([vitality, award], index) => ({ id: index + 1, vitality, active_award: [award] }));
