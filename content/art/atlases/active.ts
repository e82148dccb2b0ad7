import { giftBanner } from '../giftBanner';

/** Backgrounds of the gift offers. */
export default {
  img_first_charge: giftBanner(['openChest', 'diamond', 'redPresent', 'amethyst'], '#d8452f'),
  img_limited_gift: giftBanner(['redPresent', 'hourglass', 'coins', 'diamond'], '#2f86d6'),
  /** Leaves space for a model. */
  img_limited_model: giftBanner([], '#8a55d8'),
};
