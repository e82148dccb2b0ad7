/*
 * Loads map files and answers questions about them: paths, walkable cells, placed points and
 * ground heights. `initMap` must have resolved for a map first, because the other queries are
 * synchronous and read only the cached `LoadedMap`. For a map that is not there, they return an
 * empty list, false or undefined, except that heights are then measured without a cache. The walk
 * grid is built once on loading, while points are converted to client positions on first request
 * and kept in the map's own data.
 */
import type { Scene3D } from '#d3';
import type { Point } from '#src/battle/rules/facing';
import { clientMapServices } from './clientMapServices';
import { HeightCache } from './HeightCache';
import {
  isWalkable,
  type MapCell,
  type MapData,
  type MapFile,
  type MapPointGroup,
  toCell,
  toClientPos,
} from './MapFile';
import { MapPathFinder } from './MapPathFinder';
import {
  BLOCKED_CELLS,
  BORN_P_ID,
  BORN_P_ID2,
  CAMERA_LOOK_AT,
  SELF_TEAM_LOOK_AT,
  STAND_P_ID1,
  STAND_P_ID2,
} from './mapPoints';
import { buildWalkGrid, pointIds } from './walkGrid';

/** Services that the maps need from the rest of the client. */
export interface MapServices {
  /**
   * Resolves to undefined if there is no file. A rejection is not caught here and reaches the
   * caller of `initMap`.
   */
  loadFile(url: string): Promise<MapFile | undefined>;
  getMonster(id: number): Tables['cfg_monster'] | undefined;
  /** Returns the height of the highest ground at a position, between two heights. */
  getGround(scene: Scene3D, x: number, z: number, from: number, to: number): number | undefined;
  error(text: string): void;
  warn(text: string): void;
}

export interface Waypoint extends Point {
  /**
   * Ground height. It stays unset without a scene or where no ground was found.
   */
  h?: number;
}

interface LoadedMap {
  data: MapData;
  finder: MapPathFinder;
  heights: HeightCache;
}

/** Gives access to the maps' walk grids, points and ground heights, in client positions. Loaded maps stay cached. */
export class MapUtitl {
  private static instance?: MapUtitl;
  private readonly maps = new Map<number, LoadedMap>();
  /**
   * Loads in progress, so that simultaneous calls for one map share a single request and a single
   * `LoadedMap`.
   */
  private readonly loading = new Map<number, Promise<MapData | undefined>>();

  constructor(private readonly services: MapServices) {}

  static get ins(): MapUtitl {
    MapUtitl.instance ??= new MapUtitl(clientMapServices);
    return MapUtitl.instance;
  }

  /** Logs an error and resolves to undefined if the map's file cannot be loaded. */
  async initMap(mapId: number): Promise<MapData | undefined> {
    const loaded = this.maps.get(mapId);
    if (loaded) return loaded.data;
    let loading = this.loading.get(mapId);
    if (!loading) {
      // The entry goes away on failure too, so a later call tries again. The callback runs
      // asynchronously, hence after the `set` below.
      loading = this.load(mapId).finally(() => this.loading.delete(mapId));
      this.loading.set(mapId, loading);
    }
    return loading;
  }

  isLoaded(mapId: number): boolean {
    return this.maps.has(mapId);
  }

  /** Returns the path in reverse order. If a scene is given, each point includes the ground height. */
  findPath(mapId: number, from: Point, to: Point, scene?: Scene3D): Waypoint[] {
    const map = this.maps.get(mapId);
    if (!map) {
      this.services.error(`没有这个地图${mapId}`);
      return [];
    }
    // The finder's array is reversed in place, and no result becomes an empty path.
    const path: Waypoint[] = map.finder.onFindPath(from, to)?.reverse() ?? [];
    if (!scene) return path;
    for (const point of path) {
      const [x, y] = [Math.floor(point.x), Math.floor(point.y)];
      // The ground is probed from height 50 down to -10 at the floored position: a point at 3.7,
      // 5.2 is measured at 3, 5 but keeps its own x and y.
      const h = map.heights.get(`${x},${y}`, () => this.services.getGround(scene, x, y, 50, -10));
      if (h !== undefined) point.h = h;
    }
    return path;
  }

  checkCanMove(x: number, y: number, mapId: number): boolean | undefined {
    // Undefined means that the input is unusable, while false means a blocked cell or a map that
    // is not loaded.
    if (!Number.isFinite(x) || !Number.isFinite(y) || !Number.isFinite(mapId)) return undefined;
    const map = this.maps.get(mapId);
    const cell = toCell({ x, y });
    return !!map && isWalkable(map.data.data, cell.x, cell.y);
  }

  getHeight(mapId: number, scene: Scene3D, { x, y }: Point): number | undefined {
    const measure = () => this.services.getGround(scene, x, y, 50, -20);
    const heights = this.maps.get(mapId)?.heights;
    // Positions within the same thousandth share a key: x = 1.23456 becomes 1.234.
    const key = `${Math.floor(1000 * x) / 1000},${Math.floor(1000 * y) / 1000}`;
    return heights ? heights.get(key, measure) : measure();
  }

  /** Returns copies, which the caller may change. */
  getPointsById(mapId: number, pointId: number): MapCell[] {
    const data = this.getData(mapId);
    if (!data) return [];
    let points = data.transItemData.get(pointId);
    if (!points) {
      // Nothing is stored for an id without cells, so each request for it warns again.
      const cells = data.itemData[pointId];
      if (!cells?.length) {
        this.services.warn(`没有这个类型的点数据:${pointId},mapId:${mapId}`);
        return [];
      }
      points = cells.map(toClientPos);
      data.transItemData.set(pointId, points);
    }
    return points.map((point) => ({ ...point }));
  }

  /** Returns all points whose rows have this `monstertype`. */
  getPointsByType(mapId: number, type: number): MapPointGroup[] {
    const data = this.getData(mapId);
    if (!data) return [];
    let groups = data.typeItemMap.get(type);
    // An empty result is cached as well. Callers get the cached array itself, unlike in
    // `getPointsById`, so they must not change it.
    if (!groups) {
      groups = this.collectPoints(data, type);
      data.typeItemMap.set(type, groups);
    }
    return groups;
  }

  getClientPosByMapPos(cell: Point): Point {
    return toClientPos(cell);
  }

  /**
   * Arrow functions keep `this` when they are passed on as callbacks.
   */
  getCameraLookAtPos = (mapId: number) => this.getPointsById(mapId, CAMERA_LOOK_AT);
  getSelfTeamLookAtPos = (mapId: number) => this.getPointsById(mapId, SELF_TEAM_LOOK_AT);
  getSelfBornPoint = (mapId: number) => this.getPointsById(mapId, BORN_P_ID);
  getEnemyBornPoint = (mapId: number) => this.getPointsById(mapId, BORN_P_ID2);
  getSelfStandPoint = (mapId: number) => this.getPointsById(mapId, STAND_P_ID1);
  getEnemyStandPoint = (mapId: number) => this.getPointsById(mapId, STAND_P_ID2);
  getSelfBornId = () => BORN_P_ID;
  getEnemyBornId = () => BORN_P_ID2;
  getSelfStandId = () => STAND_P_ID1;
  getEnemyStandId = () => STAND_P_ID2;

  private async load(mapId: number): Promise<MapData | undefined> {
    const url = `map/map_${mapId}.json`;
    const file = await this.services.loadFile(url);
    if (!file) {
      this.services.error(`地图数据加载失败:${url}`);
      return undefined;
    }
    // The spread copies only the top level, so `itemData` is still the object of the loaded file
    // and must not be changed. The two maps start empty and are filled by the point queries.
    const data: MapData = {
      ...file,
      data: buildWalkGrid(file, this.services),
      transItemData: new Map(),
      typeItemMap: new Map(),
    };
    // Registered last, so `isLoaded` is true only once the grid and the finder exist.
    this.maps.set(mapId, { data, finder: new MapPathFinder(data), heights: new HeightCache() });
    return data;
  }

  private getData(mapId: number): MapData | undefined {
    const data = this.maps.get(mapId)?.data;
    if (!data) this.services.error(`没有这个地图数据 id:${mapId}`);
    return data;
  }

  private collectPoints(data: MapData, type: number): MapPointGroup[] {
    const groups: MapPointGroup[] = [];
    for (const id of pointIds(data)) {
      if (id === BLOCKED_CELLS) continue;
      const cfgItem = this.services.getMonster(id);
      // A missing row is only a warning: its type is undefined, so the point matches no requested
      // type and is left out.
      if (!cfgItem) this.services.warn(`配置表没有这个id的点的数据:${id}`);
      const cells = data.itemData[id]!;
      if (cfgItem?.monstertype === type && cells.length > 0) groups.push({ id, cfgItem, poss: cells.map(toClientPos) });
    }
    return groups;
  }
}
