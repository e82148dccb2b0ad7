/** Builds the content pack into public/ and the code that is generated: only what changed since the last run. */
import { makeAtlases } from './content/atlases';
import { step } from './content/output';
import { makePrefabs, makeScenes } from './content/scenes';
import { makeProto } from './proto';
import { makeTables } from './tables';

await step('message schema', async () => makeProto());
await step('tables', makeTables);
await step('scenes', makeScenes);
await step('prefabs', makePrefabs);
await step('atlases', makeAtlases);
