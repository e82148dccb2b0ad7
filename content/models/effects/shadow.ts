import { packPrefab } from '#src/engine/d3/format/index';
import { softSpot } from '../kit/softSpot';

/** The blob shadow under the character that the camera follows. */
export const shadow = (): string => packPrefab(softSpot('shadow', 1.5, 0.48));
