/** A part of a hero's vehicle. */
export interface RefitPart {
  /** The hero's class. */
  heroId: number;
  id: number;
  curLv: number;
  /** The bag covers what the next level costs. */
  bEnoughMaterial: boolean;
  /** The part before it and the number of mounts allow the next level. */
  bPrecondition: boolean;
}
