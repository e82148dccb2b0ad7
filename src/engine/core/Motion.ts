import { Ease, type EaseFn } from './Ease';

interface Vector {
  x: number;
  y: number;
  z: number;
  w?: number;
  clone(): Vector;
}

type Value = number | Vector;

interface Track {
  readonly owner: Record<string, unknown>;
  readonly name: string;
  readonly from: Value;
  readonly to: Value;
}

type Fields = Record<string, unknown>;

const isVector = (value: unknown): value is Vector =>
  typeof value === 'object' && value !== null && 'x' in value && 'z' in value && 'clone' in value;

const isFields = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/** Returns a new vector of the same class as `like`, with the components of `source`. */
function vectorOf(like: Vector, source: Partial<Vector>): Vector {
  const vector = like.clone();
  for (const axis of ['x', 'y', 'z', 'w'] as const) {
    if (axis in like) vector[axis] = source[axis] ?? like[axis] ?? 0;
  }
  return vector;
}

function between(from: Value, to: Value, share: number): Value {
  if (typeof from === 'number') return typeof to === 'number' ? from + (to - from) * share : from;
  if (typeof to === 'number') return to;
  const mix = (a = 0, b = 0): number => a + (b - a) * share;
  return vectorOf(from, { x: mix(from.x, to.x), y: mix(from.y, to.y), z: mix(from.z, to.z), w: mix(from.w, to.w) });
}

function trackOf(target: Fields, name: string, wanted: unknown, backwards: boolean): Track | undefined {
  // 3D nodes keep their vectors on their `transform`.
  const owner = !(name in target) && isFields(target.transform) ? target.transform : target;
  const current = owner[name];
  let other: Value;
  if (typeof current === 'number' && typeof wanted === 'number') other = wanted;
  else if (isVector(current) && isFields(wanted)) other = vectorOf(current, wanted);
  else return undefined;
  const now = typeof current === 'number' ? current : current.clone();
  return backwards ? { owner, name, from: other, to: now } : { owner, name, from: now, to: other };
}

/**
 * Interpolates an object's number and vector properties and ignores all others. Vectors are replaced, never changed in
 * place, so that setters run.
 */
export class Motion {
  private readonly tracks: readonly Track[];

  /** With `backwards`, sets the given values at once and runs from them to the current ones. */
  constructor(
    readonly target: object,
    props: Readonly<Fields>,
    private readonly ease: EaseFn,
    backwards: boolean,
  ) {
    this.tracks = Object.keys(props).flatMap((name) => trackOf(target as Fields, name, props[name], backwards) ?? []);
    if (backwards) this.move(0);
  }

  step(elapsed: number, duration: number): void {
    this.move(elapsed > 0 ? this.ease(elapsed, 0, 1, duration) : 0);
  }

  end(): void {
    for (const { owner, name, to } of this.tracks) owner[name] = to;
  }

  private move(share: number): void {
    for (const { owner, name, from, to } of this.tracks) owner[name] = between(from, to, share);
  }
}

export const easeOf = (ease: EaseFn | null | undefined): EaseFn => ease ?? Ease.linearNone;
export const isDestroyed = (target: object): boolean => 'destroyed' in target && target.destroyed === true;
