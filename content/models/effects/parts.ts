import { Color, PlaneGeometry } from 'three';
import {
  type ClipSource,
  type MaterialSource,
  type NodeSource,
  packPrefab,
  type TrackSource,
} from '#src/engine/d3/format/index';
import type { Quad } from '#src/engine/d3/format/types';
import { type Light, lightsPath, partOf } from '../textures/lights';

// Building blocks of effects: particle clouds, and single sprites that grow, rotate and fade.

export const shineOf = (light: Light, color = 0xffffff, alpha = 1): MaterialSource =>
  drawn('AdditiveEffect', light, color, alpha);
export const smokeOf = (light: Light, color = 0xffffff, alpha = 1): MaterialSource =>
  drawn('AlphaBlendEffect', light, color, alpha);

function drawn(type: string, light: Light, color: number, alpha: number): MaterialSource {
  const { r, g, b } = new Color(color);
  return { type, values: { _MainTex: { path: lightsPath }, _MainTex_ST: partOf(light), _Color: [r, g, b, alpha] } };
}

/** Lightens a colour only slightly, because a white core would hide it on a bright floor. */
export const pale = (color: number): number => new Color(color).lerp(new Color(0xffffff), 0.3).getHex();

/** A particle's colours over its lifetime, fading in and out. */
export const fading = (...colors: readonly number[]): readonly Quad[] => {
  const all = colors.map((color) => new Color(color)).map(({ r, g, b }): Quad => [r, g, b, 1]);
  const [first, last] = [all[0]!, all.at(-1)!];
  return [[first[0], first[1], first[2], 0], ...all, [last[0], last[1], last[2], 0]];
};

type Particles = Omit<NonNullable<NodeSource['particles']>, 'material'>;

/** Settings for particles that stay where they spawn. */
export const inPlace = { shape: 'point', speed: 0 } as const;

export const cloud = (
  name: string,
  material: MaterialSource,
  particles: Particles,
  rest: Partial<NodeSource> = {},
): NodeSource => ({
  name,
  ...rest,
  particles: { material, ...particles },
});

/** Emits once and ends. */
export const burst = (
  name: string,
  material: MaterialSource,
  count: number,
  particles: Particles,
  rest: Partial<NodeSource> = {},
): NodeSource => cloud(name, material, { looping: false, duration: 0.1, burst: count, max: count, ...particles }, rest);

const lying = new PlaneGeometry(1, 1).rotateX(-Math.PI / 2);
const standing = new PlaneGeometry(1, 1);

const colorOf = ({ values }: MaterialSource): readonly number[] => values!._Color as readonly number[];

interface Stages {
  /** Keyframes as `[fraction of the duration, size, alpha]`. */
  readonly life: readonly (readonly [share: number, size: number, alpha: number])[];
  /** Total rotation in degrees. */
  readonly turn?: number;
  readonly upright?: boolean;
  readonly rest?: Partial<NodeSource>;
}

/** A single sprite and its animation tracks. */
export interface Flat {
  readonly node: NodeSource;
  readonly tracks: (seconds: number) => TrackSource[];
}

/** Creates a sprite that lies on the ground or, with `upright`, faces along z. */
export function flat(
  name: string,
  material: MaterialSource,
  { life, turn = 0, upright = false, rest = {} }: Stages,
): Flat {
  const { rot = [0, 0, 0] } = rest;
  const [x, y, z] = rot;
  return {
    node: { name, geometry: upright ? standing : lying, material: { ...material }, ...rest },
    tracks: (seconds) => [
      { node: name, property: 'scale', keys: life.map(([share, size]) => [share * seconds, size, size, size]) },
      // Animating one colour channel requires tracks for all of them.
      ...['R', 'G', 'B'].map((part, at) => ({
        node: name,
        property: `_Color${part}`,
        keys: [[0, colorOf(material)[at]!] as const],
      })),
      {
        node: name,
        property: '_ColorA',
        curve: 'linear',
        keys: life.map(([share, , alpha]) => [share * seconds, alpha]),
      },
      ...(turn
        ? [
            {
              node: name,
              property: 'rotation',
              curve: 'linear' as const,
              keys: [0, 1, 2, 3, 4].map(
                (part) =>
                  [
                    (part / 4) * seconds,
                    x,
                    upright ? y : y + (turn * part) / 4,
                    upright ? z + (turn * part) / 4 : z,
                  ] as const,
              ),
            },
          ]
        : []),
    ],
  };
}

export interface EffectPlan {
  /** Duration of the sprites' animation. */
  readonly seconds?: number;
  readonly looping?: boolean;
  readonly flats?: readonly Flat[];
  readonly nodes?: readonly NodeSource[];
  readonly tracks?: readonly TrackSource[];
  readonly rest?: Partial<NodeSource>;
}

export function effect({
  seconds = 1,
  looping = false,
  flats = [],
  nodes = [],
  tracks = [],
  rest = {},
}: EffectPlan): (name: string) => string {
  const clip: ClipSource = {
    name: 'idle',
    duration: seconds,
    looping,
    tracks: [...flats.flatMap((one) => one.tracks(seconds)), ...tracks],
  };
  return (name) =>
    packPrefab({
      name,
      ...rest,
      children: [
        {
          name: 'root',
          ...(clip.tracks.length > 0 && { animator: { clips: [clip] } }),
          children: [...flats.map(({ node }) => node), ...nodes],
        },
      ],
    });
}
