import { RANKS, rankBadge } from '../rankBadge';

/** The badges beside names. The city loads them, so larger pictures of ranks are in `rankPictures.ts`. */
export default Object.fromEntries(
  Array.from({ length: RANKS }, (_, order) => [`icon_rank_${order + 1}`, rankBadge(order)]),
);
