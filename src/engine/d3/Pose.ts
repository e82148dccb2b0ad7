/*
 * Applies animation clips to sprites, bones and materials, with cross-fades. Each pair of node and
 * property gets one slot, created on first use and shared by all clips of the pose, while the
 * match between a clip's tracks and the slots is cached. Setting a clip visits all known slots, so
 * a property that only an earlier clip animated returns to its rest value. To fade, call keep
 * before setting the new clip, because it copies the values applied last.
 */
import type { Object3D } from 'three';
import { type AnimationClip3D, normalize, sample, sizeOf, type Track } from './AnimationClip3D';
import type { Avatar } from './Avatar';
import type { Sprite3D } from './Sprite3D';

/** One animated property of one node. */
interface Slot {
  readonly isTurn: boolean;
  /** The value while no track animates the property. */
  readonly rest: Float32Array;
  readonly value: Float32Array;
  /** The value at the start of the last cross-fade. */
  readonly before: Float32Array;
  apply(value: Float32Array): void;
}

type Accessor = readonly [read: () => readonly number[], apply: (value: Float32Array) => void];

/** The animated nodes below one animator. */
export class Pose {
  /**
   * Null marks a track that could not be resolved, so that the search is not repeated for the next
   * clip.
   */
  private readonly slots = new Map<string, Slot | null>();
  private readonly bound = new Map<AnimationClip3D, ReadonlyMap<Slot, Track>>();

  constructor(
    private readonly owner: Sprite3D,
    private readonly avatar: Avatar | null,
  ) {}

  /** Saves the current pose as the start of a cross-fade. */
  keep(): void {
    for (const slot of this.slots.values()) slot?.before.set(slot.value);
  }

  /** Applies the clip's pose at `time`, blended in from the saved pose by `weight`. */
  set(clip: AnimationClip3D, time: number, weight: number): void {
    // Must come before the loop, since it can add slots that the loop has to visit.
    const tracks = this.bind(clip);
    for (const slot of this.slots.values()) {
      if (!slot) continue;
      const { value, rest, before } = slot;
      const track = tracks.get(slot);
      if (track) sample(track, time, clip.looping, value);
      else value.set(rest);
      if (weight < 1) blend(slot, before, weight);
      slot.apply(value);
    }
  }

  private bind(clip: AnimationClip3D): ReadonlyMap<Slot, Track> {
    let tracks = this.bound.get(clip);
    if (tracks) return tracks;
    const found = new Map<Slot, Track>();
    for (const track of clip.tracks) {
      const slot = this.slotOf(track);
      if (slot) found.set(slot, track);
    }
    tracks = found;
    this.bound.set(clip, tracks);
    return tracks;
  }

  private slotOf(track: Track): Slot | null {
    const key = `${track.node}/${track.property}`;
    let slot = this.slots.get(key);
    if (slot === undefined) {
      slot = this.createSlot(track);
      this.slots.set(key, slot);
    }
    return slot;
  }

  private createSlot(track: Track): Slot | null {
    const access = this.access(track);
    if (!access) return null;
    const [read, apply] = access;
    // The rest value is whatever the node holds when a clip first binds this property.
    const rest = Float32Array.from(read());
    const size = sizeOf(track);
    if (rest.length !== size) return null;
    return { isTurn: track.property === 'rotation', rest, value: rest.slice(), before: rest.slice(), apply };
  }

  private access({ node, property }: Track): Accessor | null {
    const bone = this.avatar?.bones.get(node);
    const sprite = node && node !== this.owner.name ? this.owner.findDeep(node) : this.owner;
    const object = bone ?? sprite?.object;
    if (!object) return null;
    const ofPlace = placeAccess(object, property);
    if (ofPlace || !sprite) return ofPlace;
    // Tracks and blends work on numbers, so a fade can produce fractions. Values above 0.5 count
    // as active.
    if (property === 'active') {
      return [() => [Number(sprite.active)], ([on]) => void Reflect.set(sprite, property, on! > 0.5)];
    }
    const material = sprite.renderer?.material;
    if (!material || !(property in material)) return null;
    return [() => [Number(Reflect.get(material, property))], ([value]) => void Reflect.set(material, property, value)];
  }
}

function placeAccess({ position, quaternion, scale }: Object3D, property: string): Accessor | null {
  const part = { position, rotation: quaternion, scale }[property];
  return part ? [() => part.toArray(), (value) => void part.fromArray(value)] : null;
}

function blend({ isTurn, value }: Slot, before: Float32Array, weight: number): void {
  let sign = 1;
  if (isTurn) {
    // A quaternion and its negative are the same rotation. A negative dot product means the two
    // lie on opposite sides, so `before` is flipped to take the shorter way. Mixing (0, 0, 0, 1)
    // and (0, 0, 0, -1) equally would otherwise give zero.
    let dot = 0;
    for (let part = 0; part < 4; part++) dot += value[part]! * before[part]!;
    if (dot < 0) sign = -1;
  }
  for (let part = 0; part < value.length; part++) {
    value[part] = before[part]! * (1 - weight) * sign + value[part]! * weight;
  }
  // A linear mix of two unit quaternions is generally shorter than 1 and would not be a pure
  // rotation.
  if (isTurn) normalize(value);
}
