import { modelPicture } from '../rendered';

/** Hours of fighting pass in a moment. */
export default {
  img_pod: modelPicture('hourglass', [180, 180]),
};
