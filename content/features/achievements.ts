/*
 * Expands a short table of chains into achievement rows, the drops they award and the prizes for
 * collected points. Each step of a chain becomes one achievement that names the previous step as
 * its predecessor. Rows and drops are built separately and meet only through `dropOf`, which
 * depends on the kind and the step, so chains of one kind share their rewards. Ids are computed
 * from positions in the table.
 */
import { AchievementGoal as goal } from '#src/config/achievementGoals';
import { Deed } from '#src/config/deeds';
import type { Pair } from '#src/config/rows/Row';

// Achievement chains. Points and item rewards grow along each chain.

const [diamond, gold] = [1, 2];
const item = { nano: 200102, potion: 200104, alloy: 200151, catalyst: 200153, ticket: 200142, sample: 200116 };
const kind = { growth: 1, battle: 2, collection: 3, social: 4 };
const view = {
  heroes: 390801,
  expPool: 390601,
  military: 391301,
  stage: 390203,
  bosses: 391102,
  arena: 392601,
  rating: 393103,
  world: 391101,
  jungle: 391103,
  genes: 390301,
  forge: 392001,
  composing: 391203,
  field: 390201,
  training: 391401,
  shop: 390902,
  friends: 392006,
  vip: 390102,
  daily: 391002,
};
const POINTS = 10;

interface Chain {
  /**
   * One of the `kind` numbers. Besides grouping the achievements it selects the drop, and so the
   * item reward.
   */
  readonly type: number;
  readonly condition: number;
  /** Description, in which "#" stands for the target. */
  readonly des: string;
  readonly target: number | undefined;
  readonly steps: readonly number[];
}

/** Without a `target` view there is nothing to do but wait. */
const chain = (
  type: number,
  condition: number,
  des: string,
  target: number | undefined,
  steps: readonly number[],
): Chain => ({
  type,
  condition,
  des,
  target,
  steps,
});
/**
 * Deeds share one number range with the other goals, starting at `goal.deeds`. The parameter
 * `kind` is the deed here and hides the outer constant; the kind of achievement is passed as
 * `type`.
 */
const deed = (type: number, kind: number, des: string, target: number, steps: readonly number[]): Chain =>
  chain(type, goal.deeds + kind, des, target, steps);

/**
 * A chain's position is part of its achievements' ids. Inserting or moving a chain renumbers the
 * ones after it, while adding one at the end leaves existing ids alone.
 */
const chains: readonly Chain[] = [
  chain(kind.growth, goal.heroLevel, '任意英雄达到#级', view.expPool, [5, 10, 15, 20, 30, 40, 50, 60, 80, 100]),
  chain(kind.growth, goal.heroes, '拥有#名英雄', view.heroes, [2, 3, 4, 5]),
  chain(kind.growth, goal.power, '队伍总战力达到#', view.forge, [2000, 6000, 15_000, 40_000, 80_000, 160_000, 300_000]),
  chain(kind.growth, goal.militaryRank, '军阶晋升到第#阶', view.military, [2, 3, 4, 6, 8, 10, 12]),
  chain(kind.growth, goal.loginDays, '累计登录#天', undefined, [1, 2, 3, 7, 14, 21, 30]),

  chain(kind.battle, goal.stage, '通关第#关', view.stage, [1, 3, 5, 10, 15, 20, 25, 30, 36, 42]),
  deed(kind.battle, Deed.personalBoss, '击败#次个人首领', view.bosses, [1, 5, 10, 30, 60, 100]),
  deed(kind.battle, Deed.worldBoss, '参与击败#次世界首领', view.world, [1, 5, 10, 30, 60]),
  deed(kind.battle, Deed.jungle, '参与击败#次丛林首领', view.jungle, [1, 5, 10, 30, 60]),
  deed(kind.battle, Deed.arena, '进行#场竞技场对决', view.arena, [1, 5, 10, 30, 60, 100]),
  deed(kind.battle, Deed.rating, '发起#次积分挑战', view.rating, [1, 5, 10, 30, 60]),

  deed(kind.collection, Deed.absorb, '吸收#个基因', view.genes, [1, 3, 6, 10, 20, 30]),
  deed(kind.collection, Deed.strengthen, '强化#次装备部位', view.forge, [1, 5, 10, 30, 60, 100]),
  deed(kind.collection, Deed.compose, '合成#次装备或道具', view.composing, [1, 5, 10, 30, 60]),
  deed(kind.collection, Deed.collect, '领取#次挂机收益', view.field, [1, 5, 10, 30, 60, 100]),
  deed(kind.collection, Deed.train, '完成#次速战训练', view.training, [1, 5, 10, 30, 60]),

  deed(kind.social, Deed.befriend, '结交#名好友', view.friends, [1, 3, 5, 10, 20]),
  deed(kind.social, Deed.signIn, '累计签到#次', 391001, [1, 3, 7, 14, 30]),
  deed(kind.social, Deed.buy, '在商城购买#次商品', view.shop, [1, 5, 10, 30, 60]),
  chain(kind.social, goal.vip, '贵宾等级达到#级', view.vip, [1, 2, 3, 5, 8, 12]),
];

const FIRST_STAGE = 200_001;
/**
 * The third step of the second chain gets 10_010_000 + 100 + 2 + 1 = 10_010_103. A chain can have
 * up to 100 steps before its ids run into those of the next.
 */
const idOf = (chainIndex: number, step: number): number => 10_010_000 + 100 * chainIndex + step + 1;
const dropOf = (type: number, step: number): number => 650_000 + 100 * type + step;

/**
 * A stage goal is written as a stage number but stored as a stage id, so 10 becomes 200_010; other
 * goals keep their count. The first step has no predecessor, and a chain without a view gets no
 * `target` field at all.
 */
export const achievements: Tables['cfg_achievement'][] = chains.flatMap(
  ({ type, condition, des, target, steps }, index) =>
    steps.map((count, step) => ({
      id: idOf(index, step),
      des: des.replace('#', String(count)),
      type,
      condition,
      condition_para: condition === goal.stage ? FIRST_STAGE + count - 1 : count,
      ...(step > 0 && { pre_achieve: idOf(index, step - 1) }),
      award: dropOf(type, step),
      achievement_point: POINTS,
      ...(target && { target }),
    })),
);

/** The item reward for each kind of achievement, in addition to points. */
const goods: Readonly<Record<number, readonly [item: number, count: number]>> = {
  [kind.growth]: [item.potion, 1],
  [kind.battle]: [item.catalyst, 3],
  [kind.collection]: [item.alloy, 3],
  [kind.social]: [item.nano, 3],
};
/**
 * Each kind gets as many drops as the longest chain has steps, now 10, so no achievement can name
 * a drop that was not generated. Kinds with shorter chains have some to spare.
 */
const LONGEST = Math.max(...chains.map(({ steps }) => steps.length));

/**
 * Object keys arrive as strings, hence the conversion of `type`. The third battle step gives 20
 * diamonds, 1500 gold and 9 catalysts.
 */
export const achievementDrops: Tables['cfg_drop'][] = Object.entries(goods).flatMap(([type, [what, count]]) =>
  Array.from({ length: LONGEST }, (_, step) => ({
    id: dropOf(Number(type), step),
    show_item: [
      [diamond, 10 + 5 * step],
      [gold, 500 * (step + 1)],
      [what, count * (step + 1)],
    ],
  })),
);

/**
 * The chains above hold 121 achievements of 10 points each, 1210 in all, so the last threshold can
 * be reached with some left undone. Check this sum when removing steps or raising thresholds.
 */
const thresholds = [50, 100, 150, 200, 270, 350, 450, 550, 670, 800, 950, 1100];

export const pointAwards: Tables['cfg_achievementAwards'][] = thresholds.map((point, index) => {
  // The two items grow by whole steps: at 350 points, index 5, the award is 175 diamonds, 2
  // samples and 4 tickets.
  const awards: Pair[] = [
    [diamond, 50 + 25 * index],
    [item.sample, 1 + Math.floor(index / 3)],
    [item.ticket, 2 + Math.floor(index / 2)],
  ];
  return { id: index + 1, point, awards };
});
