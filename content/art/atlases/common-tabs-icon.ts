/*
 * Adds the military rank badges to the system icons. `rankBadge` counts from 0, but the picture
 * names count from 1.
 */
import { RANKS, rankBadge } from '../rankBadge';
import { systemIcons } from '../systemIcons';

export default {
  ...systemIcons,
  ...Object.fromEntries(
    Array.from({ length: RANKS }, (_, order) => [`icon_sys_military_rank_${order + 1}`, rankBadge(order)]),
  ),
};
