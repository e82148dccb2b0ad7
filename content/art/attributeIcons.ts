/*
 * Turns a table of attributes into icons of size 50. The key of an entry becomes part of the
 * picture name, as `life` becomes `attr_life`, so renaming a key renames its picture.
 */
import { icon, type Tone } from './icons';

const signs: Record<string, readonly [sign: string, tone: Tone]> = {
  life: ['hearts', 'red'],
  attack: ['crossed-swords', 'orange'],
  defence: ['shield', 'blue'],
  hurt: ['bloody-sword', 'red'],
  hit: ['crosshair', 'gold'],
  dodge: ['body-swapping', 'cyan'],
  speed: ['run', 'green'],
  luck: ['clover', 'green'],
  violent: ['explosion-rays', 'orange'],
  deadly: ['death-skull', 'silver'],
  gold: ['two-coins', 'gold'],
  exp: ['upgrade', 'cyan'],
};

/** Small icons in front of attribute names. */
export const attributeIcons = Object.fromEntries(
  Object.entries(signs).map(([name, [sign, tone]]) => [`attr_${name}`, icon(sign, tone, 50)]),
);
