import { arenaMap } from './arena';
import { breachMap } from './breach';
import { huntersCamp, jungleClearing } from './camps';
import { chapterMaps } from './chapterMaps';
import { factoryMap, floorMap } from './factory';
import { guildCampMap } from './guildCamp';
import { jungleMap } from './jungle';
import { caveMap, lairMap, pitMap, provingGroundMap } from './lair';
import { mainCity } from './mainCity';
import { nestMap } from './nest';
import type { Cell } from './plan';
import { trialMapSources } from './trial';
import { wastelandMap } from './wasteland';

/** What the game reads of a map: its size in cells, blocked cells, and who stands where. */
export interface MapSource {
  readonly mapId: number;
  readonly mapWidth: number;
  readonly mapHeight: number;
  /** By the id of a row in `cfg_monster`. */
  readonly itemData: Readonly<Record<number, readonly Cell[]>>;
  readonly mapItems: Readonly<Record<number, never>>;
}

export const maps: readonly MapSource[] = [
  mainCity,
  ...chapterMaps,
  // The exploration fights on the stages' grounds, with a camera of its own.
  { ...jungleMap, mapId: 410101 },
  { ...wastelandMap, mapId: 410102 },
  { ...factoryMap, mapId: 410103 },
  arenaMap,
  breachMap,
  guildCampMap,
  lairMap,
  provingGroundMap,
  pitMap,
  caveMap,
  floorMap,
  nestMap,
  ...trialMapSources,
  huntersCamp,
  jungleClearing,
];
