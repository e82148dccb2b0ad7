/*
 * Shows the shared forge page with weapons as its goal.
 */
import { ForgePage } from './ForgePage';

export default <ForgePage goal="武器" />;
