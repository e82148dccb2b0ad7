/** Cosmetics: fashions with their dyes, and footprints. Each hero has a separate wardrobe. */

import { range } from 'es-toolkit';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { FashionMsg, FootprintMsg, type Id, type Pt_Fashion, type Pt_Track } from '#src/proto';
import { addSteps, bagOf, takeItems } from './bag';
import type { Step } from './bag/needs';
import { addAttributes, addSkills, heroChanged } from './heroes/attributes';
import { type Hero, heroesOf, heroOf } from './heroes/Hero';
import { LARGEST_TEAM } from './heroes/lineUp';
import { addLooks, looksChanged } from './scene';

/**
 * What one hero owns and wears. Owned things are keyed by their id, and the entries are the
 * protocol messages themselves, changed in place and sent as they are.
 */
interface Wardrobe {
  readonly fashions: Map<number, Pt_Fashion>;
  readonly tracks: Map<number, Pt_Track>;
  /** The worn fashion, or 0. */
  fashion: number;
  /**
   * The worn footprint, or 0.
   */
  track: number;
}

const emptyWardrobe = (): Wardrobe => ({ fashions: new Map(), tracks: new Map(), fashion: 0, track: 0 });

/**
 * Keyed by the id of the hero, so two heroes of a player share nothing.
 */
const closetOf = keptState('wardrobe.closet', (_: Player) => new Map<Id, Wardrobe>());

/**
 * Creates the wardrobe on first use and stores it at once, so callers may change what they get and
 * the change is kept.
 */
function wardrobeOf(player: Player, { id }: Hero): Wardrobe {
  const closet = closetOf(player);
  const wardrobe = closet.get(id) ?? emptyWardrobe();
  closet.set(id, wardrobe);
  return wardrobe;
}

// ── Hero bonuses ──

const levelRows = ({ game: { tables } }: Player, { fashions, tracks }: Wardrobe) => [
  ...Array.from(fashions.values(), ({ fid, lvl }) => tables.cfg_fashionUpgrade.rowUpTo(1000 * fid + lvl, 1000 * fid)),
  ...Array.from(tracks.values(), ({ tid, lvl }) => tables.cfg_footLv.rowUpTo(1000 * tid + lvl, 1000 * tid)),
];

addAttributes((hero, player): Pair[] => {
  const { tables } = player.game;
  const wardrobe = wardrobeOf(player, hero);
  const { fashions } = wardrobe;
  // Every owned dye adds its attributes, not just the one in use.
  const dyes = [...fashions.values()].flatMap(({ dye_ids }) => dye_ids.map((id) => tables.cfg_color.row(id)));
  const tiers = [...tables.cfg_closet.rows.values()];
  // Only the highest tier reached counts, not the sum of the tiers. With thresholds 3, 6 and 10, a
  // collection of 7 gets the tier of 6, and a collection of 2 gets none. The search from the end
  // needs the rows in ascending order of `collect_number`.
  const tier = tiers.findLast(({ collect_number }) => collect_number <= collectionOf(player, hero));
  return [
    ...[...levelRows(player, wardrobe), ...dyes].flatMap((row) => row?.attributes ?? []),
    ...(tier?.collect_attributes ?? []),
  ];
});

// Skills come from the level rows of fashions and footprints; dyes and collection tiers add none
// here.
addSkills((hero, player) =>
  levelRows(player, wardrobeOf(player, hero)).flatMap((row) =>
    (row?.skill ?? []).map(([cfg_skill_id, lvl]) => ({ cfg_skill_id, lvl })),
  ),
);

// ── Looks ──

export function clothesOf(player: Player, hero: Hero) {
  const { fashions, fashion, track } = wardrobeOf(player, hero);
  // With nothing worn, `fashion` is 0, no entry is found, and the color falls back to 0.
  return { fashion_id: fashion, fashion_color: fashions.get(fashion)?.use_dye ?? 0, foot_id: track };
}

// The player is shown with the clothes of the first hero.
addLooks((player) => clothesOf(player, heroesOf(player)[0]!));

/** How many fashions and footprints the hero has. */
export function collectionOf(player: Player, hero: Hero): number {
  const { fashions, tracks } = wardrobeOf(player, hero);
  return fashions.size + tracks.size;
}

// ── Fashions ──

const owned = <Entry>(entries: ReadonlyMap<number, Entry>, id: number): Entry =>
  entries.get(id) ?? refuse(Code.noSuchItem);

/** Takes the activation cost. A row without one cannot be activated. */
const payFirst = (player: Player, row: { readonly activation_cost?: readonly Pair[] } | undefined): void =>
  takeItems(player, [row?.activation_cost?.[0] ?? refuse(Code.noSuchItem)]);

// Heroes who have yet to join will want their clothes, too.
addSteps((player) => {
  const { cfg_fashion, cfg_fashionUpgrade, cfg_color, cfg_footEffect, cfg_footLv } = player.game.tables;
  // Goes by position and not by hero, so a team that is not complete yet still yields the steps of
  // LARGEST_TEAM wardrobes.
  return range(LARGEST_TEAM).flatMap((position): Step[] => {
    const hero = heroesOf(player)[position];
    // An empty position gets a throwaway wardrobe that is not stored. Nothing in it is owned, so
    // its steps all count as open.
    const { fashions, tracks } = hero ? wardrobeOf(player, hero) : emptyWardrobe();
    // Upgrade rows hold the cost of leaving their level. A fashion at level 3 has paid the rows of
    // levels 1 and 2, so those are done and row 3 is open, hence the strict comparison. Something
    // not owned counts as level 0, which leaves its upgrades open.
    return [
      ...Array.from(cfg_fashion.rows.values(), ({ id, activation_cost }) => ({
        cost: activation_cost,
        isDone: fashions.has(id),
      })),
      ...Array.from(cfg_fashionUpgrade.rows.values(), ({ fasion_id, fasion_lv, upgrade_cost }) => ({
        cost: upgrade_cost,
        isDone: fasion_lv < (fashions.get(fasion_id)?.lvl ?? 0),
      })),
      ...Array.from(cfg_color.rows.values(), ({ color_id, fasion_id, cost }) => ({
        cost,
        isDone: fashions.get(fasion_id)?.dye_ids.includes(color_id) ?? false,
      })),
      ...Array.from(cfg_footEffect.rows.values(), ({ id, activation_cost }) => ({
        cost: activation_cost,
        isDone: tracks.has(id),
      })),
      ...Array.from(cfg_footLv.rows.values(), ({ foot_id, foot_lv, upgrade_cost }) => ({
        cost: upgrade_cost,
        isDone: foot_lv < (tracks.get(foot_id)?.lvl ?? 0),
      })),
    ];
  });
});

/** Takes the cost of the next level. */
function payLevel(player: Player, row: { readonly upgrade_cost?: readonly Pair[] } | undefined): void {
  // The row of the highest level has no cost, or there is no such row; both mean that no further
  // level exists.
  const cost = row?.upgrade_cost ?? refuse(Code.highestLevel);
  if (!bagOf(player).has(cost)) refuse(Code.itemsLacking);
  takeItems(player, cost);
}

handle(FashionMsg.REQ_FASHION_LIST, (player) => ({
  fashion_list: heroesOf(player).map((hero) => {
    const { fashions, fashion } = wardrobeOf(player, hero);
    return { hid: hero.id, use_fid: fashion, fashion_msg: [...fashions.values()] };
  }),
}));

/** The first dye comes with the fashion. */
handle(FashionMsg.REQ_ACTIVE_FASHION, (player, { hid, fid }) => {
  const hero = heroOf(player, hid);
  const { fashions } = wardrobeOf(player, hero);
  if (!fashions.has(fid)) {
    // Paying comes first, so a refusal leaves the wardrobe unchanged. A request for a fashion that
    // is already owned skips the block, costs nothing and gets the list.
    payFirst(player, player.game.tables.cfg_fashion.row(fid));
    // The key of the first dye is the fashion id followed by 01: fashion 12 looks up 1201. Without
    // such a row the fashion starts with no dyes and color 0.
    const dye = player.game.tables.cfg_color.row(`${fid}01`)?.color_id ?? 0;
    fashions.set(fid, { fid, lvl: 1, use_dye: dye, dye_ids: dye ? [dye] : [] });
    heroChanged(player, hero);
    did(player, Deed.fashion);
  }
  return { hid, fashion_msg: [...fashions.values()] };
});

handle(FashionMsg.REQ_UPGRADE_FASHION, (player, { hid, fid }) => {
  const hero = heroOf(player, hid);
  const fashion = owned(wardrobeOf(player, hero).fashions, fid);
  // Level rows are keyed by 1000 × id + level, so fashion 12 at level 3 pays the cost in row 12003
  // and then becomes level 4.
  payLevel(player, player.game.tables.cfg_fashionUpgrade.row(1000 * fid + fashion.lvl));
  fashion.lvl++;
  heroChanged(player, hero);
  return { hid, fashion_msg: fashion };
});

handle(FashionMsg.REQ_ACTIVE_COLOR, (player, { hid, fid, dye_id }) => {
  const hero = heroOf(player, hid);
  const fashion = owned(wardrobeOf(player, hero).fashions, fid);
  const row = player.game.tables.cfg_color.row(dye_id);
  // Also refuses an unknown dye, since a missing row has no fashion id to match.
  if (row?.fasion_id !== fid) return refuse(Code.badRequest);
  if (!fashion.dye_ids.includes(dye_id)) {
    // A dye that is already owned is not charged again.
    takeItems(player, row.cost ?? refuse(Code.noSuchItem));
    fashion.dye_ids.push(dye_id);
    // Dyes carry attributes, so the hero's bonuses have changed even though the dye is not in use
    // yet.
    heroChanged(player, hero);
  }
  return { hid, fashion_msg: fashion };
});

handle(FashionMsg.REQ_SAVE_FASHION, (player, { hid, fid, dye_id }) => {
  const wardrobe = wardrobeOf(player, heroOf(player, hid));
  const fashion = owned(wardrobe.fashions, fid);
  if (!fashion.dye_ids.includes(dye_id)) refuse(Code.dyeLocked);
  fashion.use_dye = dye_id;
  // Saving sets the dye and puts the fashion on in one step. Bonuses depend on what is owned and
  // not on what is worn, so only the looks are refreshed.
  wardrobe.fashion = fid;
  looksChanged(player);
});

// ── Footprints ──

handle(FootprintMsg.list, (player) => ({
  track_list: heroesOf(player).map((hero) => {
    const { tracks, track } = wardrobeOf(player, hero);
    return { hid: hero.id, use_tid: track, track_msg: [...tracks.values()] };
  }),
}));

handle(FootprintMsg.activate, (player, { hid, tid }) => {
  const hero = heroOf(player, hid);
  const { tracks } = wardrobeOf(player, hero);
  if (!tracks.has(tid)) {
    payFirst(player, player.game.tables.cfg_footEffect.row(tid));
    // Footprints start at level 1 like fashions, but have no dyes.
    tracks.set(tid, { tid, lvl: 1 });
    heroChanged(player, hero);
  }
  return { hid, track_msg: [...tracks.values()] };
});

handle(FootprintMsg.upgrade, (player, { hid, tid }) => {
  const hero = heroOf(player, hid);
  const track = owned(wardrobeOf(player, hero).tracks, tid);
  // Same key scheme as for fashions, in the table of footprint levels.
  payLevel(player, player.game.tables.cfg_footLv.row(1000 * tid + track.lvl));
  track.lvl++;
  heroChanged(player, hero);
  return { hid, track_msg: track };
});

handle(FootprintMsg.wear, (player, { hid, tid }) => {
  const wardrobe = wardrobeOf(player, heroOf(player, hid));
  // Called for its refusal alone: a footprint that the hero does not own cannot be worn.
  owned(wardrobe.tracks, tid);
  wardrobe.track = tid;
  looksChanged(player);
});
