import { Vector3 } from 'three';
import type { Daylight } from '../kit/Scenery';

/** Early morning: a low warm sun from the left, blue shadows, lamps still lit. */
export const morning: Daylight = {
  sun: new Vector3(-0.5, 0.74, -0.66).normalize().toArray(),
  sunColor: [0.7, 0.54, 0.34],
  skyColor: [0.55, 0.61, 0.75],
  groundColor: [0.56, 0.5, 0.46],
};
