/** Writes the stories and the tracks on which their cameras and characters move. */
import { cameraTracks, objectTracks, stories } from '#content/stories/index';
import { CAMERA_TRACKS, graphUrl, OBJECT_TRACKS } from '#src/story/graph';
import { prune, write } from './output';

export async function makeStories(): Promise<void> {
  // Both the writing and the pruning take their names from this one object, so the two can't
  // disagree about which files belong to the pack.
  const files = {
    [CAMERA_TRACKS]: cameraTracks,
    [OBJECT_TRACKS]: objectTracks,
    ...Object.fromEntries(Object.entries(stories).map(([name, graph]) => [graphUrl(name), graph])),
  };
  for (const [file, data] of Object.entries(files)) write(`public/${file}`, JSON.stringify(data));
  // The names to keep are given relative to the pruned folder, so the prefix is cut off.
  prune(
    'public/gameConfigs/story',
    Object.keys(files).map((file) => file.replace('gameConfigs/story/', '')),
  );
}
