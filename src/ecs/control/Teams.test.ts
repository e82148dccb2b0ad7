/*
 * Checks how the two fighter lists behave when the team is updated, enemies are created or
 * cleared, and death animations end. Each test gets a fresh control from openCtrl and reads the
 * outcome through the live lists, the components of the entities and the world's lookup by id.
 * Heroes come from explicit configs, or from the fetched team of 11 and 12 when none are passed.
 */
import { beforeEach, expect, test } from 'vitest';
import { warHeroAtt2FighterCfg } from '#src/battle/fighterConfigs';
import { AnimComp, EAFCompType, type Entity, RoleStateComp } from '../core';
import type { ECSCtrl } from '../ECSCtrl';
import { openCtrl, placeOf, warHero } from '../testCtrl';

let ctrl: ECSCtrl;
let game: Awaited<ReturnType<typeof openCtrl>>;

beforeEach(async () => {
  game = await openCtrl();
  ({ ctrl } = game);
});

const fighterOf = (entity: Entity | undefined) => entity![EAFCompType.Fighter]!;
/**
 * The id can sit directly on the info or inside heroInfo, so both places are tried, in that order.
 */
const heroIds = () =>
  ctrl.getSelfTeam().map((entity) => {
    const { info } = entity[EAFCompType.RoleInfoComp]!;
    return info.heroId ?? info.heroInfo?.heroId;
  });
/** Builds configs from a team in the server's order, with the leader last. */
const configs = (...heroes: [hid: number, classId: number, attributes?: Record<number, number>][]) =>
  warHeroAtt2FighterCfg(heroes.map((hero) => warHero(...hero)));

test('updating the team adds and removes heroes, and keeps the figures of the others', async () => {
  // Null configs make the control fetch the team, and the point is where newly created heroes are
  // placed.
  await ctrl.updateSelfTeam({}, null, { x: -3, y: 4 });
  expect(heroIds()).toEqual([11, 12]);
  const [leader, second] = ctrl.getSelfTeam();
  expect([placeOf(second), leader!.unDead]).toEqual([[-3, 4], true]);

  // The class of hero 14 has no model.
  await ctrl.updateSelfTeam({}, configs([11, 1], [13, 3], [14, 99], [12, 2]));
  expect(heroIds()).toEqual([12, 13, 11]);
  // Heroes 12 and 11 move around the new hero 13 but keep their entities, while hero 14 takes no
  // slot.
  expect([ctrl.getSelfTeam()[0], ctrl.getSelfTeam()[2]]).toEqual([second, leader]);

  // Heroes 11 and 12 are not in this list, so they leave the team, and the old leader's id no
  // longer finds an entity. isUnReLife turns unDead off for the hero that stays.
  await ctrl.updateSelfTeam({ isUnReLife: true }, configs([13, 3]));
  expect([heroIds(), ctrl.getSelfTeam()[0]!.unDead, ctrl.world.getEntityById(leader!.id)]).toEqual([
    [13],
    false,
    undefined,
  ]);
});

test('living summons stay between waves, and dead ones are removed', async () => {
  await ctrl.updateSelfTeam();
  const [master] = ctrl.getSelfTeam();
  const [config] = configs([0, 3]);
  const summon = () =>
    ctrl.createCallerEntity(master!, { ...config!, isLeader: false }, ctrl.world, 5000, { x: 1, y: 2 })!;
  const [living, dead] = [summon(), summon()];
  expect(living[EAFCompType.RoleInfoComp]!.info.nickName).toBe('hero 11的召唤兽');
  // With HP down to 1, the refill to 1000 during the update becomes visible.
  fighterOf(living).baseData.now_hp = 1;
  RoleStateComp.setFighterDead(dead);
  await ctrl.updateSelfTeam({ autoFight: true });
  // Heroes 11 and 12 fill the first two slots, so whatever was kept starts at index 2.
  expect(ctrl.getSelfTeam().slice(2)).toEqual([living]);
  expect(fighterOf(living).baseData.now_hp).toBe(1000);
});

test('enemies are on the other side, and a boss dies when the server says so', () => {
  const boss = ctrl.createMonsterFighterByFighterCfg(
    { ...configs([9, 44101])[0]!, campType: 2 },
    undefined,
    ctrl.world,
  )!;
  expect([ctrl.getEnemys(), ctrl.getSelfTeam()]).toEqual([[boss], []]);
  // The local HP becomes 5 × 10,000 = 50,000. The reported 3 does not lower it, because it is
  // above zero.
  ctrl.updateBossHp({ boss_id: 44101, now_hp: 3, init_hp: 5 });
  expect([fighterOf(boss).baseData.now_hp, fighterOf(boss).baseData.hp, fighterOf(boss).isDead]).toEqual([
    50_000,
    50_000,
    false,
  ]);
  ctrl.updateBossHp({ boss_id: 44101, now_hp: 0, init_hp: 5 });
  expect(fighterOf(boss).isDead).toBe(true);
  ctrl.clearEnemys();
  expect([ctrl.getEnemys(), ctrl.world.getEntityById(boss.id)]).toEqual([[], undefined]);
});

test('dead enemies disappear, and dead heroes of the player stay visible', async () => {
  await ctrl.updateSelfTeam();
  const [hero] = ctrl.getSelfTeam();
  const enemy = ctrl.createEnemyFighter(configs([21, 2])[0]!)!;
  RoleStateComp.enableShowEntity(ctrl.world, [enemy]);
  AnimComp.onAnimComplete.add(ctrl.onEntityDead);
  // Neither fighter is marked dead here: the listener goes by the animation name, the camp and the
  // master.
  for (const { id } of [hero!, enemy]) AnimComp.onAnimComplete.dispatch([id, 'dead']);
  // The signal is static, so the listener would otherwise outlive this test.
  AnimComp.onAnimComplete.remove(ctrl.onEntityDead);
  expect([hero, enemy].map((entity) => entity![EAFCompType.ModelShowComp]!.canShow)).toEqual([true, false]);
});
