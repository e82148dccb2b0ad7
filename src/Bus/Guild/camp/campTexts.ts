import { RichTextUtil } from '#src/ui/text/RichTextUtil';

/** For the text of a popup in the camp. */
export const noticeStyle = { fontSize: 22, color: '#FFFFFF', align: 'center', width: 460, leading: 20 } as const;

/** Returns markup for a value that stands out in such a text. The value is escaped. */
export const stressed = (value: string, size = 24): string => RichTextUtil.HtmlDivFont(value, '#62E643', false, size);
