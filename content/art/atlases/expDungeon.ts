import { stillBanners } from '../effects/banners';
import { ratings } from '../ratings';

export default {
  img_falt_win_title: stillBanners.win,
  img_falt_lose_title: stillBanners.lose,
  ...Object.fromEntries(Object.entries(ratings).map(([code, drawing]) => [`img_flatfont_score_${code}`, drawing])),
};
