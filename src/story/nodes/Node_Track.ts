import type { Sprite3D } from '#d3';
import { set } from '#engine';
import type { Curve, CurveKey, Parent, Track, Tracks } from '../graph';
import { Node_Time, type StoryTimer } from './Node_Time';

type Axis = 'x' | 'y' | 'z';
const axes = ['x', 'y', 'z'] as const;

/** A curve being played, with the index of the last key that each axis has passed. */
export type Channel = { readonly [One in Axis]: readonly CurveKey[] } & { readonly index: Record<Axis, number> };

export interface TrackRun extends Parent {
  readonly position?: Channel;
  readonly rotationEuler?: Channel;
  readonly scale?: Channel;
  readonly mon_id?: number;
}

/** A curve's current values. An axis is undefined until its first key. */
type Reading = Partial<Record<Axis, number>>;

/** Moves sprites along recorded tracks. */
export abstract class Node_Track<Target> extends Node_Time {
  protected config: Tracks | undefined;
  protected readonly isCamera: boolean = false;
  protected abstract readonly configUrl: string;

  protected abstract spritesOf(targets: readonly Target[]): readonly Sprite3D[];

  override onAwake(): void {
    super.onAwake();
    this.config = m.resMgr.getRes<Tracks>(this.configUrl) ?? this.config;
  }

  protected runOf({ posCurve, rotCurve, scaleCurve }: Track): TrackRun {
    return {
      position: channelOf(posCurve),
      rotationEuler: channelOf(rotCurve),
      scale: channelOf(scaleCurve),
    };
  }

  /** Moves the targets to the track's start at once, so that no frame shows them elsewhere. Returns the timer id. */
  createTracker(seconds: number, track: TrackRun, targets: readonly Target[]): number {
    const timer = this.createTimer(seconds, track);
    const sprites = this.spritesOf(targets);
    timer.loop = () => this.tracking(sprites, timer, track);
    this.tracking(sprites, timer, track);
    return timer.timerid;
  }

  tracking(targets: readonly Sprite3D[], { elapsed }: StoryTimer, track: TrackRun): void {
    const position = read(elapsed, track.position);
    const turn = read(elapsed, track.rotationEuler);
    const scale = read(elapsed, track.scale);
    // The curves use mirrored axes, and their cameras look the opposite way along the depth axis.
    if (position.x !== undefined) position.x = -position.x;
    if (turn.x !== undefined) turn.x = -turn.x;
    if (turn.y !== undefined) turn.y = this.isCamera ? 180 - turn.y : -turn.y;
    for (const target of targets) {
      if (target.destroyed) continue;
      const { transform } = target;
      if (track.position) transform.position = set(transform.position, position);
      if (track.rotationEuler) transform.rotationEuler = set(transform.rotationEuler, turn);
      if (track.scale) transform.scale = set(transform.scale, scale);
    }
  }

  /** Writes the value of one axis. It advances by at most one key, however much time has passed. */
  static curveTrack(elapsed: number, channel: Channel, vector: Reading, axis: Axis): void {
    const { index } = channel;
    const from = channel[axis][index[axis]];
    const to = channel[axis][index[axis] + 1];
    if (!from) return;
    if (!to) {
      vector[axis] = from.value;
      return;
    }
    const passed = elapsed - 1000 * from.time;
    if (passed < 0) return;
    const length = to.time - from.time;
    const t = length > 0 ? passed / (1000 * length) : 1;
    if (t >= 1) {
      vector[axis] = to.value;
      index[axis]++;
      return;
    }
    // A tangent that is not finite makes a step: the value holds until the next key.
    if (!Number.isFinite(from.outTangent) || !Number.isFinite(to.inTangent)) {
      vector[axis] = from.value;
      return;
    }
    const [leaving, arriving] = [from.outTangent * length, to.inTangent * length];
    const [t2, t3] = [t * t, t * t * t];
    vector[axis] =
      (2 * t3 - 3 * t2 + 1) * from.value +
      (t3 - 2 * t2 + t) * leaving +
      (t3 - t2) * arriving +
      (3 * t2 - 2 * t3) * to.value;
  }
}

function read(elapsed: number, channel: Channel | undefined): Reading {
  const reading: Reading = {};
  if (channel) for (const axis of axes) Node_Track.curveTrack(elapsed, channel, reading, axis);
  return reading;
}

function channelOf(curve: Curve | false | undefined): Channel | undefined {
  if (!curve) return undefined;
  return { x: curve.xCurve, y: curve.yCurve, z: curve.zCurve, index: { x: 0, y: 0, z: 0 } };
}
