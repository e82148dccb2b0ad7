/*
 * Checks which newly found pieces meltSurplus keeps for heroes, recipes and heroes still to come,
 * and that it leaves alone what is already in the bag. The last test is about which pet the server
 * puts on. The tests run on the real content with a developed player whose bag start() has
 * emptied, so what counts as needed depends on the pieces that a test draws. Drawn pieces are in
 * nobody's possession until the test puts them into the bag or onto a hero.
 */
import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import { equipmentId } from '#content/features/equipment';
import { growthItems } from '#content/features/growthGoods';
import type { Stack } from '#server/features/bag/Store';
import { bagOf } from '#server/features/bag/stores';
import { develop } from '#server/features/gm/developed';
import { heroesOf } from '#server/features/heroes/Hero';
import { readContent } from '#server/game/content';
import { Career } from '#server/simulation/Career';
import { dressAll } from '#server/simulation/choices';
import { EquipPart } from '#src/config/itemKinds';
import { EquipMsg, QuickBattleMsg, StageMsg } from '#src/proto';
import { scoreOf } from './pieces';
import { meltSurplus } from './surplus';
import { wornBy } from './worn';

const pack = readContent('public');
/** Column `parts` of cfg_itemequip. */
const HELMET = 2;

function start() {
  const { me } = new Career(pack, 1);
  develop(me.player);
  const bag = bagOf(me.player);
  bag.clear();
  const draw = (quality: number, count: number): Stack[] =>
    range(count).map(() => bag.draw(equipmentId(HELMET, quality)));
  // Sorted from the highest down, so that a slice from the start holds the best. Comparing scores
  // instead of pieces also makes it irrelevant which of two equal pieces was chosen.
  const scores = (pieces: readonly Stack[]): number[] =>
    pieces.map((piece) => scoreOf(me.game, piece)).sort((a, b) => b - a);
  return { me, bag, draw, scores };
}

test('of the pieces found, each hero keeps the best, and a recipe its ingredients', () => {
  const { me, bag, draw, scores } = start();
  const found = draw(3, 40);
  const { kept, melted } = meltSurplus(me.player, found);
  // A better helmet takes three of these.
  expect(kept.length).toBe(me.heroes.length + 3);
  expect(scores(kept).slice(0, me.heroes.length)).toEqual(scores(found).slice(0, me.heroes.length));

  bag.put(...kept);
  expect(dressAll(me)).toEqual([]);
  // The three ingredients now lie in the bag. neededPieces lists the bag's pieces before the new
  // ones, so they fill the recipe's three places and none of the melted pieces is wanted.
  expect(meltSurplus(me.player, melted).kept, 'the bag has enough for the recipe').toEqual([]);
});

test('what lies in the bag does not melt by itself, even if its use has gone', () => {
  const { me, bag, draw } = start();
  me.ask(StageMsg.setAutoMelt, { is_auto: 1 });
  const [earlier] = draw(1, 1);
  bag.put(earlier!, ...draw(4, me.heroes.length));
  dressAll(me);
  // meltSurplus only works out what would melt and removes nothing, so the piece is still in the
  // bag for the check at the end.
  expect(meltSurplus(me.player, [earlier!]).melted, 'found now, it would melt').toEqual([earlier]);
  // An hour away and a quick battle both bring rewards while automatic melting is on, which gives
  // the old helmet two occasions to be melted by mistake.
  me.stayAway(3600);
  expect(me.ask(StageMsg.collectHangUp, {})).toBeDefined();
  expect(me.ask(QuickBattleMsg.CS_BATTLE_QUICK_ACCOUNT, {})).toMatchObject({ err_type: 0 });
  expect(bag.all).toContain(earlier);
});

test('heroes who join later find a piece each', () => {
  const { me, draw, scores } = start();
  const team = me.heroes.length;
  const found = draw(1, 40);
  // The developed team has outgrown these, and so have their recipes.
  for (const hero of me.heroes) wornBy(me.player, hero).set(HELMET, draw(4, 1)[0]!);
  expect(meltSurplus(me.player, found).kept).toEqual([]);
  // Shortens the player's own list in place, so missingHeroes rises from 0 to the number of heroes
  // removed. The two who remain still wear better helmets, hence each piece kept is for a
  // newcomer.
  heroesOf(me.player).splice(2);
  const { kept } = meltSurplus(me.player, found);
  expect(scores(kept)).toEqual(scores(found).slice(0, team - 2));
});

test('the pet that brings experience stays on until no hero can rise any more', () => {
  const { me, bag } = start();
  const [leader] = me.heroes;
  const pet = () => wornBy(me.player, leader!).get(EquipPart.Pet)?.kind;
  const best = equipmentId(EquipPart.Pet, 4);
  bag.addApart([
    [growthItems.owl, 1],
    [best, 1],
  ]);
  const owl = bag.all.find(({ kind }) => kind === growthItems.owl)!;
  me.ask(EquipMsg.WearEquipProto, { hid: leader!.id, eid: owl.id });
  // The table has a row for each level, so its length serves as the highest level.
  const highest = me.rows('cfg_herolvl').length;
  leader!.level = highest;
  me.ask(EquipMsg.WearAllEquipsProto, { hid: leader!.id });
  expect(pet(), 'the others can still rise').toBe(growthItems.owl);
  // With the leader alone at the top the owl stayed on. Now that nobody can gain experience, the
  // same request has to choose the stronger pet.
  for (const hero of me.heroes) hero.level = highest;
  me.ask(EquipMsg.WearAllEquipsProto, { hid: leader!.id });
  expect(pet()).toBe(best);
});
