import { icon } from '../icons';

/** The pod in which a day's fighting passes in a moment. */
export default {
  img_pod: icon('cryo-chamber', 'cyan', 180),
};
