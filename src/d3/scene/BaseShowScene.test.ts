/*
 * Tests the effects that a show scene plays for entities, and what becomes of pooled sprites when
 * the scene is hidden or destroyed. Each test starts with new managers, a small config table and a
 * loaded scene. Effects are observed from outside, as children of the 3D scene, after settle() has
 * let their files load. The tests then advance time by hand to see effects move, end and return to
 * their pools.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Sprite3D, Vector3 } from '#d3';
import { stage, timer } from '#engine';
import { EAFCompType, type Entity, getBaseComp, NODE, ROLE_TYPE, RoleInfoComp } from '#src/ecs/core';
import { LECSNode } from '#src/ecs/LECSNode';
import { useTables } from '#src/ecs/testTables';
import { setManagers } from '#src/framework/testManagers';
import { EffectSprite } from '../models/EffectSprite';
import { type DropEnd, SceneEvent } from '../sceneEvents';
import { frame, openD3, settle } from '../testD3';
import { BaseShowScene } from './BaseShowScene';

const effect = (name: string): string => `d3Res/d3Effects/${name}.lh`;

let fetched: readonly string[];
let scene: BaseShowScene;

beforeEach(async () => {
  // The list keeps growing as files are requested, so a test can count the fetches afterwards.
  fetched = openD3();
  useTables({ cfg_general: [{ id: 1001, remark: 'small,big' }] });
  void m.yd3Mgr.loadScene(BaseShowScene, '');
  await settle();
  scene = m.yd3Mgr.getCurShowScene()!;
});

/**
 * Builds just the components that the effects need. Its position (1, 2, 3) is where a death effect
 * should appear. Without a footprint, the default component keeps its own modelRes.
 */
function fighter(monsterType?: number, footprint?: string): Entity {
  const sprite = new Sprite3D('wolf');
  sprite.transform.setPosition(1, 2, 3);
  const info = Object.assign(new RoleInfoComp(ROLE_TYPE.MONSTER, {}), { monsterType });
  const foot = { ...getBaseComp(EAFCompType.FootShowComp), ...(footprint && { modelRes: effect(footprint) }) };
  return {
    id: 1,
    type: [],
    [NODE]: LECSNode.getLECSNodeComp(new LECSNode(sprite, '')),
    [EAFCompType.RoleInfoComp]: info,
    [EAFCompType.FootShowComp]: foot,
  };
}

/**
 * Freed effects drop out of this list, because onFree takes their sprite off its parent.
 */
const shown = () => scene.getD3Scene()!.children.filter(({ ctrl }) => ctrl instanceof EffectSprite);

// The names come from the list 'small,big'. The results agree with Array.at(kind - 1): 1 gives
// index 0, 0 gives the last entry and -1 the one before it. Where that finds nothing, as for 9 or
// undefined, the last entry is used.
test.each([
  { kind: undefined, name: 'big' },
  { kind: 0, name: 'big' },
  { kind: 1, name: 'small' },
  { kind: 9, name: 'big' },
  { kind: -1, name: 'small' },
])('a monster of kind $kind dies with the effect "$name" for a second', async ({ kind, name }) => {
  scene.playDeadEffect(fighter(kind));
  await settle();
  expect(shown().map((sprite) => [sprite.name, ...sprite.transform.position.toArray()])).toEqual([[name, 1, 2, 3]]);
  stage.update(1000);
  expect(shown()).toEqual([]);
});

test('a missing effect file is fetched only once for a request', async () => {
  scene.playFootEffect(fighter(1, 'gone_step'));
  await settle();
  expect(fetched.filter((url) => url.includes('gone'))).toHaveLength(1);
});

test('footprints can be switched off', async () => {
  // A true screenTrack turns footprints off. The same request is repeated below without it, to
  // show that the setting made the difference.
  setManagers({ setting_m: { screenTrack: true } });
  scene.playFootEffect(fighter(1, 'step'));
  await settle();
  expect(shown()).toEqual([]);
  setManagers({ setting_m: {} });
  scene.playFootEffect(fighter(1, 'step'));
  await settle();
  expect(shown()).toHaveLength(1);
});

// Both frame lengths must give the same heights, so the path may depend on elapsed time but not on
// the number of frames.
test.each([10, 50])(
  'with frames of %i ms a dropped chest jumps up, falls and reports its place on the stage',
  async (ms) => {
    const ended = vi.fn<(drop: DropEnd) => void>();
    m.gEventMgr.on(SceneEvent.DROP_END, ended);
    scene.startupLoop();
    const node = new LECSNode(new Sprite3D(), '');
    scene.playDropEffect(node, 4, effect('sword'));
    await settle();
    const [chest] = shown();
    // Takes 20 samples 100 ms apart, so index 1 is the height after 200 ms and the last one after
    // 2000 ms.
    const heights = [...Array(20).keys()].map(() => {
      for (let passed = 0; passed < 100; passed += ms) frame(ms);
      return chest!.transform.position.y;
    });
    expect(heights[1]).toBeCloseTo(1.36);
    expect(heights.at(-1)).toBeCloseTo(0);
    // Worked out before time moves on, while the chest is still lying in the scene.
    const place = scene.covertD3PointToD2Point(chest!.transform.position);
    stage.update(1000);
    expect(ended).toHaveBeenCalledExactlyOnceWith({ pos: place, rare: 4 });

    // This second drop is cut short by hide() after 1900 ms, so it must not report an end. One
    // pooled sprite per file shows that both the item and the chest came back and that no extra
    // copies were made.
    scene.playDropEffect(node, 4, effect('sword'));
    stage.update(1900);
    scene.hide();
    stage.update(1000);
    expect(ended).toHaveBeenCalledOnce();
    expect([effect('sword'), effect('baoxiang_pinzhi_white')].map((url) => m.gPoolMgr.getPool(url)?.length)).toEqual([
      1, 1,
    ]);
    // Cancels the scene's remaining timers so that they don't run on into the next case.
    timer.clearAll(scene);
  },
);

test('pooled models survive the scene that shows them', () => {
  const node = new LECSNode(new Sprite3D(), '');
  scene.addToScene(node.sp);
  scene.destoryScene();
  // Destroying a scene twice must be harmless.
  scene.destoryScene();
  expect([scene.isDestroyed, node.sp.destroyed, node.scene]).toEqual([true, false, null]);
  // A scene that has not been loaded answers with the centre of the stage.
  expect(new BaseShowScene().covertD3PointToD2Point(new Vector3())).toEqual({
    x: stage.width / 2,
    y: stage.height / 2,
  });
});
