/*
 * Shows one chat message as a row with avatar, header and speech bubble, for player and system
 * messages alike. Rows come from a pool and are filled again and again, so updateBoxMsg first
 * drops the old listeners and then sets everything the new message needs. The order within a fill
 * matters: arrange places the parts, the text goes in, fitBubble measures it, and placeHeader
 * lines the header up with the finished bubble.
 */
import { Box, HtmlText, Image, Label, NodeEvent, set } from '#engine';
import type { ChatEntry } from '#src/Bus/Main/ChatStorage';
import { escapeMarkup } from '#src/config/placeholders';
import { QualityColor } from '#src/config/quality';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Pt_ChatTxtContent, Pt_SystemTxtContent } from '#src/proto';
import { UEConst } from '#src/ui/effects/UEConst';
import type { IPoolObj } from '#src/ui/pool/PoolMgr';
import { hasEmoji, isVipEmoji, playerText, showWithin } from '#src/ui/text/playerText';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { BUBBLE, FRAME, lookOf, TEXT_COLOR } from './chatLook';
import { ageOf } from './chatRules';

const WIDTH = 580;
const ROW = 140;
const BODY_WIDTH = 448;
/** Characters per line. */
const LINE = 20;
const LINE_HEIGHT = 22;
const PADDING = 13;
const SMALLEST_BUBBLE = 74;
/** Two lines with emojis. The next row begins below them. */
const HIGHEST_TEXT = 84;
/** Minimum header width, enough for a short name and the time. */
const SMALLEST_HEADER = 130;
const EMOJI = 40;
/** Extra height of a line that contains emojis. */
const EMOJI_RISE = 6.5;

/**
 * Row layout: positions of the avatar, header, bubble and text. Other players' messages are on the left, in a mirrored
 * bubble.
 */
const text = { bubbleWidth: 478, bubbleHeight: 0, textY: 44, padding: PADDING };
/**
 * The bubble of a large emoji has a fixed size, so fitBubble is not called for it and smallestX
 * stays unused at 0.
 */
const emoji = { bubbleWidth: 121, bubbleHeight: 85, textY: 33, smallestX: 0, padding: 3 };
/**
 * A turn of -1 mirrors the bubble around its x, so bubbleX is its right edge here: 560 with a
 * width of 478 reaches left to 82. For own messages x is the left edge.
 */
const other = { headX: 14, headerX: 96, headerEnd: 560, turn: -1, frameX: 5, frameY: 15 };
const own = { headX: 484, headerX: 0, headerEnd: 460, turn: 1, frameX: 478, frameY: 15 };
const chat_posi_info = {
  other: { ...other, ...text, bubbleX: 560, smallestX: 154, textX: 108 },
  own: { ...own, ...text, bubbleX: 0, smallestX: 404, textX: 23 },
  otherEmoji: { ...other, ...emoji, bubbleX: 253, textX: 158 },
  ownEmoji: { ...own, ...emoji, frameY: 10, bubbleX: 327, textX: 336 },
};
type Layout = (typeof chat_posi_info)['other'];

const DEFAULT_BADGE = 'uiRes/chat/fclip_chat_vip4.png';
const systemLook = { head: 'uiRes/chat/img_sys_icon.png', frame: FRAME, bubble: BUBBLE };

/** One message of a channel. */
export class ChatMsgBox extends Box implements IPoolObj {
  declare poolSign?: string;
  declare isInPool?: boolean;

  /**
   * Children are drawn in the order they are added, so the bubble has to come before the text, and
   * the head before its frame.
   */
  private readonly chat_bg = this.addChild(set(new Image(), { name: 'chat_bg', sizeGrid: '0,31,0,43' }));
  private readonly body = this.addChild(set(new HtmlText(), { name: 'content', width: BODY_WIDTH }));
  private readonly head_icon = this.addChild(set(new Image(), { name: 'head_icon', width: 60, height: 60 }));
  private readonly head_icon_bg = this.addChild(set(new Image(), { name: 'head_icon_bg', width: 78, height: 74 }));
  private readonly box1 = this.addChild(set(new Box(), { name: 'box1', height: 28 }));
  private readonly vip = this.box1.addChild(set(new Image(), { name: 'vip', x: 14 }));
  private readonly vipEff = this.vip.addChild(set(new Box(), { name: 'vipEff' }));
  private readonly nickname = this.box1.addChild(
    set(new Label(), { name: 'name', fontSize: 20, height: 28, valign: 'middle' }),
  );
  private readonly time = this.box1.addChild(
    set(new Label(), {
      name: 'time',
      fontSize: 20,
      height: 28,
      valign: 'middle',
      color: '#B2B2B2',
      right: 0,
    }),
  );

  /** Opens the menu for whose head was pressed, since the row may show another message when the finger is lifted. */
  private pressed: (() => void) | undefined;

  constructor() {
    super();
    this.size(WIDTH, ROW);
    set(this.body.style, { fontSize: LINE_HEIGHT, leading: 3 });
  }

  /**
   * Rows have a fixed height of 140, so the position alone gives the place: position 3 starts at
   * 420.
   */
  onGet(entry: ChatEntry, position: number): void {
    this.pos(0, ROW * position);
    this.updateBoxMsg(entry);
  }

  /**
   * The field pressed is left alone, because the row may be freed and filled again between
   * touching and lifting the finger.
   */
  onFree(): void {
    m.ueMgr.hide(UEConst.UE_VIP_TOU_XIAN, this.vipEff);
    this.removeSelf();
  }

  onKill(): void {
    this.destroy();
  }

  getBox(): this {
    return this;
  }

  updateBoxMsg(entry: ChatEntry): void {
    // A row taken from the pool still has the listeners of its last message. Without this, a link
    // or head would also open what belonged to that one.
    this.body.offAll(NodeEvent.LINK);
    for (const kind of [NodeEvent.DOWN, NodeEvent.CLICK]) this.head_icon_bg.offAll(kind);
    if ('nickname' in entry) this.showPlayer(entry);
    else this.showSystem(entry);
  }

  private showSystem({ txt_id, params }: Pt_SystemTxtContent): void {
    const template = m.st.getChatSystemTxt(txt_id)?.sys_msg ?? '';
    const said = GameUtil.buildSystemChatMsg(params, template);
    // System messages have no name, badge or time. As the row may have shown a player before, the
    // header must be hidden explicitly.
    this.box1.visible = false;
    this.arrange(chat_posi_info.other, systemLook);
    const markup = RichTextUtil.convertAll(RichTextUtil.parseBBCode(said));
    this.body.innerHTML = colored(markup, TEXT_COLOR);
    this.fitBubble(said, chat_posi_info.other);
    // The second parameter is taken as an item id. If it is absent, zero or not a number, the link
    // gets no listener.
    const itemId = Number(params[1]);
    if (itemId) this.body.on(NodeEvent.LINK, this, () => void GameUtil.openItemsTip(itemId));
  }

  private showPlayer(message: Pt_ChatTxtContent): void {
    const { msg_txt, role_id, vip_grade, time, goods_id } = message;
    const look = lookOf(message);
    const isLarge = isVipEmoji(msg_txt);
    const layout = chat_posi_info[look.isOwn ? (isLarge ? 'ownEmoji' : 'own') : isLarge ? 'otherEmoji' : 'other'];
    this.box1.visible = true;
    this.arrange(layout, look);
    // Must follow arrange, which sets y anew. fitBubble then measures from the raised position.
    if (hasEmoji(msg_txt) && !isLarge) this.body.y -= EMOJI_RISE;

    this.showBadge(vip_grade, look.vip);
    // The 95 leaves room for the badge in front of the name.
    set(this.nickname, { text: look.name, color: look.nameColor, x: vip_grade > 0 ? 95 : 0 });
    this.time.text = ageOf(time);
    const showMenu = () => void m.common_popUp_m.showPlayerOpt(role_id);
    this.head_icon_bg.on(NodeEvent.DOWN, this, () => {
      this.pressed = showMenu;
    });
    // Runs what the touch stored and not showMenu itself, which may already belong to another
    // message.
    this.head_icon_bg.on(NodeEvent.CLICK, this, () => this.pressed?.());

    const [itemId] = goods_id;
    const vipEmoji = isLarge ? undefined : EMOJI;
    showWithin(this.body, HIGHEST_TEXT, msg_txt, (said) => colored(playerText(said, EMOJI, vipEmoji), look.color));
    if (!isLarge) this.fitBubble(msg_txt, layout);
    // The link replaces the text only after the bubble has been fitted to the plain message.
    if (itemId && !isLarge) this.showItem(itemId, msg_txt);
    // Comes last, because it reads the final x of the bubble and of the name.
    this.placeHeader(layout);
  }

  private showItem(itemId: number, name: string): void {
    const color = QualityColor[m.st.GetItemData(itemId)?.rare ?? 0] ?? QualityColor[0]!;
    // The value of href is never read. The listener below knows the item, and the tag is only
    // there to make the text clickable.
    this.body.innerHTML = `<a href='fjjj'>${colored(escapeMarkup(name), color)}</a>`;
    this.body.on(NodeEvent.LINK, this, () => void GameUtil.openItemsTip(itemId));
  }

  private arrange(layout: Layout, { head, frame, bubble }: typeof systemLook): void {
    const { chat_bg, body, head_icon, head_icon_bg } = this;
    head_icon_bg.skin = frame;
    head_icon.skin = head;
    chat_bg.skin = bubble;
    head_icon_bg.pos(layout.frameX, layout.frameY);
    // Centres the head of 60 vertically in its frame of 74.
    head_icon.pos(layout.headX, layout.frameY + 7);
    chat_bg.scaleX = layout.turn;
    chat_bg.size(layout.bubbleWidth, layout.bubbleHeight);
    chat_bg.pos(layout.bubbleX, layout.textY - layout.padding);
    body.pos(layout.textX, layout.textY);
  }

  /** Shrinks the bubble to fit a short text. */
  private fitBubble(said: string, { bubbleWidth, smallestX, turn }: Layout): void {
    const { chat_bg, body } = this;
    const isShort = said.length <= LINE;
    // One line gives 22 + 26 = 48, two give 70.
    const height = (isShort ? 1 : 2) * LINE_HEIGHT + 2 * PADDING;
    // Emojis make lines higher, and wide letters make more of them.
    const needed = body.y + body.contextHeight - chat_bg.y;
    chat_bg.height = needed > height ? needed + PADDING / 2 : height;
    // A short text widens the bubble in proportion. Ten characters are a share of 0.5, so the
    // bubble grows by 202 to 276. An own bubble then starts at 404 - 202 = 202 and still ends at
    // 478, next to the head. A mirrored one moves its x to 356, and its left edge stays at 80.
    const share = lengthOf(body.innerHTML) / LINE;
    if (isShort && share > 0) {
      const grown = (bubbleWidth - SMALLEST_BUBBLE) * share;
      chat_bg.width = SMALLEST_BUBBLE + grown;
      chat_bg.x = smallestX - grown * turn;
    }
    // An own bubble moves its left edge as it shrinks, so the text has to follow. On the other
    // side the text's edge stays put.
    if (turn > 0) body.x = chat_bg.x + 10;
  }

  /** Aligns the header with the bubble, unless the bubble is too short for it. */
  private placeHeader({ headerX, headerEnd, turn }: Layout): void {
    // Without a badge an own header starts at 330 at the latest, with one at 235, so that name and
    // time keep their 130 even above a tiny bubble.
    const x = turn > 0 ? Math.min(this.chat_bg.x, headerEnd - SMALLEST_HEADER - this.nickname.x) : headerX;
    this.box1.x = x;
    this.box1.width = headerEnd - x;
  }

  private showBadge(grade: number, skin: string | undefined): void {
    const { vip, vipEff } = this;
    // The row may still carry the effect of its last message, and grade 0 or the default badge
    // should show none.
    m.ueMgr.hide(UEConst.UE_VIP_TOU_XIAN, vipEff);
    vip.visible = grade > 0;
    if (grade === 0) return;
    vip.skin = skin ?? DEFAULT_BADGE;
    if (!skin) return;
    // The effect takes its size from the badge, so the image has to be set first.
    vipEff.size(vip.width, vip.height);
    m.ueMgr.show(UEConst.UE_VIP_TOU_XIAN, vipEff);
  }
}

/**
 * Inserts the markup unchanged, so plain text has to be escaped beforehand, as showItem does with
 * the name.
 */
const colored = (markup: string, color: string): string => `<span color='${color}'>${markup}</span>`;

/** Returns the visible length of the markup in characters. An image counts as two. */
function lengthOf(markup: string): number {
  const pictures = markup.split('<img ').length - 1;
  // Tags go first, then each entity becomes one character. For example, "hi &amp;" followed by one
  // image gives 4 + 2 = 6.
  const shown = markup.replace(/<[^>]*>/g, '').replace(/&[^;]+;/g, ' ');
  return shown.length + 2 * pictures;
}
