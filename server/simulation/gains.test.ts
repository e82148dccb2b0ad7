/*
 * Plays through whatever pays with a Witness, whose journal notes what each request took and gave,
 * and checks that journal in three ways: against players with full bags, against endless
 * repetition, and against the list of known trades. One player with plenty of room is built while
 * the module loads and shared by all tests. The first test compares that player's journal as live
 * left it, so it has to run before the second, which goes on playing. It also scans the server's
 * source for lines that give something, so a new source of goods fails until a step reaches it.
 */
import { readFileSync } from 'node:fs';
import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import type { Prize } from '#content/features/itemPrices';
import { giveItems } from '#server/features/bag/Delivery';
import { bagOf } from '#server/features/bag/stores';
import { runOf as barrierOf } from '#server/features/barrier/Run';
import { holesOf } from '#server/features/energyStones/HeroStones';
import { stoneBagOf } from '#server/features/energyStones/StoneBag';
import { heat } from '#server/features/equipment/melting';
import { runOf as explorationOf } from '#server/features/exploration/Run';
import { develop } from '#server/features/gm/developed';
import { Schedule } from '#server/features/guild/feast';
import { guildOf } from '#server/features/guild/Guild';
import { finishTasksThrough } from '#server/features/tasks/mainLine';
import { readContent } from '#server/game/content';
import { playersRequests } from '#server/madeUpRequests';
import { Deed } from '#src/config/deeds';
import { GUILD_CAMP_MAP } from '#src/config/guildCamp';
import { candidatesOf, PRIZE_SLOTS } from '#src/config/treasures';
import {
  AssistMsg,
  BagMsg,
  EnergyStoneMsg,
  ExploreMsg,
  GeneBookMsg,
  GuildBossMsg,
  GuildBoxMsg,
  GuildCampMsg,
  GuildMissionMsg,
  GuildMsg,
  LairMsg,
  LoginMsg,
  PaymentMsg,
  PersonalBossMsg,
  PrayMsg,
  QuickBattleMsg,
  SceneMsg,
  ShopMsg,
  SuitMsg,
  TreasureMsg,
} from '#src/proto';
import { filesBelow } from '#tools/content/output';
import { trades } from '#tools/content/trades';
import { breakBarrier, climbLair } from './moves/copies';
import { melt } from './moves/equipment';
import { explore } from './moves/expeditions';
import { claimAchievement, claimDailyTask, collectIdle, openBox, signIn } from './moves/income';
import { exhaust } from './moves/Move';
import { joinGuild } from './moves/social';
import { allMoves, followTask } from './moves/tasks';
import { insertStone } from './moves/training';
import { PLENTY, Witness } from './Witness';

const pack = readContent('public');
const DAY = 86_400;

/**
 * Ignores what the step returns, so a refusal does not end the repetition.
 */
const repeat = (times: number, step: () => unknown): void => range(times).forEach(step);

/** Gains that neither the moves nor guesses reach. */
const steps: readonly ((me: Witness) => unknown)[] = [
  function openEveryBox(me) {
    const boxes = me.rows('cfg_item').filter(({ dropid }) => dropid);
    me.prepare((player) =>
      giveItems(
        player,
        boxes.map(({ id }) => [id, 3]),
      ),
    );
    exhaust(me, openBox);
  },
  function takeStonesOut(me) {
    const { player } = me;
    const kinds = me.rows('cfg_energystone').filter(({ rare }) => rare > 3);
    // Direct gifts through prepare set the stage for the requests that are to be observed.
    me.prepare(() =>
      giveItems(
        player,
        kinds.map(({ id }) => [id, 1]),
      ),
    );
    insertStone(me);
    // Relies on insertStone having filled at least one hole. The hero and the hole stay the same
    // for all requests below.
    const hero = me.heroes.find((one) => [...holesOf(one).values()].some(({ stone }) => stone))!;
    const [hole_id] = [...holesOf(hero)].find(([, { stone }]) => stone)!;
    const place = { hero_id: hero.id, hole_id };
    me.ask(EnergyStoneMsg.strengthen, place);
    // Stops at the first stone that the server accepts in exchange. The other stones stay in the
    // bag.
    stoneBagOf(player).stones.some(({ id }) => me.ask(EnergyStoneMsg.replace, { id, ...place }));
    // The hole now holds another stone, so strengthening is asked for again, and takeOut then has
    // something to give back.
    me.ask(EnergyStoneMsg.strengthen, place);
    me.ask(EnergyStoneMsg.takeOut, place);
    // Needs a stone in the bag, which is why it follows takeOut.
    me.ask(EnergyStoneMsg.decompose, { id_list: [stoneBagOf(player).stones[0]!.id], agreed: true });
  },
  function splitSuit(me) {
    // With an empty list the default has no parts, so the loop sends nothing.
    const [{ hero_id, parts } = { hero_id: 0, parts: [] }] = me.ask(SuitMsg.CS_EQUIP_SUIT_MAIN_INFO, {})!.list;
    for (const part of parts) me.ask(SuitMsg.CS_EQUIP_SUIT_SPLIT, { hero_id, parts: part });
  },
  function runErrand(me) {
    const [{ uuid } = { uuid: '' }] = me.ask(GuildMissionMsg.list, {})!.task_list;
    me.ask(GuildMissionMsg.takeOrAbandon, { falg_id: 1, uuid });
    // The errand's reward is claimed only after a whole day, with the uuid that was read before
    // it.
    me.stayAway(DAY);
    me.ask(GuildMissionMsg.claimReward, { uuid });
  },
  function unlockDrone(me) {
    repeat(5, () => climbLair(me));
  },
  function claimEverything(me) {
    exhaust(me, claimAchievement);
    exhaust(me, claimDailyTask);
  },
  function wishTenTimes(me) {
    me.ask(PrayMsg.pray, { times: 10 });
  },
  function breakThroughTheBarrier(me) {
    repeat(12, () => breakBarrier(me));
    const [offer] = me.rows('cfg_instanceSingleAward').filter(({ sell_item }) => sell_item);
    // Puts the offer into the run by hand, so that the purchase does not depend on which offers
    // the twelve fights bring.
    me.prepare((player) => barrierOf(player).offers.push(offer!.id));
    me.ask(AssistMsg.buyBarrierGoods, { id: offer!.id });
  },
  function changeTheBoss(me) {
    // Challenges one boss after another without finishing a fight, so each challenge after an
    // accepted one meets a fight that is still open.
    for (const { id: boss_id } of me.rows('cfg_instanceBossPerson')) me.ask(PersonalBossMsg.challenge, { boss_id });
  },
  function meltInTheHottestFurnace(me) {
    me.prepare((player) => {
      // The largest exact integer takes the furnace as far as it goes, and the single item gives
      // melt something to work on.
      heat(player, Number.MAX_SAFE_INTEGER);
      giveItems(player, [[110_101, 1]]);
    });
    melt(me);
  },
  function exploreAndPatrol(me) {
    repeat(6, () => explore(me));
    // Sets the stage to one past the last row: with 30 rows it becomes 31. The patrol below starts
    // from there.
    me.prepare((player) =>
      Object.assign(explorationOf(player), { stage: me.rows('cfg_instanceRougelike').length + 1 }),
    );
    me.ask(ExploreMsg.startPatrol, {});
    me.wait(700);
    // The list of events is read once, after the wait. Each event is fought and settled before the
    // next, and the goods are taken before the patrol ends.
    for (const { event_id } of me.ask(ExploreMsg.home, {})!.event_list) {
      me.ask(ExploreMsg.fightEvent, { event_id });
      me.ask(ExploreMsg.settleEvent, {});
    }
    me.ask(ExploreMsg.takeGoods, {});
    me.ask(ExploreMsg.finishPatrol, {});
  },
  function recordGenes(me) {
    for (const { id: gene_id } of me.rows('cfg_gene')) me.ask(GeneBookMsg.record, { gene_id });
  },
  function cheerForTheGuild(me) {
    const { id } = me.rows('cfg_instanceBossSect')[0]!;
    me.ask(GuildBossMsg.join, { id });
    me.ask(GuildBossMsg.cheer, { id: 2, boss_id: id });
    me.ask(GuildBossMsg.leave, { id });
    me.ask(SceneMsg.enter, { map_id: GUILD_CAMP_MAP });
    // Waits a second only when the cheer is refused. So at most Schedule.round seconds pass, and a
    // moment at which cheering is allowed is met on the way.
    repeat(Schedule.round, () => me.ask(GuildCampMsg.cheer, {}) || me.wait(1));
    me.send(SceneMsg.leave, {});
  },
  function trade(me) {
    // Looks for goods with a price, since others could not be sold. The bag must hold at least
    // one, or the next line throws.
    const material = bagOf(me.player).all.find(({ kind }) => me.game.st.GetItemData(kind)?.price);
    me.ask(BagMsg.SaleGoodsProto, { id: material!.id, num: 1, agreed: true });
    const [gene] = me.rows('cfg_marketItemgene').filter(({ gene_commodity }) => gene_commodity);
    const [gift] = me.rows('cfg_marketGift');
    for (const { id } of [gene!, gift!]) me.ask(ShopMsg.CS_SHOP_BUY_CARGO, { id, value: 1 });
  },
  function drawTreasures(me) {
    const location_list = range(PRIZE_SLOTS).map((place) => {
      // Slot 0 takes its candidate 0, slot 1 its candidate 1 and so on, so slots that share a list
      // get different entries. Each list must be longer than its slot's number.
      const [type_id, number] = candidatesOf(me.game.tables, 1, place)[place]!;
      return { place, type_id, number };
    });
    me.ask(TreasureMsg.choosePrizes, { top_prize: { layer: 1, location_list } });
    me.ask(TreasureMsg.draw, { layer: 1, place: 0 });
  },
  /** Each purchase also gives the guild a box. */
  function payAndTakeTheBoxes(me) {
    for (const { id: product_id } of me.rows('cfg_recharge')) {
      // Orders each product ten times, which also goes past purchase limits. An order that was
      // refused has no order_id and is not confirmed.
      repeat(10, () => {
        const { order_id } = me.ask(PaymentMsg.CS_RQUEST_ORDER, { product_id }) ?? {};
        if (order_id) me.ask(PaymentMsg.confirmOrder, { order_id });
      });
    }
    // Comes after all purchases, as these fill the guild's boxes.
    me.ask(GuildBoxMsg.takeAll, {});
    me.ask(GuildBoxMsg.claimPointsReward, { integral_id: 1 });
  },
];

/** Plays everything that pays, with bags that have room for so many more things. */
function live(room: number): Witness {
  const me = new Witness(pack, room);
  repeat(20, () => followTask(me));
  const tasks = me.rows('cfg_mission');
  // Finishes all tasks before the first battle task: if that has index 7, tasks through index 6
  // are done. The two followTask calls then play it. The index must be at least 1, or the lookup
  // of the task before it throws.
  const battle = tasks.findIndex(({ target1_type }) => target1_type === Deed.battle);
  me.prepare((player) => finishTasksThrough(player, tasks[battle - 1]!.mis_id));
  repeat(2, () => followTask(me));

  // The early tasks are played with a fresh player, and only then is the player developed for the
  // moves and steps.
  me.prepare(develop);
  // The guild comes first, because later steps send guild requests.
  for (const move of [joinGuild, ...allMoves, ...steps]) move(me);
  // Three rounds of guesses, each followed by an absence, cover seven days. The five days in the
  // middle let idle income pile up for longer than a single day does.
  for (const daysAway of [1, 5, 1]) {
    for (const id of playersRequests()) me.guess(id);
    me.stayAway(daysAway * DAY);
    exhaust(me, signIn);
    collectIdle(me);
    joinGuild(me);
  }
  return me;
}

/**
 * Built once, because a whole life is long. Every test below reads or continues this player.
 */
const roomy = live(PLENTY);

/**
 * The bracket is part of the pattern, so a call such as giveItems( matches, while a name in an
 * import list does not.
 */
const GIVES = /\b(give(Items|Gift|OrMail|Genes|Assets)|openDrops|sell)\(/;
/** Declarations, and what no request reaches. */
const REST = /^(export|function|import|keepApart)|\bwithin\(/;

/**
 * Names each line as features/file:number, counted from 1, which is the form that the witness's
 * givers must have to be compared. Tests and the gm folder are left out. A call split over several
 * lines counts at the line with the name and bracket.
 */
const givingLines = filesBelow('server/features')
  .filter((file) => !/\.test\.ts$|^gm\//.test(file))
  .flatMap((file) =>
    readFileSync(`server/features/${file}`, 'utf8')
      .split('\n')
      .flatMap((line, index) => (GIVES.test(line) && !REST.test(line) ? `features/${file}:${index + 1}` : [])),
  );

test('a player gains the same with a full bag as with an empty one, and a refusal gives no second chance', () => {
  // These two players have room for one more thing and for none. Their journals must match the
  // roomy one line by line, so goods that do not fit must neither vanish nor come twice.
  const others = [1, 0].map(live);
  for (const { journal } of others) expect(journal).toEqual(roomy.journal);
  for (const { faults } of [roomy, ...others]) expect([...faults]).toEqual([]);
  expect(
    givingLines.filter((line) => !roomy.givers.has(line)),
    'lines that give something, but were never reached: add a step that does',
  ).toEqual([]);
});

/** What gives back a price that was paid before, and the recharge shop. */
const returns: readonly number[] = [
  SuitMsg.CS_EQUIP_SUIT_SPLIT,
  SuitMsg.CS_EQUIP_ELITE_SUIT_SPLIT,
  EnergyStoneMsg.takeOut,
  EnergyStoneMsg.replace,
  PaymentMsg.confirmOrder,
];
/** In fewer rounds a player has claimed everything that a day offers. */
const ROUNDS = 12;

/** Repeats everything that has ever succeeded. Returns what that has brought without a price. */
const giftsOf = (me: Witness): string[] =>
  me.repeatEverything().filter((line) => !line.includes('-') && !returns.includes(Number.parseInt(line, 10)));

/** Tries to make the server forget what the player has had today: a new page, and a guild further down the list. */
function startAfresh(me: Witness, skipped: number): void {
  me.hangUp();
  me.comeBack(`page ${skipped}`);
  // If quitting is refused, the second request is the other way out of the guild.
  if (!me.ask(GuildMsg.CS_GUILD_QUIT, {})) me.ask(GuildMsg.CS_GUILD_DIS, {});
  for (const { faction_id } of me.ask(GuildMsg.CS_GUILD_LIST_INFO, {})!.faction_list.slice(skipped)) {
    // Checks before each application, so the first guild that takes the player in ends the search.
    // With skipped at 0, 1 and 2 it starts at the first, second and third guild.
    if (!guildOf(me.player)) me.ask(GuildMsg.CS_GUILD_APPLY, { faction_id });
  }
}

test('nothing that a player can repeat on the same day always pays and never costs anything', () => {
  let gifts = ['the first ones'];
  // The first entry of gifts only gets the loop started. It ends early once a round brings nothing
  // for free. If the twelfth round still does, the expectation below fails.
  for (let round = 0; round < ROUNDS && gifts.length > 0; round++) gifts = giftsOf(roomy);
  expect(gifts).toEqual([]);
  for (const skipped of [0, 1, 2]) {
    startAfresh(roomy, skipped);
    // Here there is no second round: after a new page and a change of guild, the very first
    // repetition must bring nothing.
    expect(giftsOf(roomy), `in ${guildOf(roomy.player)?.name}`).toEqual([]);
  }
});

/** What saves time or a fight, which a day allows only so often, and the login, at which old goods go and others come. */
const savings: readonly number[] = [
  ExploreMsg.finishPatrol,
  GuildCampMsg.cheer,
  LairMsg.sweep,
  LoginMsg.LoginProto,
  PersonalBossMsg.sweep,
  QuickBattleMsg.CS_BATTLE_QUICK_ACCOUNT,
];

test('whatever turns goods into others is among the trades whose prices are compared', () => {
  const known = trades.map(({ cost, gain }) => {
    const gains = new Set<string>();
    // A prize with four entries is a gene and gets a prefix, so gene 7 and item 7 stay different
    // kinds.
    const kindOf = (prize: Prize): string => (prize.length === 4 ? `gene ${prize[0]}` : `${prize[0]}`);
    // The values of the trade do not matter here. The callback only notes which kinds it is asked
    // to value.
    gain((prize) => gains.add(kindOf(prize)).size);
    return { cost: new Set(cost.map(kindOf)), gains };
  });
  // The price of a potion follows from the experience that it brings.
  const potions = new Set(roomy.rows('cfg_item').flatMap(({ id, add_exp }) => (add_exp ? `${id}` : [])));
  const seen = roomy.journal.flatMap((line) => {
    // A line that starts with 1234 and holds "-50 of 7, +1 of 9" yields lost ['7'], gained ['9']
    // and, further down, the id 1234. A kind ends at the comma.
    const [lost, gained] = [/-\d+ of ([^,]+)/g, /\+\d+ of ([^,]+)/g].map((change) =>
      Array.from(line.matchAll(change), ([, kind]) => kind!),
    );
    // Pure costs, pure gains and lines that use up nothing but potions are no trades.
    if (!lost?.length || !gained?.length || lost.every((kind) => potions.has(kind))) return [];
    // One single trade has to cover all that was lost and all that was gained. Two trades that
    // each explain a part are not enough.
    const isKnown = known.some(
      ({ cost, gains }) => lost.every((kind) => cost.has(kind)) && gained.every((kind) => gains.has(kind)),
    );
    return { id: Number.parseInt(line, 10), line, isKnown };
  });
  // One explained line is enough for its request: if 1234 matches a trade once, its other lines
  // pass as well.
  const knownIds = new Set(seen.flatMap(({ id, isKnown }) => (isKnown ? id : [])));
  const unknown = seen.filter(({ id }) => !knownIds.has(id) && !savings.includes(id));
  expect(
    unknown.map(({ line }) => line),
    'add the table to tools/content/trades.ts',
  ).toEqual([]);
});
