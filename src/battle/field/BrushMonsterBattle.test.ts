/*
 * Plays the repeating wave fight on a prepared test field with a spawn threshold of 1. Enemies are
 * killed by hand through slay and time moves on with pass, so spawns, bonuses and the end can be
 * checked step by step. Killed enemies stay in the list during a fight, so the expected lengths
 * count the dead as well.
 */
import { expect, test, vi } from 'vitest';
import { EAFCompType } from '#src/ecs/core';
import { placeOf, whileRunning } from '#src/ecs/testCtrl';
import { BrushMonsterBattle } from './BrushMonsterBattle';
import { BEETLE, MAP, openField, pass, slay } from './testField';

test('a new wave comes as enemies fall, and bonuses apply from the next wave on', async () => {
  await openField();
  const { ecsCtrl } = m;
  const fight = new BrushMonsterBattle();
  const shares = vi.fn();
  await fight.start();
  const waves = [[BEETLE, 3] as const, [BEETLE, 2] as const];
  await whileRunning(fight.init(waves, MAP, shares, 1));
  const [hero] = ecsCtrl.getSelfTeam();
  const { baseData } = hero![EAFCompType.Fighter]!;
  // Remove all skills so that only the test kills fighters.
  for (const entity of ecsCtrl.getSelfTeam()) entity[EAFCompType.Fighter]!.skillState.skillStateItems.length = 0;
  const attack = baseData.attack ?? 0;
  fight.inspire([[11011, 30]]);
  const end = vi.fn();
  void fight.start().then(end);
  const enemies = ecsCtrl.getEnemys();
  // The third monster wraps round to the first stand point, since 2 % 2 = 0.
  expect(enemies.map(placeOf)).toEqual([
    [-8.5, 18.5],
    [-12.5, 18.5],
    [-8.5, 18.5],
  ]);
  await pass(0.2);
  expect(shares.mock.lastCall?.[0].get(11)).toBe(1);
  expect(baseData.attack ?? 0, 'in the first wave').toBe(attack);

  // One of three enemies is left, which meets the threshold, so two more come: 3 + 2 = 5.
  slay(enemies.slice(0, 2));
  await pass(0.1);
  expect(enemies).toHaveLength(5);
  expect(baseData.attack).toBe(attack + 30);
  // With nobody left the last wave of two repeats: 5 + 2 = 7.
  slay(enemies);
  await pass(0.1);
  expect(enemies, 'the last wave again').toHaveLength(7);

  for (const entity of ecsCtrl.getSelfTeam()) entity[EAFCompType.Fighter]!.isDead = true;
  // One step notices the dead team and the following one ends the fight, so the wait has to cover
  // both.
  await pass(0.25);
  expect(end).toHaveBeenCalled();
  fight.exitFight();
  expect(enemies).toHaveLength(0);
  expect(hero![EAFCompType.Fighter]!.isDead).toBe(false);
});

test('a player who leaves early takes the waves along, whether the fight runs or is still being set up', async () => {
  await openField();
  const { ecsCtrl, yd3Mgr } = m;
  const fight = new BrushMonsterBattle();
  const waves = [[BEETLE, 3] as const, [BEETLE, 3] as const];
  const shares = vi.fn();
  expect(await whileRunning(fight.init(waves, MAP, shares, 1))).toBe(true);
  void fight.start();
  await pass(0.2);
  fight.exitFight();
  expect([ecsCtrl.getEnemys().length, yd3Mgr.getCurShowScene()]).toEqual([0, null]);
  shares.mockClear();
  await pass(1);
  expect([ecsCtrl.getEnemys().length, shares.mock.calls.length]).toEqual([0, 0]);

  const entries = vi.spyOn(ecsCtrl, 'onEnterBattleMap');
  // The first pass leaves during the team update, before the map is entered at all. The second
  // waits until entering has begun.
  for (const isEntering of [false, true]) {
    const starting = fight.init(waves, MAP, shares, 1);
    fight.inspire([[11011, 30]]);
    if (isEntering) await vi.waitUntil(() => entries.mock.calls.length > 0);
    fight.exitFight();
    expect([await whileRunning(starting), yd3Mgr.getCurShowScene()]).toEqual([false, null]);
  }
  expect(await whileRunning(fight.init(waves, MAP, shares, 1))).toBe(true);
  // What was bought for the run before does not count in this one.
  const { baseData } = ecsCtrl.getSelfTeam()[0]![EAFCompType.Fighter]!;
  const { attack } = baseData;
  void fight.start();
  // The first wave already exists here, because start spawns it before its first await.
  slay(ecsCtrl.getEnemys());
  await pass(0.2);
  expect([ecsCtrl.getEnemys().length, baseData.attack]).toEqual([6, attack]);
});
