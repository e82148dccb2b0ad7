/*
 * Turns two tables of icon names into pictures keyed by file path: large faint signs through
 * `mark`, and small dark icons through `icon`. The exported types come from the tables' keys, so a
 * new entry extends both the type and the output. Names such as `tasks` may occur in both tables,
 * since the path prefixes differ.
 */
import { Canvas, type Drawing } from './Canvas';
import { icon, outline } from './icons';

/** The faint sign on the ground of a page whose list may be short. */
const signs = {
  code: 'ticket',
  forge: 'anvil-impact',
  gene: 'helix',
  heroes: 'three-friends',
  medal: 'ribbon-medal',
  tasks: 'checklist',
  wardrobe: 'clothes',
  letter: 'envelope',
  talk: 'conversation',
  hood: 'hood',
  guild: 'rally-the-troops',
  tactics: 'chess-knight',
};

export type PageMark = keyof typeof signs;

/** The picture above the text that explains an empty list. */
const noteSigns = {
  nothing: 'knapsack',
  nobody: 'three-friends',
  silence: 'conversation',
  refits: 'tire-iron-cross',
  fashions: 'clothes',
  dyes: 'paint-bucket',
  footprints: 'footprint',
  drones: 'delivery-drone',
  armorParts: 'gears',
  talents: 'tree-branch',
  tasks: 'checklist',
  energyStones: 'fire-gem',
  forge: 'anvil-impact',
  wishes: 'sparkles',
  chests: 'chest',
};

export type NoteSign = keyof typeof noteSigns;

function mark(sign: string): Drawing {
  const side = 360;
  const canvas = new Canvas(side, side);
  // The factor assumes outlines drawn on a 512 grid; 360 / 512 is about 0.7.
  const scale = side / 512;
  const fill = canvas.linear(['#6f93b8', '#34506c']);
  return canvas.path(outline(sign), { fill, opacity: 0.16, transform: `scale(${scale})` }).drawing;
}

export const pageMarks: Record<string, () => Drawing> = {
  ...Object.fromEntries(Object.entries(signs).map(([name, sign]) => [`uiRes/imgs/mark_${name}.png`, () => mark(sign)])),
  ...Object.fromEntries(
    Object.entries(noteSigns).map(([name, sign]) => [`uiRes/imgs/img_${name}.png`, () => icon(sign, 'dark', 120)]),
  ),
};
