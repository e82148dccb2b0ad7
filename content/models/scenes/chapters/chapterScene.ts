import { Box3, MathUtils, Vector3 } from 'three';
import { BACKDROP_Z, DITCH_AFTER, SITE_WIDTH, siteX } from '#content/maps/chapterMaps';
import { paint } from '#content/models/kit/Paints';
import { type Daylight, Scenery } from '#content/models/kit/Scenery';
import type { Face, Point } from '#content/models/kit/Solid';
import { packStage, type SceneFiles, type StagePlan } from '#content/models/kit/stage';
import { tile } from '../walls';
import { StageSite, type Surface } from './StageSite';
import { slab } from './shapes';

export interface SitePlan {
  /** Defaults to the chapter's ground. */
  readonly floor?: Surface;
  /** How much of the daylight reaches the site: less in halls and caves, where lamps take over. */
  readonly daylight?: number;
  /** Returns true for the floor tiles to leave out, given their centres. The site builds what is below them. */
  readonly hole?: (x: number, z: number) => boolean;
  readonly build: (site: StageSite) => void;
}

export interface ChapterPlan extends Pick<StagePlan, 'name' | 'fog'> {
  readonly light: Daylight;
  readonly ground: Surface;
  /** Colour of the land beyond the floor. */
  readonly beyond: number;
  /** Colour of the water in the ditch that the patrol leaps over. */
  readonly ditch: number;
  /** Builds what lies between two sites and closes the view behind them. Its origin is on their border. */
  readonly border: (site: StageSite, index: number) => void;
  /** One site per stage, in order. */
  readonly sites: readonly SitePlan[];
}

/** Extent of the floor along z, relative to the backdrops. */
const [NEAR, FAR] = [-26, 12];
const TILE = 2;
/** Decals are stacked below the height at which characters stand. */
const DECAL_TOP = 0.028;

/** Returns smooth noise between −1 and 1. */
const noise = (x: number, z: number): number =>
  (Math.sin(x * 0.83 + Math.sin(z * 0.61) * 2) * Math.sin(z * 0.97 + Math.sin(x * 0.47) * 2) * 2 +
    Math.sin(x * 2.1 + z * 1.3) * Math.sin(z * 2.3 - x * 0.9)) /
  3;

/** Dims each site's daylight, mottles it, and lets it fall off towards the camera so that the fight stands out. */
class ChapterScenery extends Scenery {
  constructor(private readonly plan: ChapterPlan) {
    super(plan.light);
  }

  override sunAt(place: Vector3, normal: Vector3): number {
    return super.sunAt(place, normal) * this.daylightAt(place) ** 2;
  }

  protected override daylightAt({ x, y, z }: Vector3): number {
    const along = (siteX(0) - x) / SITE_WIDTH;
    const [one = 1, next = 1] = [0, 1].map((step) => this.plan.sites[Math.floor(along) + step]?.daylight);
    const site = MathUtils.lerp(one, next, MathUtils.smoothstep(along - Math.floor(along), 0.35, 0.65));
    const front = 1 - 0.16 * MathUtils.smoothstep(BACKDROP_Z - z, 8, 16);
    return site * front * (0.95 + 0.09 * noise(x, z + y));
  }
}

function floorOf({ sites, ground }: ChapterPlan, index: number, random: () => number): Face[] {
  const { floor = ground, hole } = sites[index] ?? {};
  const [module, tint] = floor;
  const faces: Face[] = [];
  for (let x = -SITE_WIDTH / 2; x < SITE_WIDTH / 2; x += TILE) {
    for (let z = NEAR; z < FAR; z += TILE) {
      if (hole?.(x + TILE / 2, z + TILE / 2)) continue;
      // Half of the tiles are turned around, which hides the pattern.
      const way = random() < 0.5 ? TILE : -TILE;
      const corner = new Vector3(siteX(index) + x + (TILE + way) / 2, 0, BACKDROP_Z + z + (TILE - way) / 2);
      faces.push(tile(corner, new Vector3(-way, 0, 0), new Vector3(0, 0, way), module, paint(tint)));
    }
  }
  return faces;
}

/** Lifts each decal above those that it overlaps. Few layers keep them far enough apart for the depth buffer. */
function stacked({ decals }: StageSite, from: number, to: number): Face[] {
  const laid: { faces: Face[]; bounds: Box3; layer: number }[] = [];
  for (const faces of decals) {
    const bounds = new Box3().setFromPoints(faces.flatMap(({ corners }) => corners));
    const below = laid.filter((other) => other.bounds.intersectsBox(bounds));
    laid.push({ faces, bounds, layer: Math.max(0, ...below.map(({ layer }) => layer)) + 1 });
  }
  const step = (to - from) / Math.max(...laid.map(({ layer }) => layer));
  return laid.flatMap(({ faces, layer }) =>
    faces.map((face) => ({ ...face, corners: face.corners.map((corner) => corner.clone().setY(from + step * layer)) })),
  );
}

/** Builds a chapter's row of sites, with one empty site at each end. */
export function chapterScene(plan: ChapterPlan): SceneFiles {
  const { name, fog, sites, beyond } = plan;
  const scenery = new ChapterScenery(plan);
  const floor: Face[] = [];
  const built: StageSite[] = [];
  for (let index = -1; index <= sites.length; index++) {
    const site = new StageSite(scenery, siteX(index), BACKDROP_Z, index + 2);
    const border = new StageSite(scenery, siteX(index + 0.5), BACKDROP_Z, index + 50);
    (sites[index]?.build ?? ((empty) => plan.border(empty, index + 21)))(site);
    if (index < sites.length) plan.border(border, index + 1);
    if (index === DITCH_AFTER) {
      border.channel(plan.ditch, 0, NEAR / 2, 2.2, -NEAR);
      for (const x of [-1.2, 1.2]) border.mark(['concrete', 0xffffff], x, NEAR / 2, 0.4, -NEAR);
    }
    floor.push(
      ...floorOf(plan, index, site.random),
      ...stacked(site, 0.001, 0.02),
      ...stacked(border, 0.02, DECAL_TOP),
    );
    built.push(site, border);
  }
  const [left, right] = [siteX(-1.5), siteX(sites.length + 0.5)];
  const [middle, width, depth] = [(left + right) / 2, left - right, FAR - NEAR];
  scenery.settle();
  // Added after the light has settled, so that it casts no shadow. A player who turns the camera sees it.
  scenery.add(
    slab(beyond, width + 200, 0.1, 100, middle, -0.12, BACKDROP_Z + FAR + 50),
    slab(beyond, width + 200, 0.1, 100, middle, -0.12, BACKDROP_Z + NEAR - 50),
    ...[left + 50, right - 50].map((x) => slab(beyond, 100, 0.1, depth, x, -0.12, BACKDROP_Z + NEAR + depth / 2)),
  );
  const air = fog.color.reduce((sum, part) => sum * 256 + Math.round(part * 255), 0);
  const at: Point = [middle, -8, BACKDROP_Z];
  return packStage({
    name,
    scenery,
    floor,
    area: { x: right, z: BACKDROP_Z + NEAR, size: width, depth },
    detail: 9,
    ground: [
      [right, NEAR],
      [left, BACKDROP_Z + FAR],
    ],
    camera: { pos: [siteX(0), 13, BACKDROP_Z - 25], rot: [-33, 180, 0], fieldOfView: 38 },
    // The decals lie fractions of a millimetre apart.
    near: 5,
    fog,
    sky: { horizon: air, middle: air, zenith: air, glow: air, at },
    part: SITE_WIDTH,
    more: built.flatMap(({ glows }) => glows),
  });
}
