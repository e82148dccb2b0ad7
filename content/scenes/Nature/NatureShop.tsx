/*
 * Builds the talent shop from the shared mystery page, with its own texts.
 */
import { mysteryPage } from '../shop/mysteryPage';

export default mysteryPage({
  picture: 'nature',
  title: '天赋商店',
  words: '用天赋碎片换取稀有物资',
  render: 'Bus/Mall/view/NatureShopRender',
});
