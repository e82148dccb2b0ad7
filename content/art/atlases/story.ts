/*
 * Merges two picture sets; where a name occurs in both, `storyPictures` wins.
 */
import { storyPictures } from '../story';
import { talkPictures } from '../talk';

export default { ...talkPictures, ...storyPictures };
