import { kitPictures } from '../kit';

export default {
  bar_frame: kitPictures.bar_back,
  black: kitPictures.mask,
};
