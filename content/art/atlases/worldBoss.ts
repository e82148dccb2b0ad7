import { icon } from '../icons';

/** Icons for the bosses that players compete for. */
export default {
  icon_snatch: icon('crossed-swords', 'orange', 48),
  icon_radiation: icon('radioactive', 'green', 48),
  img_beaten: icon('death-skull', 'silver', 80),
};
