/*
 * Publishes the shared popup pictures unchanged as an atlas.
 */
import { popupPictures } from '../popups';

export default popupPictures;
