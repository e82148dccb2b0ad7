import { chapters, stageId } from './mainLine';
import { type Cell, cellAt } from './plan';

// A chapter's scene is a row of sites, one for each stage. Every site has a backdrop, and its fights run towards it.

export const SITE_WIDTH = 16;
/** The z of all backdrops. */
export const BACKDROP_Z = 18.5;
/** Returns the x of a site's centre. Sites run from left to right on the screen. */
export const siteX = (site: number): number => -8.5 - SITE_WIDTH * site;
/** The field's patrol leaps over a ditch between this site and the next. */
export const DITCH_AFTER = 1;

/** The maps of the idle fight, by chapter. */
export const fieldMapIds = [402101, 402105, 403102, 403105, 405101] as const;
export const stageMapId = (chapter: number, stage: number): number => stageId(chapter, stage) + 220_000;

type Points = [id: number, cells: Cell[]][];

const DEPTH = Math.floor(BACKDROP_Z);
/** Returns the cell that lies `before` metres in front of a site's backdrop. */
const at = (site: number, before: number, side = 0, euler?: number): Cell =>
  cellAt(siteX(site) + side, BACKDROP_Z - before, euler);

/** Blocks the cells on both sides of each backdrop, where tall props stand. */
function wings(width: number): Cell[] {
  const columns = Array.from({ length: width }, (_, x) => x).filter((x) => Math.abs((x % SITE_WIDTH) - 8) > 3);
  return columns.flatMap((x) => [1, 2].map((row) => ({ x, y: DEPTH - row })));
}

/** Both sides face the camera's target on arrival, so the target must lie between their positions. */
const fightAt = (site: number): Points => [
  [40001, [at(site, 5)]],
  [45150, [at(site, 13)]],
  [49001, [at(site, 10)]],
  [49011, [at(site, 3, 0, 180)]],
  [49031, [at(site, 4, 0, 180)]],
];

/** Returns the site of each wave of the idle fight: along the whole chapter and back. */
export function patrolOf(chapter: number): number[] {
  const sites = chapters[chapter]!.stages.map((_, site) => site);
  return [...sites, ...sites.slice(1, -1).reverse()];
}

/** Formation of a team of five before it charges. The last position is the leader's. */
const wedge = [
  [2, 2],
  [-2, 2],
  [1, 1],
  [-1, 1],
  [0, 0],
] as const;

/** Returns each wave's points: monsters, the heroes' start and waiting positions, and where they leap. */
const waves = (chapter: number): Points =>
  patrolOf(chapter).flatMap((site, wave): Points => {
    const leaps = site === DITCH_AFTER || site === DITCH_AFTER + 1;
    return [
      [47001 + wave, [at(site, 4, 0, 180)]],
      [45150 + wave, [at(site, 9, -1)]],
      [50001 + wave, wedge.map(([side, back]) => at(site, 9 + back, side))],
      ...(leaps ? ([[45101 + wave, [at(site, 8, site === DITCH_AFTER ? -5 : 5)]]] satisfies Points) : []),
    ];
  });

function mapOf(mapId: number, sites: number, points: Points) {
  const mapWidth = sites * SITE_WIDTH;
  return {
    mapId,
    mapWidth,
    mapHeight: DEPTH,
    itemData: { 40000: wings(mapWidth), ...Object.fromEntries(points) },
    mapItems: {},
  };
}

/** Each chapter has a map for the idle fight and one for every stage. They all share its scene. */
export const chapterMaps = chapters.flatMap(({ stages }, chapter) => [
  mapOf(fieldMapIds[chapter]!, stages.length, [...fightAt(0), ...waves(chapter)]),
  ...stages.map((_, site) => mapOf(stageMapId(chapter, site), site + 1, fightAt(site))),
]);
