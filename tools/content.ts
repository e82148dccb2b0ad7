/** Builds the content pack into public/ and the code that is generated: only what changed since the last run. */
import { cpSync, existsSync } from 'node:fs';
import { makeAtlases, makeEffects } from './content/atlases';
import { makeFonts } from './content/fonts';
import { makeManifest } from './content/manifest';
import { makeModels } from './content/models';
import { step, whenChanged } from './content/output';
import { makePortraits } from './content/portraits';
import { makePictures } from './content/render';
import { makeRuntimes } from './content/runtimes';
import { makePrefabs, makeScenes } from './content/scenes';
import { makeSounds } from './content/sounds';
import { makeEventNames } from './eventNames';
import { makeNetIds } from './netIds';
import { makeProto } from './proto';
import { makeTables } from './tables';

await step('message schema', async () => makeProto());
await step('message ids', async () => makeNetIds());
await step('event names', async () => makeEventNames());
await step('tables', makeTables);
await step('scenes', makeScenes);
await step('runtime classes', makeRuntimes);
await step('prefabs', makePrefabs);
await whenChanged(['content/art', 'content/fonts'], 'public/fileconfig.json', async () => {
  await step('pictures', makePictures);
  await step('fonts', makeFonts);
  await step('effects', makeEffects);
  await step('atlases', makeAtlases);
});
await whenChanged(['content/sounds'], 'public/res/audio', () => step('sounds', makeSounds));
await whenChanged(['content/models', 'content/maps', 'src/engine/d3/format'], 'public/d3Res', () =>
  step('models', makeModels),
);
await step('portraits', makePortraits);
if (existsSync('content/shaders')) cpSync('content/shaders', 'public/shader', { recursive: true });
await step('manifest', makeManifest);
