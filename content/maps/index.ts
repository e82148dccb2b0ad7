import { duelMapSources } from './arena';
import { huntersCamp, jungleCamp } from './camps';
import { guildCampMap } from './guildCamp';
import { mainCity } from './mainCity';
import { modeMapSources } from './modes';
import type { Cell } from './plan';
import { mainLineMaps } from './roamingStage';
import { trialMapSources } from './trial';

/** A map as the game reads it: size in cells, blocked cells and spawn points. */
export interface MapSource {
  readonly mapId: number;
  readonly mapWidth: number;
  readonly mapHeight: number;
  /** Cells by `cfg_monster` id. */
  readonly itemData: Readonly<Record<number, readonly Cell[]>>;
  readonly mapItems: Readonly<Record<number, never>>;
}

export const maps: readonly MapSource[] = [
  mainCity,
  // The same city before dawn, where a new player is alone.
  { ...mainCity, mapId: 0 },
  ...mainLineMaps,
  ...duelMapSources,
  guildCampMap,
  ...modeMapSources,
  ...trialMapSources,
  huntersCamp,
  jungleCamp,
];
