/*
 * Runs the chat window: the list of channels, the input, the emoji panel and sending, while
 * ChatMessages draws the messages themselves. Nearly everything hangs on the chosen channel, and
 * selectChanelItem is the one place that changes it, resetting the input and the list along the
 * way. Requests from outside arrive in onUpdateUI, which either redraws the messages or selects a
 * channel and fills the input. Text and offered items both go out through sendMsg, which also
 * starts the pause between messages.
 */
import { NodeEvent, set, timer } from '#engine';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { chatChannelType } from '#src/Bus/Main/playerTypes';
import { LanguageId } from '#src/config/LanguageId';
import { QualityColor } from '#src/config/quality';
import { ResConfig } from '#src/config/ResConfig';
import { GameUtil } from '#src/framework/game/GameUtil';
import { isFine, showFailure } from '#src/framework/network/replies';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import { chatUI } from '#src/ui/scenes/chatUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import { Toast } from '#src/ui/tips/Toast';
import { UIEventKey } from '#src/ui/view/UIEventKey';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { ChatMessages } from './ChatMessages';
import { verifyName } from './chatRules';
import { ChartChanelLabel } from './chatTypes';
import { addEmjio, EmojiPage, EmojiPanel, isOpenVipEmoji } from './EmojiPanel';

declare global {
  interface Views {
    ChatView: ChatView;
  }
}

type ChannelCell = CellOf<chatUI['chanel_list']>;

interface ChatRequest {
  /** True if the list of channels has changed. */
  readonly isUpdateChanel?: boolean;
  /** The channel of a group that the player has joined or left. */
  readonly memberChannel?: number;
  /**
   * Channel to select. Without it an update only redraws the messages and leaves the input alone.
   */
  readonly chanel?: number;
  /** An item to share in the chat. */
  readonly itemId?: number | undefined;
  /** Initial text of the input. */
  readonly msg?: string | undefined;
  readonly posY?: number;
}

const { allChannel, nation, sect, team, crossZone, system } = chatChannelType;

/** Row of cfg_functionopen. */
const SPEAKING: FuncId = 380501;
const PAUSE_MS = 5000;
const LONGEST = 40;
const WHITE = '#FFFFFF';
const PROMPT = '请输入内容';
/** Messages for the read-only channels. */
const silent: Readonly<Record<number, string>> = {
  [allChannel]: '综合频道禁止发言',
  [crossZone]: '功能正在开发中',
  [system]: '系统频道禁止发言',
};
/** Message types: plain text or a shared item. */
const Kind = { text: 1, item: 2 } as const;
/**
 * The chat is in its own list, so that the event for its own opening can't close it.
 */
const companions: readonly string[] = ['ChatView', 'PlayerOptMenu'];

/** The chat window. */
export class ChatView extends UIPanel<chatUI> {
  static readonly _name = 'ChatView';
  static readonly ress = [...chatUI.ress, ResConfig.engineUIRes.atlas.chat, 'res/atlas/uiRes/social.atlas'];
  static readonly BOTTOM_Y = 0;
  static readonly NORMAL_Y = 108;
  override layerType = LayerType.TopUILayer;
  override labelType = LabelType.Dynamic;

  private curChanel: number = nation;
  /**
   * Stands in until the first list with an open channel arrives.
   */
  private arrChanel: readonly number[] = [nation, sect, team, system];
  /** Id of the item waiting to be shared, or 0. */
  private showItemId = 0;
  /**
   * True for five seconds after a message has been accepted.
   */
  private isSendFast = false;
  declare private messages: ChatMessages;
  declare private emojis: EmojiPanel;

  override afterInit(): void {
    this.ui = new chatUI();
    const { ui } = this;
    for (const node of [ui.closeBg, ui.btn_close, ui.btn_back]) EngineUtil.bindClickEvent(node, this.onHide, this);
    EngineUtil.bindClickEvent(ui.btn_send, this.checkSendMsg, this);
    cellsOf(ui.chanel_list, {
      draw: (cell, channel: number) => this.drawChannel(cell, channel),
      tap: (_, index) => this.selectChanelItem(index),
    });
    // Has to exist before the first channel is selected below, since that clears and refreshes the
    // messages.
    this.messages = new ChatMessages(ui);
    this.emojis = new EmojiPanel(ui, (emoji) => this.renderEmojiListItem(emoji));
    ui.input.on(NodeEvent.ENTER, this, this.checkSendMsg);
    ui.input.maxChars = LONGEST;
    ui.input.on(NodeEvent.INPUT, this, () => {
      if (ui.input.text.length === LONGEST) D2TweenEffectUtil.showTipsDownToUp('已超过字符限制', 22, true);
    });
    ui.chanel_list.array = this.arrChanel;
    this.selectChanelItem(0);
  }

  override afterShow(): void {
    void m.YMain.requesChatViableChanel();
    this.whileShown(UIEventKey.UI_SHOWED_EVENT_KEY, this.checkClose);
  }

  override afterHide(): void {
    this.emojis.hide();
  }

  /**
   * The cases go from the list of channels to the input. A change of membership matters only if
   * that very channel is on screen, and it then ends the update. When memberChannel is left out,
   * it is undefined and never equals the current channel.
   */
  override onUpdateUI({ isUpdateChanel, memberChannel, chanel, itemId, msg }: ChatRequest = {}): void {
    if (isUpdateChanel) this.updateChanelList();
    if (memberChannel === this.curChanel) {
      // Replaces the input by the hint on joining a group.
      this.selectChanelItem(this.arrChanel.indexOf(memberChannel));
      return;
    }
    if (chanel === undefined) {
      this.messages.refresh(this.curChanel);
      return;
    }
    // Another window may have closed the chat while the player was typing.
    const draft = chanel === this.curChanel && !this.showItemId ? this.ui.input.text : '';
    // Selecting empties the input, which is why the draft was read before. A channel that is not
    // in the list falls back to the first one.
    this.selectChanelItem(Math.max(0, this.arrChanel.indexOf(chanel)));
    // Only after the selection, which would set the offered item back to 0.
    if (itemId) this.offerItem(itemId);
    else set(this.ui.input, { text: msg ?? draft, color: WHITE });
  }

  /** Closes the chat when any other screen opens, apart from its companions. */
  private checkClose({ typeKey }: { readonly typeKey: string }): void {
    // A view that isn't found does not count as an announcement, so the chat closes for it unless
    // its key is among the companions.
    const view = m.uiMgr.getUI(viewNamed(typeKey));
    const isAnnouncement = view instanceof UIPanel && !view.interrupts;
    if (!isAnnouncement && !companions.includes(typeKey)) this.onHide();
  }

  // ── Channels ──

  private updateChanelList(): void {
    const open = [...m.main_m.chatChanelMap].flatMap(([channel, isOn]) => (isOn ? [channel] : []));
    // An empty result keeps the earlier list, so there is always a channel to choose.
    if (open.length === 0) return;
    this.arrChanel = open;
    this.ui.chanel_list.array = open;
  }

  private drawChannel(cell: ChannelCell, channel: number): void {
    // Compared by channel and not by position, so the mark stays right when the list changes.
    const isCurrent = channel === this.curChanel;
    cell.on.visible = isCurrent;
    cell.name.text = ChartChanelLabel[channel] ?? '';
    cell.name.color = isCurrent ? WHITE : '#BFE8FF';
  }

  private selectChanelItem(index: number): void {
    const { ui } = this;
    // Also covers -1, which indexOf gives for a channel that is no longer in the list.
    const channel = this.arrChanel[index] ?? nation;
    this.curChanel = channel;
    // Comes first, because it makes the input editable and sets the usual prompt. The lines below
    // then override both for a read-only channel or a non-member.
    this.resetInputText();
    const reason = silent[channel];
    if (reason) ui.input.prompt = reason;
    this.setCanSendMsg(!reason);
    ui.sys_panel.visible = channel === system;
    ui.msg_panel.visible = channel !== system;
    ui.btn_emoji.visible = channel === nation;
    if (channel === sect) this.admit(m.guild_m.isGuild, '兵团');
    if (channel === team) void this.admitToTeam();
    // Forgets the scroll position of the previous channel. Otherwise refresh would compare the new
    // list with it and might not jump to the newest message.
    this.messages.clear();
    this.messages.refresh(channel);
    ui.chanel_list.refresh();
  }

  private async admitToTeam(): Promise<void> {
    const channels = await m.YMain.requesChatViableChanel();
    // The player may have moved to another channel while the reply was under way, and the hint
    // must not appear there.
    if (this.curChanel === team) this.admit(channels.includes(team), '队伍');
  }

  /** Shows non-members a hint on joining a group instead of the chat. */
  private admit(isMember: boolean, group: string): void {
    const { btn_emoji, msg_panel, input, txt_tip, txt_join } = this.ui;
    // Members get the emoji button back, which selectChanelItem has just hidden for every channel
    // but nation.
    btn_emoji.visible = isMember;
    if (isMember) return;
    msg_panel.visible = false;
    input.editable = false;
    txt_tip.text = `加入${group}才可以聊天哦`;
    txt_join.text = `点击创建或加入${group}`;
    txt_tip.visible = true;
    txt_join.visible = true;
    // The same text serves both groups. Without this, a press could also open the window of the
    // group shown earlier.
    txt_join.offAll(NodeEvent.CLICK);
    EngineUtil.bindClickEvent(txt_join, group === '兵团' ? this.joinSect : this.joinTeam, this);
  }

  private joinSect(): void {
    if (isHeldByCopy()) return;
    void m.guild_m.showGuildListView();
    this.onHide();
  }

  private joinTeam(): void {
    if (isHeldByCopy()) return;
    void m.team_m.showTeamView();
    this.onHide();
  }

  private setCanSendMsg(canSend: boolean): void {
    const { input, btn_back, btn_send } = this.ui;
    input.editable = canSend;
    btn_back.visible = canSend;
    btn_send.visible = canSend;
  }

  // ── Sending messages ──

  private resetInputText(): void {
    const { input, txt_tip, txt_join } = this.ui;
    // If speaking is not open to the player yet, the reason takes the place of the prompt.
    const missing = m.funcOpen.cache.notFuncOpen(SPEAKING, false);
    set(input, { text: '', prompt: missing || PROMPT, color: WHITE, editable: true });
    this.showItemId = 0;
    txt_tip.visible = false;
    txt_join.visible = false;
  }

  private offerItem(itemId: number): void {
    // An unknown item leaves the input empty, and checkSendMsg then stops at its first test.
    const { name = '', rare = 0 } = m.st.GetItemData(itemId) ?? {};
    set(this.ui.input, { text: name, color: QualityColor[rare] ?? WHITE, editable: false });
    this.showItemId = itemId;
  }

  /**
   * The first test that fails decides the hint. An offered item has to be handled before the name
   * check, while the empty text, the pause and the closed function stop items too.
   */
  private checkSendMsg(): void {
    const text = this.ui.input.text.trim();
    if (!text) Toast.Show('输入字符不能为空');
    else if (this.isSendFast) Toast.Show('距离上次发言不足5秒');
    else if (m.funcOpen.cache.notFuncOpen(SPEAKING)) return;
    // An item's name is not typed by the player, and some contain other characters.
    else if (this.showItemId) this.shareItem(Kind.item, text);
    else if (!verifyName(text)) Toast.Show('只能输入数字字母汉字');
    else {
      // Noted now, because the word check answers through a callback and the player may have
      // changed channels by then.
      const channel = this.curChanel;
      GameUtil.chatCheckMaskWord(text, (fit) => void this.say(channel, text, fit));
    }
  }

  /** A refused message comes back, unless the player has typed something else meanwhile. */
  private async say(channel: number, typed: string, fit: string): Promise<void> {
    const { input } = this.ui;
    const sending = this.sendMsg(channel, Kind.text, fit);
    // Empties the input at once, without waiting for the reply, so the player can go on typing.
    this.resetInputText();
    const isSent = await sending;
    // Puts back what was typed, not the version that came from the word check. A read-only input
    // is left alone, since it may hold an offered item or belong to a closed channel.
    if (!isSent && channel === this.curChanel && input.editable && !input.text) input.text = typed;
  }

  private shareItem(type: number, text: string): void {
    // The array with the item id is built before the reset on the next line sets the id to 0.
    void this.sendMsg(this.curChanel, type, text, [this.showItemId]);
    this.resetInputText();
  }

  private async sendMsg(channel: number, type: number, text: string, goods: number[] = []): Promise<boolean> {
    const reply = await m.YMain.ChatProto(channel, type, text, goods);
    if (!isFine(reply)) {
      showFailure(reply);
      return false;
    }
    // The pause begins only with an accepted message, so a refused one can be tried again right
    // away.
    this.isSendFast = true;
    timer.once(PAUSE_MS, this, () => {
      this.isSendFast = false;
    });
    return true;
  }

  private renderEmojiListItem(emoji: Tables['cfg_emoji']): void {
    // Normal emojis go into the input and are sent with the text. Those of the other page need the
    // privilege checked here.
    if (this.emojis.h_index === EmojiPage.normal) {
      addEmjio(this.ui.input, emoji);
    } else if (isOpenVipEmoji()) {
      // It is sent at once, and what the player has typed stays.
      if (this.showItemId) this.shareItem(Kind.text, emoji.substitution);
      else void this.sendMsg(this.curChanel, Kind.text, emoji.substitution);
    } else {
      showRefusal(m.st.getLanguage(LanguageId.YUE_KA_DAILY_GET_DES_3));
      // Leaves the panel open, so that the player can still pick a normal emoji.
      return;
    }
    this.emojis.hide();
  }
}
