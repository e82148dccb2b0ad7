import { icon } from '../icons';

/** Of the bosses that players fight over. */
export default {
  icon_snatch: icon('crossed-swords', 'orange', 48),
  icon_radiation: icon('radioactive', 'green', 48),
  img_beaten: icon('death-skull', 'silver', 80),
};
