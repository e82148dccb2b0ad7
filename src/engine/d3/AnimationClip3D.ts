import { Quaternion } from 'three';

/** Interpolation between two keys. */
export type Curve = 'smooth' | 'linear' | 'step';

/** Values of one property of one node over time. */
export interface Track {
  /** Name of the bone or sprite below the animator; empty for the animator's own sprite. */
  readonly node: string;
  /** "position", "rotation" (a quaternion), "scale", "active", or a property of the node's material. */
  readonly property: string;
  readonly curve: Curve;
  /** Key times in seconds, ascending. */
  readonly times: Float32Array;
  readonly values: Float32Array;
}

export const sizeOf = ({ times, values }: Track): number => values.length / times.length;

export class AnimationClip3D {
  constructor(
    readonly name: string,
    /** Length in seconds. */
    readonly duration: number,
    public looping: boolean,
    readonly tracks: readonly Track[],
  ) {
    for (const track of tracks) if (track.property === 'rotation') alignTurns(track.values);
  }
}

/** A quaternion and its negative are the same rotation. Flips keys so that interpolation takes the shorter path. */
function alignTurns(values: Float32Array): void {
  const [before, after] = [new Quaternion(), new Quaternion()];
  for (let at = 4; at < values.length; at += 4) {
    if (before.fromArray(values, at - 4).dot(after.fromArray(values, at)) >= 0) continue;
    for (let part = at; part < at + 4; part++) values[part] = -values[part]!;
  }
}

/** Writes the track's value at a time to `out`. */
export function sample(track: Track, time: number, looping: boolean, out: Float32Array): void {
  const { times, values, curve } = track;
  const size = sizeOf(track);
  const last = times.length - 1;
  let next = 0;
  while (next <= last && times[next]! <= time) next++;
  const key = next - 1;
  if (key < 0 || next > last || curve === 'step') {
    const at = Math.min(Math.max(key, 0), last) * size;
    for (let part = 0; part < size; part++) out[part] = values[at + part]!;
    return;
  }
  const span = times[next]! - times[key]!;
  const share = (time - times[key]!) / span;
  if (curve === 'linear') {
    for (let part = 0; part < size; part++) {
      const from = values[key * size + part]!;
      out[part] = from + (values[next * size + part]! - from) * share;
    }
  } else {
    // A spline through the keys, with slopes taken from their neighbours. A loop wraps around at its ends.
    const before = key > 0 ? key - 1 : looping ? last - 1 : key;
    const after = next < last ? next + 1 : looping ? 1 : next;
    const spanBefore = key > 0 ? times[key]! - times[before]! : looping ? times[last]! - times[before]! : 0;
    const spanAfter = next < last ? times[after]! - times[next]! : looping ? times[after]! - times[0]! : 0;
    const wraps = looping && (key === 0 || next === last);
    const sign = wraps && track.property === 'rotation' && endsNegated(values) ? -1 : 1;
    const signBefore = key > 0 ? 1 : sign;
    const signAfter = next < last ? 1 : sign;
    const square = share * share;
    const cube = square * share;
    for (let part = 0; part < size; part++) {
      const from = values[key * size + part]!;
      const to = values[next * size + part]!;
      const earlier = signBefore * values[before * size + part]!;
      const later = signAfter * values[after * size + part]!;
      const slopeFrom = spanBefore ? ((to - earlier) / (span + spanBefore)) * span : 0;
      const slopeTo = spanAfter ? ((later - from) / (span + spanAfter)) * span : 0;
      out[part] =
        (2 * cube - 3 * square + 1) * from +
        (cube - 2 * square + share) * slopeFrom +
        (3 * square - 2 * cube) * to +
        (cube - square) * slopeTo;
    }
  }
  if (track.property === 'rotation') normalize(out);
}

/** A loop with a full turn ends at the negative of its first quaternion. */
function endsNegated(turns: Float32Array): boolean {
  let dot = 0;
  for (let part = 0; part < 4; part++) dot += turns[part]! * turns[turns.length - 4 + part]!;
  return dot < 0;
}

export function normalize(turn: Float32Array): void {
  const [x, y, z, w] = [turn[0]!, turn[1]!, turn[2]!, turn[3]!];
  // Runs for every bone in every frame: `Math.hypot` would take ten times as long.
  const length = Math.sqrt(x * x + y * y + z * z + w * w) || 1;
  for (let part = 0; part < 4; part++) turn[part] = turn[part]! / length;
}
