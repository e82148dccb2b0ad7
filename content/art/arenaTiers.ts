/*
 * Stacks pictures on a square canvas to make a medal for each tier: glow, wings, wreath, badge,
 * then crown. The order of the tier table decides the file names, so the entry at index 0 becomes
 * `icon_badges_01`, and inserting a tier renames those after it. The medals are drawn once, when
 * the module loads.
 */
import { badge } from './badges';
import { Canvas, type Drawing } from './Canvas';
import { icon, type Tone } from './icons';

const size = 240;

export interface Tier {
  readonly sign: string;
  readonly tone: Tone;
  readonly hasWings?: boolean;
  readonly hasCrown?: boolean;
}

/** Highest tier first. The last entry is for unranked players. */
const tiers: readonly Tier[] = [
  { sign: 'dragon-head', tone: 'red', hasWings: true, hasCrown: true },
  { sign: 'lion', tone: 'purple', hasWings: true, hasCrown: true },
  { sign: 'cut-diamond', tone: 'blue', hasWings: true },
  { sign: 'fire-gem', tone: 'cyan', hasWings: true },
  { sign: 'crossed-swords', tone: 'gold' },
  { sign: 'spartan-helmet', tone: 'silver' },
  { sign: 'fist', tone: 'bronze' },
  { sign: 'uncertainty', tone: 'dark' },
];

/** A tier's sign in a wreath; higher ones have wings and a crown. */
export function medal({ sign, tone, hasWings, hasCrown }: Tier): Drawing {
  const canvas = new Canvas(size, size);
  canvas.circle(120, 126, 112, { fill: canvas.radial(['#82d9ff44', [0.6, '#2f98f018'], '#2f98f000']) });
  if (hasWings) {
    const wing = icon('feathered-wing', tone === 'red' ? 'gold' : 'silver', 112);
    canvas.group({ transform: 'translate(118 34)' }, () => canvas.place(wing, 10, 0));
    // The negative scale mirrors the wing. Its local x of 10 becomes 112 here and 128 in the group
    // above, which is 8 from the middle on both sides.
    canvas.group({ transform: 'translate(122 34) scale(-1 1)' }, () => canvas.place(wing, 10, 0));
  }
  // The x offsets centre each picture for its size: (240 - 190) / 2 = 25, and likewise 58 for 124
  // and 83 for 74.
  canvas.place(icon('laurels', tone === 'red' ? 'gold' : tone, 190), 25, 44);
  canvas.place(badge(sign, tone, 124), 58, 56);
  if (hasCrown) canvas.place(icon('crown', 'gold', 74), 83, 0);
  return canvas.drawing;
}

/** Tier badges by file name. */
export const tierBadges: Record<string, Drawing> = Object.fromEntries(
  tiers.map((tier, index) => [`icon_badges_0${index + 1}`, medal(tier)]),
);
