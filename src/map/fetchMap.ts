import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { MapUtitl } from './MapUtitl';
import { EXPLORATION_MAP } from './mapIds';

/** Without its points, everybody on a map would stand on one spot. The exploration map has none. */
const hasPoints = (mapId: number): boolean => mapId === EXPLORATION_MAP || MapUtitl.ins.isLoaded(mapId);

const sceneFiles = (mapId: number): readonly string[] => {
  const scene = m.st.table.cfg_map.row(mapId)?.mapUrl;
  return scene ? [scene] : [];
};

/** Returns whether a map's files are loaded. */
export const isFetched = (mapId: number): boolean =>
  hasPoints(mapId) && m.resMgr.filterResUrls(sceneFiles(mapId)).length === 0;

/**
 * Loads a map's files and resolves to whether that has succeeded. Call it before the player gives something up for the
 * map, such as the current map or a challenge.
 */
export async function fetchMap(mapId: number, loadingView?: ViewClass | null): Promise<boolean> {
  const points = !hasPoints(mapId) && MapUtitl.ins.initMap(mapId);
  const [isLoaded] = await Promise.all([m.resMgr.loadWhole(sceneFiles(mapId), loadingView), points]);
  return isLoaded && hasPoints(mapId);
}
