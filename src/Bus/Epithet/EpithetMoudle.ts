/*
 * Keeps the player's titles, the ids of the two in use and the red dot, and sends the requests
 * that change them. A reply is stored before the request's promise resolves, so a caller that
 * waits for it can read the new state. A fetched list replaces the stored titles, while a push
 * adds to them; both then set the timer for the next expiry and update the red dot.
 */
import { timer } from '#engine';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { MainButton } from '#src/config/buttonIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { onPush } from '#src/framework/network/onPush';
import { askFor } from '#src/framework/network/replies';
import { countingDown } from '#src/framework/time/countingDown';
import { DateUtil } from '#src/framework/time/DateUtil';
import { EpithetMsg, type Pt_epithet_msg, type Sc_10330004 } from '#src/proto';
import { EpithetMain } from './EpithetMain';

declare global {
  interface Modules {
    epithet: EpithetMoudle;
  }
}

const EPITHET_VIEW: ViewId = 392007;

/** The player's titles. One may be worn for its attributes, and one shows above the leader. */
@Injectable(moduleInjector)
export class EpithetMoudle extends Module {
  static override readonly _name = 'epithet';

  /** The player's titles by id. */
  readonly activatedList = new Map<number, Pt_epithet_msg>();
  /** Ids of the worn titles; 0 for none. */
  readonly wearProp = { displayid: 0, arrtributeid: 0 };
  /** Callbacks for each change of the displayed title. */
  readonly epithetAction: ((displayId: number) => void)[] = [];
  private hasRedDot = false;

  override afterStart(): void {
    m.uiMgr.registUI(EpithetMain);
    onceOpened(EPITHET_VIEW, () => keepFresh(this.send_EpithetInfo, this));
  }

  showPanel(): void {
    void m.uiMgr.showUI(EpithetMain);
  }
  hidePanel(): void {
    m.uiMgr.hideUI(EpithetMain);
  }

  // ── Owned by the player ──

  get wear(): { readonly displayid: number; readonly arrtributeid: number } {
    // Returns the live object under a read-only type, so whoever keeps it sees later changes.
    return this.wearProp;
  }
  get activatedEpithetId(): readonly string[] {
    return Array.from(this.activatedList.keys(), String);
  }
  get activatedCount(): number {
    return this.activatedList.size;
  }
  get activatedNum(): number {
    return this.activatedList.size;
  }
  oneEquipt(id: number): Pt_epithet_msg | undefined {
    return this.activatedList.get(id);
  }
  /** True if the player has a title but wears none for its attributes. */
  get couldWearRedDot(): boolean {
    return this.activatedCount > 0 && this.wearProp.arrtributeid <= 0;
  }
  displayRedDot(): boolean {
    return this.hasRedDot;
  }

  // ── Requests, which resolve with whether they succeeded ──

  async send_EpithetInfo(): Promise<boolean> {
    const reply = await askFor(EpithetMsg.list, { id: 0 });
    if (!reply) return false;
    this.activatedList.clear();
    this.take(reply.epithet_list);
    // The new list must be stored first, because ifOwned looks the id up in it. If the reply names
    // no title, the known id stays as long as that title is owned: with 3 displayed, a reply of 0
    // and no title 3 in the list, the result is 0.
    this.wearProp.displayid = reply.wear_show_id || this.ifOwned(this.wearProp.displayid);
    this.wearProp.arrtributeid = reply.wear_title_id || this.ifOwned(this.wearProp.arrtributeid);
    this.watchNextEnd();
    this.updateRedDot();
    return true;
  }

  /**
   * Adds titles or replaces those with the same id. Readers such as watchNextEnd rely on
   * countingDown to give the seconds left at the time of reading, not those at the time of the
   * reply.
   */
  private take(titles: readonly Pt_epithet_msg[]): void {
    for (const title of titles) this.activatedList.set(title.epithet_id, countingDown(title, 'surplus_time'));
  }

  /** Fetches the titles again when the next one expires. */
  private watchNextEnd(): void {
    // Removes the earlier timer, so that one at most is waiting.
    timer.clear(this, this.send_EpithetInfo);
    // A negative time means that the title doesn't expire. Left in, it would win as the minimum.
    const times = [...this.activatedList.values()].flatMap(({ surplus_time }) =>
      surplus_time < 0 ? [] : surplus_time,
    );
    // The extra second lets the title run out before the request: with 60 and 300 seconds left,
    // the timer fires after 61,000 ms. It also keeps a title with 0 seconds left from causing a
    // request at once.
    if (times.length > 0) timer.once((Math.min(...times) + 1) * DateUtil.MS_PER_SECOND, this, this.send_EpithetInfo);
  }

  /** Returns 0 for a title that is no longer owned, since titles can expire while worn. */
  private ifOwned(id: number): number {
    return this.activatedList.has(id) ? id : 0;
  }

  async send_Wear_Attribute(id: number): Promise<boolean> {
    const reply = await askFor(EpithetMsg.wearForAttributes, { epithet_id: id });
    // What is worn follows the id in the reply, not the argument; a reply without an id counts as
    // none. On failure the state stays as it was.
    if (reply) this.setWorn(reply.epithet_id ?? 0);
    return Boolean(reply);
  }

  async send_Wear_Display(id: number): Promise<boolean> {
    const reply = await askFor(EpithetMsg.display, { epithet_id: id });
    if (reply) this.setDisplay(reply.epithet_id ?? 0);
    return Boolean(reply);
  }

  async send_Remove_Display(id: number): Promise<boolean> {
    const reply = await askFor(EpithetMsg.takeOffDisplayed, { epithet_id: id });
    if (reply) this.setDisplay(0);
    return Boolean(reply);
  }

  async send_Remove_Att(id: number): Promise<boolean> {
    const reply = await askFor(EpithetMsg.takeOffAttributes, { epithet_id: id });
    if (reply) this.setWorn(0);
    return Boolean(reply);
  }

  /** Marks a title as seen. */
  async send_viewDetails(id: number): Promise<boolean> {
    const reply = await askFor(EpithetMsg.markSeen, { epithet_id: id });
    if (!reply) return false;
    // Looked up after the reply, since the list may have been replaced during the wait.
    const title = this.activatedList.get(id);
    if (title) title.view_flag = true;
    this.updateRedDot();
    return true;
  }

  // ── Server pushes ──

  receive_NewEpithet(): void {
    onPush(EpithetMsg.gained, (titles) => this.onNewTitles(titles));
  }

  /**
   * Merges the titles in without clearing the others. An id in the push becomes the title worn for
   * its attributes. The timer is set anew because a new title may expire before the one it was
   * waiting for.
   */
  private onNewTitles({ epithet_list, epithet_id }: Sc_10330004): void {
    this.take(epithet_list);
    if (epithet_id) this.wearProp.arrtributeid = epithet_id;
    this.watchNextEnd();
    this.updateRedDot();
    // The push doesn't tell whether the title is displayed again, as it was before it expired.
    if (!this.wearProp.displayid && m.YMain.get_is_open(EPITHET_VIEW)) void this.send_EpithetInfo();
  }

  addEpithetEvent(listener?: (displayId: number) => void): void {
    if (listener) this.epithetAction.push(listener);
  }

  private setWorn(id: number): void {
    this.wearProp.arrtributeid = id;
    this.updateRedDot();
  }

  /**
   * Stores the id before it calls the listeners, so they can already read it from `wear`. They get
   * 0 when the title is taken off.
   */
  private setDisplay(id: number): void {
    this.wearProp.displayid = id;
    for (const listener of this.epithetAction) listener(id);
  }

  /**
   * Reads the stored titles and the worn id, so it must run after both are up to date. The dot
   * stays on until a title is worn for its attributes and each owned one has been seen.
   */
  private updateRedDot(): void {
    this.hasRedDot = this.couldWearRedDot || [...this.activatedList.values()].some(({ view_flag }) => !view_flag);
    m.main_m.updateBtnById(MainButton.roles);
    m.common_tab.refreshETabViewBtns();
  }
}
