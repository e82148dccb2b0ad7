/** Column `trigger_type` of cfg_timeLimlitedGift: the event that triggers a pack's offer. */
export enum TimeLimlitedType {
  ROLE_LEVEL = 1,
  SCENE_LEVEL,
  STORY,
  REWARD,
  MAT,
  EQUIP_PET,
}

export const TRIGGER_TYPES = [1, 2, 3, 4, 5, 6] as const satisfies readonly TimeLimlitedType[];

const PACKS = 300;

/** Returns the id of the product that pays for a gift pack. The hundreds of the id give the product kind. */
export const productOfPack = (packId: number): number => PACKS + packId;
