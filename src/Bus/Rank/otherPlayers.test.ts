/*
 * Checks how the player and the bots appear to each other, by running a client together with the
 * server features. The tests change server state directly, then read the result through a request,
 * a push or the function that builds the data for opponents.
 */
import { expect, test } from 'vitest';
import { giveAssets } from '#server/features/assets';
import { bagOf, giveItems } from '#server/features/bag/index';
import { roleInfoOf, teamOf } from '#server/features/bosses/teams';
import { lookOf } from '#server/features/duels/duel';
import { rivalsOf } from '#server/features/duels/rivals';
import { warHeroes } from '#server/features/heroes/attributes';
import { heroesOf } from '#server/features/heroes/Hero';
import { careerOf } from '#server/features/military/rank';
import { enterMap } from '#server/features/scene';
import { apply, isFriend } from '#server/features/social/relations';
import { passSecond } from '#server/game/moments';
import { EquipPart } from '#src/config/itemKinds';
import { ask } from '#src/framework/network/replies';
import { openClient } from '#src/game/testClient';
import { RaceMsg, SceneMsg } from '#src/proto';

/**
 * Map that the player enters so that moves are pushed.
 */
const CITY = 401001;

test('the achievement board lists the player among the bots', async () => {
  const { player } = await openClient();
  // The amount given here is the score expected on the board.
  giveAssets(player, [[6, 120]]);

  const { score, rank_id, role_list } = await ask(RaceMsg.ranking, { id: 105 });

  expect(score).toBe(120);
  expect(role_list.length).toBeGreaterThan(10);
  // Ranks count from 1, so the player's own row is at rank_id - 1.
  expect(role_list[rank_id - 1]).toMatchObject({ role_id: player.id, score });
});

test('bots in guilds and teams accept a friend', async () => {
  const { player, world } = await openClient();
  const mate = rivalsOf(world)[0]!;
  apply(player, mate);
  // The bot's answer comes with the passing of a game second, not with the request itself.
  passSecond(world.game);

  expect(isFriend(player, mate)).toBe(true);
});

test('fights show the military rank of the player', async () => {
  const { player } = await openClient();
  careerOf(player).rank = 5;

  // Fights read the rank from the hero data and from the role info, so both have to follow the
  // change.
  expect([warHeroes(player)[0]?.rank_grade, roleInfoOf(teamOf(player)).military_lv]).toEqual([5, 5]);
});

test('a mecha shows on the map as soon as it is put on, and to opponents', async () => {
  const { player, idle } = await openClient();
  const hero = heroesOf(player)[0]!;
  hero.level = 60;
  const kind = [...m.st.table.cfg_itemequip!.rows.values()].find(({ parts }) => parts === EquipPart.Mecha)!.id;
  giveItems(player, [[kind, 1]]);
  enterMap(player, CITY);
  const wings: unknown[] = [];
  // Registered after entering the map, so the list holds only the moves pushed from then on.
  m.netMgr.on(SceneMsg.move, ({ data }) => void wings.push(data.sence_role?.role_info?.wing));

  m.equip_m.wear(bagOf(player).all.find((piece) => piece.kind === kind)!.id, hero.id);
  // Lets the request and its pushes finish before the results are compared.
  await idle();

  // Exact equality also proves that putting on the piece causes a single push.
  expect(wings).toEqual([kind]);
  expect(lookOf(player)[0]?.hero_image?.wing_id).toBe(kind);
});
