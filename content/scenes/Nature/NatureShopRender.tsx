/*
 * Reuses the shared mystery goods cell unchanged for the talent shop.
 */
import { mysteryGoods } from '../shop/mysteryPage';

export default mysteryGoods;
