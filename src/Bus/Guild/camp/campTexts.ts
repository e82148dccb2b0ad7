import { RichTextUtil } from '#src/ui/text/RichTextUtil';

/** Text style of the camp's popups. */
export const noticeStyle = { fontSize: 22, color: '#FFFFFF', align: 'center', width: 460, leading: 20 } as const;

/** Returns markup for a value that stands out in such a text. The value is escaped. */
export const stressed = (value: string, size = 24): string => RichTextUtil.HtmlDivFont(value, '#62E643', false, size);
