import { type Image, type Label, set } from '#engine';
import { ON_AMBER } from './textColors';

const ON_STEEL = { color: '#f2f6fb', stroke: 2 };

/** Gives a button that is made of a picture and a label its `skin`, and a caption that can be read on it. */
export function skinWithCaption(ground: Image, caption: Label, skin: string, isAmber: boolean): void {
  ground.skin = skin;
  colorCaption(caption, isAmber);
}

/** Makes a caption dark on amber, and light with an outline on steel. */
export function colorCaption(caption: Label, isAmber: boolean): void {
  set(caption, isAmber ? { color: ON_AMBER, stroke: 0 } : ON_STEEL);
}
