import { chapterMaps, stageMapId } from './chapterMaps';
import { chapters } from './mainLine';

const [CHAPTER, STAGE] = [1, 2];
const BLOCKED = 40000;

const siteMaps = chapters[CHAPTER]!.stages.map(
  (_, site) => chapterMaps.find(({ mapId }) => mapId === stageMapId(CHAPTER, site))!,
);

/** The jungle's maze is the one stage that is fought at whichever site the field's patrol has reached. */
export const roamingStage = { mapId: stageMapId(CHAPTER, STAGE), places: siteMaps.length };

/** The points of every site's fight, with the site's index added to their ids. */
const points = siteMaps.flatMap(({ itemData }, site) =>
  Object.entries(itemData).flatMap(([id, cells]) => (+id === BLOCKED ? [] : [[+id + site, cells] as const])),
);

const widest = siteMaps.at(-1)!;
const roamingMap = {
  ...widest,
  mapId: roamingStage.mapId,
  itemData: { [BLOCKED]: widest.itemData[BLOCKED], ...Object.fromEntries(points) },
};

/** The chapters' maps, in which the roaming stage's map covers its whole chapter. */
export const mainLineMaps = chapterMaps.map((map) => (map.mapId === roamingMap.mapId ? roamingMap : map));
