import { getHitResult, Vector3 } from '#d3';
import type { MapFile } from './MapFile';
import type { MapServices } from './MapUtitl';

/** Layer of the ground's colliders. */
export const GROUND_LAYER = 0;

const from3D = new Vector3();
const to3D = new Vector3();

/** The client's implementation of `MapServices`. */
export const clientMapServices: MapServices = {
  loadFile: (url) =>
    new Promise((resolve) => {
      // The resource manager holds the parsed file exactly as the map editor wrote it.
      if (m.resMgr) m.resMgr.load(url, () => resolve(m.resMgr.getRes(url) as MapFile | undefined));
      else resolve(undefined);
    }),
  getMonster: (id) => m.st.getMonster(id),
  getGround(scene, x, z, from, to) {
    const hit = getHitResult();
    m.yd3Mgr.raycastUtil.raycastFromTo(scene, from3D.set(x, from, z), to3D.set(x, to, z), hit, GROUND_LAYER);
    return hit.isHit ? hit.point.y : undefined;
  },
  error: (text) => ELog.e(text),
  warn: (text) => ELog.w(text),
};
