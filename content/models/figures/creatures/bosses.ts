import { type BossBody, bossBodies, type Species } from '#content/features/bosses';
import { glowing, paint } from '#content/models/kit/Paints';
import type { Point } from '#content/models/kit/Solid';
import type { Part } from '#content/models/kit/skinned';
import { radiationBeetle } from './beetle';
import { grown } from './grown';
import { jungleBrute } from './jungleBrute';
import { mutantHound } from './mutantHound';
import { type Mount, ornaments } from './ornaments';
import type { Variant } from './variant';
import { vineDemon } from './vineDemon';
import { warMachine } from './warMachine';

/** An attachment point on the model in its rest pose. `unit` is in metres and `pitch` in degrees. */
type Anchor = readonly [bone: string, at: Point, unit: number, pitch?: number];

interface Frame extends Record<Mount, readonly Anchor[]> {
  readonly make: (name: string, variant: Variant) => string;
  /** Size of an ordinary boss relative to the small monster. */
  readonly size: number;
}

const hands = (x: number): Anchor[] => [
  ['handL', [x, 0.84, 0], 0.1],
  ['handR', [-x, 0.84, 0], 0.1],
];

const frames: Record<Species, Frame> = {
  beetle: {
    make: radiationBeetle,
    size: 2.1,
    head: [['head', [0, 1.17, 0.52], 0.16]],
    back: [['hips', [0, 1.3, -0.04], 0.27, -10]],
    hands: [],
  },
  vine: {
    make: vineDemon,
    size: 1.6,
    head: [['head', [0, 2, 0.1], 0.16]],
    back: [['chest', [0, 1.44, -0.14], 0.32, -28]],
    hands: hands(0.27),
  },
  hound: {
    make: mutantHound,
    size: 2,
    head: [['head', [0, 1.37, 0.76], 0.12]],
    back: [['chest', [0, 1.1, 0.2], 0.22, -10]],
    hands: [],
  },
  brute: {
    make: jungleBrute,
    size: 1.8,
    head: [['head', [0, 1.85, -0.01], 0.13]],
    back: [['chest', [0, 1.54, -0.18], 0.3, -40]],
    hands: hands(0.34),
  },
  machine: {
    make: warMachine,
    size: 1.7,
    head: [['head', [0, 1.74, 0.02], 0.11]],
    back: [['chest', [0, 1.54, -0.18], 0.26, -16]],
    hands: hands(0.34),
  },
};

function bossModel({ species, size, colors, ornaments: worn }: BossBody): (name: string) => string {
  const frame = frames[species];
  const palette = { main: paint(colors[0]), trim: paint(colors[1]), glow: glowing(colors[2]) };
  const parts = (): Part[] =>
    worn.flatMap((name) => {
      const { mount, build } = ornaments[name];
      return frame[mount].map(([bones, at, unit, pitch = 0]) => ({
        solid: build(palette)
          .scale(unit)
          .turn(pitch, 0, 0)
          .move(...at),
        bones,
      }));
    });
  return grown((name) => frame.make(name, { colors, parts: parts() }), frame.size * size);
}

export const bossModels = Object.fromEntries(bossBodies.map((body) => [body.model, bossModel(body)]));
