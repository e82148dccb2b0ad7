/** One player at some points of a long career, for tests of what the pages then say. */
import { range, uniq } from 'es-toolkit';
import { bagOf, giveItems, takeItems } from '#server/features/bag/index';
import { giveGenes } from '#server/features/genes/gains';
import { absorbed } from '#server/features/genes/HeroGenes';
import { keptStates } from '#server/game/keptState';
import { snapshot } from '#server/saves/snapshot';
import type { Pair } from '#src/config/rows/Row';
import { candidatesOf, DRAW_ITEM, fixedPrizesOf, PRIZE_SLOTS } from '#src/config/treasures';
import { GeneBookMsg, PaymentMsg, SignInMsg, SuitMsg, TalentMsg, TreasureMsg, WorldBossMsg } from '#src/proto';
import { Career, MINUTE, type Pack } from './Career';
import type { SimulatedPlayer } from './SimulatedPlayer';
import { idleToHighestLevel } from './styles';

export interface SavedCareer {
  readonly name: string;
  readonly save: string;
  /** The game's time, in milliseconds since 1970. */
  readonly now: number;
}

/** This player can add genes of other classes to the book, too. */
const FIRST_CLASS = 2;
/** Row of `cfg_recharge`. */
const FIRST_PURCHASE = 501;
/** World bosses killed today, of five that pay. */
const KILLS = 3;
/** Column `stone_type` of `cfg_talentStone`. */
const TALENT_STONE = 1;

/** Plays from a newcomer to the highest level. */
export function playCareers(pack: Pack): SavedCareer[] {
  const career = new Career(pack, FIRST_CLASS);
  const { me } = career;
  const careers: SavedCareer[] = [];
  const keep = (name: string): void => {
    careers.push({ name, save: snapshot(me.game), now: me.game.now() });
  };
  for (const minutes of [10, 60, 200]) {
    career.play(minutes * MINUTE - me.played, () => false);
    keep(`${minutes} minutes`);
  }
  const order = me.ask(PaymentMsg.CS_RQUEST_ORDER, { product_id: FIRST_PURCHASE });
  if (order) me.ask(PaymentMsg.confirmOrder, { order_id: order.order_id });
  career.playDaily(1, () => false);
  for (const days of [0, 7, 90]) {
    idleToHighestLevel(career, days);
    doByHalf(me);
    keep(`${me.day} days`);
  }
  return careers;
}

/** Leaves some rewards, and goods that are of no use now. Both are easily told wrong by a red dot. */
function doByHalf(me: SimulatedPlayer): void {
  me.ask(SignInMsg.CS_SIGNIN_ACTION, { login: 1 });
  const kept = keptStates.get(me.player)!;
  (kept.get('levelAwards.claimed') as Set<number>).clear();
  (kept.get('tasks.daily.journal') as { boxes: number[] }).boxes = [];
  me.ask(WorldBossMsg.WorldBossInfo, {});
  Object.assign((kept.get('bosses.world.fatigue') as { state: object }).state, { count: KILLS });
  const own = me.heroes.map(({ classId }) => classId);
  for (const { id, role_limit } of me.rows('cfg_gene'))
    if (!role_limit || own.includes(role_limit)) me.ask(GeneBookMsg.record, { gene_id: id });
  fillTalents(me);
  emptyBoard(me);
  raiseSuits(me);
  lackShards(me);
}

/** Gives each hero a stone. Only one more of the same kind is left, which fits nobody any more. */
function fillTalents(me: SimulatedPlayer): void {
  (keptStates.get(me.player)!.get('talents.stones') as Map<number, unknown>).clear();
  const stone = me
    .rows('cfg_talentStone')
    .find(({ stone_type, career_limit }) => stone_type === TALENT_STONE && !career_limit)!;
  giveItems(me.player, [[stone.id, me.heroes.length + 1]]);
  for (const { id: hero_id } of me.heroes) {
    const { stone_list = [] } = me.ask(TalentMsg.stoneBag, { id: 1 }) ?? {};
    const [gemstone_id = 0] = stone_list.find(({ base_id }) => base_id === stone.id)?.gemstone_id ?? [];
    me.rows('cfg_talent').some(({ talent_id }) => me.ask(TalentMsg.insertStone, { hero_id, talent_id, gemstone_id }));
  }
}

/** Draws everything from the treasure board. A key is left. */
function emptyBoard(me: SimulatedPlayer): void {
  const { tables } = me.game;
  for (const layer of uniq(me.rows('cfg_treasurefever').map(({ lv }) => lv))) {
    const location_list = range(PRIZE_SLOTS).map((place) => {
      const [type_id = 0, number = 0] = candidatesOf(tables, layer, place)[place] ?? [];
      return { type_id, place, number };
    });
    me.ask(TreasureMsg.choosePrizes, { top_prize: { layer, location_list } });
    const cells = PRIZE_SLOTS + fixedPrizesOf(tables, layer).length;
    giveItems(me.player, [[DRAW_ITEM, cells]]);
    for (const place of range(cells)) me.ask(TreasureMsg.draw, { layer, place });
  }
  giveItems(me.player, [[DRAW_ITEM, 1]]);
}

/** Raises one part of each hero to the first tier. Its elite part can follow, and nothing else. */
function raiseSuits(me: SimulatedPlayer): void {
  const { st } = me.game;
  const eliteCost = me.rows('cfg_itemequipsuitintensify')[0]!.intensify_item ?? [];
  const suits = me.ask(SuitMsg.CS_EQUIP_SUIT_MAIN_INFO, {})?.list ?? [];
  for (const { hero_id, parts } of suits) {
    giveItems(me.player, [...eliteCost, ...(st.getGeneralSuitInfo(parts[0]!)?.suit_item ?? [])]);
    me.ask(SuitMsg.CS_EQUIP_SUIT_UPGRADE, { hero_id, parts: parts[0]! });
  }
  const needed = eliteCost.map(([kind]) => kind);
  const costs = me.rows('cfg_itemequipsuitstage').flatMap(({ suit_item = [] }) => suit_item.map(([kind]) => kind));
  takeAll(
    me,
    costs.filter((kind) => !needed.includes(kind)),
  );
}

/** Gives the genes for the next star of all absorbed ones, and takes the items that it costs. */
function lackShards(me: SimulatedPlayer): void {
  const other = me.rows('cfg_gene').at(-1)!.id;
  for (const { base_id, star_rank } of me.heroes.flatMap(absorbed)) {
    const { cost_self_gene, cost_other_gene, cost_item = [] } = me.game.st.getGeneFuseItem(star_rank) ?? {};
    if (cost_self_gene) giveGenes(me.player, [[base_id, cost_self_gene[0], 1, cost_self_gene[1]]]);
    if (cost_other_gene) giveGenes(me.player, [[other, cost_other_gene[0], 1, cost_other_gene[1]]]);
    takeAll(
      me,
      cost_item.map(([kind]) => kind),
    );
  }
}

function takeAll({ player }: SimulatedPlayer, kinds: readonly number[]): void {
  const owned = uniq(kinds).map((kind): Pair => [kind, bagOf(player).count(kind)]);
  takeItems(
    player,
    owned.filter(([, count]) => count > 0),
  );
}
