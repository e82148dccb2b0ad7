/*
 * Passes banner texts and a cell's runtime class to `mysteryPage`.
 */
import { mysteryPage } from '../shop/mysteryPage';

export default mysteryPage({
  picture: 'water',
  title: '纯水商店',
  words: '在曙光城，水比金币贵',
  render: 'Bus/Mall/view/PureWaterShopRender',
});
