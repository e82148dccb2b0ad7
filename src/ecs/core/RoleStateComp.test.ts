/*
 * Checks that state changes, deaths, revivals and queued hits leave the right flags, animations,
 * sounds and HUD values on an entity. The tests build figures in a world that is new for each
 * test, call the static helpers on them, and then read the components directly. Replaced functions
 * on `port` record effects and sounds, so that a test can tell how often one was played.
 */
import { beforeEach, expect, test } from 'vitest';
import { AnimComp } from './AnimComp';
import { EAFCompType } from './Component';
import type { ECSWorld } from './ECSWorld';
import type { Entity } from './Entity';
import { FighterComp } from './FighterComp';
import { FighterType, FighterUIType } from './fighterEnums';
import { ModelShow } from './ModelShow';
import { port } from './port';
import { ROLE_TYPE, RoleInfoComp } from './RoleInfoComp';
import { ROLE_STATE, RoleStateComp } from './RoleStateComp';
import { addWalker, createTestWorld } from './testWorld';

const { NONE, FIGHT, FROZEN, CONK, BE_SNEER, DEAD } = ROLE_STATE;

let world: ECSWorld;

beforeEach(() => {
  world = createTestWorld();
  // Hero 7 is a normal monster (1), any other hero an elite one (2). This has to be set before
  // `addMonster` runs, because the `RoleInfoComp` constructor asks for the type once and keeps it.
  port.getMonsterType = (id) => (id === 7 ? 1 : 2);
});

/**
 * The monster starts at 400 of 1000 HP and 30 of 100 power. Neither bar is full or empty, so a
 * refill, a reset and a plain copy give different results.
 */
function addMonster(heroId: number): Entity {
  const fighter = new FighterComp(
    FighterType.Monster,
    2,
    -1,
    { hp: 1000, now_hp: 400, power: 100, now_power: 30 },
    '1',
  );
  const info = new RoleInfoComp(ROLE_TYPE.MONSTER, { heroId });
  info.initFighterUIInfo(fighter);
  const model = new ModelShow(1, 'a.lh');
  return addWalker(world, 5, new AnimComp('idle'), new RoleStateComp(NONE), info, fighter, model);
}

test('the last change of a state decides what a figure can do', () => {
  const state = new RoleStateComp(NONE);
  const flags = () => [state.stateTypes.join(), state.unableFight, state.unableMove];
  expect(flags()).toEqual(['0', true, false]);
  RoleStateComp.setStateType(state, FIGHT);
  expect(flags()).toEqual([`${FIGHT}`, false, false]);
  RoleStateComp.setStateType(state, FROZEN);
  RoleStateComp.setStateType(state, CONK);
  expect(flags()).toEqual([`${FIGHT},${FROZEN},${CONK}`, true, true]);
  // Removing FROZEN writes its own flags, so the figure can move again although CONK is still
  // listed.
  RoleStateComp.removeStateType(state, FROZEN);
  expect(flags()).toEqual([`${FIGHT},${CONK}`, false, false]);
  RoleStateComp.setStateType(state, NONE);
  expect(flags()).toEqual(['0', true, false]);
});

test('a taunted fighter has to attack the taunter', () => {
  const entity = addMonster(8);
  const state = entity[EAFCompType.RoleState]!;
  RoleStateComp.setEntityStateType(entity, BE_SNEER, 7);
  expect([state.mustAtk, state.atk_tar_id]).toEqual([true, 7]);
  RoleStateComp.removeEntityState(entity, BE_SNEER);
  expect([state.mustAtk, state.atk_tar_id]).toEqual([false, 0]);
});

test('normal monsters vanish when they die, others fall and can be revived', () => {
  const effects: number[] = [];
  port.playDeadEffect = ({ id }) => effects.push(id);
  const normal = addMonster(7);
  const elite = addMonster(8);
  RoleStateComp.enableShowEntity(world, [normal, elite]);
  // Both die twice, but the second round may add no effect. The elite already has the dead
  // animation, and the normal monster's model is disabled.
  for (const entity of [normal, elite, normal, elite]) RoleStateComp.setFighterDeadAndShowDead(entity);
  expect(effects).toEqual([normal.id, elite.id]);
  expect(world.isEnableComp(normal, EAFCompType.ModelShowComp)).toBe(false);

  const anim = elite[EAFCompType.Animation]!;
  // A dead animation refuses 'idle'. It accepts 'attack' further down only because the revival
  // resets the animation first.
  AnimComp.setAnimType(anim, 'idle');
  expect(anim.animName).toBe('dead');
  RoleStateComp.setFighterLife(elite, FIGHT);
  AnimComp.setAnimType(anim, 'attack');
  expect(anim.animName).toBe('attack');
  expect(elite[EAFCompType.RoleState]!.stateTypes).toEqual([FIGHT]);
  // Revival refills HP from 400 to 1000 and drops power from 30 to 0.
  expect(elite[EAFCompType.Fighter]).toMatchObject({ isDead: false, baseData: { now_hp: 1000, now_power: 0 } });
});

test('a fighter gets the dead state when it has no HP', () => {
  const entity = addMonster(8);
  const fighter = entity[EAFCompType.Fighter]!;
  RoleStateComp.checkHpSetState(entity, FIGHT, FighterUIType.UN_FLOAT_HURT);
  expect(entity[EAFCompType.RoleInfoComp]!.fighterUIInfo).toMatchObject({ now_ui_hp: 400, maxHp: 1000, nowMp: 30 });
  expect(entity[EAFCompType.RoleState]!.stateTypes).toEqual([FIGHT]);
  fighter.baseData.now_hp = 0;
  RoleStateComp.checkHpSetState(entity, FIGHT, FighterUIType.NORMAL);
  // DEAD joins FIGHT in the list, since only NONE excludes other states.
  expect(entity[EAFCompType.RoleState]!.stateTypes).toEqual([FIGHT, DEAD]);
  expect(fighter.isDead).toBe(true);
});

test('the running sound starts once, however often the animation is set', () => {
  const sounds: string[] = [];
  port.playSkillSound = (_info, name, stopped) => sounds.push(`${name} for ${stopped}`);
  const entity = addMonster(8);
  const anim = entity[EAFCompType.Animation]!;
  RoleStateComp.setStand(entity);
  RoleStateComp.setRun(entity);
  // Puts the animation into the state where the running name has moved to `lastAnimName`. The next
  // `setRun` must still see that the figure runs, so five calls give three sounds.
  Object.assign(anim, { lastAnimName: anim.animName, animName: '' });
  RoleStateComp.setRun(entity);
  RoleStateComp.setStand(entity);
  expect(anim.animName).toBe('idle');
  RoleStateComp.setRun(entity);
  expect(anim.animName).toBe('run');
  expect(sounds).toEqual(['run for riderun', 'idle for run', 'run for riderun']);
});

test('hits are queued for the HUD, and its HP bar changes only when they are shown', () => {
  const entity = addMonster(8);
  const shown = entity[EAFCompType.RoleInfoComp]!.fighterUIInfo!;
  // The middle hit has neither damage nor an effect type and is dropped. The last one also has no
  // damage, but its effect type keeps it, so two are queued.
  const hits = [{ hurt: -300 }, { hurt: 0 }, { hurt: 0, hurtEffectType: 'S' as const }];
  RoleInfoComp.setHurtInfos(entity, 3, hits);
  expect(hits).toEqual([]);
  expect(shown.hurtQueue.length).toBe(2);
  entity.lock = true;
  RoleInfoComp.setHurtInfos(entity, 3, { hurt: -1 });
  expect(shown.hurtQueue.length).toBe(2);
  // The real HP is 700 after a queued hit of -300, so the bar stays at 700 + 300 = 1000.
  RoleInfoComp.setUIHp(entity, 700, 1000);
  expect(shown.now_ui_hp).toBe(1000);
});
