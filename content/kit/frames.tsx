import { cover } from './place';

/** Nine-slice margins of the kit's stretchable pictures (uiRes/common1), by file name. */
const grids = {
  panel: '60,60,60,60,0',
  panel_title: '0,90,0,90,0',
  inset: '16,16,16,16,0',
  photo: '24,24,24,24,0',
  row: '20,24,20,24,0',
  row_on: '20,24,20,24,0',
  input: '16,16,16,16,0',
  plate: '0,60,0,60,0',
  tip: '18,18,18,18,0',
  btn_amber: '0,34,0,34,0',
  btn_steel: '0,34,0,34,0',
  btn_red: '0,34,0,34,0',
  tab: '0,30,0,30,0',
  tab_on: '0,30,0,30,0',
  bar_back: '0,16,0,16,0',
  bar_amber: '4,8,4,8,0',
  bar_green: '4,8,4,8,0',
  bar_red: '4,8,4,8,0',
  bar_blue: '4,8,4,8,0',
  top_bar: '0,20,0,20,0',
  title_tab: '0,80,0,20,0',
  tab_bar: '0,20,0,20,0',
  amount: '0,16,0,16,0',
  mask: '2,2,2,2,0',
  line: '0,60,0,60,0',
};

export type FrameName = keyof typeof grids;

/** `skin` and `sizeGrid` of a stretchable picture of the kit. */
export const frame = (name: FrameName) => ({ skin: `uiRes/common1/${name}.png`, sizeGrid: grids[name] });

/** Covers the whole screen, so a 3D scene below it is not drawn. */
export const backdrop = { ...frame('mask'), ...cover, hidesBelow: true };
