/*
 * Gives kit buttons and one steel avatar frame the names this atlas uses. The `blue` keys hold the
 * amber and steel buttons.
 */
import { kitPictures } from '../kit';
import frames from './frame';

const { btn_amber, btn_steel } = kitPictures;

export default {
  btn_blue_small_2: btn_amber,
  btn_blue_small_3: btn_steel,
  /** Frame around the system's avatar. */
  img_picture_frame_0: frames.frame_steel,
};
