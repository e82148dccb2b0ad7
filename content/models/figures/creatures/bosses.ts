/*
 * Turns the list of boss bodies into a lookup from model name to a function that builds that
 * model. The frames table ties a figure to its maker, its growth and the anchors where ornaments
 * can sit. bossModel joins the two: it paints the ornaments in the boss's colours, sets them on
 * the anchors and hands them to the maker as extra parts. The lookup is filled as the module
 * loads, while the ornament solids are built inside the callback that calls the maker.
 */
import { type BossBody, type BossFigure, bossBodies } from '#content/features/bosses';
import { glowing, paint } from '#content/models/kit/Paints';
import type { Point } from '#content/models/kit/Solid';
import type { Part } from '#content/models/kit/skinned';
import { radiationBeetle } from './beetle';
import { toadstool, treant } from './forest';
import { grown } from './grown';
import { jungleBrute } from './jungleBrute';
import { kraken } from './kraken';
import { mutant } from './mutant';
import { mutantHound } from './mutantHound';
import { type Mount, ornaments } from './ornaments';
import type { Variant } from './variant';
import { vineDemon } from './vineDemon';
import { gunWalker } from './walker';
import { warMachine } from './warMachine';
import { wasp } from './wasp';
import { coreWatcher } from './watcher';
import { armouredWorm } from './worm';

/** An attachment point on the model in its rest pose. `unit` is in metres and `pitch` in degrees. */
type Anchor = readonly [bone: string, at: Point, unit: number, pitch?: number];

/**
 * The Record part asks for a list under each mount, so a figure with no place for one has to say
 * so with an empty list.
 */
interface Frame extends Record<Mount, readonly Anchor[]> {
  readonly make: (name: string, variant: Variant) => string;
  /** Size of an ordinary boss relative to the small monster. */
  readonly size: number;
}

/**
 * The left hand lies on the positive x side. hands(0.27) gives handL at x 0.27 and handR at -0.27,
 * both at height 0.84 with a unit of 0.1.
 */
const hands = (x: number, fist = 0.1): Anchor[] => [
  ['handL', [x, 0.84, 0], fist],
  ['handR', [-x, 0.84, 0], fist],
];

/**
 * An anchor has to name a bone of that figure's own rig, and the bone follows the shape, not the
 * mount: the treant's head mount sits on chest because its crown is bound there. With an empty
 * hands list, hand ornaments are left out without an error.
 */
const frames: Record<BossFigure, Frame> = {
  beetle: {
    make: radiationBeetle,
    size: 2.1,
    head: [['skull', [0, 1.17, 0.52], 0.16]],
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
    size: 2.3,
    head: [['head', [0, 1.35, 0.7], 0.15]],
    back: [['chest', [0, 1.1, 0.2], 0.22, -10]],
    hands: [],
  },
  brute: {
    make: jungleBrute,
    size: 1.8,
    head: [['head', [0, 1.85, -0.01], 0.13]],
    back: [['chest', [0, 1.54, -0.18], 0.3, -40]],
    hands: hands(0.38, 0.15),
  },
  machine: {
    make: warMachine,
    size: 1.7,
    head: [['head', [0, 1.74, 0.02], 0.11]],
    back: [['chest', [0, 1.54, -0.18], 0.26, -16]],
    hands: hands(0.34),
  },
  wasp: {
    make: wasp,
    size: 1.9,
    head: [['head', [0, 1.43, 0.42], 0.15]],
    back: [['tailA', [0, 1.34, -0.5], 0.22, -24]],
    hands: [],
  },
  worm: {
    make: armouredWorm,
    size: 1.7,
    head: [['head', [0, 2.25, 0.2], 0.2]],
    back: [['neck2', [0, 1.1, -0.26], 0.26, -80]],
    hands: [],
  },
  kraken: {
    make: kraken,
    size: 1.55,
    head: [['head', [0, 1.95, -0.36], 0.3, -20]],
    back: [['head', [0, 1.6, -0.6], 0.4, -60]],
    hands: [],
  },
  treant: {
    make: treant,
    size: 1.7,
    head: [['chest', [0, 2.35, -0.1], 0.16]],
    back: [['chest', [0, 1.9, -0.5], 0.34, -40]],
    hands: hands(0.36),
  },
  toadstool: {
    make: toadstool,
    size: 1.7,
    head: [['head', [0, 2.12, 0], 0.2]],
    back: [['chest', [0, 1.44, -0.26], 0.26, -50]],
    hands: hands(0.36),
  },
  mutant: {
    make: mutant,
    size: 1.75,
    head: [['head', [0, 1.8, 0], 0.1]],
    back: [['chest', [0, 1.5, -0.22], 0.26, -40]],
    hands: hands(0.29),
  },
  walker: {
    make: gunWalker,
    size: 1.7,
    head: [['head', [0, 1.84, 0], 0.2]],
    back: [['head', [0, 1.82, -0.24], 0.22, -10]],
    hands: [],
  },
  watcher: {
    make: coreWatcher,
    size: 1.6,
    head: [['hips', [0, 1.85, 0], 0.2]],
    back: [['hips', [0, 1.7, -0.3], 0.3, -30]],
    hands: [],
  },
};

function bossModel({ figure, size, colors, ornaments: worn }: BossBody): (name: string) => string {
  const frame = frames[figure];
  // Colours are taken by position. The same array also goes to the maker, so the figure and its
  // ornaments depend on one shared order.
  const palette = { main: paint(colors[0]), trim: paint(colors[1]), glow: glowing(colors[2]) };
  const parts = (): Part[] =>
    worn.flatMap((name) => {
      const { mount, build } = ornaments[name];
      // Size and pitch come before the move, because turning a piece that already sits at its
      // anchor would swing it away from there. Two anchors give two parts, and a missing pitch
      // counts as 0.
      return frame[mount].map(([bones, at, unit, pitch = 0]) => ({
        solid: build(palette)
          .scale(unit)
          .turn(pitch, 0, 0)
          .move(...at),
        bones,
      }));
    });
  // The two sizes multiply: a wasp whose body has size 1.5 is grown by 1.9 * 1.5 = 2.85.
  return grown((name) => frame.make(name, { colors, parts: parts() }), frame.size * size);
}

/**
 * If two bodies had the same model name, the later one would replace the earlier.
 */
export const bossModels = Object.fromEntries(bossBodies.map((body) => [body.model, bossModel(body)]));
