import { icon } from '../icons';
import { gainBanner } from '../popups';

export default {
  fclip_fashion_01: gainBanner('新装解锁'),
  foot_yujin: icon('footprint', 'gold'),
  foot_xinye: icon('three-leaves', 'green'),
  foot_lieyan: icon('flame', 'orange'),
  foot_xinghui: icon('star-swirl', 'cyan'),
  foot_leiting: icon('lightning-trio', 'purple'),
};
