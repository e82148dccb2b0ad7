import { CatmullRomCurve3, Vector3 } from 'three';
import type { ClipSource, Key } from '#src/engine/d3/format/index';
import type { Point } from './Solid';

/** A camera position and its target. */
export type View = readonly [from: Point, to: Point];

export interface Moment {
  readonly seconds: number;
  readonly at: Point;
  /** Rotation in degrees for an object that faces along z. */
  readonly pitch: number;
  readonly yaw: number;
}

/** Keyframes per second. */
const RATE = 4;

/** Returns a smooth camera path through the views, easing in and out. */
export function flight(seconds: number, views: readonly View[]): Moment[] {
  const [way, sight] = [0, 1].map(
    (part) =>
      new CatmullRomCurve3(
        views.map((view) => new Vector3(...view[part]!)),
        false,
        'centripetal',
      ),
  ) as [CatmullRomCurve3, CatmullRomCurve3];
  const count = Math.max(2, Math.round(seconds * RATE));
  let last = 0;
  return Array.from({ length: count + 1 }, (_, key) => {
    const share = key / count;
    const eased = share * share * (3 - 2 * share);
    const at = way.getPoint(eased);
    const ahead = sight.getPoint(eased).sub(at).normalize();
    const turn = (Math.atan2(ahead.x, ahead.z) * 180) / Math.PI;
    // Takes the shorter way around.
    last = key === 0 ? turn : last + ((((turn - last + 180) % 360) + 360) % 360) - 180;
    return {
      seconds: share * seconds,
      at: [at.x, at.y, at.z],
      pitch: (-Math.asin(ahead.y) * 180) / Math.PI,
      yaw: last,
    };
  });
}

/** Returns the clip for the camera's parent node. */
export function flightClip(name: string, seconds: number, views: readonly View[], node: string): ClipSource {
  const moments = flight(seconds, views);
  return {
    name,
    duration: seconds,
    tracks: [
      { node, property: 'position', keys: moments.map(({ seconds, at }): Key => [seconds, ...at]) },
      { node, property: 'rotation', keys: moments.map(({ seconds, pitch, yaw }): Key => [seconds, pitch, yaw, 0]) },
    ],
  };
}
