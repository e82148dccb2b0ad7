/** Builds the content pack into public/ and generates code. Only what changed since the last run is rebuilt. */
import { makeListings } from './content/listings';
import { makeManifest } from './content/manifest';
import { step, whenChanged } from './content/output';
import { makeProto } from './content/proto';
import { makeRuntimes } from './content/runtimes';
import { makePrefabs, makeScenes } from './content/scenes';
import { makeShaders } from './content/shaders';
import { makeStories } from './content/stories';
import { makeTables } from './content/tables';

// Each await lets a step finish before the next begins, and a step that throws ends the whole run
// here.
await step('messages', makeProto);
await step('listings', makeListings);
await step('tables', makeTables);
await step('stories', makeStories);
await step('scenes', makeScenes);
await step('runtime classes', makeRuntimes);
await step('prefabs', makePrefabs);
await step('shaders', makeShaders);

// Slow steps run in parallel. Their code is loaded only when it is needed.
await Promise.all([
  whenChanged('public/res/audio', ['models', 'fonts'], async () => {
    // This import sits inside the callback, so it is skipped when the product exists and the stamp
    // of its sources still matches.
    const { makeSounds } = await import('./content/sounds');
    await step('sounds', makeSounds);
  }),
  whenChanged('public/d3Res', ['sounds', 'fonts'], async () => {
    const { makeModels } = await import('./content/models');
    const { makePortraits } = await import('./content/portraits');
    await step('models', makeModels);
    await step('portraits', makePortraits);
  }),
  whenChanged('public/fileconfig.json', ['sounds'], async () => {
    const { makePictures } = await import('./content/pictures');
    const { makeFonts } = await import('./content/fonts');
    const { makeAtlases } = await import('./content/atlases');
    const { makeEffects } = await import('./content/effects');
    // The four steps share one stamp, which is written only once they have all finished. If one
    // fails, the stamp stays deleted and the next run does all four again.
    await Promise.all([
      step('pictures', makePictures),
      step('effects', makeEffects),
      step('atlases', makeAtlases),
      step('fonts', makeFonts),
    ]);
  }),
]);
// The manifest lists files found below public/, such as scenes, atlases and fonts, so it must come
// after the steps that write them.
await step('manifest', makeManifest);
