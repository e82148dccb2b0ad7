/*
 * Builds the emoji rows from two lists, numbering each from its own base: the first small one is
 * 101 with the text #01#, the first large one 201.
 */
import { faces, largeFaces } from '#content/features/emojis';

const two = (position: number): string => String(position + 1).padStart(2, '0');

/** Small inline emojis, and large ones for VIP players. */
export default [
  ...faces.map((_, i) => ({
    id: 100 + i + 1,
    type: 1,
    substitution: `#${two(i)}#`,
    path: `uiRes/emoji/${two(i)}.png`,
  })),
  ...largeFaces.map((_, i) => ({
    id: 200 + i + 1,
    type: 2,
    substitution: `[VIP表情${two(i)}]`,
    path: `uiRes/emoji/vip_${two(i)}.png`,
  })),
] satisfies Tables['cfg_emoji'][];
