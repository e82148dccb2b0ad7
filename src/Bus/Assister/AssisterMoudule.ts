/*
 * Keeps the client's copy of the assist slots and substitutions, and sends the requests that
 * change them. Nothing is registered until the function opens. After that sendInit loads both
 * lists, and the replies to later requests patch them through setSlot and setFighters, which end
 * in refresh so that the button, the tabs and the open pages follow. A slot number modulo
 * POSITIONS gives the line-up position that its hero can take over.
 */
import { spend } from '#src/Bus/Common/spend';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { MainButton } from '#src/config/buttonIds';
import { TopCoinType } from '#src/config/currency';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { askFor, isFine } from '#src/framework/network/replies';
import { AssistMsg, type Id } from '#src/proto';
import { addPage, systemIcon } from '#src/ui/tab/addPage';
import { refuseBy } from '#src/ui/tips/refusals';
import { AssisterBag } from './AssisterBag';
import { AssiterView } from './AssiterView';
import { canUnlock, EMPTY, LOCKED, POSITIONS, SLOTS } from './assistSlots';

declare global {
  interface Modules {
    assister_m: AssisterMoudule;
  }
}

const VIEW_ID: ViewId = 401200;
const WINDOW = 'assister_m';

/** Assist slots: heroes from the sixth on wait in them, and can fight in place of the line-up hero of their column. */
@Injectable(moduleInjector)
export class AssisterMoudule extends Module {
  static override readonly _name = 'assister_m';

  /** `LOCKED`, `EMPTY` or a hero id. Empty until the function opens. */
  private slotList: Id[] = [];
  /** Id of the hero who fights at each position; 0 for the position's own hero. */
  private fighterIds: Id[] | undefined;

  override afterStart(): void {
    onceOpened(VIEW_ID, this.onFuncOpen, this);
  }

  private onFuncOpen(): void {
    // Fills the list with 30 LOCKED values, so that the red dots can be worked out before the
    // first reply.
    this.setSlots([]);
    m.uiMgr.registUI(AssiterView);
    m.uiMgr.registUI(AssisterBag);
    const coins = [TopCoinType.diamond, TopCoinType.gold_coin];
    addPage(AssiterView, VIEW_ID, { window: WINDOW, coins, dot: () => this.displayRedDot() });
    const icon = systemIcon('zhuzhan');
    addPage(AssisterBag, { title: '角色', viewTitle: '角色背包', icon, window: WINDOW, coins });
    keepFresh(this.sendInit, this);
    const { role_m, bag_m, YMain } = m;
    // A new or upgraded hero, an item or a coin can each make a slot affordable or fillable, so
    // the dots are worked out again on all four signals.
    for (const signal of [role_m.onRoleAdd, role_m.onRoleUpGrade, bag_m.item_num_change, YMain.coinItemChange]) {
      signal.add(this.refresh, this);
    }
  }

  showPanel(): Promise<void> {
    return m.common_tab.showETabViewByType(WINDOW, AssiterView._name);
  }

  // ── Queries ──

  /** The heroes who fight, by position. Undefined until the server sends them. */
  get fighterList(): readonly Id[] | undefined {
    const { fighterIds } = this;
    // `||` rather than `??`, because 0 also has to fall back: own ids [11, 12] with fighterIds [0,
    // 40] give [11, 40].
    return fighterIds && m.role_m.getLineUpIds().map((own, position) => fighterIds[position] || own);
  }

  get assistHeroIds(): readonly Id[] {
    return this.slotList.filter((value) => value > EMPTY);
  }

  getSlotList(): readonly Id[] {
    return this.slotList;
  }

  getSlotInfo(slot: number): Id {
    return this.slotList[slot] ?? LOCKED;
  }

  isLoad(hid: Id): boolean {
    return this.assistHeroIds.includes(hid);
  }

  isFighter(hid: Id): boolean {
    return this.fighterList?.includes(hid) ?? false;
  }

  oneSlotRedDot(slot: number): boolean {
    const value = this.getSlotInfo(slot);
    if (value === LOCKED) return canUnlock(slot);
    // Heroes in slots count among the owned ones. With 7 heroes and 1 in a slot, 6 remain, more
    // than the line-up needs, so an empty slot gets a dot; with 2 in slots, 5 remain and it gets
    // none.
    return value === EMPTY && m.role_m.getRolesNum() - this.assistHeroIds.length > POSITIONS;
  }

  displayRedDot(): boolean {
    return this.slotList.some((_, slot) => this.oneSlotRedDot(slot));
  }

  // ── Requests. Slots count from 0 here and from 1 on the wire. ──

  async sendInit(): Promise<void> {
    const reply = await askFor(AssistMsg.slots, { id: 0 });
    if (!reply) return;
    // setSlots does not refresh, but setFighters does, so the slots must be stored first or the
    // pages would draw the old ones.
    this.setSlots(reply.hid);
    this.setFighters(reply.active_hid);
  }

  async sendUnlock(slot: number): Promise<void> {
    const reply = await askFor(AssistMsg.unlockSlot, { index: slot + 1 });
    if (reply) this.setSlot(reply.index, EMPTY);
  }

  async sendLoad(slot: number, hid: Id): Promise<void> {
    const reply = await askFor(AssistMsg.fillSlot, { index: slot + 1, hid });
    if (reply) this.setSlot(reply.index, reply.hid);
  }

  async sendUnload(slot: number): Promise<void> {
    const reply = await spend(AssistMsg.emptySlot, { index: slot + 1 });
    // A refused reply arrives here as well, so success has to be tested before the slot is
    // emptied.
    if (isFine(reply)) this.setSlot(reply.index, EMPTY);
    else refuseBy(reply.res);
  }

  /** Lets a hero fight at the position of a slot. */
  async sendPlay(slot: number, fighter: Id): Promise<void> {
    // Slot 7 belongs to position 2, as 7 % 5 = 2. A tap on the line-up passes the position itself,
    // which the modulo leaves as it is.
    const position = slot % POSITIONS;
    const hid = m.role_m.getRoleByIndex(position)?.h_id;
    if (hid === undefined) return;
    const reply = await (hid === fighter
      ? askFor(AssistMsg.endSubstitution, { hid })
      : askFor(AssistMsg.substitute, { hid, active_hid: fighter }));
    if (!reply) return;
    // Builds a full list even if none has arrived yet: the other positions keep their value or get
    // 0. When the position's own hero returns, its id is stored instead of 0, which fighterList
    // resolves to the same hero.
    this.setFighters(
      m.role_m.getLineUpIds().map((_, at) => (at === position ? fighter : (this.fighterIds?.[at] ?? 0))),
    );
    if (position === 0) await m.ecsCtrl.updateLeader();
  }

  private setSlots(unlocked: readonly Id[]): void {
    // Pads the server's list with LOCKED: [7, 0] becomes 7, 0 and then 28 times -1.
    this.slotList = Array.from({ length: SLOTS }, (_, slot) => unlocked[slot] ?? LOCKED);
  }

  private setSlot(number: number, value: Id): void {
    this.slotList[number - 1] = value;
    this.refresh();
  }

  private setFighters(fighterIds: Id[]): void {
    this.fighterIds = fighterIds;
    this.refresh();
    m.role_m.roleDataChange.dispatch();
  }

  private refresh(): void {
    m.main_m.updateBtnById(MainButton.assistants);
    m.common_tab.refreshETabViewBtns(WINDOW);
    for (const page of [AssiterView, AssisterBag]) m.uiMgr.shownUI(page)?.onUpdateUI();
  }
}
