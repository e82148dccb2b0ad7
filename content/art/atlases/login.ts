/*
 * Builds the hero cards and the slots they sit in. The cards follow the hero table of the role
 * creation atlas, so a hero added there also gets a card here. Slot numbers are shifted by one in
 * their keys: number 1 is `fclip_unlock_02`, number 5 is `fclip_unlock_06`.
 */
import { icon } from '../icons';
import { bustPicture } from '../rendered';
import { bodyCard, lockedPlace, placeGround, placeNumber } from '../roleFrames';
import { heroes } from './createRole';

/**
 * The first field of a hero's entry isn't needed and is skipped.
 */
const cards = Object.entries(heroes).map(([key, [, tone, sign]]) => [
  `N_${key}`,
  bodyCard(bustPicture(key, [200, 236]), tone, sign),
]);

/** Team slots and the hero cards in them. */
export default {
  ...Object.fromEntries(cards),
  N_Tanke_01: bodyCard(icon('person', 'steel', 170), 'steel', 'person'),
  ...Object.fromEntries([1, 2, 3, 4, 5].map((number) => [`fclip_unlock_0${number + 1}`, placeNumber(number)])),
  img_unlock_outline_01: lockedPlace(true),
  img_unlock_outline_02: lockedPlace(false),
  bg_0: placeGround(true),
  bg_1: placeGround(false),
};
