/*
 * Shows one private conversation and sends the player's messages. The messages, the title and the
 * other player's id come from the model's conversation, which refreshView reads anew on each
 * update. Sending goes from send through the word check to say, which clears the input and puts
 * the text back if the message is refused. drawLine places each message on the left or right, with
 * separate measures for large emojis.
 */
import { NodeEvent, set, timer } from '#engine';
import { lookOf } from '#src/Bus/Chat/chatLook';
import { addEmjio, EmojiPanel } from '#src/Bus/Chat/EmojiPanel';
import type { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { ResConfig } from '#src/config/ResConfig';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { GameUtil } from '#src/framework/game/GameUtil';
import { MiscUtil } from '#src/framework/util/MiscUtil';
import type { Id, Pt_private_chat_txt } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SocialChatWinViewUI } from '#src/ui/scenes/Social/SocialChatWinViewUI';
import { isVipEmoji, playerText, showWithin } from '#src/ui/text/playerText';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { SOCIAL_ATLAS, socialViews } from './socialViews';

declare global {
  interface Views {
    SocialChatWinView: SocialChatWinView;
  }
}

type Cell = CellOf<SocialChatWinViewUI['list']>;

/**
 * The ticks don't start at the moment of sending, so the wait varies: a message sent 1500 ms after
 * a tick blocks the next one for 500 ms, one sent just after a tick for almost 2000 ms.
 */
const PAUSE_MS = 2000;
const EMOJI = 40;
/** Two lines with emojis, or three without. The next row begins below them. */
const HIGHEST_TEXT = 84;

/** Layout of a message row, the same as in the public chat. */
const text = { bubbleWidth: 478, textY: 52, padding: 13 };
const emoji = { bubbleWidth: 151, textY: 39, padding: 3 };
/**
 * `turn` becomes the bubble's scaleX. With -1 the bubble is mirrored and extends to the left of
 * bubbleX, so its left edge is at 581 - 478 = 103 for text and 253 - 151 = 102 for an emoji. Own
 * bubbles extend to the right and both end at 478: 0 + 478 and 327 + 151.
 */
const other = { headX: 3, headerX: 121, turn: -1, frameX: -8 };
const own = { headX: 484, headerX: 0, turn: 1, frameX: 473 };
const FRAME_Y = 10;
const chat_posi_info = {
  other: { ...other, ...text, bubbleX: 581, textX: 142 },
  own: { ...own, ...text, bubbleX: 0, textX: 23 },
  otherEmoji: { ...other, ...emoji, bubbleX: 253, textX: 135 },
  ownEmoji: { ...own, ...emoji, bubbleX: 327, textX: 336 },
};

/** The private chat between two players. */
export class SocialChatWinView extends UIPanel<SocialChatWinViewUI> {
  static readonly _name = socialViews.chat;
  static readonly ress = [...SocialChatWinViewUI.ress, ResConfig.engineUIRes.atlas.chat, SOCIAL_ATLAS];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  /** The send cooldown: true if a message was sent since the last tick. */
  private isCD = false;
  /** The other player. */
  private roleId: Id = 0;
  /**
   * Unset until afterInit assigns it, like `emojis`; refreshView needs it for the title.
   */
  declare private frame: PopUpWindowComp;
  declare private emojis: EmojiPanel;

  override afterInit(): void {
    this.ui = new SocialChatWinViewUI();
    const { popView, list, btn_send, input } = this.ui;
    this.frame = popUpOf(popView, () => this.onHide());
    cellsOf(list, { draw: drawLine });
    this.emojis = new EmojiPanel(this.ui, (chosen) => {
      addEmjio(input, chosen);
      this.emojis.hide();
    });
    EngineUtil.bindClickEvent(btn_send, this.send, this);
    input.on(NodeEvent.ENTER, this, this.send);
  }

  override afterShow(): void {
    timer.loop(PAUSE_MS, this, this.endPause);
    this.whileShown(RECONNECTED_EVENT, () => void m.social_m.model.refetchChat());
    this.refreshView();
  }

  override afterHide(): void {
    // refreshView clears the input only for a different player, so a draft to the same player has
    // to be dropped here.
    this.ui.input.text = '';
    this.emojis.hide();
  }

  override onUpdateUI(): void {
    this.refreshView();
  }

  refreshView(): void {
    // Without a conversation the window shows an empty title and list, and the id 0 equals the
    // initial roleId.
    const { role_id = 0, role_name = '', private_chat_txt = [] } = m.social_m.model.conversation ?? {};
    const { list, txt_empty, input } = this.ui;
    // What the player has typed was meant for the other one.
    if (role_id !== this.roleId) input.text = '';
    this.roleId = role_id;
    this.frame.updateTitle(role_name);
    // The model adds new messages to this same array, so it is assigned again at each refresh to
    // show them.
    list.array = private_chat_txt;
    txt_empty.visible = private_chat_txt.length === 0;
    list.scrollTo(private_chat_txt.length - 1);
  }

  private endPause(): void {
    this.isCD = false;
  }

  private send(): void {
    const { conversation } = m.social_m.model;
    const { text } = this.ui.input;
    if (!text.trim()) showRefusal('输入内容不能为空');
    else if (this.isCD) showRefusal('你说话太快了');
    else if (conversation) {
      // Set before the word check, so that a second press of Enter is refused while the check is
      // still running.
      this.isCD = true;
      // The receiver is fixed here. If another chat is opened during the check, the message still
      // goes to the player it was written for.
      GameUtil.chatCheckMaskWord(text, (fit) => void this.say(conversation.role_id, text, fit));
    }
  }

  /** A refused message comes back, unless the player has typed something else meanwhile. */
  private async say(other: Id, typed: string, fit: string): Promise<void> {
    const { model } = m.social_m;
    const { input } = this.ui;
    const sending = model.sendChatMsg(other, fit);
    // Cleared without waiting for the reply, so the player can start on the next message at once.
    input.text = '';
    const isSent = await sending;
    // What comes back is the text as typed, not the checked one, and only while the window still
    // shows the same player.
    if (!isSent && this.isShow() && model.conversation?.role_id === other && !input.text) input.text = typed;
  }
}

function drawLine(cell: Cell, line: Pt_private_chat_txt): void {
  const look = lookOf(line);
  const isLarge = isVipEmoji(line.msg_txt);
  const layout = chat_posi_info[look.isOwn ? (isLarge ? 'ownEmoji' : 'own') : isLarge ? 'otherEmoji' : 'other'];
  const body = cell.content;
  const header = cell.box1;

  set(body.style, { fontSize: 22, leading: 3, color: look.color });
  const vipEmoji = isLarge ? undefined : EMOJI;
  showWithin(body, HIGHEST_TEXT, line.msg_txt, (said) => playerText(said, EMOJI, vipEmoji));
  body.pos(layout.textX, layout.textY);
  set(cell.chat_bg, { skin: look.bubble, scaleX: layout.turn, width: layout.bubbleWidth });
  // The height depends on the text set above, so the bubble is sized after it. A text 50 high
  // gives 50 + 2 * 13 = 76, starting at 52 - 13 = 39.
  cell.chat_bg.height = body.contextHeight + 2 * layout.padding;
  cell.chat_bg.pos(layout.bubbleX, layout.textY - layout.padding);
  cell.head_icon.skin = look.head;
  // On both sides the head sits 11 to the right of its frame, 3 - (-8) or 484 - 473, and 9 below
  // its top.
  cell.head_icon.pos(layout.headX, FRAME_Y + 9);
  cell.head_icon_bg.skin = look.frame;
  cell.head_icon_bg.pos(layout.frameX, FRAME_Y);

  header.x = layout.headerX;
  const { name } = childrenOf(header);
  const { vip } = childrenOf(header);
  set(name, { text: look.name, color: look.nameColor });
  vip.visible = look.vip !== undefined;
  vip.skin = look.vip ?? '';
  // Has to follow the setting of the name, whose width decides where the badge goes.
  vip.x = name.width + 10;
  childrenOf(header).time.text = MiscUtil.formatTimeStampToDate(line.time);
}
