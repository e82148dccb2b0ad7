import { BoxGeometry } from 'three';
import { loader, openAssets } from '#assets';
import { addReaders3D } from '#d3';
import { Pool, stage } from '#engine';
import { type NodeSource, packPrefab, packScene } from '#src/engine/d3/format/index';
import { GEventMgr } from '#src/framework/events/GEventMgr';
import { ResMgr } from '#src/framework/res/ResMgr';
import { plainFeatures, setManagers } from '#src/framework/testManagers';
import { GLayerMgr } from '#src/ui/layers/GLayerMgr';
import { LayerType } from '#src/ui/layers/LayerType';
import { LPoolMgr } from '#src/ui/pool/LPoolMgr';
import { YD3Mgr } from './YD3Mgr';

const box = new BoxGeometry(1, 2, 1);
const turned = { node: 'hand', property: 'position', keys: [[0, 1, 1, 0] as const] };

/** Builds a model with a bone "hand" at (1, 1, 0), a seat, helper nodes and one-second clips. */
export function figure(name: string): string {
  const clips = ['idle', 'run', 'attack'].map((clip) => ({
    name: clip,
    duration: 1,
    looping: clip !== 'attack',
    tracks: [turned],
  }));
  const bones = {
    name: 'hips',
    children: [
      { name: 'hand', pos: [1, 1, 0] },
      { name: 'Point Ass', pos: [0, 1.2, 0] },
    ],
  };
  const body: NodeSource = { name: 'body', geometry: box, material: { type: 'Unlit' } };
  const helpers = [
    { name: 'head', pos: [0, 1.5, 0] as const },
    { name: 'mid', pos: [0, 1, 0] as const },
  ];
  return packPrefab({
    name,
    children: [
      { name: 'd3Model', animator: { bones, clips }, children: [body] },
      { name: 'helpers', children: helpers },
    ],
  });
}

export const effect = (name: string): string =>
  packPrefab({ name, children: [{ name: 'glow', geometry: box, material: { type: 'Unlit' } }] });

export const map = (name: string): string =>
  packScene({ name, children: [{ name: 'MainCamera', camera: {}, pos: [0, 0, 10] }] });

const makers = { d3Models: figure, d3Effects: effect, d3Scenes: map };

/** URLs fetched from the fake pack. */
const fetched: string[] = [];

/** Unloads all files for the next test, except the scene for UI models, which is never freed. */
function forgetFiles(): void {
  for (const url of fetched.splice(0)) {
    for (const sign of [url, `uimodel.${url}`]) Pool.clear(sign);
    if (!url.includes('character_gene')) loader.clear(url);
  }
}

/**
 * Test setup: the managers that the 3D packages need, and a fake pack with every 3D file except those whose name starts
 * with "gone". Returns the list of fetched URLs.
 */
export function openD3(): readonly string[] {
  forgetFiles();
  openAssets({
    text: async (url) => {
      fetched.push(url);
      const [, folder, name = ''] = /(\w+)\/(\w+)\.\w+$/.exec(url) ?? [];
      if (name.startsWith('gone')) throw new Error(url);
      return makers[folder as keyof typeof makers](name);
    },
    bytes: async () => new ArrayBuffer(0),
    image: async () => ({ width: 1, height: 1 }),
    freeImage: () => {},
  });
  addReaders3D(loader);
  stage.removeChildren();
  const managers = {
    gEventMgr: new GEventMgr(),
    gPoolMgr: new LPoolMgr(),
    resMgr: new ResMgr(),
    gLayerMgr: new GLayerMgr(undefined, LayerType),
    yd3Mgr: new YD3Mgr(),
  };
  setManagers({ ...plainFeatures(), ...managers });
  managers.gLayerMgr.afterStart();
  managers.resMgr.afterStart();
  return fetched;
}

/** Updates the stage and the current 3D scene by one frame, and marks the scene as rendered. */
export function frame(ms = 16): void {
  stage.update(ms);
  const scene = m.yd3Mgr.getD3Scene();
  scene?.update(ms);
  scene?.rendered();
}

/** Runs frames until all requested files have loaded. */
export async function settle(): Promise<void> {
  for (let quiet = 0; quiet < 3; quiet++) {
    if (loader.running > 0) quiet = 0;
    await new Promise((resolve) => setTimeout(resolve));
    frame(1);
  }
}

/** Runs frames until the condition holds. */
export async function until(hasHappened: () => boolean, step: () => void = frame): Promise<void> {
  for (let round = 0; round < 1000 && !hasHappened(); round++) {
    await new Promise((resolve) => setTimeout(resolve));
    step();
  }
}
