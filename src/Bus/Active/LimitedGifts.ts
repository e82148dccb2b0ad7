/*
 * Keeps the server's list of gift packs and turns it into button states and pop-up windows. Every
 * list, pushed or requested, passes through `note`, which stores it, queues the types of new
 * packs, sets an alarm for the earliest expiry and then updates the buttons and the window. Queued
 * types are shown one at a time: hiding the window pops the next one, and a covered screen
 * postpones the pop until a view is hidden. The server names packs by id only, so their type and
 * button are looked up in the config.
 */
import { minBy, once } from 'es-toolkit';
import { Handler } from '#engine';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { TopFrameUIView } from '#src/Bus/MainView/TopFrameUIView';
import { limitedGiftButtons } from '#src/config/buttonIds';
import { type TimeLimlitedType, TRIGGER_TYPES } from '#src/config/limitedGifts';
import { onPush } from '#src/framework/network/onPush';
import { ask, isFine } from '#src/framework/network/replies';
import { DateUtil } from '#src/framework/time/DateUtil';
import { ServerTime } from '#src/framework/time/ServerTime';
import { GiftPackMsg, type Pt_gift_package, type Sc_10550001 } from '#src/proto';
import { LayerType } from '#src/ui/layers/LayerType';
import { UIEventKey } from '#src/ui/view/UIEventKey';
import { TimeLimlitedGiftView } from './TimeLimlitedGift/TimeLimlitedGiftView';

/**
 * Undefined for a pack without a config row; such a pack is listed under no type and is not
 * queued.
 */
const typeOf = (packId: number): TimeLimlitedType | undefined => m.st.getTimeLimlitedGift(packId)?.trigger_type;

/** Limited-time gift packs. A new pack pops up as soon as nothing else covers the screen. */
export class LimitedGifts {
  /** Undefined until the server sends its first list. */
  packs: readonly Pt_gift_package[] | undefined;
  /** Pack types whose window has yet to be shown, newest last. */
  readonly queue: TimeLimlitedType[] = [];

  /**
   * Serves each expiry in turn: the reply goes through `note`, which sets the alarm for the next
   * one.
   */
  private readonly firstEnd = Handler.create(this, () => this.sendTimeLimlitedData(), [], false);
  /**
   * The button of each type, for when no pack of that type is held. It is built at the first call
   * because it reads the config tables, and `once` keeps the result.
   */
  private readonly buttons = once(() => {
    const buttons = new Map<number, number>();
    for (const { trigger_type, mid } of m.st.table.cfg_timeLimlitedGift.rows.values()) {
      // The first row with a button wins; later rows of the same type do not replace it.
      if (mid !== undefined && !buttons.has(trigger_type)) buttons.set(trigger_type, mid);
    }
    return buttons;
  });

  /** Locks the buttons; the server decides which ones are visible. */
  lockButtons(): void {
    for (const id of limitedGiftButtons) if (m.main_m.getButton(id)) m.main_m.lockBtnById(id);
  }

  // ── The list ──

  readonly timeLimitedGift = (): void => {
    onPush(GiftPackMsg.CS_TIME_LIMLITED_ACTIVE, (list) => this.note(list));
  };

  readonly sendTimeLimlitedData = async (): Promise<void> => {
    const list = await ask(GiftPackMsg.CS_TIME_LIMLITED_ACTIVE, {});
    // A failed reply leaves the previous list, the queue and the buttons as they were.
    if (isFine(list)) this.note(list);
  };

  private note(list: Sc_10550001): void {
    this.packs = list.gift_package;
    for (const { id, is_first } of list.gift_package) {
      const type = typeOf(id);
      // Two new packs of one type queue it once, because one window shows all packs of a type.
      if (is_first === 1 && type !== undefined && !this.queue.includes(type)) this.queue.push(type);
    }
    this.watchFirstEnd();
    this.checkLimlitedOpen();
    // Comes last, as it may pop a type at once and then needs both the stored list and the filled
    // queue.
    this.checkUpTimeLimlitedView();
  }

  /** Fetches the list again when the first pack expires. */
  private watchFirstEnd(): void {
    // With no packs `minBy` returns undefined, and no alarm is set.
    const end = minBy(this.packs ?? [], ({ end_time }) => end_time)?.end_time;
    if (end) ServerTime.alarmClock(end, this.firstEnd);
  }

  readonly getTimeLimlitedGiftIds = (type: TimeLimlitedType): number[] =>
    (this.packs ?? []).map(({ id }) => id).filter((id) => typeOf(id) === type);

  /** Returns the seconds until a pack expires. */
  readonly getActiveEndTime = (packId: number): number => {
    const pack = this.packs?.find(({ id }) => id === packId);
    // `end_time` is in seconds and the server time in milliseconds: an end of 1000 at 940000 ms
    // leaves 60. The result is negative after the expiry, and 0 for an unknown pack.
    return pack ? pack.end_time - DateUtil.serverTime / 1000 : 0;
  };

  // ── Buttons ──

  readonly isTimeLimlitedOpen = (type: TimeLimlitedType) => {
    const [first] = this.getTimeLimlitedGiftIds(type);
    // A held pack decides which button stands for its type; the config's first button is used only
    // to switch the type off.
    const openMid = first === undefined ? this.buttons().get(type) : m.st.getTimeLimlitedGift(first)?.mid;
    return { had: first !== undefined, openMid };
  };

  readonly checkLimlitedOpen = (): void => {
    for (const type of TRIGGER_TYPES) {
      const { had, openMid } = this.isTimeLimlitedOpen(type);
      if (openMid !== undefined) m.main_m.updateBtnOpen(openMid, had);
    }
  };

  // ── The window ──

  /**
   * Refreshes the window if it is open. `forceShow` opens it, and `hideIfNone` closes it when nothing is left to sell.
   */
  readonly showTimeLimlitedWin = async (
    type: TimeLimlitedType,
    forceShow = false,
    hideIfNone = true,
  ): Promise<void> => {
    // Before the first list it is unknown what is on sale, so the window is neither opened nor
    // closed.
    if (!this.packs) return;
    const ids = this.getTimeLimlitedGiftIds(type);
    if (ids.length === 0) {
      if (hideIfNone) m.uiMgr.hideUI(TimeLimlitedGiftView);
    } else if (m.uiMgr.isShowing(TimeLimlitedGiftView)) {
      m.uiMgr.updateUI(TimeLimlitedGiftView, ids);
    } else if (forceShow) {
      await m.uiMgr.showAndUpdateUI(TimeLimlitedGiftView, ids);
    }
  };

  /** Shows the next new packs, now or once the screen is free. */
  readonly showTimeLimitByAllTypes = (): void => {
    const { gEventMgr, gLayerMgr } = m;
    // Removed first, so that repeated calls leave at most one listener waiting.
    gEventMgr.off(UIEventKey.UI_HIDED_EVENT_KEY, this.onViewHidden, this);
    if (this.queue.length === 0) return;
    const isCovered = [LayerType.PopUpUILayer, LayerType.CommonTabLayer].some(
      (layer) => (gLayerMgr.getLayerByType(layer)?.numChildren ?? 0) > 0,
    );
    // One hidden view may not free the screen, so `onViewHidden` comes back here and the layers
    // are checked again.
    if (isCovered) gEventMgr.once(UIEventKey.UI_HIDED_EVENT_KEY, this.onViewHidden, this);
    else this.popTimeLimlitedId();
  };

  private onViewHidden(): void {
    if (isInMainScene() && m.uiMgr.isShowing(TopFrameUIView)) this.showTimeLimitByAllTypes();
  }

  readonly popTimeLimlitedId = (): void => {
    // Takes the newest type: a queue of 1, 3 shows 3, then 1 when that window hides. A type whose
    // packs are gone by then opens nothing.
    const type = this.queue.pop();
    if (type !== undefined) void this.showTimeLimlitedWin(type, true, false);
  };

  readonly hideTimeLimlitedWin = (): void => {
    // Must be emptied before the window is hidden, because the window's `afterHide` pops the next
    // type and would open it again.
    this.queue.length = 0;
    m.uiMgr.hideUI(TimeLimlitedGiftView);
  };

  readonly checkUpTimeLimlitedView = (): void => {
    if (m.uiMgr.isShowing(TimeLimlitedGiftView)) {
      const shown = typeOf(m.uiMgr.getUI(TimeLimlitedGiftView)?.getSelectedItem() ?? 0);
      // Without `forceShow` this only refreshes the window, or closes it when the last pack of the
      // type is gone.
      if (shown !== undefined) void this.showTimeLimlitedWin(shown);
    } else if (isInMainScene()) {
      this.showTimeLimitByAllTypes();
    }
  };
}

function isInMainScene(): boolean {
  const state = m.main_m.curViewState;
  return state === MainViewState.MAIN_CITY || state === MainViewState.FIELD;
}
