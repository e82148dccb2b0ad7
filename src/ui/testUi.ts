import { type SceneFile, services, stage } from '#engine';
import { GEventMgr } from '#src/framework/events/GEventMgr';
import { setManagers } from '#src/framework/testManagers';
import { GLayerMgr } from './layers/GLayerMgr';
import { LayerType } from './layers/LayerType';
import { LUIMgr } from './manager/LUIMgr';
import { LPoolMgr } from './pool/LPoolMgr';
import { LD3SkinMgr } from './skin/LD3SkinMgr';

/** A pending load that the test finishes manually. */
export interface WaitingLoad {
  readonly urls: readonly string[];
  /** Pass false to make the files fail. */
  finish(ok?: boolean): void;
}

/**
 * Sets up tests and benchmarks with an empty stage, the managers that views need, and loads that are finished manually.
 */
export function openUi(scenes: Readonly<Record<string, SceneFile>> = {}): { loads: WaitingLoad[] } {
  stage.removeChildren();
  forgetChanges();
  stage.size(750, 1334);
  services.sceneFiles = { get: (path) => scenes[path] };
  const loads: WaitingLoad[] = [];
  const loadWithShowV2 = (
    urls: readonly string[],
    complete: () => void,
    progress: (share: number) => void,
    error: (url: string) => void,
  ): void => {
    const finish = (ok = true): void => {
      if (!ok) error(urls[0]!);
      progress(1);
      complete();
    };
    loads.push({ urls, finish });
  };
  const managers = {
    gEventMgr: new GEventMgr(),
    gPoolMgr: new LPoolMgr(),
    gD3SkinMgr: new LD3SkinMgr(),
    gLayerMgr: new GLayerMgr(undefined, LayerType),
    uiMgr: new LUIMgr(),
  };
  setManagers({ ...managers, resMgr: { loadWithShowV2, getRes: () => undefined } });
  managers.gLayerMgr.afterStart();
  managers.uiMgr.afterStart();
  return { loads };
}

/** Runs one frame and clears the change list, as the renderer would. */
export function frame(ms = 16): void {
  stage.update(ms);
  forgetChanges();
}

function forgetChanges(): void {
  for (const node of stage.changed) node.changes = 0;
  stage.changed.length = 0;
}
