import { range } from 'es-toolkit';
import { type BufferGeometry, Color, Vector3 } from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { type Frame, fightFrame, inFrame, outOfFrame } from '#content/maps/frame';
import type { RawPicture } from '#content/models/kit/Ground';
import { beam, shining } from '#content/models/kit/light';
import { type Daylight, Scenery } from '#content/models/kit/Scenery';
import { type Point, Solid } from '#content/models/kit/Solid';
import { packStage, type SceneFiles } from '#content/models/kit/stage';
import { place } from '../place';
import type { Floor } from './floors';

interface Finish {
  readonly name: string;
  readonly floor: Floor;
  /** Colour of the fog and of the sky. */
  readonly haze: number;
  /** The square that the light map covers: distance ahead to its centre, edge length and texels per metre. */
  readonly lit?: readonly [ahead: number, size: number, detail: number];
}

/** Direction from a prop to the default camera. */
const toCamera = new Vector3(0, 0.6, -0.8);

/**
 * Builds the scene of a fight mode in its own coordinates: the fight is at the origin, and the camera looks along +z.
 * Fighters use x from −4 to 4 and z from −5 to 7. The camera sees little more than that, up to z = 14.
 */
export class ModeSite {
  private readonly scenery: Scenery;
  private readonly glows: BufferGeometry[] = [];

  constructor(
    light: Daylight,
    private readonly frame: Frame = fightFrame,
  ) {
    const sun = new Vector3(...light.sun).normalize().applyAxisAngle(new Vector3(0, 1, 0), this.turn);
    this.scenery = new Scenery({ ...light, sun: sun.toArray() });
  }

  private get turn(): number {
    return (this.frame.yaw * Math.PI) / 180;
  }

  add(...solids: readonly Solid[]): void {
    this.scenery.add(...this.toWorld(solids));
  }

  put(solids: readonly Solid[], x: number, z: number, yaw = 0, size = 1, y = 0): void {
    this.add(...place(solids, x, z, yaw, size, y));
  }

  lamp([x, y, z]: Point, color: number, reach: number, strength = 1): void {
    const [worldX, worldZ] = inFrame(this.frame, x, z);
    this.scenery.lamps.push({ at: [worldX, y, worldZ], color, reach, strength });
  }

  /** Adds a mesh of additive light. All of them are drawn in one call. */
  glow(geometry: BufferGeometry): void {
    this.glows.push(geometry.rotateY(this.turn).translate(this.frame.x, 0, this.frame.z));
  }

  /** A soft disc of light that faces the camera. It floats in front of its source, so the ground does not cut it. */
  halo(at: Point, color: number, radius: number, bright = 0.5): void {
    const rings = [0, 0.25, 0.55, 1].map((out) => [radius * out, 0, bright * (1 - out) ** 2] as const);
    const { x, y, z } = new Vector3(...at).addScaledVector(toCamera, radius);
    this.glow(
      beam(rings, color, radius < 0.3 ? 5 : 12)
        .rotateX(-Math.acos(toCamera.y))
        .translate(x, y, z),
    );
  }

  /** A lamp with a halo. */
  shine(at: Point, color: number, size = 1): void {
    this.lamp(at, color, 4.5 * size, 0.9);
    this.halo(at, color, 1.2 * size);
  }

  pack({ name, floor, haze, lit: [ahead, size, detail] = [5, 32, 18] }: Finish): SceneFiles {
    const { frame, scenery } = this;
    scenery.settle();
    const [x, z] = inFrame(frame, 0, ahead);
    const area = { x: x - size / 2, z: z - size / 2, size };
    const { r, g, b } = new Color(haze);
    const files = packStage({
      name,
      scenery,
      floor: this.toWorld([new Solid(floor.faces)])[0]!.faces,
      area,
      detail,
      ground: [
        [x - size, z - size],
        [x + size, z + size],
      ],
      camera: { pos: [frame.x, 15, frame.z - 17], rot: [-37, 180 + frame.yaw, 0], fieldOfView: 40 },
      fog: { start: 28, range: 45, color: [r, g, b] },
      sky: { horizon: haze, middle: haze, zenith: haze, glow: haze, at: [x, -8, z] },
      more: this.glows.length ? [{ name: 'glows', geometry: mergeGeometries(this.glows), material: shining() }] : [],
    });
    for (const picture of Object.values(files.pictures)) {
      tint(picture, (right, up) => floor.tintAt(...outOfFrame(frame, area.x + right * size, area.z + up * size)));
    }
    return files;
  }

  private toWorld(solids: readonly Solid[]): Solid[] {
    return place(solids, this.frame.x, this.frame.z, this.frame.yaw);
  }
}

/** Multiplies a light map by a colour. `colorAt` gets fractions of the width and height, from the lower left. */
function tint({ width, height, data }: RawPicture, colorAt: (right: number, up: number) => Color): void {
  for (let texel = 0; texel < width * height; texel++) {
    const color = colorAt(((texel % width) + 0.5) / width, 1 - (Math.floor(texel / width) + 0.5) / height);
    color.toArray().forEach((factor, part) => {
      data[texel * 3 + part] = Math.min(255, data[texel * 3 + part]! * factor);
    });
  }
}

export interface Spot {
  readonly x: number;
  readonly z: number;
  /** Turns a prop's front (−z) towards the fight. */
  readonly yaw: number;
  /** 0 on the camera's side, where props must stay low, up to 1 behind the enemy. */
  readonly far: number;
  readonly seed: number;
}

/**
 * Returns spots around the fighting area, `out` metres beyond its edge. The entrance behind the player's team stays
 * free.
 */
export const rim = (count: number, out: number): Spot[] =>
  range(count)
    .map((index): Spot => {
      const angle = ((index + 0.5) / count) * Math.PI * 2;
      const boxy = (value: number): number => Math.sign(value) * Math.abs(value) ** 0.8;
      return {
        x: (4.5 + out) * boxy(Math.sin(angle)),
        z: 1.2 + (7.4 + out) * boxy(Math.cos(angle)),
        yaw: (angle * 180) / Math.PI,
        far: Math.cos(angle) / 2 + 0.5,
        seed: index + count,
      };
    })
    .filter(({ x, z }) => z > 0 || Math.abs(x) > 2.2 + Math.min(out, 1.5));
