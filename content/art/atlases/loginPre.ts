import { kitPictures, lamps } from '../kit';

const { panel, panel_title, inset, input, row, plate, tip, btn_amber, btn_steel, btn_close, btn_back, mask } =
  kitPictures;

export default {
  ...{ panel, panel_title, inset, input, row, plate, tip, btn_amber, btn_steel, btn_close, btn_back, mask },
  clip_state: lamps(),
};
