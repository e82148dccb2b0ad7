/** Figures, scenery, effects and maps, each file only when it changed. */

import { maps } from '../../content/maps';
import { files } from '../../content/models';
import { type Progress, write } from './output';

export async function makeModels(progress: Progress): Promise<void> {
  for (const [path, make] of Object.entries(files)) {
    progress(path);
    write(`public/d3Res/${path}`, make());
    // Lets the progress line through.
    await new Promise((done) => setImmediate(done));
  }
  for (const map of maps) write(`public/map/map_${map.mapId}.json`, JSON.stringify(map));
}
