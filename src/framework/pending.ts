import type { Id } from '#src/proto';
import type { UIBaseComp } from '#src/ui/view/UIBaseComp';

/**
 * Managers that are still to come, each with the few members that others call. They are optional, so that every caller
 * says what happens without them. The manager's own file takes its line over, and so does a view's.
 */
declare global {
  interface Views {
    BoosterArmorCollectionView: UIBaseComp;
    BoosterBagView: UIBaseComp;
  }
  interface Modules {
    /** The heroes that fight, by their place in the team; an assistant may stand in for one. */
    assister_m?: {
      readonly fighterList?: readonly Id[];
      /** Who assists, by slot: five for each round of the team's places. 0 is free, −1 locked. */
      getSlotList?(): readonly Id[];
    };
    /** Its tip shows the selected part. */
    boosterArmor_m?: {
      initModule?(): void;
      getCurSelectConfigId?(): number;
      setCurSelectConfigId?(partId: number): void;
      showPartTip?(): void;
      /** How many of a part lie in its bag. */
      getPartBagItemNumByConfigId?(partId: number): number;
      isCurEquiped?(partId: number): boolean;
    };
  }
}
