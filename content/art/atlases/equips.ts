/*
 * Supplies an icon for each empty equipment slot, along with pictures for an empty bag and for
 * renaming. The slot's number is its position in `places` plus one, so the order of that list must
 * follow the slots.
 */
import { Canvas, type Drawing } from '../Canvas';
import { icon, outline } from '../icons';

/** Placeholder icon of each equipment slot, starting at slot 1. */
const places = [
  'wolf-head',
  'visored-helm',
  'chest-armor',
  'armored-pants',
  'boots',
  'bolter-gun',
  'battle-mech',
  'bracers',
  'necklace',
  'star-medal',
  'diamond-ring',
  'energy-sword',
];

/** The faint icon in an empty slot. */
function stamp(sign: string): Drawing {
  const canvas = new Canvas(64, 64);
  const transform = 'translate(3 3) scale(0.113)';
  // A pale copy goes first, 1.2 lower, and shows as a thin edge below the dark one, so the icon
  // looks pressed in. The shift stands before the scaling, so it is not scaled down.
  canvas.path(outline(sign), { fill: '#a9c4de', opacity: 0.28, transform: `translate(0 1.2) ${transform}` });
  return canvas.path(outline(sign), { fill: '#0b1017', opacity: 0.85, transform }).drawing;
}

export default {
  empty: icon('knapsack', 'dark', 140),
  rename: icon('quill-ink', 'gold', 48),
  ...Object.fromEntries(places.map((sign, index) => [`place_${index + 1}`, stamp(sign)])),
};
