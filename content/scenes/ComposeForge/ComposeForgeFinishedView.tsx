/*
 * Shows the shared window for a made item, without settings.
 */
import { MadeItem } from '../../kit/MadeItem';

export default <MadeItem />;
