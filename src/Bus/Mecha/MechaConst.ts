import { EquipPart } from '#src/config/itemKinds';
import { ColorConst } from '#src/ui/text/textColors';

export const MechaConst = {
  BG_SKIN: 'uiRes/common2/ty_img_bg.png',
  BG_SELECT: 'uiRes/common2/ty_btn_02.png',
  BG_UNSELECT: 'uiRes/common2/ty_btn_02_bg.png',
  BG_PURIFY_GRAY: 'uiRes/common2/btn _gray.png',
  BG_PURIFY_YELLOW: 'uiRes/common2/ty_btn _yellow_mid.png',
  /** The equipment slot of a hero's mecha. */
  MECHA_TAG: EquipPart.Mecha,
} as const;

/** Text colour of the refine degree, by band. */
export const RefineColor = [
  ColorConst.COLOR_GREEN,
  ColorConst.COLOR_BLUE,
  ColorConst.COLOR_PURPLE,
  ColorConst.COLOR_ORANGE,
] as const;
