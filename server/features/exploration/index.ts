/** The exploration: a daily run of stages with cards to choose from, and a patrol once the run is finished. */

import './patrol';
import './stages';
