/**
 * The engine without the game, for looking at single scenes and for measurements:
 * "/tools/stage/?scene=login/LoginView" shows a scene as its source describes it.
 */
import { atlases, loader } from '#assets';
import { buildNode, DisplayNode, type SceneFile, stage } from '#engine';
import { startEngine } from '#src/engine/browser';

declare global {
  /** Set once everything requested is on the stage. */
  var stageReady: boolean | undefined;
}

await startEngine();
loader.baseUrl = '/';
stage.scaleMode = 'fixedauto';
stage.refresh();

const scene = new URLSearchParams(location.search).get('scene');
if (scene) await show(`Scenes/${scene}.scene`);
globalThis.stageReady = true;

async function show(path: string): Promise<void> {
  await Promise.all(
    ['fileconfig_login.json', 'fileconfig.json'].map((file) => new Promise((done) => atlases.enable(file, done))),
  );
  const file = (await loader.need(path)) as SceneFile;
  const backdrop = stage.addChild(new DisplayNode());
  backdrop.graphics.drawRect(0, 0, stage.width, stage.height, '#2a3948');
  const root = stage.addChild(buildNode(file));
  root.size(stage.width, stage.height);
  // The scene has requested its images by now.
  while (loader.running > 0) await new Promise(requestAnimationFrame);
}
