/*
 * Enters two maps in turn, round after round, and compares the number of live objects after an
 * early round with that after the last.
 */
import { expect, test } from 'vitest';
import { Resource3D } from '#d3';
import { classes, type DisplayNode, services, stage } from '#engine';
import { EProgressBarRuntime } from '#src/Bus/Common/EProgressBarRuntime';
import { frame, settle } from '#src/d3/testD3';
import { LUIMgr } from '#src/ui/manager/LUIMgr';
import type { HUDSystem } from '../hud/HUDSystem';
import { hudScenes } from '../hud/testHuds';
import { openCtrl, whileRunning } from '../testCtrl';

function countNodes({ children }: DisplayNode): number {
  // Starts at 1 for the node itself, so a parent with two leaves counts 3.
  return children.reduce((count, child) => count + countNodes(child), 1);
}

/** Counts everything that could leak: 2D nodes, 3D sprites, meshes, materials and textures. */
function census() {
  let sprites = 0;
  m.yd3Mgr.getD3Scene()!.walk(() => sprites++);
  return { nodes: countNodes(stage), sprites, resources: Resource3D.all.size };
}

test('entering maps a hundred times leaks no nodes, sprites or resources', async () => {
  const { ctrl } = await openCtrl();
  classes.register('Bus/Common/EProgressBarRuntime', EProgressBarRuntime);
  services.sceneFiles = hudScenes;
  m.uiMgr = new LUIMgr();
  (ctrl.world.getSys('HUDSystem') as HUDSystem).onRegister();
  const enter = async () => {
    for (const mapId of [411001, 401001]) await whileRunning(ctrl.onEnterSafeMap(mapId));
    for (let i = 0; i < 5; i++) frame();
    await settle();
    return census();
  };
  await enter();
  // The second round is the baseline, because the first one also fills pools and caches that stay.
  const first = await enter();
  expect(ctrl.getCurHudRoot().numChildren).toBe(2);
  // Runs 98 rounds, so the one compared below is the 101st.
  for (let i = 2; i < 100; i++) await enter();
  expect(await enter()).toEqual(first);
});
