import { badge } from '../badges';
import { Canvas } from '../Canvas';
import { gleam, ink } from '../colors';
import { stillBanners } from '../effects/banners';
import { icon } from '../icons';
import { ratings } from '../ratings';

/** Points at the lair's next stage. */
const pointer = new Canvas(24, 18).path('M2 2H22L12 16Z', { fill: gleam, stroke: ink, strokeWidth: 2 }).drawing;

export default {
  'ss_icon_kill ': badge('death-skull', 'green', 64),
  ss_icon_killing: badge('death-skull', 'red', 64),
  'ss_icon_nokill ': badge('death-skull', 'dark', 64),
  ss_yes: icon('check-mark', 'gold', 28),
  ss_front: pointer,
  img_falt_win_title: stillBanners.win,
  // Shown when a shared boss has fallen and its drops go to somebody else.
  img_falt_lose_title: stillBanners.done,
  ...Object.fromEntries(Object.entries(ratings).map(([code, drawing]) => [`img_flatfont_score_${code}`, drawing])),
};
