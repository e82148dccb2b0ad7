/** Column `trigger_type` of cfg_timeLimlitedGift: what a pack is offered for. */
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

/** The product that pays for a gift pack: its hundreds are the kind of all such products. */
export const productOfPack = (packId: number): number => PACKS + packId;
