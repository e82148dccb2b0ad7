import { Color, Vector3 } from 'three';
import { chance } from '#content/models/kit/chance';
import { beam, shining } from '#content/models/kit/light';
import { paint } from '#content/models/kit/Paints';
import type { Scenery } from '#content/models/kit/Scenery';
import { type Face, normalOf, type Point, type Point2, Solid } from '#content/models/kit/Solid';
import { type Module, placeOf } from '#content/models/textures/trim';
import type { NodeSource } from '#src/engine/d3/format/index';
import { place } from '../place';
import { letters, paintOf, type Tone } from './shapes';

/** A picture of the trim sheet and its tint. */
export type Surface = readonly [module: Module, tint: number];

export const mix = (one: number, other: number, share: number): number =>
  new Color(one).lerp(new Color(other), share).getHex();

/**
 * Builds the set of one stage. The origin is the bottom centre of the backdrop, and the fight is between z −11 and −3.
 * A narrow screen shows 3.5 m to each side at the backdrop, 2.5 m at the heroes, and the backdrop up to a height of 5
 * m. Props stand behind z −2; everything nearer is flat or low enough to walk through.
 */
export class StageSite {
  /** Flat shapes on the floor. Later ones cover earlier ones. */
  readonly decals: Face[][] = [];
  readonly glows: NodeSource[] = [];
  readonly random: () => number;

  constructor(
    private readonly scenery: Scenery,
    private readonly x: number,
    private readonly z: number,
    seed: number,
  ) {
    this.random = chance(seed);
  }

  between(from: number, to: number): number {
    return from + this.random() * (to - from);
  }

  add(...parts: readonly (Solid | readonly Solid[])[]): void {
    this.put(parts.flat(), 0, 0);
  }

  put(solids: readonly Solid[], x: number, z: number, yaw = 0, size = 1, y = 0): void {
    this.scenery.add(...place(solids, this.x + x, this.z + z, yaw, size, y));
  }

  lamp(color: number, x: number, y: number, z: number, reach = 6, strength = 0.9): void {
    this.scenery.lamps.push({ at: [this.x + x, y, this.z + z], color, reach, strength });
  }

  /** A column of light or mist that fades upwards. */
  haze(color: number, x: number, y: number, z: number, radius: number, high: number, top = radius): void {
    const rings = [
      [radius, 0, 0.3],
      [(radius + top) / 2, high / 2, 0.12],
      [top, high, 0],
    ] as const;
    const pos: Point = [this.x + x, y, this.z + z];
    this.glows.push({ name: 'haze', pos, geometry: beam(rings, color, 14), material: shining() });
  }

  /** Scatters low things along both edges of the fight and in front of it. */
  strew(count: number, make: (seed: number) => readonly Solid[], size = 1): void {
    for (let index = 0; index < count; index++) {
      const z = -1 - ((index + this.random()) / count) * 15;
      const nearest = z < -12.5 ? 0.8 : 3.1 + z * 0.07;
      const x = (index % 2 ? 1 : -1) * (nearest + this.random() ** 2 * 3);
      this.put(make(index + 1), x, z, this.between(0, 360), size * this.between(0.75, 1.2));
    }
  }

  /** Calls `draw` for random places all over the floor. */
  dot(count: number, draw: (x: number, z: number) => void): void {
    for (let index = 0; index < count; index++) {
      draw(this.between(-5.5, 5.5), -((index + this.random()) / count) * 16);
    }
  }

  /** A rectangle, tiled so that its picture keeps its shape. */
  mark(surface: Surface | number, x: number, z: number, width: number, depth: number, yaw = 0): void {
    const isPlain = typeof surface === 'number';
    const edge = isPlain ? Infinity : Math.min(2, width, depth);
    const [columns, rows] = [width, depth].map((length) => Math.max(1, Math.round(length / edge))) as [number, number];
    const [sin, cos] = [Math.sin((yaw * Math.PI) / 180), Math.cos((yaw * Math.PI) / 180)];
    const faces = Array.from({ length: columns * rows }, (_, index) => {
      const corners = square.map(([u, v]): Point2 => {
        const across = (((index % columns) + u) / columns - 0.5) * width;
        const along = ((Math.floor(index / columns) + v) / rows - 0.5) * depth;
        return [x + across * cos + along * sin, z - across * sin + along * cos];
      });
      return this.face(surface, corners, square);
    });
    this.decals.push(faces);
  }

  /** A blot with a ragged edge, or a true ellipse. */
  patch(surface: Surface | number, x: number, z: number, wide: number, deep = wide, ragged = 0.3): void {
    const sides = wide > 0.55 ? 22 : wide > 0.25 ? 10 : 5;
    const phase = x * 3 + z * 5;
    const rim = Array.from({ length: sides }, (_, side): Point2 => {
      const angle = (side / sides) * Math.PI * 2;
      const out = 1 - ragged * (0.5 + 0.3 * Math.sin(angle * 3 + phase) + 0.2 * Math.sin(angle * 5 - phase));
      return [Math.sin(angle) * out, Math.cos(angle) * out];
    });
    const corners = rim.map(([u, v]): Point2 => [x + u * wide, z + v * deep]);
    const uv = rim.map(([u, v]): Point2 => [u / 2 + 0.5, v / 2 + 0.5]);
    this.decals.push([this.face(surface, [[x, z], ...corners, corners[0]!], [[0.5, 0.5], ...uv, uv[0]!])]);
  }

  /** Standing water with a light rim and ripples. */
  pool(color: number, x: number, z: number, wide: number, deep: number, ragged = 0.3): void {
    this.patch(mix(color, 0xffffff, 0.35), x, z, wide + 0.1, deep + 0.1, ragged);
    this.patch(color, x, z, wide, deep, ragged);
    this.patch(mix(color, 0x001020, 0.16), x, z, wide * 0.72, deep * 0.72, ragged);
    this.ripples(color, x, z, wide * 1.1, deep * 1.1);
  }

  /** A straight run of water. */
  channel(color: number, x: number, z: number, width: number, depth: number): void {
    this.mark(mix(color, 0xffffff, 0.25), x, z, width, depth);
    this.mark(color, x, z, width - 0.2, depth - 0.2);
    this.mark(mix(color, 0x001020, 0.14), x, z, width - 0.9, depth - 0.9);
    this.ripples(color, x, z, width - 0.8, depth - 0.3);
  }

  ripples(color: number, x: number, z: number, width: number, depth: number): void {
    const first = this.decals.length;
    for (let count = Math.min(70, width * depth * 1.2); count > 0; count--) {
      const [across, along] = [this.between(-0.5, 0.5) * width, this.between(-0.5, 0.5) * depth];
      const light = mix(color, 0xffffff, this.between(0.15, 0.5));
      this.patch(light, x + across, z + along, this.between(0.12, 0.3), 0.035, 0);
    }
    this.decals.push(this.decals.splice(first).flat());
  }

  ring(color: number, x: number, z: number, radius: number, width: number): void {
    const at = (step: number, out: number): Point2 => {
      const angle = (step / 32) * Math.PI * 2;
      return [x + Math.sin(angle) * out, z + Math.cos(angle) * out];
    };
    const inner = radius - width;
    this.decals.push(
      Array.from({ length: 32 }, (_, step) =>
        this.face(color, [at(step, inner), at(step, radius), at(step + 1, radius), at(step + 1, inner)]),
      ),
    );
  }

  /** A crack or vein that wanders from one place to another and thins out. A glowing one shines by itself. */
  vein(tone: Tone, from: Point2, to: Point2, width: number, wander = 0.4): void {
    const [dx, dz] = [to[0] - from[0], to[1] - from[1]];
    const length = Math.hypot(dx, dz);
    const steps = Math.ceil(length / 0.7);
    const edges = Array.from({ length: steps + 1 }, (_, step) => {
      const share = step / steps;
      const off = this.between(-wander, wander) / 2;
      return [-0.5, 0.5].map((side): Point2 => {
        const out = (off + side * width * (1 - share * 0.9)) / length;
        return [from[0] + dx * share + dz * out, from[1] + dz * share - dx * out];
      });
    });
    const color = paintOf(tone);
    const faces = edges.slice(1).map(([a, b], step) => this.face(color.color, [...edges[step]!, b!, a!]));
    if (!color.glow) this.decals.push(faces);
    else this.scenery.add(new Solid(faces).paint(color).move(0, 0.032, 0));
  }

  /** Text painted on the floor. */
  write(text: string, color: number, x: number, z: number, size: number): void {
    const flat = (corners: readonly Vector3[]) => corners.map((corner): Point2 => [x + corner.x, z + corner.y * 1.4]);
    this.decals.push(letters(text, color, size).faces.map(({ corners }) => this.face(color, flat(corners))));
  }

  private face(surface: Surface | number, outline: readonly Point2[], shares?: readonly Point2[]): Face {
    const [module, tint] = typeof surface === 'number' ? (['plain', surface] as const) : surface;
    const [left, bottom, right, top] = placeOf(module);
    const corners = outline.map(([x, z]) => new Vector3(this.x + x, 0, this.z + z));
    const uv = outline.map((_, index): Point2 => {
      const [u, v] = (module !== 'plain' && shares?.[index]) || [0.5, 0.5];
      return [left + (right - left) * u, bottom + (top - bottom) * v];
    });
    const looksUp = normalOf(corners).y > 0;
    return {
      corners: looksUp ? corners : corners.reverse(),
      uv: looksUp ? uv : uv.reverse(),
      paint: paint(tint),
      lift: 0,
    };
  }
}

const square: readonly Point2[] = [
  [0, 0],
  [0, 1],
  [1, 1],
  [1, 0],
];
