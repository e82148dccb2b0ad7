/*
 * Runs the player against a test 3D scene that holds two figures of one model. `beforeEach` resets
 * the player, then builds the scene, the pools and the figures in that order; the tests play
 * effects and compare what `seen` finds, except the last one, which checks the play budget. Two
 * clocks are driven by hand: `stage.update` takes milliseconds and runs the timers, while
 * `ECSWorld.onFrameUpdate` takes seconds and moves the bullets.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { stage } from '#engine';
import type { SkillEffect } from '#src/battle/rules/SkillEffect';
import { ECSWorld } from '#src/ecs/core';
import { useTables } from '#src/ecs/testTables';
import { AnimModelCtrl } from '../models/AnimModelCtrl';
import { EffectSprite } from '../models/EffectSprite';
import { BaseShowScene } from '../scene/BaseShowScene';
import { openD3, settle } from '../testD3';
import { SkillEffectPlayer as player, type SpecialEfConfig } from './SkillEffectPlayer';

const hero = 'd3Res/d3Models/hero.lh';
const [slash, arrow, hit] = ['slash', 'arrow', 'hit'].map((name) => `d3Res/d3Effects/${name}.lh`) as [
  string,
  string,
  string,
];

let scene: BaseShowScene;
let caster: AnimModelCtrl;
let target: AnimModelCtrl;

beforeEach(async () => {
  // The player keeps its state in static fields, which outlive a test, so leftovers have to go
  // before the next scene is opened.
  player.clearEfs();
  openD3();
  void m.yd3Mgr.loadScene(BaseShowScene, '');
  m.resMgr.load([hero, slash, arrow, hit]);
  await settle();
  scene = m.yd3Mgr.getCurShowScene()!;
  player.setScene(scene);
  // One instance per effect: a pool length of 1 in the tests below shows that the instance came
  // back, and only once.
  m.yd3Mgr.preCreateD3Sprite([slash, arrow, hit], 1, EffectSprite);
  m.yd3Mgr.createSp3DPool(hero, AnimModelCtrl);
  // The caster stands at z 0 and the target at z 1, so a bullet between them covers exactly one
  // metre.
  [caster, target] = [0, 1].map((z) => {
    const model = m.gPoolMgr.get<AnimModelCtrl>(hero)!;
    model.add(scene.getD3Scene());
    model.setPos(0, 0, z);
    return model;
  }) as [AnimModelCtrl, AnimModelCtrl];
});

/** Returns the names and positions of the visible effects. */
function seen(): string[] {
  // Inactive effects are skipped, which leaves out those still waiting for their delay. Rounding
  // to two decimals hides floating-point noise.
  const found: string[] = [];
  scene.getD3Scene()!.walk((sprite) => {
    if (!(sprite.ctrl instanceof EffectSprite) || !sprite.activeInScene) return;
    const { x, y, z } = sprite.transform.position;
    found.push(`${sprite.name} ${[x, y, z].map((part) => Math.round(part * 100) / 100).join()}`);
  });
  return found;
}

const three: SkillEffect = {
  type: 'muti_ins_ef',
  url: 'slash',
  bindNodeName: 'hand',
  originType: 1,
  bornPosXyz: { x: 0, y: 1, z: 0 },
  insNum: 3,
  delay: 100,
  delayInte: 50,
  dur: 1000,
};

test('the instances of an effect start one after the other, scaled by the speed, and the callback runs after the last', () => {
  const ended = vi.fn();
  // Speed 2 halves the delays but not the duration: the instances start at 50, 75 and 100 ms, and
  // the first one ends at 1050 ms.
  player.playSkillTimeLine([three], caster, [target], ended, 2);
  const counts = [49, 1, 25, 25, 900, 50].map((ms) => {
    stage.update(ms);
    return seen().length;
  });
  expect(counts).toEqual([0, 1, 2, 3, 3, 2]);
  // The callback is due at 50 + 3 * 25 + 1000 = 1125 ms, one interval after the last instance has
  // ended at 1100 ms. The updates so far add up to 1050 ms.
  stage.update(74);
  expect(ended).not.toHaveBeenCalled();
  stage.update(1);
  expect([seen(), ended.mock.calls.length]).toEqual([[], 1]);
});

test.each<{ what: string; effect: Partial<SkillEffect>; places: string[] }>([
  { what: 'on the caster', effect: { originType: 1 }, places: ['slash 1,2,0'] },
  { what: 'on the first target', effect: { originType: 2 }, places: ['slash 1,2,1'] },
  { what: 'on all targets', effect: { originType: 2, isMutil: true }, places: ['slash 1,2,1', 'slash 1,2,0'] },
  { what: 'in the middle of the world', effect: { originType: 0 }, places: ['slash 0,1,0'] },
  { what: 'nowhere if its bone is missing', effect: { originType: 1, bindNodeName: 'tail' }, places: [] },
  { what: 'nowhere if its duration is 0', effect: { originType: 1, dur: 0 }, places: [] },
])('an effect appears $what', ({ effect, places }) => {
  // A figure that is back in its pool but still listed as a target. It comes first, so the cases
  // also show that it is passed over.
  const gone = m.gPoolMgr.get<AnimModelCtrl>(hero)!;
  gone.remove();
  player.playSkillTimeLine([{ ...three, insNum: 1, ...effect } as SkillEffect], caster, [gone, target, caster]);
  stage.update(100);
  expect(seen().sort()).toEqual(places.sort());
});

const shot: SkillEffect = {
  type: 'bullet_ef',
  url: 'arrow',
  bindNodeName: 'mid',
  tBindNodeName: 'mid',
  speed: 10,
  hitUrl: 'hit',
  hitDur: 500,
};

test.each([1, 2, 10])(
  'a bullet flies a metre in 50 ms with frames of %i ms, and shows its hit effect at the target',
  (ms) => {
    const ended = vi.fn();
    const fly = (time: number) => {
      for (let passed = 0; passed < time; passed += ms) ECSWorld.onFrameUpdate.dispatch(ms / 1000);
      return seen();
    };
    player.playSkillTimeLine([shot], caster, [target, caster], ended);
    // Even a delay of 0 goes through the timer, so the bullet takes its start position only after
    // this update.
    stage.update(1);
    // Speed 10 at 2 metres per second makes 20 m/s, so 20 ms move the bullet by 0.4 m whatever the
    // frame length.
    expect([fly(0), fly(20), fly(20)].flat()).toEqual(['arrow 0,1,0', 'arrow 0,1,0.4', 'arrow 0,1,0.8']);
    expect([fly(20), ended.mock.calls.length]).toEqual([['hit 0,1,1'], 1]);
    stage.update(500);
    expect(seen()).toEqual([]);
  },
);

test('a bullet whose target is gone shows no hit effect, and one without a file stays invisible', () => {
  player.playSkillTimeLine([shot, { ...shot, url: 'unknown' }], caster, [target]);
  stage.update(1);
  target.remove();
  // Each frame covers 20 * 0.016 = 0.32 m, so three frames reach 0.96 m and the fourth one
  // arrives.
  for (let frame = 0; frame < 5; frame++) ECSWorld.onFrameUpdate.dispatch(0.016);
  expect([seen(), m.gPoolMgr.getPool(arrow)?.length, m.gPoolMgr.hasCreateFunc('d3Res/d3Effects/unknown.lh')]).toEqual([
    [],
    1,
    false,
  ]);
});

test('an effect on a bone moves with it, and never appears on the next figure that uses the model', () => {
  const bound: SkillEffect = { type: 'bindnode_ef', url: 'slash', bindNodeName: 'hand', dur: 1000 };
  expect(player.playBindNodeEf({ ...bound, dur: 0 }, caster)).toBeUndefined();
  player.playBindNodeEf(bound, caster);
  caster.setPos(5, 0, 0);
  expect(seen()).toEqual(['slash 6,1,0']);
  stage.update(1000);

  player.playBindNodeEf({ ...bound, delay: 100 }, caster);
  // The figure goes back to the pool during the delay and the model is taken out again, so the
  // pending effect must notice that its own use of the model is over.
  caster.remove();
  m.gPoolMgr.get<AnimModelCtrl>(hero)!.add(scene.getD3Scene());
  stage.update(100);
  expect(seen()).toEqual([]);
});

test('stopping an ended effect leaves the new user of its instance alone, and clearing stops all effects', () => {
  const once: SkillEffect = { ...three, insNum: 1, delay: 0, dur: 100 };
  const old = player.playSkillTimeLine([once], caster, []);
  stage.update(1);
  stage.update(100);
  const current = player.playSkillTimeLine([once, shot], caster, [target]);
  stage.update(1);
  // The old handle belongs to an effect that has ended, so both the slash and the arrow of the
  // second call must stay visible.
  player.stopSkillTimeLine(old);
  expect(seen()).toHaveLength(2);
  player.stopSkillTimeLine(current.slice(0, 1));
  expect(seen()).toHaveLength(1);
  player.clearEfs();
  expect([seen(), m.gPoolMgr.getPool(arrow)?.length, m.gPoolMgr.getPool(hit)?.length]).toEqual([[], 1, 1]);
});

test('an effect that is played by name is loaded first', async () => {
  player.playBindEffect('smoke', 'head', 2000, caster);
  player.playBindEffect('gone', 'head', 2000, caster);
  await settle();
  expect(seen()).toEqual(['smoke 0,1.5,0']);
});

test.each([
  { most: 2, cd: 3, played: [true, false, true, false, false] },
  { most: -1, cd: 0, played: [true, true, true, true] },
  { most: 0, cd: 0, played: [false, false, false, false] },
])('special effects play at most $most times, with $cd s between them', ({ most, cd, played }) => {
  useTables({
    cfg_general: [
      { id: 6, value: most },
      { id: 7, value: cd },
    ],
  });
  const config = {} as SpecialEfConfig;
  player.resetSpecialEfConfig(config);
  // With a limit of 2 and 3 s between plays, steps of 1.5 s give: play, wait, play, then nothing
  // more because the limit is used up.
  const seconds = played.map(() => {
    const can = player.checkCanPlaySpecialEf(config);
    if (can) player.useSpecialEfPlayTime(config);
    player.coolDownSpecialEfCd(config, 1500);
    return can;
  });
  expect(seconds).toEqual(played);
});
