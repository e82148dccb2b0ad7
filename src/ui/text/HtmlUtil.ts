/*
 * Writes style values and marked-up content into an `HtmlText` element that the caller passes in,
 * and keeps no state of its own. `setUBBText` converts bracket tags and hands the result to
 * `setText`, which applies colour, size and alignment before it fills the element. `addColor` and
 * `addLink` touch no element and return markup to embed in a longer text.
 */
import type { HtmlText } from '#engine';
import { UBBParser } from './UBBParser';

type Align = HtmlText['style']['align'];

const COLOR = '#B2B2B2';
const MARKED = '#4cc84c';

/** Styles and fills a marked-up text. */
export const HtmlUtil = {
  /** Shows a text with tags in square brackets. */
  setUBBText(element: HtmlText, text: string, color = COLOR, fontSize = 24, align: Align = 'left'): void {
    HtmlUtil.setText(element, UBBParser.inst.parse(text), color, fontSize, align);
  },

  setText(element: HtmlText, html: string, color = COLOR, fontSize = 24, align: Align = 'left'): void {
    HtmlUtil.setColor(element, color);
    HtmlUtil.setFontSize(element, fontSize);
    HtmlUtil.setAlign(element, align);
    element.style.wordWrap = true;
    element.innerHTML = html;
  },

  setSize({ style }: HtmlText, width: number, height: number): void {
    style.width = width;
    style.height = height;
  },

  // Also resets `valign` to top and `leading` to 5. `setText` ends up here too, so call
  // `setLeading` after it, or its values are lost.
  setAlign({ style }: HtmlText, align: Align): void {
    style.align = align;
    style.valign = 'top';
    style.leading = 5;
  },

  setFontSize({ style }: HtmlText, size: number): void {
    style.fontSize = size;
  },

  setColor({ style }: HtmlText, color: string): void {
    style.color = color;
  },

  setStroke({ style }: HtmlText, width = 1, color = '#000000'): void {
    style.stroke = width;
    style.strokeColor = color;
  },

  setLeading({ style }: HtmlText, leading = 10): void {
    style.valign = 'middle';
    style.leading = leading;
  },

  addColor: (text: string, color = MARKED): string => `<span style='color:${color};'>${text}</span>`,

  addLink: (text: string, address: string, color = MARKED): string =>
    `<a href='${address}' style='color:${color};'>${text}</a>`,
};
