/*
 * Turns the chapter list into map rows. A chapter's position sets its id and image names, so
 * reordering changes both.
 */
import { chapters } from '#content/maps/mainLine';
import { storyIds } from '#content/stories/cast';

export default chapters.map(({ name, detail, pos }, index) => ({
  id: index + 1,
  name,
  chapter_src: `chapter_${index + 1}.jpg`,
  worldmap_src: `img_chapter_${index + 1}.jpg`,
  pos,
  detail,
  ...(index === 0 && { story_id: storyIds.theSignal }),
})) satisfies Tables['cfg_worldmap'][];
