/**
 * Where each item comes from, derived from the tables that give it. An item's "how to get" text and links are built
 * from this.
 */

import { sortBy, uniq, uniqBy } from 'es-toolkit';
import achievements from '#content/tables/cfg_achievement';
import achievementAwards from '#content/tables/cfg_achievementAwards';
import cards from '#content/tables/cfg_armamentsupply';
import drops from '#content/tables/cfg_drop';
import energyStones from '#content/tables/cfg_energystone';
import patrolEvents from '#content/tables/cfg_expeditionEvent';
import firstCharge from '#content/tables/cfg_first_recharge';
import genes from '#content/tables/cfg_gene';
import groupAwards from '#content/tables/cfg_groupRankingAward';
import groupSeasonAwards from '#content/tables/cfg_groupSeasonAward';
import appraiseBoxes from '#content/tables/cfg_identifyTreasures';
import inspires from '#content/tables/cfg_inspire';
import neutralBosses from '#content/tables/cfg_instanceBossDps';
import personalBosses from '#content/tables/cfg_instanceBossPerson';
import jungleBosses from '#content/tables/cfg_instanceBossRadiation';
import guildBosses from '#content/tables/cfg_instanceBossSect';
import trials from '#content/tables/cfg_instanceBossTrials';
import worldBosses from '#content/tables/cfg_instanceBossWorld';
import taskFights from '#content/tables/cfg_instanceMission';
import stages from '#content/tables/cfg_instanceplot';
import explorationCards from '#content/tables/cfg_instanceRougelikeChoice';
import barrierAwards from '#content/tables/cfg_instanceSingleAward';
import lairStages from '#content/tables/cfg_instanceZombie';
import levelAwards from '#content/tables/cfg_levelAward';
import giftPacks from '#content/tables/cfg_marketGift';
import shopGoods from '#content/tables/cfg_marketItemgene';
import tasks from '#content/tables/cfg_mission';
import dailyTasks from '#content/tables/cfg_missionDaily';
import dailyBoxes from '#content/tables/cfg_missionDailyactive';
import mysteryShops from '#content/tables/cfg_mysterystore';
import mysteryGoods from '#content/tables/cfg_mysterystoregoods';
import ratingAwards from '#content/tables/cfg_pvpAwards';
import rushAwards from '#content/tables/cfg_rankingActivityAwards';
import corpsAwards from '#content/tables/cfg_rankingAward';
import guildLevels from '#content/tables/cfg_sect';
import guildScoreBoxes from '#content/tables/cfg_sectBox';
import campLevels from '#content/tables/cfg_sectCamp';
import missionHelps from '#content/tables/cfg_sectReward';
import guildMissions from '#content/tables/cfg_sectRewardMission';
import guildGoods from '#content/tables/cfg_sectShopItem';
import signInDays from '#content/tables/cfg_signIn';
import stageChests from '#content/tables/cfg_stageChest';
import limitedGifts from '#content/tables/cfg_timeLimlitedGift';
import caves from '#content/tables/cfg_treasurecaves';
import boardPrizes from '#content/tables/cfg_treasurefever';
import merchantGoods from '#content/tables/cfg_treasureshop';
import vipGrades from '#content/tables/cfg_viplv';
import wishingWells from '#content/tables/cfg_wishingwell';
import { TopCoinType } from '#src/config/currency';
import { armorParts } from './boosterArmor';
import { cells, counted, listed } from './cells';
import { patrolGoods } from './exploration';
import { goods } from './goods';
import { workbenches } from './recipes';

/** How reliable a source is, best first. */
export enum Supply {
  /** Repeatable, by playing or with a currency earned by playing. */
  earned,
  /** Repeatable, but costs diamonds, depends on luck or is available only on some days. */
  scarce,
  /** Available once, or only during a campaign. */
  once,
  /** Costs real money. */
  paid,
}

/**
 * One way of obtaining items. The same name and view can occur in more than one source when the
 * supply differs: 丧尸巢穴 is earned for its drops and once for its unlocks.
 */
export interface Source {
  readonly name: string;
  /** Row of cfg_uiview. */
  readonly view?: number;
  /**
   * Compared as a number, from 0 for earned to 3 for paid. Sorting, the minimum in sourcesOf and
   * the cut-off in bestSources all depend on the order of the members of Supply.
   */
  readonly supply: Supply;
  /**
   * Item ids without duplicates. An empty list is harmless, because such a source matches no item.
   */
  readonly items: readonly number[];
}

/** Maximum number of links in an item's tooltip. */
const MOST_WAYS = 4;
/** The item that stands for experience. */
const EXPERIENCE = 3;

/** Returns the items of the drops that the cells refer to. */
const dropped = (cell: readonly unknown[]): number[] => {
  // Matching goes through the drop table, so an id without a row there adds nothing, and the
  // result follows the table's order rather than the cell's.
  const ids = listed(cell);
  const rows = drops.filter(({ id }) => ids.includes(id));
  return counted(cells(rows, 'show_item'));
};

/**
 * Merges the lists of several tables into one, so an item given by two of them is kept once: [5,
 * 7] and [7] become [5, 7]. The view is a required argument that may be undefined, for sources
 * that have no screen to link to.
 */
const source = (name: string, view: number | undefined, supply: Supply, ...items: number[][]): Source => ({
  name,
  view,
  supply,
  items: uniq(items.flat()),
});

/**
 * The enum is a run-time object, so this must stay below its declaration and above the table of
 * sources, which is evaluated as the module loads.
 */
const { earned, scarce, once, paid } = Supply;

/**
 * Splits the goods of one shop type by supply. It returns three sources with the same name and
 * view, some perhaps with no items, and an item sold on different terms can be in several of them.
 * bestSources later merges them by name.
 */
function shop(name: string, view: number, type: number): Source[] {
  const supplyOf = ({ permanent_purchase, discount }: Tables['cfg_marketItemgene']): Supply => {
    // Tested before the currency, so a good with this flag counts as once even if it is priced in
    // diamonds.
    if (permanent_purchase) return once;
    // Looks only at the first currency of the first price. A row without a discount, or with an
    // empty one, yields undefined here and therefore counts as earned.
    return discount?.[0]?.[0] === TopCoinType.diamond ? scarce : earned;
  };
  const sold: readonly Tables['cfg_marketItemgene'][] = shopGoods.filter((row) => row.type === type);
  // These are the three values that supplyOf can return. If it ever returns another, the list must
  // grow too, or the goods of that kind will silently have no source.
  return [earned, scarce, once].map((supply) =>
    source(name, view, supply, counted(sold.filter((row) => supplyOf(row) === supply).map(({ item }) => item))),
  );
}

/**
 * Follows two tables: the shop rows of a type name groups, and the goods rows of those groups name
 * the items.
 */
function mysteryShop(name: string, view: number, type: number): Source {
  const shops = mysteryShops.filter((row) => row.type === type);
  // Groups from both columns are treated alike, so a good in a random group counts as much as one
  // in a stable group.
  const groups = listed(cells(shops, 'goods_stable', 'goods_random'));
  // Goods are matched by group alone, so a group used by two shop types puts its goods in both
  // sources.
  const offers = mysteryGoods.filter(({ group }) => groups.includes(group));
  // The supply is fixed, whatever currency a good costs, unlike in shop.
  return source(name, view, scarce, counted(cells(offers, 'counts')));
}

/** Among sources with the same supply, tooltips list the earlier ones first. */
export const sources: readonly Source[] = [
  source('野外掉落', 390201, earned, listed(cells(stages, 'drop_item')), [TopCoinType.gold_coin, EXPERIENCE]),
  ...shop('道具商店', 390905, 1),
  ...shop('基因商店', 390903, 2),
  source('个人首领', 391102, earned, dropped(cells(personalBosses, 'award'))),
  source('世界首领', 391101, earned, dropped(cells(worldBosses, 'award'))),
  source('辐射丛林', 391103, earned, dropped(cells(jungleBosses, 'award'))),
  source('日常任务', 391002, earned, counted(cells(dailyTasks, 'award')), counted(cells(dailyBoxes, 'active_award'))),
  ...workbenches.map(({ name, view, recipes }) => source(name, view, earned, listed(cells(recipes, 'item_id')))),
  source('零件合成', 401503, earned, listed(armorParts.filter(({ rank }) => rank > 1).map(({ id }) => id))),
  source('分解能量石', 392011, earned, counted(cells(energyStones, 'resolve_item'))),
  source('分解基因', 390306, earned, counted(cells(genes, 'resolve_item'))),
  source('丧尸巢穴', 392010, earned, dropped(cells(lairStages, 'award_drop_id'))),
  source('战力训练', 391801, earned, dropped(cells(neutralBosses, 'award', 'award_ranking1', 'award_ranking2'))),
  source('异种试炼', 391803, earned, counted(cells(trials, 'layer_award', 'help_award'))),
  source(
    '废土探索',
    401001,
    earned,
    counted(patrolGoods),
    counted(cells(patrolEvents, 'award', 'win_drop_award')),
    counted(cells(explorationCards, 'box_award', 'victory_award')),
  ),
  source('兵团大厅', 391901, earned, counted(cells(guildLevels, 'gold_contribution', 'diamond_contribution'))),
  source('兵团商店', 391901, earned, listed(cells(guildGoods, 'item'))),
  source(
    '兵团宝箱',
    391901,
    earned,
    listed(cells(guildLevels, 'item_box_id')),
    counted(cells(guildScoreBoxes, 'award')),
  ),
  source(
    '兵团任务',
    391901,
    earned,
    dropped(cells(guildMissions, 'award_drop_id')),
    counted(cells(missionHelps, 'contribution_award')),
  ),
  source(
    '兵团首领',
    391903,
    earned,
    dropped(cells(guildBosses, 'rank_award', 'join_award', 'kill_award')),
    counted(cells(inspires, 'award')),
  ),
  source('兵团营地', 391906, earned, counted(cells(campLevels, 'pick_award', 'help_award', 'question_award'))),
  source('积分竞技', 393103, earned, counted(cells(ratingAwards, 'awards'))),
  source('巅峰对决', 393001, earned, counted(cells([...groupAwards, ...groupSeasonAwards], 'awards'))),

  source('礼包商店', 390902, scarce, counted(cells(giftPacks, 'item'))),
  mysteryShop('天赋商店', 390901, 3),
  mysteryShop('纯水商店', 390906, 4),
  mysteryShop('黑市', 390908, 1),
  source('许愿机', 391004, scarce, counted(cells(wishingWells, 'awards_show1', 'awards_show2', 'luck_award'))),
  source('每日签到', 391001, scarce, counted(cells(signInDays, 'award', 'add_award'))),
  source('突破屏障', 392901, scarce, counted(cells(barrierAwards, 'item_award', 'sell_item'))),

  source('主线关卡', 390203, once, counted(cells(stages, 'item_firstawd')), counted(cells(stageChests, 'awards'))),
  source('任务奖励', undefined, once, counted(cells(tasks, 'award_item')), counted(cells(taskFights, 'drop_award'))),
  source('丧尸巢穴', 392010, once, listed(cells(lairStages, 'item_unlock'))),
  source('等级奖励', 400501, once, counted(cells(levelAwards, 'awards'))),
  source('成就', 392701, once, dropped(cells(achievements, 'award')), counted(cells(achievementAwards, 'awards')), [
    TopCoinType.achieve,
  ]),
  source('基因图鉴', 390307, once, counted(cells(genes, 'awards'))),
  source('猎荒战役', 392014, once, dropped(cells(caves, 'award'))),
  source('流浪商人', 392014, once, listed(cells(merchantGoods, 'goods_id'))),
  source('探索物资', 392014, once, counted(cells(boardPrizes, 'reward'))),
  source('鉴宝', 392013, once, dropped(cells(appraiseBoxes, 'drop_id'))),
  source('冲榜', 393104, once, dropped(cells(rushAwards, 'awards'))),
  source('领地征服', 392012, once, dropped(counted(cells(corpsAwards, 'awards')))),

  source('贵宾特权', 390102, paid, counted(cells(vipGrades, 'gift_item', 'item'))),
  source('月卡', 400602, paid, counted(cells(cards, 'buy_reward_prop', 'daily_reward_prop', 'v4_only'))),
  source('首充', 400701, paid, counted(cells(firstCharge, 'award'))),
  source('限时礼包', undefined, paid, counted(cells(limitedGifts, 'gift_content'))),
];

/**
 * Works out the contents of every item that has a drop once, at load, so that sourcesOf need not
 * search the drop table on each call. Goods whose dropid is missing or zero are left out. Only one
 * level is opened: sourcesOf looks for the box itself in the sources, not for a box inside another
 * box.
 */
const boxes = goods.flatMap(({ id, name, dropid }) => (dropid ? [{ id, name, items: dropped([dropid]) }] : []));

/** Returns every source of an item, best first. A source that gives the item in a box is named after both. */
export function sourcesOf(itemId: number): Source[] {
  // Needed first, because both the search through boxes and the comparison below are made against
  // the direct sources. They keep the order of the table.
  const direct = sources.filter(({ items }) => items.includes(itemId));
  // Pairs each box that holds the item with each source that gives the box. A source is skipped if
  // a direct one already leads to the same view, whatever their supplies, so that a tooltip does
  // not link to one screen twice. Two undefined views also count as the same. The copy made by the
  // spread leaves the shared entry in sources unrenamed.
  const boxed = boxes
    .filter(({ items }) => items.includes(itemId))
    .flatMap((box) =>
      sources
        .filter(({ items, view }) => items.includes(box.id) && !direct.some((other) => other.view === view))
        .map((outer) => ({ ...outer, name: `${outer.name}（${box.name}）` })),
    );
  // A box is an indirect source, so it counts only if it is more reliable than every direct one.
  const best = Math.min(...direct.map(({ supply }) => supply));
  // With no direct source the minimum of nothing is Infinity, so every boxed source passes. If the
  // best direct source is scarce (1), a boxed earned one (0) is kept and comes first, while a
  // boxed scarce one is dropped. The sort is stable, so equal supplies stay in table order, with
  // direct sources ahead.
  return sortBy([...direct, ...boxed.filter(({ supply }) => supply < best)], ['supply']);
}

/** Returns the sources worth showing. One-off and paid sources are left out if there are others. */
function bestSources(itemIds: readonly number[]): Source[] {
  // Each item's list is sorted only by itself, so the joined list has to be sorted again.
  const all = sortBy(itemIds.flatMap(sourcesOf), ['supply']);
  // Keeps earned and scarce, the two values below once.
  const lasting = all.filter(({ supply }) => supply < once);
  // The order of steps matters. Sorting came first, so uniqBy keeps the most reliable source of
  // each name, and the cut comes last, so duplicates do not use up places. A shop that sells an
  // item both for gold and for diamonds takes one of the four. Boxed sources carry the box's name,
  // so two boxes from one shop take two.
  return uniqBy(lasting.length > 0 ? lasting : all, ({ name }) => name).slice(0, MOST_WAYS);
}

/** Returns the views where any of the items can be obtained. */
export const viewsGiving = (itemIds: readonly number[]): number[] =>
  uniq(bestSources(itemIds).flatMap(({ view }) => view ?? []));

/** Returns the cfg_item columns that describe where to get an item. */
export function waysOf(itemId: number): Pick<Tables['cfg_item'], 'access' | 'acquire'> {
  const names = bestSources([itemId]).map(({ name }) => name);
  // Can be shorter than the names: a source without a view adds no link, and sources that share
  // one, such as 猎荒战役 and 流浪商人 at 392014, add a single link.
  const acquire = viewsGiving([itemId]);
  // Spreading false adds nothing, so an item without sources gets an object without these columns,
  // not empty values in them.
  return { ...(names.length > 0 && { access: names.join(',') }), ...(acquire.length > 0 && { acquire }) };
}
