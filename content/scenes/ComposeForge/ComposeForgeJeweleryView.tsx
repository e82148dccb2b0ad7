/*
 * Shows the shared forge page as a scene of its own.
 */
import { ForgePage } from './ForgePage';

export default <ForgePage />;
