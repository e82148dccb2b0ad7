import { giftBanner } from '../giftBanner';

/** Grounds of the windows that sell gifts. */
export default {
  img_first_charge: giftBanner(
    [
      ['open-treasure-chest', 'gold'],
      ['cut-diamond', 'cyan'],
      ['present', 'red'],
      ['crown', 'gold'],
    ],
    '#d8452f',
  ),
  img_limited_gift: giftBanner(
    [
      ['swap-bag', 'red'],
      ['hourglass', 'cyan'],
      ['cut-diamond', 'cyan'],
      ['star-medal', 'gold'],
    ],
    '#2f86d6',
  ),
  /** With room for a model. */
  img_limited_model: giftBanner([], '#8a55d8'),
};
