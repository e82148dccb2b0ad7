/*
 * Makes a box hold an exact number of star images, adding or removing only the difference from
 * what it holds.
 */
import { type DisplayNode, Image, set } from '#engine';

const STAR = 'uiRes/common2/icon_star_light-.png';
const SIDE = 50;

/** Fills the box with `count` stars. */
export function showStars(box: DisplayNode, count: number): void {
  while (box.children.length > count) box.children.at(-1)!.destroy();
  while (box.children.length < count) {
    box.addChild(set(new Image(), { skin: STAR, width: SIDE, height: SIDE }));
  }
}
