/*
 * Keeps an on/off flag for chat channels and opens the chat window at a chosen one. A change goes
 * into the map first and then to the window if that is shown, so the map also keeps changes made
 * while it is closed.
 */
import { showOrRefuse } from '#src/Bus/Common/showOrRefuse';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { chatChannelType } from '#src/Bus/Main/playerTypes';

const CHAT_VIEW = 'ChatView';
/** Row of `cfg_uiview`. */
const CHAT_VIEW_ID: ViewId = 390701;
/** Height of the chat window above the bottom bar. */
const NORMAL_Y = 108;

const { nation, system } = chatChannelType;
/**
 * The object of a numeric enum also holds its member names as values, and the filter drops those
 * strings.
 */
const channels = Object.values(chatChannelType).filter((value) => typeof value === 'number');

/** Opens the chat window and tracks which channels have a tab in it. */
export class ChatChannels {
  readonly chatChanelMap = new Map<number, boolean>();

  listen(): void {
    onceOpened(CHAT_VIEW_ID, this.onFuncOpen);
  }

  readonly openChatView = async (
    posY = NORMAL_Y,
    chanel: number = nation,
    itemId?: number,
    msg?: string,
  ): Promise<void> => {
    if (await showOrRefuse(CHAT_VIEW)) m.uiMgr.updateUI(CHAT_VIEW, { posY, chanel, itemId, msg });
  };

  readonly openChatChanel = (channel: number): void => this.set(channel, true);
  readonly closeChatChanel = (channel: number): void => this.set(channel, false);

  private set(channel: number, isOn: boolean): void {
    this.chatChanelMap.set(channel, isOn);
    m.uiMgr.shownUI(CHAT_VIEW)?.onUpdateUI({ isUpdateChanel: true });
  }

  /**
   * Overwrites flags set earlier: nation and system become true, the others false.
   */
  private readonly onFuncOpen = (): void => {
    for (const channel of channels) this.chatChanelMap.set(channel, channel === nation || channel === system);
  };
}
