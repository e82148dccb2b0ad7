import type { Drawing } from '../Canvas';
import { bodyCard, lockedPlace, placeGround, placeNumber } from '../roleFrames';
import { heroes } from './createRole';
import heads from './headicon';

const portraits: Record<string, Drawing> = heads;
const cards = Object.entries(heroes).map(([key, [, tone, sign]]) => [
  `N_${key}`,
  bodyCard(portraits[`head_${key}`]!, tone, sign),
]);

/** The team's places and who stands in them. */
export default {
  ...Object.fromEntries(cards),
  N_Tanke_01: bodyCard(heads.head_icon, 'steel', 'person'),
  ...Object.fromEntries([1, 2, 3, 4, 5].map((number) => [`fclip_unlock_0${number + 1}`, placeNumber(number)])),
  img_unlock_outline_01: lockedPlace(true),
  img_unlock_outline_02: lockedPlace(false),
  bg_0: placeGround(true),
  bg_1: placeGround(false),
};
