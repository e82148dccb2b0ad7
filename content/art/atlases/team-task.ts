/*
 * Passes the rank pictures on unchanged as the default export.
 */
import { teamPictures } from '../teamRanks';

export default teamPictures;
