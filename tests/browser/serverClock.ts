/** Loaded into the test server before the game. */
import { clockAhead, shiftClock } from './noon';

shiftClock(clockAhead());
