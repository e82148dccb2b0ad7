import { modelPicture } from '../rendered';

/** The capsule in which hours of fighting pass in a moment. */
export default {
  img_pod: modelPicture('simulator', [180, 180], { yaw: -24 }),
};
