import { stillBanners } from '../effects/banners';

export default { img_falt_win_title: stillBanners.win, img_falt_lose_title: stillBanners.lose };
