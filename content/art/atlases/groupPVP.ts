/*
 * Draws the small pictures of a team arena screen when the module loads and exports them by sprite
 * name. Three position flags share one shape and differ only in tone. The medals come from an
 * ordered list, and a tier's place in that list decides its key, so reordering the entries moves
 * medals to other ranks.
 */
import { medal, type Tier } from '../arenaTiers';
import { Canvas, cut, type Drawing } from '../Canvas';
import { portraitGround } from '../cells';
import { ink } from '../colors';
import { icon, type Tone, tones } from '../icons';

/** The flag that shows a position in the fighting order. */
function flag(tone: Tone): Drawing {
  const canvas = new Canvas(72, 40);
  const [light, , color, deep] = tones[tone];
  // Three nested shapes, each covering the middle of the last: insets of 1, 2.5 and 4.5 leave 1.5
  // of ink and 2 of rim around the face. The corner cuts shrink as well (14, 13, 12) to keep the
  // slanted edges even.
  canvas.path(cut(1, 1, 70, 38, 0, 14, 0, 8), { fill: ink });
  canvas.path(cut(2.5, 2.5, 67, 35, 0, 13, 0, 7), { fill: canvas.linear([light, color, deep]) });
  return canvas.path(cut(4.5, 4.5, 63, 31, 0, 12, 0, 6), { fill: canvas.linear([color, deep]) }).drawing;
}

/** Lowest tier first. */
const tiers: readonly Tier[] = [
  { sign: 'checked-shield', tone: 'green' },
  { sign: 'crossed-axes', tone: 'bronze' },
  { sign: 'wolf-head', tone: 'silver' },
  { sign: 'eagle-emblem', tone: 'gold', hasWings: true },
  { sign: 'tiger-head', tone: 'blue', hasWings: true },
  { sign: 'swords-emblem', tone: 'purple', hasWings: true, hasCrown: true },
  { sign: 'mountaintop', tone: 'red', hasWings: true, hasCrown: true },
];

/** Placeholder avatar while matchmaking looks for a member. */
const magnifier = new Canvas(100, 100)
  .place(portraitGround('steel', 100), 0, 0)
  .place(icon('magnifying-glass', 'cyan', 68), 16, 16).drawing;

/**
 * Tier keys count from 1, so the green shield at index 0 becomes `icon_tier_1`.
 */
export default {
  tab_roleIndex_0: flag('gold'),
  tab_roleIndex_1: flag('blue'),
  tab_roleIndex_2: flag('purple'),
  img_arena_magnifier: magnifier,
  img_leader: icon('crown', 'gold', 44),
  ...Object.fromEntries(tiers.map((tier, index) => [`icon_tier_${index + 1}`, medal(tier)])),
};
