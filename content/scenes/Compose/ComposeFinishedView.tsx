/*
 * Shows the shared window for a made item, without settings.
 */
import { MadeItem } from '#content/kit/MadeItem';

export default <MadeItem />;
