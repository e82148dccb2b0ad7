import { findLastIndex } from '#engine';
import { GameUtil } from '#src/framework/game/GameUtil';
import { onPush } from '#src/framework/network/onPush';
import { ask } from '#src/framework/network/replies';
import {
  ChatMsg,
  type Cs_10070001,
  type Id,
  type Pt_ChatTxtContent,
  type Pt_SystemTxtContent,
  type Sc_10070001,
  type Sc_10070002,
} from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';
import { chatChannelType } from './playerTypes';

/** A chat message from a player or the system. System messages have no timestamp. */
export type ChatEntry = Pt_ChatTxtContent | Pt_SystemTxtContent;

const { allChannel, nation, sect, team, friends, system } = chatChannelType;

const LONGEST_CHANNEL = 25;
const LONGEST_PART = 5;
const PART_OF_HISTORY = 3;
/** Maximum length of the combined list. The views show only the last 20 messages. */
const LONGEST_TOTAL = 200;

/** Channels whose new messages are also stored in a list of their own. */
const keptChannels: readonly number[] = [nation, sect, team];

/** System messages sort after all others. */
const timeOf = (entry: ChatEntry): number => ('time' in entry ? entry.time : Number.MAX_SAFE_INTEGER);

function keepLast(list: ChatEntry[], count: number): void {
  if (list.length > count) list.splice(0, list.length - count);
}

/** Stores the received chat messages by channel, oldest first. */
export class ChatStorage {
  private readonly channels = new Map<number, ChatEntry[]>();
  private total: ChatEntry[] = [];
  private part: ChatEntry[] = [];
  private readonly systemOnly: Pt_SystemTxtContent[] = [];
  private newest: number = allChannel;

  get newTxtType(): number {
    return this.newest;
  }

  readonly getTotalChanelTxt = (): readonly ChatEntry[] => this.total;
  readonly getSystemChanelTxt = (): readonly Pt_SystemTxtContent[] => this.systemOnly;
  /** Returns the last few messages of all channels. */
  readonly getAllChannelChatTxt = (): readonly ChatEntry[] => this.part;
  readonly getLastestChatTxtType = (): number => this.part.at(-1)?.chat_type ?? allChannel;

  readonly getChatTxtByType = (channel?: number): readonly ChatEntry[] | undefined =>
    channel === allChannel ? this.total : this.listOf(channel);

  readonly ChatProto = (
    chat_type: number,
    type = 1,
    msg = '',
    goods_id: number[] = [],
    fun_id = 0,
  ): Promise<Sc_10070001> => {
    const message: Cs_10070001 = { chat_type, type, msg, goods_id, fun_id };
    ELog.d('发送聊天：', message);
    return ask(ChatMsg.ChatProto, message);
  };

  /** Requests the channels that the player may use. */
  readonly requesChatViableChanel = async (): Promise<readonly number[]> =>
    (await ask(ChatMsg.openChannels, { id: 0 })).chat_list;

  readonly ListenChat = (): void => {
    onPush(ChatMsg.ListenChatProto, this.upDateAndSaveChatMsgs);
  };

  readonly ListenHistoryChat = (): void => {
    onPush(ChatMsg.ListenHistoryChatProto, ({ chat_type, chat_txt }) => this.ChatTxtInit(chat_type, chat_txt));
  };

  readonly upDateAndSaveChatMsgs = ({ chat_txt, sys_txt }: Sc_10070002): void => {
    for (const entry of [chat_txt, sys_txt]) if (entry) this.keep(entry);
    if (sys_txt) this.handleSystemText(sys_txt);
    this.redraw();
  };

  /** Stores a channel's recent history and resets the combined list to it. */
  readonly ChatTxtInit = (channel: number, history: Pt_ChatTxtContent[]): void => {
    this.total = this.ShellSort4(history);
    this.allChannelPartStorageInit(history);
    const kept = this.listOf(channel);
    if (kept) kept.splice(0, kept.length, ...history);
    this.newest = channel;
    this.redraw();
  };

  /** Empties the channel of a group that the player has left. */
  readonly forgetChannel = (channel: number): void => {
    this.listOf(channel)?.splice(0);
    m.uiMgr.shownUI('ChatView')?.onUpdateUI({ memberChannel: channel });
  };

  /** Removes what a player has said, whom this one has just blocked. */
  readonly forgetSpeaker = (id: Id): void => {
    const isKept = (entry: ChatEntry): boolean => !('role_id' in entry && entry.role_id === id);
    this.total = this.total.filter(isKept);
    this.part = this.part.filter(isKept);
    for (const [channel, list] of this.channels) this.channels.set(channel, list.filter(isKept));
    this.redraw();
  };

  /** Inserts a message in time order, after any with the same timestamp. */
  readonly generalInsertTxt = (channel: number, entry: ChatEntry): void => {
    const list = channel === allChannel ? this.part : this.listOf(channel);
    if (!list) return;
    const before = findLastIndex(list, (other) => timeOf(other) <= timeOf(entry));
    list.splice(before + 1, 0, entry);
    if (list.length > (channel === allChannel ? LONGEST_PART : LONGEST_CHANNEL)) list.shift();
  };

  readonly allChannelPartStorageInit = (history: readonly ChatEntry[]): void => {
    if (this.part.length === 0) this.part = [...history];
    else for (const entry of history) this.generalInsertTxt(allChannel, entry);
    if (this.part.length > LONGEST_PART) keepLast(this.part, PART_OF_HISTORY);
  };

  readonly ShellSort4 = <Entry extends { readonly time: number }>(list: Entry[]): Entry[] =>
    list.sort((a, b) => a.time - b.time);

  /** Returns undefined for a channel that has no list of its own. */
  private listOf(channel?: number): ChatEntry[] | undefined {
    if (channel === undefined || (!keptChannels.includes(channel) && channel !== friends)) return undefined;
    const list = this.channels.get(channel) ?? [];
    this.channels.set(channel, list);
    return list;
  }

  private keep(entry: ChatEntry): void {
    this.total.push(entry);
    keepLast(this.total, LONGEST_TOTAL);
    if (keptChannels.includes(entry.chat_type)) this.generalInsertTxt(entry.chat_type, entry);
    this.newest = entry.chat_type;
  }

  private handleSystemText(message: Pt_SystemTxtContent): void {
    const row = m.st.getChatSystemTxt(message.txt_id);
    if (row?.lamp === 1) {
      const text = GameUtil.buildSystemChatMsg(message.params, row.sys_msg);
      Toast.showPublicBoard(text, message.params, true);
    }
    if (row?.system !== 1) return;
    this.newest = system;
    if (this.systemOnly.length > LONGEST_CHANNEL) this.systemOnly.shift();
    this.systemOnly.push(message);
  }

  private redraw(): void {
    m.uiMgr.updateUI('TopFrameUIView', { type: 'newChat' });
    m.uiMgr.updateUI('ChatView');
    m.main_m.refreshShortChat();
  }
}
