/*
 * Hands on `talkPictures` itself, without copying or renaming anything.
 */
import { talkPictures } from '../talk';

export default talkPictures;
