/*
 * Keeps the strengthening info of the heroes and works out which of their slots can be
 * strengthened now. Nothing runs until the view is open; then the info is fetched, and changes of
 * pieces, hero grade and bag are followed. Each of them leads to `isHadFrogeSlot`, which stores
 * the state of one hero, and then to `isShowRedDot`, which combines all heroes into one flag. That
 * order matters, because the flag is computed from the stored states.
 */
import { expectReply } from '#src/Bus/Common/askToOpen';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { refetchLater } from '#src/framework/network/keepFresh';
import { ask, askFor, isFine } from '#src/framework/network/replies';
import { EquipMsg, type Id, type Sc_10060007, type Sc_10060008 } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { ForgeView, TAB_FORGE_NAME } from './ForgeConst';
import { isStrongPart, StrongParts, strongRow } from './StrongParts';

declare global {
  interface Modules {
    forge: EquipStrongModule;
  }
}

/** Row of `cfg_uiview`. */
const STRONG_VIEW: ViewId = 392001;
/** Ids of the screens where strengthening materials can be obtained. */
const WAYS: readonly ViewId[] = [390905, 390902, 392701];

type Hero = Pick<RoleRecord, 'h_id' | 'grade'>;
type ForgeInfo = Sc_10060007;
export type StrongReply = Sc_10060008;

/** Which of a hero's slots can be strengthened now. */
export interface SlotState {
  readonly redDot: boolean;
  /** Red dot state by part, for the slots that hold a piece. */
  readonly redState: ReadonlyMap<number, boolean>;
}

/** Strengthens the heroes' equipment slots. A slot keeps its level when its piece changes. */
@Injectable(moduleInjector)
export class EquipStrongModule extends Module {
  static override readonly _name = 'forge';

  /**
   * Latest info by hero. The objects are changed in place after a strengthening or a change of
   * pieces.
   */
  readonly mAllRoleForgeInfo = new Map<Id, ForgeInfo>();
  readonly mRoleSelectSlot = new Map<Id, SlotState>();
  /** The materials that heroes could use at their level. */
  readonly forgeMaterialIds = new Set<number>();
  /**
   * Only as fresh as the last `isShowRedDot` call.
   */
  mDisplayRedDot = false;
  /**
   * Must stay above the two fields below, whose initial values are read from it.
   */
  private readonly slots = new StrongParts();

  readonly parts: readonly number[] = this.slots.parts;
  readonly parts2StartTypeDic: ReadonlyMap<number, number> = this.slots.parts2StartTypeDic;

  override afterStart(): void {
    onceOpened(STRONG_VIEW, this.onActivate, this);
  }

  onActivate(): void {
    // Comes before the fetch, which looks up `parts2StartTypeDic` through `strongIdOf`.
    this.slots.partsToType();
    // The wrapper passes no hero id, so the tab gets the dot of the whole feature.
    addPage(ForgeView.main, STRONG_VIEW, { window: TAB_FORGE_NAME, dot: () => this.displayRedDot() });
    void this.initModule();
  }

  /** Fetches each hero in turn, then listens for changes. */
  async initModule(): Promise<void> {
    refetchLater(this.fetchAll, this);
    await this.fetchAll();
    // Added after the first fetch, so these handlers do not run while the maps are still being
    // filled for the first time.
    m.equip_m.equip_change.add(this.onEquipChange, this);
    m.role_m.onRoleUpGrade.add(this.onRoleUpGrade, this);
    m.bag_m.item_num_change.add(this.onBagChange, this);
  }

  private async fetchAll(): Promise<void> {
    for (const hero of m.role_m.getLineUp()) {
      const info = await this.send_EquipList(hero.h_id);
      // A refused hero is skipped and keeps the state it had.
      if (info) this.isHadFrogeSlot(hero, info);
    }
    this.isShowRedDot();
  }

  readonly showPanel = () => m.common_tab.showETabViewByType(TAB_FORGE_NAME, ForgeView.main);
  readonly hidePanel = (): void => m.uiMgr.hideUI(ForgeView.main);

  // ── Heroes ──

  readonly oneRoleForgeInfo = (hid: Id): ForgeInfo | undefined => this.mAllRoleForgeInfo.get(hid);
  readonly roleSelectSlot = (hid: Id): SlotState | undefined => this.mRoleSelectSlot.get(hid);

  /** Returns the red dot of one hero, or of the whole feature if none is given. */
  readonly displayRedDot = (hid?: Id): boolean =>
    hid === undefined ? this.mDisplayRedDot : (this.mRoleSelectSlot.get(hid)?.redDot ?? false);

  /** Returns the `cfg_itemequipstrengthen` row id of the slot for a piece, or -1 if there is none. */
  readonly getStrongId = (hid: Id, equip: Tables['cfg_itemequip'] | undefined): number => {
    const info = this.mAllRoleForgeInfo.get(hid);
    return info && equip ? this.strongIdOf(info, equip.parts) : -1;
  };

  private strongIdOf(info: ForgeInfo, part: number): number {
    // The slot's own id wins. A slot without an entry starts at the first id of its part, and a
    // part without one gives -1.
    const own = info.pos_strong.find(({ pos }) => pos === part)?.strong_id;
    return own ?? this.parts2StartTypeDic.get(part) ?? -1;
  }

  // ── Red dots ──

  readonly soltIsCanForge = (heroLevel: number, strongId: number): boolean => {
    const row = strongRow(strongId);
    const [cost] = row?.item ?? [];
    if (!row || !cost || heroLevel < (row.level_limit ?? 0)) return false;
    // Noted even if the bag holds too few. At a cost of 5 with 4 held the answer is false, but
    // `onBagChange` will then react to the fifth.
    this.forgeMaterialIds.add(cost[0]);
    return m.bag_m.getBagNumByItemId(cost[0]) >= cost[1];
  };

  /** Works out which of a hero's slots can be strengthened. */
  readonly isHadFrogeSlot = ({ h_id, grade }: Hero, info: ForgeInfo): void => {
    // Built anew each time, so a slot whose piece was taken off loses its entry. Without any
    // pieces the hero has no red dot.
    const redState = new Map<number, boolean>();
    for (const { item_id } of info.equip_list) {
      const part = m.st.getEquipItem(item_id)?.parts;
      if (part && isStrongPart(part)) redState.set(part, this.soltIsCanForge(grade, this.strongIdOf(info, part)));
    }
    this.mRoleSelectSlot.set(h_id, { redDot: [...redState.values()].includes(true), redState });
  };

  readonly isShowRedDot = (): void => {
    this.mDisplayRedDot = [...this.mRoleSelectSlot.values()].some(({ redDot }) => redDot);
    // Runs after the flag is stored, so that anything reading it from here on gets the new value.
    m.forge_m.updateRelateRedDot();
  };

  // ── Requests ──

  readonly send_StrongSlot = async (hid: Id, pos: number): Promise<StrongReply | undefined> => {
    // Taken before the request goes out and asked again after a refusal, to decide whether the
    // popup may still open.
    const isAwaited = expectReply();
    const reply = await askFor(EquipMsg.strengthen, { hid, pos });
    if (!reply) {
      if (isAwaited()) void m.common_popUp_m.showCommonGetWay(WAYS);
      return undefined;
    }
    const { strong_id } = reply;
    const info = this.oneRoleForgeInfo(hid);
    if (info) {
      const slot = info.pos_strong.find((one) => one.pos === reply.pos);
      // A slot strengthened for the first time has no entry yet, so one is added with the id from
      // the reply.
      if (slot) slot.strong_id = strong_id;
      else info.pos_strong = [...info.pos_strong, { pos: reply.pos, strong_id }];
      m.role_m.setRoleSlotForgeLevel(hid, reply.pos, strong_id);
      const hero = m.role_m.getRoleById(hid);
      // The new level may have another cost or grade limit, so the hero's slots are worked out
      // again.
      if (hero) this.isHadFrogeSlot(hero, info);
      this.isShowRedDot();
    }
    return reply;
  };

  /** A refusal is not shown. */
  readonly send_EquipList = async (hid: Id): Promise<ForgeInfo | undefined> => {
    const reply = await ask(EquipMsg.wornPieces, { hid });
    if (!isFine(reply)) return undefined;
    // Filtered before it is stored, so the other methods find only parts that can be strengthened.
    reply.equip_list = reply.equip_list.filter(({ pos }) => isStrongPart(pos));
    this.mAllRoleForgeInfo.set(hid, reply);
    return reply;
  };

  // ── Changes ──

  private async onEquipChange(hid: Id | undefined): Promise<void> {
    const hero = hid && m.role_m.getRoleById(hid);
    // Covers a missing id as well as a hero that is not known.
    if (!hero) return;
    const known = this.mAllRoleForgeInfo.get(hid);
    if (known && hero.equips) {
      const worn = hero.equips.filter(({ pos }) => isStrongPart(pos));
      // Replaces only the pieces. `pos_strong` is left alone, which is how a slot keeps its level.
      known.equip_list = worn.map(({ item_id, pos }) => ({ item_id, pos }));
    }
    // Asks the server only for a hero without stored info.
    const info = known ?? (await this.send_EquipList(hid));
    if (!info) return;
    this.isHadFrogeSlot(hero, info);
    this.isShowRedDot();
  }

  private onRoleUpGrade(hid: Id): void {
    const info = this.mAllRoleForgeInfo.get(hid);
    const hero = m.role_m.getRoleById(hid);
    if (!info || !hero) return;
    // The info itself is unchanged, but a higher grade can meet a row's `level_limit`.
    this.isHadFrogeSlot(hero, info);
    this.isShowRedDot();
  }

  private onBagChange([itemIds]: readonly [readonly number[]]): void {
    // Skips the work unless a changed item is one that `soltIsCanForge` has noted as a cost.
    if (!itemIds.some((id) => this.forgeMaterialIds.has(id))) return;
    // All heroes draw on the same bag, so one change can affect each of them.
    for (const [hid, info] of this.mAllRoleForgeInfo) {
      const hero = m.role_m.getRoleById(hid);
      if (hero) this.isHadFrogeSlot(hero, info);
    }
    this.isShowRedDot();
  }
}
