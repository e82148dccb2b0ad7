/** Energy stones: a separate bag, and ten holes on every hero. */

import { range } from 'es-toolkit';
import { set } from '#engine';
import { addSteps, giveItems, takeItems } from '#server/features/bag/index';
import { addAttributes, heroChanged } from '#server/features/heroes/attributes';
import { type Hero, heroesOf, heroOf } from '#server/features/heroes/Hero';
import { LARGEST_TEAM } from '#server/features/heroes/lineUp';
import { demandConsent } from '#server/features/losses';
import { handle } from '#server/game/handlers';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { HOLES } from '#src/config/energyStones';
import { EnergyStoneMsg } from '#src/proto';
import './gains';
import {
  heroStonesMessage,
  holeMessage,
  holeOf,
  holesOf,
  setMessages,
  spentOn,
  stoneAttributes,
  strengthenRow,
} from './HeroStones';
import { neededStones, reasonAgainst } from './needed';
import {
  demandRoom,
  removeStones,
  type Stone,
  shardsOf,
  stoneBagMessage,
  stoneBagOf,
  stoneInBag,
  stoneMessage,
  stoneRow,
} from './StoneBag';

/**
 * With the highest choice, 4, stones up to quality 5 are decomposed, as `isUnwanted` adds one.
 */
const CHOICES = 4;

addAttributes((hero, player) => stoneAttributes(player, hero));

handle(EnergyStoneMsg.bag, stoneBagMessage);
handle(EnergyStoneMsg.worn, (player) => ({
  energy_list: heroesOf(player).map((hero) => heroStonesMessage(player, hero)),
}));

handle(EnergyStoneMsg.decompose, (player, { id_list, agreed }) => {
  // An id sent twice counts once, or its shards would be paid twice. An unknown id refuses the
  // whole request.
  const stones = [...new Set(id_list)].map((id) => stoneInBag(player, id));
  if (stones.length === 0) refuse(Code.badRequest);
  // Asked before anything changes, with the names of the stones that some hole could still use.
  demandConsent(
    agreed,
    neededStones(player, stones).map(({ kind }) => [player.game.st.GetItemData(kind)?.name ?? '', ['还用得上']]),
  );
  const shards = shardsOf(player, stones);
  giveItems(player, shards);
  removeStones(player, stones);
  return {
    fragment_num: shards.reduce((sum, [, count]) => sum + count, 0),
    stone_list: stoneBagMessage(player).stone_list,
  };
});

/**
 * The stone already in the hole doesn't count against the new one, so a replacement can be of the
 * same subclass.
 */
function checkStone(player: Player, hero: Hero, holeId: number, stone: Stone): void {
  const reason = reasonAgainst(player, hero, holeId, stone);
  if (reason) refuse(reason);
}

handle(EnergyStoneMsg.insert, (player, { id, hero_id, hole_id }) => {
  const hero = heroOf(player, hero_id);
  const hole = holeOf(hero, hole_id);
  const stone = stoneInBag(player, id);
  if (hole.stone) refuse(Code.badRequest);
  checkStone(player, hero, hole_id, stone);
  // The checks come first: past this line the stone is out of the bag, and a refusal could lose
  // it.
  removeStones(player, [stone]);
  hole.stone = stone;
  heroChanged(player, hero);
  did(player, Deed.energyStone);
  return {
    bag_stone: stoneMessage(stone),
    hole_stone: holeMessage(hole_id, hole),
    combination_info: setMessages(player, hero),
  };
});

// Needs no room in the bag for the old stone, since the new one leaves it.
handle(EnergyStoneMsg.replace, (player, { id, hero_id, hole_id }) => {
  const hero = heroOf(player, hero_id);
  const hole = holeOf(hero, hole_id);
  const before = hole.stone ?? refuse(Code.noSuchItem);
  const stone = stoneInBag(player, id);
  checkStone(player, hero, hole_id, stone);
  // Must come before the level is reset, as `spentOn` reads it from the hole: at level 2 it gives
  // back the costs of rows 1 and 2.
  giveItems(player, spentOn(player, hole));
  removeStones(player, [stone]);
  stoneBagOf(player).stones.push(before);
  set(hole, { stone, level: 0 });
  heroChanged(player, hero);
  return {
    bag_stone: stoneMessage(before),
    hole_stone: holeMessage(hole_id, hole),
    combination_info: setMessages(player, hero),
  };
});

handle(EnergyStoneMsg.takeOut, (player, { hero_id, hole_id }) => {
  const hero = heroOf(player, hero_id);
  const hole = holeOf(hero, hole_id);
  const { stone } = hole;
  if (!stone) return refuse(Code.noSuchItem);
  // Unlike a replacement, this leaves the bag one stone larger.
  demandRoom(player);
  giveItems(player, spentOn(player, hole));
  stoneBagOf(player).stones.push(stone);
  set(hole, { stone: undefined, level: 0 });
  heroChanged(player, hero);
  return { bag_stone: stoneMessage(stone), combination_info: setMessages(player, hero) };
});

handle(EnergyStoneMsg.strengthen, (player, { hero_id, hole_id }) => {
  const hero = heroOf(player, hero_id);
  const hole = holeOf(hero, hole_id);
  const stone = hole.stone ?? refuse(Code.noSuchItem);
  const level = hole.level + 1;
  const { cost } = strengthenRow(player, level) ?? {};
  // `level` is the one to be reached. A `lv_limit` of 5 allows levels 0 to 4, and the row after
  // `level` must exist because `stoneAttributes` looks up the attributes of a hole at level n with
  // n + 1.
  if (!cost || level >= stoneRow(player, stone).lv_limit || !strengthenRow(player, level + 1)) {
    return refuse(Code.highestLevel);
  }
  takeItems(player, cost);
  hole.level++;
  heroChanged(player, hero);
});

const unlockRows = ({ game }: Player) => [...game.tables.cfg_energystoneUnlock.rows.values()];

// Only the drills: shards also strengthen stones. Heroes who have yet to join will need their holes, too.
addSteps((player) =>
  range(LARGEST_TEAM).flatMap((position) => {
    // A place in the team without a hero counts as having no hole opened, so its steps stay
    // undone.
    const hero = heroesOf(player)[position];
    // The first hole was free. A hero with three open holes has paid for two, so the steps at
    // index 0 and 1 are done.
    const opened = hero ? holesOf(hero).size - 1 : 0;
    return unlockRows(player).map(({ unlock_cost }, index) => ({
      cost: unlock_cost.slice(0, 1),
      isDone: index < opened,
    }));
  }),
);

handle(EnergyStoneMsg.openHole, (player, { hero_id, hole_id }) => {
  const holes = holesOf(heroOf(player, hero_id));
  if (holes.has(hole_id) || hole_id < 1 || hole_id > HOLES) refuse(Code.badRequest);
  // The price depends on how many holes the hero has open, not on which one is chosen: with just
  // the free hole the size is 1, which gives row 0.
  const { unlock_cost } = player.game.tables.cfg_energystoneUnlock.row(holes.size - 1) ?? refuse(Code.highestLevel);
  takeItems(player, unlock_cost);
  holes.set(hole_id, { level: 0 });
});

handle(EnergyStoneMsg.setAutoDecompose, (player, { auto_decompose, rare }) => {
  if (rare < 1 || rare > CHOICES) refuse(Code.badRequest);
  // Applies to stones that arrive from now on; those in the bag stay.
  set(stoneBagOf(player), { decomposesByItself: auto_decompose, choice: rare });
  return { auto_decompose, rare };
});
