/*
 * Prepares the short chat preview: `fitting` picks the newest messages and `markupOf` turns one of
 * them into rich text. A long message is counted as two lines, a short one as one. Entries without
 * a nickname are system messages, which take their text from a table.
 */
import type { ChatEntry } from '#src/Bus/Main/ChatStorage';
import { escapeMarkup } from '#src/config/placeholders';
import { QualityColor } from '#src/config/quality';
import { GameUtil } from '#src/framework/game/GameUtil';
import { playerText } from '#src/ui/text/playerText';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';

/** Characters that fit on one line. */
const LONGEST = 20;
const NAME_COLOR = '#ffc861';
const EMOJI = 20;

export const isLong = (entry: ChatEntry): boolean =>
  !('nickname' in entry) || `贵宾${entry.vip_grade} ${entry.nickname}: ${entry.msg_txt}`.length > LONGEST;

/** Returns the newest messages that fit on three lines, oldest first. */
export function fitting(entries: readonly ChatEntry[]): readonly ChatEntry[] {
  // `slice` copies, so `reverse` leaves the caller's array in its order.
  const [newest, before, oldest] = entries.slice(-3).reverse();
  if (!newest) return [];
  if (!before) return [newest];
  if (!oldest) return isLong(newest) || isLong(before) ? [newest] : [before, newest];
  if (isLong(newest)) return isLong(before) ? [newest] : [before, newest];
  // A long message before a short one already fills three lines, and a long oldest one would make
  // four.
  return isLong(before) || isLong(oldest) ? [before, newest] : [oldest, before, newest];
}

/** Returns a message as markup. A player's text is shown as plain text, apart from its emojis. */
export function markupOf(entry: ChatEntry): string {
  if (!('nickname' in entry)) {
    const text = m.st.getChatSystemTxt(entry.txt_id)?.sys_msg;
    return text
      ? RichTextUtil.convertAll(RichTextUtil.parseBBCode(GameUtil.buildSystemChatMsg(entry.params, text)))
      : '';
  }
  const name = `<span color='${NAME_COLOR}'>${escapeMarkup(entry.nickname)}: </span>`;
  const [itemId] = entry.goods_id;
  // Without an item id the text is ordinary chat; with one, the whole message becomes a link in
  // the item's quality colour.
  if (!itemId) return name + playerText(entry.msg_txt, EMOJI, EMOJI);
  const item = m.st.GetItemData(itemId);
  if (!item) return '';
  const color = QualityColor[item.rare ?? 0] ?? QualityColor[0];
  return `${name}<a href='fjjj'><span color='${color}'>${escapeMarkup(entry.msg_txt)}</span></a>`;
}
