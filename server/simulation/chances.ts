/** All chances that a player takes: what the pages and texts announce, and how to take each many times. */
import { countBy, range, sortBy, sum } from 'es-toolkit';
import { Currency, giveAssets } from '#server/features/assets';
import { giveItems } from '#server/features/bag/index';
import { bagOf, storesOf } from '#server/features/bag/stores';
import { drawAwards } from '#server/features/barrier/awards';
import { awardRow, runOf as barrierOf, layerRow } from '#server/features/barrier/Run';
import { dronesOf } from '#server/features/drones';
import { superiorOf } from '#server/features/equipment/pieces';
import { wornBy } from '#server/features/equipment/worn';
import { drawCard, runOf as explorationOf } from '#server/features/exploration/Run';
import { finds } from '#server/features/finds';
import { develop } from '#server/features/gm/developed';
import { guildOf } from '#server/features/guild/Guild';
import { currentStage } from '#server/features/stageProgress';
import { Game } from '#server/game/Game';
import { keptStates } from '#server/game/keptState';
import { isGradeBreak, successChance } from '#src/config/drones';
import { ExplorationSetting, patrolOffer, settingEntries } from '#src/config/exploration';
import { EquipPart } from '#src/config/itemKinds';
import type { Pair } from '#src/config/rows/Row';
import { candidatesOf, DRAW_ITEM, fixedPrizesOf, PRIZE_SLOTS } from '#src/config/treasures';
import { WHOLE } from '#src/config/units';
import {
  AppraiseMsg,
  BagMsg,
  DroneMsg,
  EquipMsg,
  ExploreMsg,
  GuildMissionMsg,
  MoneyTreeMsg,
  MysteryShopMsg,
  PrayMsg,
  StageMsg,
  TreasureMsg,
} from '#src/proto';
import type { Pack } from './Career';
import { joinGuild } from './moves/social';
import { SimulatedPlayer } from './SimulatedPlayer';

/**
 * Pairs what the game announces about its random draws with a way to repeat the real draw, so that
 * counted outcomes can be held against announced weights. Each case gets a Gambler, reads the
 * tables of its game and returns one chance or a list of them. Taking a chance first puts the
 * player back into a fresh state, usually through `carry` for the bag and `renew` for kept states,
 * then sends a request or calls the feature, and returns outcomes. Their string forms have to
 * match the keys of the announced map. Weights are relative: percents, table weights and plain
 * counts all occur.
 */
type Outcome = string | number;

export interface Chance {
  /** The weight of each outcome, or undefined where the game only says that it is possible. */
  readonly announced: ReadonlyMap<string, number | undefined>;
  /** Takes the chance once or several times. */
  readonly take: () => readonly Outcome[];
}

/** Superior attributes have these shares of the table's value. */
const SUPERIOR_SHARES = [0.8, 0.85, 0.9, 0.95, 1];
/** The kinds of refresh of the guild's missions. */
const [FREE, PAID] = [1, 2];

/** A Tuesday, on which the barrier is open. */
const START = new Date(2026, 0, 6, 9).getTime();

/** A developed player with plenty of diamonds. */
export class Gambler extends SimulatedPlayer {
  /**
   * The log throws, so whatever the game would only have logged ends the run here. The last word
   * becomes the cause, which keeps the stack of an error that is logged last. The clock stands at
   * START, and the caller's `random` decides the draws.
   */
  constructor(pack: Pack, random: () => number) {
    const log = (...words: unknown[]): never => {
      throw new Error(words.join(' '), { cause: words.at(-1) });
    };
    super(new Game({ ...pack, log, now: () => START, random }), 1);
    develop(this.player);
    joinGuild(this);
    giveAssets(this.player, [[Currency.diamond, 1e9]]);
  }

  /** Empties the bag but for these items. */
  carry(...items: readonly Pair[]): void {
    // Emptying comes first, so the items given next are the only ones. `openBoxes` and
    // `superiorAttributes` rely on this when they take the first thing in the bag.
    bagOf(this.player).discard(() => true);
    giveItems(this.player, items);
  }

  /** Lets features begin anew, as on a new day. The names are those of their kept states. */
  renew(...names: readonly string[]): void {
    // A name that is not kept is passed over silently, so a state that gets renamed in its feature
    // has to be renamed in the calls here too.
    for (const name of names) keptStates.get(this.player)?.delete(name);
  }
}

const possible = (outcomes: readonly Outcome[]): Chance['announced'] =>
  new Map(outcomes.map((outcome) => [`${outcome}`, undefined]));

/**
 * An outcome that is listed several times weighs more: a, a, b gives a the weight 2 and b the
 * weight 1.
 */
const evenly = (outcomes: readonly Outcome[]): Chance['announced'] =>
  new Map(Object.entries(countBy(outcomes, String)));

/**
 * Outcomes should be distinct, since a repeated one keeps only its last weight. The lengths are
 * compared because a missing weight would otherwise read as "only possible".
 */
function weighted(outcomes: readonly Outcome[], weights: readonly number[]): Chance['announced'] {
  if (weights.length !== outcomes.length) throw new Error(`${outcomes.length} outcomes have ${weights.length} weights`);
  return new Map(outcomes.map((outcome, index) => [`${outcome}`, weights[index]]));
}

/**
 * The outcomes are 1 for success and 0 for failure, which is what `Number(reply !== undefined)`
 * yields in forging and drones.
 */
const succeeding = (percent: number) => weighted([1, 0], [percent, 100 - percent]);

/** Opens `count` boxes at once. */
function openBoxes(me: Gambler, { id: kind, dropid = 0 }: Tables['cfg_item'], count: number): string[] {
  me.carry([kind, count]);
  const reply = me.ask(BagMsg.UseGoodsProto, { id: bagOf(me.player).all[0]!.id, use_num: count })!;
  // The reply adds up the items that came out several times.
  const amounts = new Map(me.game.st.getGiftAllItemsAndGenes(dropid).items);
  // Turns summed amounts back into single draws: if the table gives 50 of an item and the reply
  // holds 150, that item came out three times. An item without a listed amount counts once. The
  // names of genes must be spelled as in `contentOf`.
  return [
    ...reply.base_goods_list.flatMap(({ base_id, num }) =>
      range(num / (amounts.get(base_id) ?? num)).map(() => `${base_id}`),
    ),
    ...reply.base_gene_list.map(({ base_id, star_rank }) => `gene ${base_id} with ${star_rank}`),
  ];
}

/** Returns what the tip of a box lists. Genes for other classes than the player's never come out. */
function contentOf({ game: { st }, heroes }: Gambler, dropId: number): Chance['announced'] {
  const { items = [], genes = [] } = st.getGiftAllItemsAndGenes(dropId);
  // Items come before genes, because the weights are matched to the names by position. `weighted`
  // notices a wrong length but not a wrong order.
  const names = [...items.map(([item]) => item), ...genes.map(([gene, stars]) => `gene ${gene} with ${stars}`)];
  const all = weighted(names, st.getGiftWeights(dropId));
  const isForOthers = (gene: number): boolean => {
    const limit = st.GetGeneItemData(gene)?.role_limit;
    return limit !== undefined && !heroes.some(({ classId }) => classId === limit);
  };
  // Genes of other classes are removed only after weighting, so that positions still agree. The
  // weights that remain are not scaled up again. A gene without a class limit stays.
  const others = genes.filter(([gene]) => isForOthers(gene)).map(([gene, stars]) => `gene ${gene} with ${stars}`);
  return new Map([...all].filter(([name]) => !others.includes(name)));
}

/** Each case takes its chances by the requests of the page, if these can be repeated. */
export const chances: Readonly<Record<string, (me: Gambler) => Chance | readonly Chance[]>> = {
  boxes: (me) =>
    me
      .rows('cfg_item')
      .filter(({ dropid = 0 }) => me.game.st.getGiftWeights(dropid).length > 0)
      .flatMap((box) =>
        [1, 10].map((count) => ({ announced: contentOf(me, box.dropid!), take: () => openBoxes(me, box, count) })),
      ),

  wishes: (me) => {
    const { awards_show1 = [], awards_show2 = [], drop = [], guarantee = 0 } = me.rows('cfg_wishingwell')[0]!;
    const rare = awards_show1.map(([item]) => item);
    // The first entries of `drop` belong to the rare prizes and the others to the rest, in the
    // order of the two lists.
    const [luck, rest] = [sum(drop.slice(0, rare.length)), sum(drop.slice(rare.length))];
    // The guarantee makes rare prizes a little more frequent than their weights do.
    const more = 1 / (1 - (rest / (luck + rest)) ** guarantee);
    // Takes from the common prizes what the rare ones gain, so the total stays the same. With luck
    // 10, rest 90 and a guarantee of 10, `more` is 1 / (1 - 0.9 ** 10), about 1.54, and `less`
    // about 0.94: the rare prizes then weigh 15.4 and the others 84.6. A guarantee of 0 would
    // divide by zero.
    const less = (luck + rest - more * luck) / rest;
    const weights = drop.map((weight, index) => weight * (index < rare.length ? more : less));
    // Shared by single and tenfold wishes and kept between takes, as the run of wishes without a
    // rare prize goes on from one request to the next.
    let sinceRare = 0;
    return [1, 10].map((times) => ({
      announced: weighted(
        [...awards_show1, ...awards_show2].map(([item]) => item),
        weights,
      ),
      take: () => {
        storesOf(me.player).wishes.clear();
        const prizes = me.ask(PrayMsg.pray, { times })!.per_log_list.map(({ type_id }) => type_id);
        for (const prize of prizes) sinceRare = rare.includes(prize) ? 0 : sinceRare + 1;
        if (sinceRare >= guarantee) throw new Error(`no rare prize in ${sinceRare} wishes`);
        return prizes;
      },
    }));
  },

  appraisal: (me) => {
    const rows = me.rows('cfg_identifyTreasures');
    const ids = rows.map(({ id }) => id);
    return {
      announced: weighted(
        ids,
        rows.map(({ appear = 0 }) => appear),
      ),
      take: () => {
        // Both states go, so that a take meets neither the offer nor the count that an earlier one
        // left behind.
        me.renew('appraise.deal', 'appraise.deals');
        return me.ask(AppraiseMsg.deal, {})!.info_list.map(Number);
      },
    };
  },

  moneyTree: (me) => {
    const { crit_two = 0, crit_three = 0, crit_five = 0, crit_ten = 0 } = me.rows('cfg_tree')[0]!;
    // The table has no column for the plain shake, so the multiple 1 gets whatever the four others
    // leave of WHOLE.
    const plain = WHOLE - crit_two - crit_three - crit_five - crit_ten;
    return {
      announced: weighted([1, 2, 3, 5, 10], [plain, crit_two, crit_three, crit_five, crit_ten]),
      take: () => {
        me.renew('moneyTree.freeShakes', 'moneyTree.rest');
        return [me.ask(MoneyTreeMsg.shake, {})!.dorp_multiple];
      },
    };
  },

  refining: (me) =>
    me.rows('cfg_itemequiprefine').map(({ equip_id: kind, refine, item }) => {
      // Within an attribute the gains from `least` to `most` are equally likely, both ends
      // included, hence the `+ 1` in the range. From 3 to 5 there are three gains of weight 1/3,
      // so each attribute weighs 1 in total, however wide its span is.
      const gains = refine.flatMap(([attribute = 0, least = 0, most = 0]) =>
        range(least, most + 1).map((gain) => ({ name: `${attribute} +${gain}`, weight: 1 / (most - least + 1) })),
      );
      return {
        announced: weighted(
          gains.map(({ name }) => name),
          gains.map(({ weight }) => weight),
        ),
        take: () => {
          me.carry(...item);
          // A new piece replaces the refined one before each request, so no take builds on the
          // result of the last. Its id is the one that the request names.
          wornBy(me.player, me.heroes[0]!).set(EquipPart.Mecha, { id: 1, kind, count: 1 });
          const { refine_attr } = me.ask(EquipMsg.CS_MECHA_REFINE, { id: 1 })!;
          return refine_attr.map(({ attr_id, attr_val }) => `${attr_id} +${attr_val}`);
        },
      };
    }),

  superiorAttributes: (me) =>
    me
      .rows('cfg_itemequip')
      .filter(({ parts, high_num = 0 }) => parts === EquipPart.Mecha && high_num > 0)
      .flatMap(({ id, high_num = 0, high_attribute = [] }) => {
        // Makes a new piece each time, because `carry` throws the previous one away.
        const make = (): readonly Pair[] => {
          me.carry([id, 1]);
          return superiorOf(me.game.st, bagOf(me.player).all[0]!);
        };
        const ids = high_attribute.map(([attribute]) => attribute);
        // Each number stands for a subset, bit by bit: with the ids 7, 8 and 9, the number 5 is
        // binary 101 and picks 7 and 9. Only subsets of `high_num` members are announced below.
        const sets = range(2 ** ids.length).map((bits) => ids.filter((_, index) => bits & (1 << index)));
        // Rounding can make two shares equal, which `evenly` then counts twice. A highest value of
        // 10 gives 8, 9, 9, 10, 10, so +9 and +10 are twice as likely as +8.
        const values = high_attribute.flatMap(([attribute, most]) =>
          SUPERIOR_SHARES.map((share) => `${attribute} +${Math.round(most * share)}`),
        );
        return [
          {
            announced: evenly(sets.filter(({ length }) => length === high_num).map(String)),
            // Sorted as in the table, because the announced sets are written in that order: a
            // piece with 9 and 7 has to read "7,9".
            take: () => [
              String(sortBy(make(), [([attribute]) => ids.indexOf(attribute)]).map(([attribute]) => attribute)),
            ],
          },
          { announced: evenly(values), take: () => make().map(([attribute, value]) => `${attribute} +${value}`) },
        ];
      }),

  forging: (me) =>
    me
      .rows('cfg_compound')
      .filter(({ show_prob }) => show_prob)
      .map(({ id, equipments = [], props = [], probability = WHOLE }) => {
        const pieces = equipments.map(([kind = 0]) => kind);
        return {
          announced: succeeding((100 * probability) / WHOLE),
          take: () => {
            // Hands over the full cost for each try. A missing reply counts as a failed forging,
            // so a request refused for lack of materials would spoil the rate unnoticed.
            me.carry(...pieces.map((kind): Pair => [kind, 1]), ...props);
            const body = { tar_item_id: id, item_id_list: pieces, compose_num: 1, agreed: true };
            return [Number(me.ask(EquipMsg.SyntheticEquip, body) !== undefined)];
          },
        };
      }),

  drones: (me) => {
    const steps = me.rows('cfg_uavstrength');
    const [row] = me.rows('cfg_uav');
    const own = steps.filter(({ uav_id }) => uav_id === row!.id);
    // Finds the last step whose successor is an ordinary one. If only the change from the fourth
    // to the fifth of five steps breaks the grade, this is the third, and `next` is the fourth.
    // There must be such a step, or `next` is undefined.
    const index = own.findLastIndex((step, place) => own[place + 1] && !isGradeBreak(step, own[place + 1]!));
    const [step, next] = own.slice(index) as [Tables['cfg_uavstrength'], Tables['cfg_uavstrength']];
    const [[weak = 0] = [], , [strong = 0] = []] = row!.ores;
    return [[strong], [strong, strong, weak]].map((materials) => ({
      announced: succeeding(successChance(row!, step, materials)),
      take: () => {
        me.carry([weak, 5], [strong, 5]);
        // Puts the drone back to the same step, since a success moves it on and the announced
        // chance holds for this step only. Five ores of both kinds cover either choice of
        // materials.
        dronesOf(me.player).set(row!.id, { row: row!, step, slot: 0 });
        const body = { id: row!.id, info_list: materials, xid: next.id };
        return [Number(me.ask(DroneMsg.REQ_UPGRADE_DATA, body) !== undefined)];
      },
    }));
  },

  barrier: (me) => {
    const rows = (layerRow(me.player, 1)?.award ?? []).map((id) => awardRow(me.player, id)!);
    return {
      announced: weighted(
        rows.map(({ id }) => id),
        rows.map(({ rate = 0 }) => rate),
      ),
      take: () => {
        // The old run has to go before `barrierOf` is called, which then hands a new one to the
        // draw.
        me.renew('barrier.run');
        return drawAwards(me.player, barrierOf(me.player), [1]);
      },
    };
  },

  mysteryShops: (me) =>
    me.rows('cfg_mysterystore').map(({ id: shop_id, goods_stable = [], goods_random = 0, cost_item }) => {
      // Fixed and random groups are announced together, without weights. A shop without a random
      // group uses 0, which also matches goods that have no group.
      const groups = [...goods_stable, goods_random];
      const goods = me.rows('cfg_mysterystoregoods').filter(({ group = 0 }) => groups.includes(group));
      return {
        announced: possible(goods.map(({ id }) => id)),
        take: () => {
          me.carry(...(cost_item ? [cost_item] : []));
          return me.ask(MysteryShopMsg.GetshopRefresh, { shop_id })!.item_list.map(({ id }) => id);
        },
      };
    }),

  guildMissions: (me) => {
    const hall = me.game.st.getGuildReward(guildOf(me.player)!.level)!;
    const refresh = (falg_id: number) => () => {
      // Only the free refresh needs its state dropped before it can be repeated.
      if (falg_id === FREE) me.renew('guild.errands');
      return me.ask(GuildMissionMsg.refresh, { falg_id })!.task_list.map(({ task_id }) => task_id);
    };
    return [
      { announced: weighted(hall.free_mission_id!, hall.free_mission_rate!), take: refresh(FREE) },
      { announced: weighted(hall.gold_mission_id!, hall.gold_mission_rate!), take: refresh(PAID) },
    ];
  },

  explorationCards: (me) =>
    me
      .rows('cfg_instanceRougelike')
      .filter(({ choice_random = [] }) => choice_random.length > 0)
      .map(({ id: stage, choice_random = [] }) => ({
        announced: weighted(
          choice_random.map(([card]) => card),
          choice_random.map(([, weight]) => weight),
        ),
        take: () => {
          me.renew('exploration.run');
          // The stage is set after the renewal, on the new run, so that the card is drawn from the
          // list of this very stage.
          explorationOf(me.player).stage = stage;
          return [drawCard(me.player)!.id];
        },
      })),

  idleFinds: (me) => {
    const stage = currentStage(me.player)!;
    return {
      announced: possible(stage.drop_item!),
      // Counts single pieces: three of item 5 are returned as 5, 5, 5.
      take: () => finds(me.player, 36_000, stage).flatMap(([item, count]) => range(count).map(() => item)),
    };
  },

  fieldWaves: (me) => {
    const { afk_rate = [] } = currentStage(me.player)!;
    // The stage has to list exactly three rates, or `weighted` throws.
    return {
      announced: weighted([1, 2, 3], afk_rate),
      take: () => [me.ask(StageMsg.StartFieldFight, {})!.hb!.m_type],
    };
  },

  treasureBoard: (me) => {
    const { tables } = me.game;
    // Takes the candidate whose index equals the place, so places with the same list still get
    // different prizes.
    const prizes = range(PRIZE_SLOTS).map((place) => candidatesOf(tables, 1, place)[place]!);
    const location_list = prizes.map(([type_id, number], place) => ({ place, type_id, number }));
    return {
      announced: evenly([...prizes, ...fixedPrizesOf(tables, 1)].map(([item]) => item)),
      take: () => {
        me.carry([DRAW_ITEM, 1]);
        // A new hunt makes each draw the first one, while the whole board is still there. That is
        // why even weights hold, and why the same place can be asked for again. The prizes must be
        // chosen before the draw.
        me.renew('treasures.hunt');
        me.ask(TreasureMsg.choosePrizes, { top_prize: { layer: 1, location_list } });
        return [me.ask(TreasureMsg.draw, { layer: 1, place: 5 })!.type_id];
      },
    };
  },

  /** Patrols take time, so they come after the campaigns. */
  patrol: (me) => {
    const goods = settingEntries(me.game.tables, ExplorationSetting.patrolGoods);
    const amounts = new Map(goods.map(([item = 0, amount = 1]) => [item, amount]));
    const patrol = () => {
      me.renew('exploration.patrol', 'exploration.run');
      // One beyond the number of rows, as if each campaign were done: with ten rows this is stage
      // 11.
      explorationOf(me.player).stage = me.rows('cfg_instanceRougelike').length + 1;
      me.ask(ExploreMsg.startPatrol, {});
      // Lets the full time of a patrol pass, in milliseconds, before the page is asked for the
      // yield. The clock is not set back, so whatever the same player does afterwards happens
      // later.
      me.game.moveClock(60_000 * patrolOffer(me.game.tables, Number.POSITIVE_INFINITY).fullMinutes);
      return me.ask(ExploreMsg.home, {})!;
    };
    return [
      {
        announced: weighted(
          goods.map(([item = 0]) => item),
          goods.map(([, , weight = 0]) => weight),
        ),
        // Splits sums into single finds as `openBoxes` does, but without a fallback: goods that
        // the setting does not list have no amount to divide by.
        take: () =>
          patrol().goods_list.flatMap(({ base_id, num }) => range(num / amounts.get(base_id)!).map(() => base_id)),
      },
      {
        announced: possible(me.rows('cfg_expeditionEvent').map(({ id }) => id)),
        take: () => patrol().event_list.map(({ event_id }) => event_id),
      },
    ];
  },
};
