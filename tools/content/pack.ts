/** Builds the content pack into public/, and the scenes' bindings. Only what changed since the last run is rebuilt. */
import { makeManifest } from './manifest';
import { step, whenChanged } from './output';
import { makeRuntimes } from './runtimes';
import { makePrefabs, makeScenes } from './scenes';
import { makeShaders } from './shaders';
import { makeStories } from './stories';
import { makeTables } from './tables';

// These run in worker processes. Their code is loaded only when it is needed.
const slow = [
  whenChanged('public/res/audio', ['models', 'fonts'], async () => {
    const { makeSounds } = await import('./sounds');
    await step('sounds', makeSounds);
  }),
  whenChanged('public/d3Res', ['sounds', 'fonts'], async () => {
    const { makeModels } = await import('./models');
    const { makePortraits } = await import('./portraits');
    await step('models', makeModels);
    await step('portraits', makePortraits);
  }),
  whenChanged('public/fileconfig.json', ['sounds'], async () => {
    const { makePictures } = await import('./pictures');
    const { makeFonts } = await import('./fonts');
    const { makeAtlases } = await import('./atlases');
    const { makeEffects } = await import('./effects');
    await Promise.all([
      step('pictures', makePictures),
      step('effects', makeEffects),
      step('atlases', makeAtlases),
      step('fonts', makeFonts),
    ]);
  }),
];

await step('tables', makeTables);
await step('stories', makeStories);
await step('scenes', makeScenes);
await step('runtime classes', makeRuntimes);
await step('prefabs', makePrefabs);
await step('shaders', makeShaders);
await Promise.all(slow);
await step('manifest', makeManifest);
