import { gainBanner } from '../popups';

export default { fclip_fashion_01: gainBanner('新装解锁') };
