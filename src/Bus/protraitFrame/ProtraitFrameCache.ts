import type { Pair } from '#src/config/rows/Row';
import { FRAME_CHANGED_EVENT } from '#src/framework/events/playerEvents';
import type { Sc_10070005 } from '#src/proto';
import { ChatFashionType } from './chatFashionTypes';

type Row = Tables['cfg_chatFashion'];

/** Returns the cost of activating a row. A row without a cost can't be activated. */
export function costOf(row: Row | undefined): Pair | undefined {
  const [item, count] = Array.isArray(row?.activation) ? row.activation.map(Number) : [];
  return item && count ? [item, count] : undefined;
}

const isPaid = (row: Row | undefined): boolean => {
  const cost = costOf(row);
  return cost !== undefined && m.bag_m.getBagNumByItemId(cost[0]) >= cost[1];
};

/** The chat bubbles and head frames: those that the player has activated, and the two in use. */
export class ProtraitFrameCache {
  usedChatBgId = 101;
  usedFrameId = 101;
  chatBgActivedList: readonly number[] = [];
  frameActivedList: readonly number[] = [];
  private rows: ReadonlyMap<number, Row> | undefined;

  get chatBgCfgs(): readonly Row[] {
    return this.rowsOfType(ChatFashionType.ChatBg);
  }
  get frameCfgs(): readonly Row[] {
    return this.rowsOfType(ChatFashionType.HeadFrame);
  }

  /** All rows by their id. */
  getOppoChatFashionCfg(): ReadonlyMap<number, Row> {
    this.rows ??= new Map([...m.st.table.cfg_chatFashion.rows.values()].map((row) => [row.id, row]));
    return this.rows;
  }

  rowsOfType(type: ChatFashionType): readonly Row[] {
    return [...this.getOppoChatFashionCfg().values()].filter((row) => row.type === type);
  }
  activatedOf(type: ChatFashionType): readonly number[] {
    return type === ChatFashionType.ChatBg ? this.chatBgActivedList : this.frameActivedList;
  }
  usedOf(type: ChatFashionType): number {
    return type === ChatFashionType.ChatBg ? this.usedChatBgId : this.usedFrameId;
  }

  // ── Updates from the server ──

  updateInfo({ use_bubble, bubble, use_head_frame, head_frame }: Sc_10070005): void {
    this.usedChatBgId = use_bubble;
    this.chatBgActivedList = bubble;
    this.usedFrameId = use_head_frame;
    this.frameActivedList = head_frame;
  }

  updateActivedItem(id: number): void {
    const type = typeOf(id);
    if (type === ChatFashionType.ChatBg) this.chatBgActivedList = withId(this.chatBgActivedList, id);
    if (type === ChatFashionType.HeadFrame) this.frameActivedList = withId(this.frameActivedList, id);
  }

  updateUseItem(id: number): void {
    const type = typeOf(id);
    if (type === ChatFashionType.ChatBg) this.usedChatBgId = id;
    if (type !== ChatFashionType.HeadFrame || id === this.usedFrameId) return;
    this.usedFrameId = id;
    m.YMain.headFrame = id;
    m.gEventMgr.event(FRAME_CHANGED_EVENT, id);
  }

  // ── Red dots ──

  canActivate(row: Row | undefined): boolean {
    return row !== undefined && isPaid(row) && !this.activatedOf(row.type as ChatFashionType).includes(row.id);
  }

  getActiveDotByType(type: ChatFashionType): boolean {
    return this.rowsOfType(type).some((row) => this.canActivate(row));
  }

  /** Returns whether the player can pay for any row, including those already activated. */
  getActiveDotByAll(): boolean {
    return [...this.getOppoChatFashionCfg().values()].some(isPaid);
  }
}

/** The hundreds digit of an id is its type. */
export const typeOf = (id: number): number => Math.floor(id / 100);

const withId = (ids: readonly number[], id: number): readonly number[] => (ids.includes(id) ? ids : [...ids, id]);
