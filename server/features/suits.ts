/** Suits. Parts are raised on two ladders, general and elite, and enough parts at one tier give their hero a bonus. */

import { isEqual } from 'es-toolkit';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login, teamChanged } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import { sumPairs } from '#server/game/sumPairs';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { type Id, SuitMsg } from '#src/proto';
import { addNextCosts, giveItems, takeItems } from './bag';
import { attributesOfPiece, worthOf } from './equipment/pieces';
import { wornBy } from './equipment/worn';
import { geneAttributes } from './genes/HeroGenes';
import { addAttributes, heroChanged } from './heroes/attributes';
import { type Hero, heroesOf, heroOf } from './heroes/Hero';

/**
 * A row of either ladder in one common form, so that `change` and `activeSuits` needn't know which
 * table it comes from.
 */
interface Step {
  readonly id: number;
  /**
   * Height on the ladder. Tier 0 is where a part starts, and it doesn't count towards a suit.
   */
  readonly tier: number;
  /**
   * Price of the next step, missing at the top.
   */
  readonly cost?: readonly Pair[];
  /**
   * Given back when the part is split.
   */
  readonly returns: readonly Pair[];
  readonly suit: number;
  /**
   * Ids of general steps, one of which the hero must stand on to go further. Empty means no
   * condition.
   */
  readonly needs: readonly number[];
}

type Ladder = 'general' | 'elite';

/**
 * Id of the attack attribute, raised by weapons, ornaments and genes alike.
 */
const ATTACK = 11009;

/** Suit bonuses to worn equipment, as [column, equipment slots, attribute]. */
const shares = [
  ['armor_hp_add', [2, 3, 4, 5, 8], 11001],
  ['armor_defense_add', [2, 3, 4, 5, 8], 11012],
  ['weapon_att_add', [6, 12], ATTACK],
  ['ornament_att_add', [9, 10, 11], ATTACK],
] as const;

/**
 * Both give undefined for an id that the table doesn't have, which callers treat as a part without
 * cost or bonus.
 */
const stepOf: Record<Ladder, (player: Player, id: number) => Step | undefined> = {
  general: ({ game }, id) => {
    const row = game.st.getGeneralSuitInfo(id);
    const { suit_lv: tier = 0, suit_item: cost, return_item: returns = [], suit_attribute: suit = 0 } = row ?? {};
    return row && { id, tier, cost, returns, suit, needs: [] };
  },
  elite: ({ game }, id) => {
    const row = game.st.getEliteSuitInfo(id);
    const {
      intensify_lv: tier = 0,
      intensify_item: cost,
      return_item: returns = [],
      suit_attribute: suit = 0,
    } = row ?? {};
    return row && { id, tier, cost, returns, suit, needs: row.intensify_lcondition ?? [] };
  },
};

/**
 * Each ladder has one row at tier 0 for every part, and their table order gives the parts their
 * places.
 */
const firstSteps = ({ game: { tables } }: Player) => ({
  general: [...tables.cfg_itemequipsuitstage.rows.values()].filter((row) => row.suit_lv === 0),
  elite: [...tables.cfg_itemequipsuitintensify.rows.values()].filter((row) => row.intensify_lv === 0),
});

/** The step of every part by hero, in the same order on both ladders. */
const suitsOf = keptState('suits.suits', (_: Player) => new Map<number, Record<Ladder, number[]>>());

/**
 * Creates the starting steps when a hero is first asked for. The arrays are the stored ones, so
 * `change` writes straight into them.
 */
function stepsOf(player: Player, { id }: Hero): Record<Ladder, number[]> {
  const suits = suitsOf(player);
  let steps = suits.get(id);
  if (!steps) {
    const { general, elite } = firstSteps(player);
    steps = { general: general.map((row) => row.id), elite: elite.map((row) => row.id) };
    suits.set(id, steps);
  }
  return steps;
}

addNextCosts((player) =>
  heroesOf(player).flatMap((hero) => {
    const { general, elite } = stepsOf(player, hero);
    return [
      ...general.map((id) => stepOf.general(player, id)?.cost),
      ...elite.map((id) => stepOf.elite(player, id)?.cost),
    ];
  }),
);

/** Returns the suits of which the hero has parts, with the number of parts. */
function activeSuits(player: Player, hero: Hero): Pair[] {
  // Reads without creating: a hero with no stored steps has every part at tier 0 and thus no suit.
  const steps = suitsOf(player).get(hero.id);
  if (!steps) return [];
  return sumPairs(
    (['general', 'elite'] as const).flatMap((ladder) =>
      steps[ladder].flatMap((id): Pair[] => {
        const step = stepOf[ladder](player, id);
        // Each raised part adds one to its suit, so three parts of suit 5 become [5, 3].
        return step && step.tier > 0 ? [[step.suit, 1]] : [];
      }),
    ),
  );
}

function bonusOf(player: Player, hero: Hero): Pair[] {
  const { st } = player.game;
  return activeSuits(player, hero).flatMap(([id, count]): Pair[] => {
    const suit = st.getSuitAttr(id);
    if (!suit) return [];
    const groups = [suit.attribute1, suit.attribute2, suit.attribute3, suit.attribute4];
    // Thresholds and attribute groups match by index, and all groups reached add up. With
    // thresholds 2, 4 and 6, four parts give the first two groups. A missing threshold is never
    // reached.
    const reached = groups.filter((_, index) => (suit.activate[index] ?? Number.POSITIVE_INFINITY) <= count);
    const raised = (attribute: number, pairs: readonly Pair[], rates: readonly Pair[] = []): Pair => {
      // Rates don't add up: the last one reached applies, so they must be sorted by the number of
      // parts. With [2, 500] and [4, 1000], five parts give 1000.
      const share = rates.findLast(([needed]) => needed <= count)?.[1] ?? 0;
      const values = pairs.filter(([one]) => one === attribute);
      // The share is a fraction of WHOLE, taken from the matching attribute alone.
      return [attribute, values.reduce((sum, [, value]) => sum + (value * share) / WHOLE, 0)];
    };
    const added = shares.map(([column, places, attribute]): Pair => {
      // Restricts each column to its own slots, so an attack value on armour isn't raised by the
      // weapon rate.
      const pieces = [...wornBy(player, hero)].filter(([place]) => places.some((one) => one === place));
      const ofPieces = pieces.flatMap(([, piece]) => attributesOfPiece(st, piece));
      return raised(attribute, ofPieces, suit[column]);
    });
    if (suit.gene_att_add) added.push(raised(ATTACK, geneAttributes(player, hero), suit.gene_att_add));
    return [...reached.flatMap((list) => list ?? []), ...added];
  });
}

addAttributes((hero, player) => bonusOf(player, hero));

const scoresOf = (player: Player) =>
  heroesOf(player).map((hero) => ({ hid: hero.id, scroe: Math.round(worthOf(bonusOf(player, hero))) }));
/** The scores that the client has. */
const shownTo = stateOf((_: Player): { scores?: ReturnType<typeof scoresOf> } => ({}));

function pushScores(player: Player): void {
  // Remembers what is sent, which the `teamChanged` listener needs for its comparison.
  const scores = scoresOf(player);
  shownTo(player).scores = scores;
  player.push(SuitMsg.scores, { scroes: scores });
}

login.on(pushScores);
// The bonus also depends on the equipment and the genes.
teamChanged.on((player) => {
  // Many changes to a team leave the scores alone, so they are sent again only if they differ.
  if (!isEqual(shownTo(player).scores, scoresOf(player))) pushScores(player);
});

handle(SuitMsg.CS_EQUIP_SUIT_MAIN_INFO, (player) => ({
  list: heroesOf(player).map((hero) => {
    const { general, elite } = stepsOf(player, hero);
    return { hero_id: hero.id, parts: general, elite_parts: elite };
  }),
}));

/** Replaces one of the hero's current steps with another. */
function change(
  player: Player,
  ladder: Ladder,
  hid: Id,
  id: number,
  next: (step: Step, steps: Record<Ladder, readonly number[]>, place: number) => number,
) {
  const hero = heroOf(player, hid);
  const steps = stepsOf(player, hero);
  // The client names the step, not the place. An outdated id isn't found and is refused, so a
  // repeated request can't raise or split a part twice.
  const place = steps[ladder].indexOf(id);
  const step = stepOf[ladder](player, id);
  if (place < 0 || !step) return refuse(Code.badRequest);
  // `next` makes its checks and moves the items first. If it refuses, the step below isn't stored.
  const reached = next(step, steps, place);
  steps[ladder][place] = reached;
  heroChanged(player, hero);
  return { hero_id: hid, parts: reached };
}

for (const [route, ladder] of [
  [SuitMsg.CS_EQUIP_SUIT_UPGRADE, 'general'],
  [SuitMsg.CS_EQUIP_ELITE_SUIT_UPGRADE, 'elite'],
] as const) {
  handle(route, (player, { hero_id, parts }) =>
    change(player, ladder, hero_id, parts, ({ id, cost, needs }, { general }) => {
      if (!cost) return refuse(Code.highestLevel);
      // One of the needed steps is enough, on any general part of the hero.
      if (needs.length > 0 && !needs.some((step) => general.includes(step))) refuse(Code.suitTooLow);
      takeItems(player, cost);
      did(player, Deed.suit);
      // Relies on the tiers of a part having consecutive ids.
      return id + 1;
    }),
  );
}

for (const [route, ladder] of [
  [SuitMsg.CS_EQUIP_SUIT_SPLIT, 'general'],
  [SuitMsg.CS_EQUIP_ELITE_SUIT_SPLIT, 'elite'],
] as const) {
  handle(route, (player, { hero_id, parts }) =>
    change(player, ladder, hero_id, parts, ({ id, tier, returns }, { elite }, place) => {
      if (tier === 0) refuse(Code.badRequest);
      // Parts have the same place on both ladders, so the index found on the general one also
      // finds the elite step. The elite part has to be split first, since it builds on the general
      // one.
      const isBelowElite = ladder === 'general' && (stepOf.elite(player, elite[place]!)?.tier ?? 0) > 0;
      if (isBelowElite) refuse(Code.eliteAbove);
      giveItems(player, returns);
      // Goes back to tier 0 at once, whatever the height: id 1003 at tier 3 becomes 1000.
      return id - tier;
    }),
  );
}
