/*
 * Draws one system message as a channel tag with rich text to its right, in a row that is pooled
 * and reused. `onGet` fills the row: it looks up the template by text id, merges the parameters
 * into it and passes the result to `updateBoxMsg`, which sets the text, the height and the link.
 * `onFree` only detaches the row so that it can be filled again, while `onKill` destroys it.
 */
import { Box, HtmlText, Image, Label, NodeEvent, set } from '#engine';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Pt_SystemTxtContent } from '#src/proto';
import type { IPoolObj } from '#src/ui/pool/PoolMgr';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { ChartChanelLabel } from './chatTypes';

const WIDTH = 553;
const TAG = { width: 64, height: 25 };
const TEXT_WIDTH = 474;

/** One message in the system channel. */
export class SystemMsgBox extends Box implements IPoolObj {
  declare poolSign?: string;
  declare isInPool?: boolean;

  private readonly tag = this.addChild(set(new Image(), { skin: 'uiRes/chat/lab_chat_channel_1.png', ...TAG }));
  private readonly channel = this.tag.addChild(
    set(new Label(), { name: 'channel', ...TAG, align: 'center', valign: 'middle' }),
  );
  private readonly htmlText = this.addChild(set(new HtmlText(), { name: 'htmlText', width: TEXT_WIDTH }));

  constructor() {
    super();
    this.width = WIDTH;
    // The text starts at 553 - 474 = 79, which leaves a gap of 15 beside the tag of 64.
    this.htmlText.x = WIDTH - TEXT_WIDTH;
    set(this.channel, { fontSize: 20, color: '#FFFFFF' });
    set(this.htmlText.style, { fontSize: 22, leading: 3, color: '#D6E6FD' });
  }

  onGet(entry: Pt_SystemTxtContent): void {
    const template = m.st.getChatSystemTxt(entry.txt_id)?.sys_msg ?? '';
    this.updateBoxMsg(entry.chat_type, GameUtil.buildSystemChatMsg(entry.params, template), entry.params);
  }

  onFree(): void {
    this.removeSelf();
  }

  onKill(): void {
    this.destroy();
  }

  getBox(): this {
    return this;
  }

  updateBoxMsg(channel: number, text: string, params: readonly string[]): void {
    const { htmlText } = this;
    this.channel.text = ChartChanelLabel[channel] ?? '';
    htmlText.innerHTML = RichTextUtil.convertAll(RichTextUtil.parseBBCode(text));
    // Measured after the text is set. An empty or low text still gets the 25 of the tag, so the
    // tag never sticks out of the row.
    this.height = Math.max(TAG.height, htmlText.contextHeight);
    // A reused row still has the handler of its last message, which would open the wrong item.
    htmlText.offAll(NodeEvent.LINK);
    // The second parameter is taken as the item id. If it is missing, not a number or 0, the
    // result is falsy and the link gets no handler.
    const itemId = Number(params[1]);
    if (itemId) htmlText.on(NodeEvent.LINK, this, () => void GameUtil.openItemsTip(itemId));
  }
}
