/*
 * Collects the game's general settings as rows found by id. A single number is in value, while
 * lists of lists are in value2. In most rows remark only describes the setting, but in some, such
 * as 25, 58 and 1001, it holds the setting itself as text, so it must not be reworded there.
 * Settings that depend on other content are computed from it when the module loads, such as the
 * idle limit, the shop offers and the lists of sources. Rows 28, 51 and 103 are also named by
 * number in cfg_guide.ts.
 */
import { BOARD_CELLS, DEAL_PRICE } from '#content/features/activities';
import { IDLE_HOURS } from '#content/features/balance';
import { basicParts } from '#content/features/boosterArmor';
import { slotLevels } from '#content/features/drones';
import { equipment, pets } from '#content/features/equipment';
import { patrolGoods } from '#content/features/exploration';
import { growthItems } from '#content/features/growthGoods';
import { viewsGiving } from '#content/features/itemSources';
import { mainTasks } from '#content/features/tasks/mainTasks';
import { CHEST_STAGES, chapters } from '#content/maps/mainLine';
import { Deed } from '#src/config/deeds';
import goods from './cfg_marketItemgene';

/** Returns the id of the prop shop's offer for an item. */
const goodsWith = (itemId: number): number => goods.find(({ item }) => item?.[0]?.[0] === itemId)!.id;

/**
 * The first main task in list order whose first target is a stage. Row 21 uses its mis_id, so
 * putting another stage task before it moves the point at which the player leaves the starting
 * map. Without such a task, loading this module fails.
 */
const firstFight = mainTasks.find(({ target1_type }) => target1_type === Deed.stage)!;

/**
 * Returns the ids of the equipment and pets worn at one of the given parts, for viewsGiving to
 * look up. Pets are included because they have a part too, which row 54 asks for. Parts without
 * pieces give an empty list.
 */
const piecesAt = (...parts: number[]): number[] =>
  [...equipment, ...pets].filter(({ part }) => parts.includes(part)).map(({ id }) => id);

/**
 * Rows are not sorted by id, so look for a number in the whole list before adding one. The parts
 * in rows 51 and 52 follow the same division as row 66, where weapons and jewellery are separate
 * groups; a new part belongs in both places. Row 58 joins one chest stage from each of the first
 * four chapters with semicolons.
 */
export default [
  { id: 1, value: 200, remark: '背包格数' },
  { id: 2, value: 140, remark: '仓库格数' },
  { id: 3, value: 200, remark: '基因背包格数' },
  { id: 6, value: 3, remark: '每场战斗全屏绝技次数' },
  { id: 7, value: 4, remark: '两次全屏绝技的间隔秒数' },
  { id: 8, value: 50, remark: '邮箱容量' },
  { id: 11, value: 50, remark: '好友上限' },
  { id: 12, value: 30, remark: '私聊联系人上限' },
  { id: 13, value: 50, remark: '黑名单上限' },
  { id: 14, value: 10, remark: '两次刷新队伍列表的间隔秒数' },
  { id: 15, value2: slotLevels.map((level, index) => [index + 1, level]), remark: '解锁无人机机位的英雄等级' },
  { id: 21, value: firstFight.mis_id, remark: '完成后离开新手地图的任务' },
  { id: 23, value: 5, remark: '一次用完贵宾经验卡的贵宾等级' },
  { id: 25, remark: 'idle' },
  { id: 24, value: 90, remark: '能量石背包格数' },
  { id: 26, remark: 'freeidle' },
  { id: 27, value2: [[390603], [390604]], remark: '经验池页面的经验效率途径' },
  { id: 28, value2: [[390201], [391401], [390603], [390604]], remark: '经验不足时的获取途径' },
  { id: 29, value: goodsWith(growthItems.owl), remark: '经验宠物的商品' },
  {
    id: 30,
    value2: [[goodsWith(growthItems.training)], [goodsWith(growthItems.strongTraining)]],
    remark: '经验卡：商品或道具',
  },
  { id: 32, remark: 'freeidle' },
  { id: 33, value2: [[40, 100]], remark: '提示新基因的英雄等级：全部基因，有星的基因' },
  { id: 34, value: 3, remark: '经验副本：剩余这么多怪物时出现下一波' },
  { id: 35, value: 15, remark: '竞技场匹配超时的秒数' },
  { id: 38, value: 1000, remark: '关卡结算前的毫秒数' },
  {
    id: 39,
    value2: [
      [1, 32],
      [2, 33],
      [3, 34],
      [4, 36],
      [5, 38],
    ],
    remark: '战斗镜头视角：队伍人数与角度',
  },
  { id: 42, value: 60 * IDLE_HOURS, remark: '挂机收益累计的最长分钟数' },
  { id: 43, value: 60, remark: '领取挂机奖励的冷却秒数' },
  {
    id: 46,
    value2: [
      [60, 1],
      [1800, 2],
      [7200, 3],
      [21600, 4],
    ],
    remark: '挂机宝箱各阶段的秒数',
  },
  { id: 50, value2: [DEAL_PRICE], remark: '鉴宝一轮的价格' },
  { id: 51, value2: [viewsGiving(piecesAt(2, 3, 4, 5, 8))], remark: '防具的获取途径' },
  { id: 52, value2: [viewsGiving(piecesAt(6, 9, 10, 11, 12))], remark: '武器和首饰的获取途径' },
  { id: 53, value2: [viewsGiving(piecesAt(7))], remark: '装甲的获取途径' },
  { id: 54, value2: [viewsGiving(piecesAt(1))], remark: '宠物的获取途径' },
  { id: 55, value: 200, remark: '许愿仓库格数' },
  { id: 57, value: 5, remark: '同屏其他玩家上限' },
  {
    id: 58,
    remark: chapters
      .slice(0, 4)
      .map(({ stages }) => stages[CHEST_STAGES[0]!])
      .join(';'),
  },
  { id: 61, value: BOARD_CELLS, remark: '探索物资每层的格数' },
  { id: 62, value: 1.9, remark: '战斗站位的间距' },
  {
    id: 66,
    value2: [
      [6, 12],
      [2, 3, 4, 5, 8],
      [9, 10, 11],
    ],
    remark: '一起强化的部位：武器，防具，首饰',
  },
  { id: 67, value: 10, remark: '结算界面自动关闭的秒数' },
  { id: 68, value2: [[0], [5], [12], [24], [40], [60]], remark: '巡逻宝箱各等级的物品数量' },
  { id: 69, value2: [[120], [1]], remark: '完整巡逻的分钟数，每分钟消耗的能量' },
  { id: 74, value2: patrolGoods, remark: '巡逻收益：道具，数量，权重' },
  { id: 87, value: 60, remark: '探索战斗的秒数' },
  { id: 80, value2: [[1, 20]], remark: '营地助力的价格' },
  { id: 81, value2: [[1000, 5000]], remark: '营地助力：每次的经验加成，加成上限' },
  { id: 93, value: 10, remark: '每颗星增加的变异率' },
  { id: 94, value2: [[1, 3, 4]], remark: '站在前排的职业' },
  { id: 97, value2: [[1, 3, 4, 101]], remark: '近战职业' },
  { id: 99, value2: [[20]], remark: '积分竞技：战胜名次更高的玩家得到的积分' },
  { id: 100, value2: [[10]], remark: '积分竞技：战胜名次更低的玩家得到的积分' },
  { id: 101, value: 175, remark: '零件背包格数' },
  { id: 103, value2: [[390202, 390201, 391101]], remark: '基因的获取途径' },
  { id: 105, value: 1, remark: '礼包各自出售的格子' },
  { id: 107, value2: [viewsGiving(basicParts.map(({ id }) => id))], remark: '装甲零件的获取途径' },
  { id: 109, value: 1000, remark: '结算界面锁定的毫秒数' },
  { id: 112, value: 200142, remark: '增加危楼挑战次数的道具' },
  { id: 113, value2: [[1, 20]], remark: '战败后不再引导变强：英雄人数，超过的等级' },
  { id: 1001, remark: 'fx_dead,fx_dead_elite,fx_dead_boss,fx_dead' },
] satisfies Tables['cfg_general'][];
