/** Mounts make all heroes stronger, and one can be ridden. Parts are refitted separately for each hero. */

import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import { PARTS, refitIdOf, refitLevel } from '#src/config/refitIds';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { type Id, RideMsg } from '#src/proto';
import { addNeed, addSteps, onItemUse, takeItems } from './bag';
import { addAttributes, addSkills, everybodyChanged, heroChanged } from './heroes/attributes';
import { type Hero, heroesOf, heroOf } from './heroes/Hero';
import { addLooks, looksChanged } from './scene';

/**
 * Value of an item's `type` column for cards that unlock a mount.
 */
const CARD = 7;

interface Garage {
  readonly mounts: Set<number>;
  /** The mount being ridden, or 0. */
  driven: number;
  /** Mount mastery level. */
  level: number;
  /** Hero → part → row of cfg_rideRefit. */
  readonly refits: Map<Id, Map<number, number>>;
}

const garageOf = keptState(
  'mounts.garage',
  (_: Player): Garage => ({ mounts: new Set(), driven: 0, level: 0, refits: new Map() }),
);

addLooks((player) => ({ ride_id: garageOf(player).driven }));

/**
 * A part that was never refitted has no entry and counts as the first row for the hero's class, so
 * `refits` holds changed parts alone.
 */
const refitOf = (player: Player, hero: Hero, part: number): number =>
  garageOf(player).refits.get(hero.id)?.get(part) ?? refitIdOf(hero.classId, part);

// ── Hero bonuses ──

addAttributes((hero, player): Pair[] => {
  const { st, tables } = player.game;
  const { mounts, level } = garageOf(player);
  // Without a mount, mastery and refitted parts give nothing either.
  if (mounts.size === 0) return [];
  const mastery = tables.cfg_rideLv.rowUpTo(level);
  // Mastery raises just these two attributes of the mounts, in parts of WHOLE. If `ride_hp_add` is
  // a tenth of WHOLE, a mount's 200 base_hp counts as 220; other attributes keep their value.
  const more: Readonly<Record<number, number | undefined>> = {
    [att.base_hp]: mastery?.ride_hp_add,
    [att.base_attack]: mastery?.ride_att_add,
  };
  return [
    ...[...mounts].flatMap((id) =>
      (st.getRideItem(id)?.ride_attribute ?? []).map(
        ([attribute, value]): Pair => [attribute, (value * (WHOLE + (more[attribute] ?? 0))) / WHOLE],
      ),
    ),
    ...(mastery?.ride_lv_attribute ?? []),
    ...PARTS.flatMap((part) => {
      const first = refitIdOf(hero.classId, part);
      return tables.cfg_rideRefit.rowUpTo(refitOf(player, hero, part), first)?.attribute ?? [];
    }),
  ];
});

// All owned mounts give their skills, ridden or not. The column may hold one id or a list, so it
// is wrapped and flattened, and ids are turned into numbers.
addSkills((_, player) =>
  [...garageOf(player).mounts].flatMap((id) =>
    [player.game.st.getRideItem(id)?.ride_skill_id ?? []]
      .flat()
      .map((skill) => ({ cfg_skill_id: Number(skill), lvl: 1 })),
  ),
);

// ── Mounts ──

/** A card for a mount that the player already owns is not consumed. */
onItemUse(CARD, (player, { activation_id: [id = 0] = [] }, count) => {
  const { mounts } = garageOf(player);
  // Cards are used one at a time, since a second one for the same mount would bring nothing.
  if (!player.game.st.getRideItem(id) || count !== 1) refuse(Code.badRequest);
  if (mounts.has(id)) refuse(Code.mountKnown);
  mounts.add(id);
  everybodyChanged(player);
});

// The need is 1 while the mount is missing and 0 once it is owned. Other item types get undefined.
addNeed((player, { type, activation_id: [id = 0] = [] }) =>
  type === CARD ? Number(!garageOf(player).mounts.has(id)) : undefined,
);

handle(RideMsg.REQ_RIDE_INFO, (player) => {
  const { level, mounts, driven } = garageOf(player);
  return {
    ride_lv: level,
    ride_msg: Array.from(mounts, (ride_id) => ({ ride_id, state: ride_id === driven ? 1 : 0 })),
  };
});

handle(RideMsg.REQ_RIDE, (player, { ride_id }) => {
  const garage = garageOf(player);
  if (!garage.mounts.has(ride_id)) refuse(Code.mountUnknown);
  if (garage.driven === ride_id) refuse(Code.mountDriven);
  garage.driven = ride_id;
  looksChanged(player);
  did(player, Deed.ride);
  return { ride_id };
});

handle(RideMsg.REQ_CANCEL_RIDE, (player, { ride_id }) => {
  const garage = garageOf(player);
  // The test for 0 matters: `driven` is 0 while nothing is ridden, so a request with 0 would
  // otherwise match and count as getting off.
  if (!ride_id || garage.driven !== ride_id) refuse(Code.mountNotDriven);
  garage.driven = 0;
  looksChanged(player);
  return { ride_id };
});

// ── Growth ──

addSteps((player) =>
  [...player.game.tables.cfg_rideLv.rows.values()].map(({ ride_lv, item_cost }) => ({
    cost: player.game.st.getRideMasterItem(ride_lv + 1) && item_cost,
    isDone: ride_lv < garageOf(player).level,
  })),
);

handle(RideMsg.REQ_UPGRADE_RIDE, (player) => {
  const garage = garageOf(player);
  const { st } = player.game;
  // The row of the current level holds the price and the number of mounts for the next step. Going
  // from level 3 to 4 uses row 3, but row 4 must exist, or level 3 is the highest.
  const row = st.getRideMasterItem(garage.level);
  if (!row || !st.getRideMasterItem(garage.level + 1)) return refuse(Code.highestMastery);
  if (garage.mounts.size < row.num_limit) refuse(Code.tooFewMounts);
  // Items are taken after the other checks, so a refusal above costs nothing, and before the level
  // rises, so a refusal here leaves the level as it was.
  takeItems(player, row.item_cost ?? []);
  garage.level++;
  // Mastery counts for all heroes, so all are refreshed; a refitted part below concerns one hero.
  everybodyChanged(player);
  did(player, Deed.mountMastery);
  return { ride_lv: garage.level };
});

handle(RideMsg.REQ_RIDE_REWEN_INFO, (player) => ({
  hero_ride: heroesOf(player).map((hero) => ({
    hid: hero.id,
    hero_id: hero.classId,
    hero_type: hero.classId,
    refit_msg: PARTS.map((part) => ({ part, refit_id: refitOf(player, hero, part) })),
  })),
}));

handle(RideMsg.REQ_RENEW_RIDE, (player, { hid, part }) => {
  const { st } = player.game;
  // The part is checked first because the row id is derived from it.
  if (!PARTS.some((one) => one === part)) refuse(Code.badRequest);
  const hero = heroOf(player, hid);
  const { refits, mounts } = garageOf(player);
  const refit = refitOf(player, hero, part);
  // Levels of a part have consecutive ids. The current row states the price and conditions, and
  // the row with the next id is what the player gets.
  const row = st.getRideRefitItem(refit) ?? refuse(Code.badRequest);
  if (!st.getRideRefitItem(refit + 1)) refuse(Code.highestPart);
  // Parts depend on each other in order: with a limit of 5, the part numbered one lower must have
  // reached refit level 5. A row without a limit skips this test.
  if (row.previous_lv_limit && refitLevel(refitOf(player, hero, part - 1)) < row.previous_lv_limit) {
    refuse(Code.partBeforeTooLow);
  }
  if (mounts.size < (row.num_limit ?? 0)) refuse(Code.tooFewMounts);
  takeItems(player, row.item_cost ?? []);
  // A hero's map is created at his first refit, so it has to be stored again; for later refits
  // this puts back the same map.
  const parts = refits.get(hero.id) ?? new Map<number, number>();
  refits.set(hero.id, parts.set(part, refit + 1));
  heroChanged(player, hero);
  did(player, Deed.refitMount);
  return { hid, part, refit_id: refit + 1 };
});
