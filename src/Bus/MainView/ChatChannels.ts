import { showOrTell } from '#src/Bus/Common/showOrTell';
import { chatChannelType } from '#src/Bus/Main/playerTypes';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';

const CHAT_VIEW = 'ChatView';
/** Row of `cfg_uiview`. */
const CHAT_VIEW_ID = 390701;
/** Height of the chat window above the bottom bar. */
const NORMAL_Y = 108;

const { nation, system } = chatChannelType;
const channels = Object.values(chatChannelType).filter((value) => typeof value === 'number');

/** Opens the chat window, and knows which channels have a tab there. */
export class ChatChannels {
  readonly chatChanelMap = new Map<number, boolean>();

  listen(): void {
    m.gEventMgr.on(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
  }

  readonly openChatView = async (
    posY = NORMAL_Y,
    chanel: number = nation,
    itemId?: number,
    msg?: string,
  ): Promise<void> => {
    if (await showOrTell(CHAT_VIEW)) m.uiMgr.updateUI(CHAT_VIEW, { posY, chanel, itemId, msg });
  };

  readonly openChatChanel = (channel: number): void => this.set(channel, true);
  readonly closeChatChanel = (channel: number): void => this.set(channel, false);

  private set(channel: number, isOn: boolean): void {
    this.chatChanelMap.set(channel, isOn);
    if (m.uiMgr.isShowing(CHAT_VIEW)) m.uiMgr.updateUI(CHAT_VIEW, { isUpdateChanel: true });
  }

  private readonly onFuncOpen = ({ view_id }: { view_id: number }): void => {
    if (view_id !== CHAT_VIEW_ID) return;
    m.gEventMgr.off(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
    for (const channel of channels) this.chatChanelMap.set(channel, channel === nation || channel === system);
  };
}
