import { type DisplayNode, HtmlText } from '#engine';
import { type RichTextStyle, RichTextUtil } from '#src/ui/text/RichTextUtil';

const WORDS = '#E5E5E5';
const VALUE = '#2CE402';

/** A figure that stands out among words. */
export const highlight = (text: string | number, size: number): string =>
  RichTextUtil.HtmlDivFont(text, VALUE, false, size);

/** Fills a line of a list's cell. */
export function showLine(cell: DisplayNode, name: string, html: string, style: RichTextStyle): void {
  const line = cell.getChildByName(name);
  if (!(line instanceof HtmlText)) return;
  RichTextUtil.setStyle(line, { color: WORDS, ...style });
  line.innerHTML = html;
}
