import { EquipPart } from '#src/config/itemKinds';
import { ColorConst } from '#src/ui/text/textColors';

export const MechaConst = {
  BG_SKIN: 'uiRes/common2/ty_img_bg.png',
  BG_SELECT: 'uiRes/common2/ty_btn_02.png',
  BG_UNSELECT: 'uiRes/common2/ty_btn_02_bg.png',
  BG_PURIFY_GRAY: 'uiRes/common2/btn _gray.png',
  BG_PURIFY_YELLOW: 'uiRes/common2/ty_btn _yellow_mid.png',
  /** Where a hero wears its mecha. */
  MECHA_TAG: EquipPart.Mecha,
} as const;

/** Of the refine degree, by its band. */
export const RefineColor = [
  ColorConst.COLOR_GREEN,
  ColorConst.COLOR_BLUE,
  ColorConst.COLOR_PURPLE,
  ColorConst.COLOR_ORANGE,
] as const;
