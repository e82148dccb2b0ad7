import { stage } from '#engine';

/** The design size of every scene, and how much larger the stage is. The screen manager keeps the factors current. */
export const ScreenConst = {
  baseWidth: 750,
  baseHeight: 1334,
  /** The larger of the two ratios of stage size to design size. */
  scaleG: 1,
  /** 1 ÷ `scaleG`. */
  scaleGRec: 1,
};

/** Points that a tablet shows at each side of a centred "main_box". What slides in starts beyond them. */
export const besideDesign = (): number => Math.max(0, stage.width - ScreenConst.baseWidth) / 2;
