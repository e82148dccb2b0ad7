import { type DisplayNode, HtmlText } from '#engine';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';

/** Adds a text element that is as wide as the box. */
export function descriptionIn(box: DisplayNode): HtmlText {
  const text = box.addChild(new HtmlText());
  RichTextUtil.setStyle(text, { width: box.width, height: Number.NaN, fontSize: 24, color: '#c3d0de', leading: 10 });
  return text;
}
