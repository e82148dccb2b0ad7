import { type DisplayNode, NodeEvent, type Panel } from '#engine';
import { chatChannelType } from '#src/Bus/Main/playerTypes';
import { ChatMsgBox } from './ChatMsgBox';
import { SystemMsgBox } from './SystemMsgBox';

const SHOWN = 20;
const GAP = 14;

interface Nodes {
  readonly msg_panel: Panel;
  readonly sys_panel: Panel;
  /** Jumps to the newest message after the player has scrolled away from it. */
  readonly btn_newest: DisplayNode;
}

type Row = ChatMsgBox | SystemMsgBox;

/** Pool keys of the rows. */
const MESSAGE = 'MsgBox';
const SYSTEM = 'SystemBox';

/** The messages of the chosen channel. */
export class ChatMessages {
  private readonly rows: Row[] = [];
  /** Scroll position of the newest message when it was last shown. */
  private _maxScrollVal = 0;

  constructor(private readonly nodes: Nodes) {
    m.gPoolMgr.createByFunc(MESSAGE, () => new ChatMsgBox());
    m.gPoolMgr.createByFunc(SYSTEM, () => new SystemMsgBox());
    const { msg_panel, btn_newest } = nodes;
    btn_newest.on(NodeEvent.CLICK, this, this.onButtom);
    msg_panel.vScrollBar?.on(NodeEvent.CHANGE, this, () => {
      const { value = 0, max = 0 } = msg_panel.vScrollBar ?? {};
      if (value >= max) btn_newest.visible = false;
    });
  }

  /** Resets the list, so that the next channel opens at its newest message. */
  clear(): void {
    this.freeRows();
    this._maxScrollVal = 0;
    this.nodes.btn_newest.visible = false;
  }

  refresh(channel: number): void {
    this.freeRows();
    if (channel === chatChannelType.system) this.showSystem();
    else this.showChannel(channel);
  }

  /** Shows the system messages, newest first. */
  private showSystem(): void {
    let y = GAP;
    for (const entry of m.YMain.getSystemChanelTxt().slice(-SHOWN).reverse()) {
      const row = this.add<SystemMsgBox>(SYSTEM, this.nodes.sys_panel, entry);
      row?.pos(GAP, y);
      y += (row?.height ?? 0) + GAP;
    }
  }

  /** Shows a channel's messages, newest last. */
  private showChannel(channel: number): void {
    const { msg_panel, btn_newest } = this.nodes;
    const entries = m.YMain.getChatTxtByType(channel)?.slice(-SHOWN) ?? [];
    for (const [i, entry] of entries.entries()) this.add<ChatMsgBox>(MESSAGE, msg_panel, entry, i);
    if (entries.length === 0) return;
    msg_panel.refresh();
    const hasScrolledUp = (msg_panel.vScrollBar?.value ?? 0) < this._maxScrollVal;
    btn_newest.visible = hasScrolledUp;
    if (!hasScrolledUp) this.onButtom();
  }

  private onButtom(): void {
    const { msg_panel, btn_newest } = this.nodes;
    msg_panel.refresh();
    const bar = msg_panel.vScrollBar;
    if (!bar) return;
    bar.stopScroll();
    bar.value = bar.max;
    this._maxScrollVal = bar.value;
    btn_newest.visible = false;
  }

  private add<Type extends Row>(sign: string, panel: Panel, ...record: unknown[]): Type | undefined {
    const row = m.gPoolMgr.get<Type>(sign, ...record);
    if (!row) return undefined;
    panel.addChild(row);
    this.rows.push(row);
    return row;
  }

  /** The pool hands out the latest row first, so that each place gets its own row back, which a finger may be on. */
  private freeRows(): void {
    for (const row of this.rows.splice(0).reverse()) m.gPoolMgr.free(row);
  }
}
