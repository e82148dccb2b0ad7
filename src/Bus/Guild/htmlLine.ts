import type { HtmlText } from '#engine';
import { type RichTextStyle, RichTextUtil } from '#src/ui/text/RichTextUtil';

const WORDS = '#E5E5E5';
const VALUE = '#2CE402';

/** Returns markup that highlights a value within a line of text. */
export const highlight = (text: string | number, size: number): string =>
  RichTextUtil.HtmlDivFont(text, VALUE, false, size);

/** Fills a line of a list's cell. */
export function showLine(line: HtmlText, html: string, style: RichTextStyle): void {
  RichTextUtil.setStyle(line, { color: WORDS, ...style });
  line.innerHTML = html;
}
