import { Signal, timer } from '#engine';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';
import { attrValueType } from '#src/framework/util/FormatUtil';
import type { Id } from '#src/proto';
import { LayerType } from '#src/ui/layers/LayerType';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { observable, runInAction } from '#src/ui/view/observable';
import { BetterEquip } from './BetterEquip';
import { BuffMenuView } from './BuffMenuView';
import { EquipMeltUIView } from './EquipMeltUIView';
import { EquipPopUIView } from './EquipPopUIView';
import { EquipProxy } from './EquipProxy';
import { EquipUIView } from './EquipUIView';
import { equipPageViews, onOpened } from './equipPages';
import { equipFuncBtn } from './equipParts';
import { HeroEquips } from './HeroEquips';
import { Melting } from './Melting';
import { MeltRuleTipsUIView } from './MeltRuleTipsUIView';
import { OtherEquipUIView } from './OtherEquipUIView';
import { PetRenewal } from './PetRenewal';
import { SelEquipUIView } from './SelEquipUIView';
import { SuperMasterUIView } from './SuperMasterUIView';
import { scoreNow } from './scoreNow';
import { Wearing } from './Wearing';

declare global {
  interface Modules {
    equip_m: EquipModule;
  }
}

/** Views that are opened by name. */
const views = [
  EquipUIView,
  OtherEquipUIView,
  SelEquipUIView,
  SuperMasterUIView,
  EquipPopUIView,
  BuffMenuView,
  EquipMeltUIView,
  MeltRuleTipsUIView,
];
/** Milliseconds until a rename or a renewal is announced. */
const ANNOUNCE_AFTER = 100;
/** Row of `cfg_attribute`: more experience from monsters. */
const KILL_EXP = 13002;

/** The heroes' equipment. The equipment screens show and change that of the current hero. */
@Injectable(moduleInjector)
export class EquipModule extends Module {
  static override readonly _name = 'equip_m';

  readonly model = new EquipProxy();
  /** Emitted with the current hero's id when equipment changes. */
  readonly equip_change = new Signal<[hid: Id | undefined]>();

  @observable accessor curHid: Id | undefined;
  /** Class of the current hero. */
  curShowHeroId: number | undefined;
  /** The hero selected when the equipment page opens. */
  jumpHid: Id | null | undefined;

  // The piece that the selection list and the details popup refer to.
  @observable accessor curEq_id: Id | undefined;
  curEqTab_id: number | undefined;
  equipPart = 0;
  ifWearType: equipFuncBtn = equipFuncBtn.none;

  private killExpPercent: number | string = 1;
  private readonly better = new BetterEquip();
  private readonly heroEquips = new HeroEquips(this.model, this.better);
  private readonly wearing = new Wearing(this);
  private readonly renewal = new PetRenewal(this.model);
  private readonly melting = new Melting();

  override afterStart(): void {
    this.initModule();
  }

  initModule(): void {
    for (const view of views) m.uiMgr.registUI(view);
    if (!m.common_tab.getTabView(TabViewType.Equip)) {
      m.common_tab.registETabView({ isShowTabBar: true, type: TabViewType.Equip, tabBtns: [] });
    }
    m.gEventMgr.off(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
    m.gEventMgr.on(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
  }

  onFuncOpen({ view_id }: { readonly view_id: ViewId }): void {
    onOpened[view_id]?.();
  }

  // ── The current hero ──

  setCurShowHeroId(hid: Id, classId: number): void {
    runInAction(() => {
      this.curHid = hid;
    });
    this.curShowHeroId = classId;
  }
  readonly getCurHId = (): Id | undefined => this.curHid;
  readonly getCurShowHeroId = (): number | undefined => this.curShowHeroId;
  readonly getCurjumpHId = (): Id | null | undefined => this.jumpHid;
  readonly setCurjumpHId = (hid: Id | null): Id | null => {
    this.jumpHid = hid;
    return hid;
  };

  // ── Screens ──

  readonly showEquipUIByHeroId = (hid: Id, classId: number): Promise<void> => {
    m.role_m.set_Er_CurRoleId(hid, classId);
    return showEquipPage();
  };
  readonly showEquipUIByJumpHid = (hid: Id): Promise<void> => {
    this.jumpHid = hid;
    return showEquipPage();
  };
  readonly showEquipUIByIndex = (index = 0): void => {
    const hero = m.role_m.getRoleByIndex(index);
    if (hero) void this.showEquipUIByHeroId(hero.h_id, hero.role_id);
  };

  /** The back handler of every page in the equipment window. */
  exitEquipView(): void {
    this.jumpHid = null;
    const shown = equipPageViews.filter((view) => m.uiMgr.isShowing(view));
    for (const view of shown) m.uiMgr.hideUI(view);
    if (shown.includes('MechaMainView')) m.common_tab.hideETabView();
  }

  /** Offers the bag's equipment for a part. */
  readonly ShowSelEquip = (part: number, wearType: equipFuncBtn) => {
    this.equipPart = part;
    this.ifWearType = wearType;
    return m.uiMgr.showUI('SelEquipUIView');
  };
  readonly hideSelEquip = (): void => m.uiMgr.hideUI('SelEquipUIView');

  readonly showEquipPop = (eqId: Id, itemId: number, part = 0, wearType = equipFuncBtn.none) => {
    runInAction(() => {
      this.curEq_id = eqId;
    });
    this.curEqTab_id = itemId;
    this.ifWearType = wearType;
    this.equipPart = part;
    return m.uiMgr.showUI('EquipPopUIView');
  };
  readonly getCurEq_id = (): Id | undefined => this.curEq_id;
  readonly getCurEqTab_id = (): number | undefined => this.curEqTab_id;
  readonly getCurEq_ifWearType = (): equipFuncBtn => this.ifWearType;
  readonly getEquipPart = (): number => this.equipPart;
  setEquipPart(part: number): void {
    this.equipPart = part;
  }
  /** Returns the score of what the current hero wears in the part that the selection list offers. */
  readonly getCurEqScore = (): number | undefined => {
    const worn = m.role_m.getRoleEquipBySlot(this.curHid, this.equipPart);
    return worn ? scoreNow(worn) : undefined;
  };

  readonly showSuperMaster = () => m.uiMgr.showUI('SuperMasterUIView');
  readonly openBuffMenuView = () => m.uiMgr.showUI('BuffMenuUIView');

  readonly openRenewView = async (uid: Id, itemID: number, heroUid: Id, part: number): Promise<void> => {
    await m.uiMgr.showUI('EquipGuardTipUIView');
    m.uiMgr.updateUI('EquipGuardTipUIView', { uid, itemID, heroUid, part });
    m.tip_m.hideDetail();
  };

  /** Shows what another player's heroes wear. What is open stays until the reply is there. */
  readonly checkOtherPlayerInfo = async (playerId: Id): Promise<void> => {
    if (!(await m.role_m.getOtherRoleEquipProto(playerId))) return;
    // The popup that offered the look, such as the team's, would cover the page.
    m.uiMgr.hideLayers(LayerType.PopUpUILayer);
    m.common_tab.hideETabView();
    await m.common_tab.showETabViewByType('OtherEquip', 'OtherEquipUIView');
  };

  // ── Equipped items ──

  /** Fetches the current hero's equipment. Resolves with false if there is no hero or the server refuses. */
  readonly getEquipUIData = async (): Promise<boolean> => (this.curHid ? this.heroEquips.fetch(this.curHid) : false);
  readonly getAllEquipData = this.heroEquips.getAllEquipData;
  readonly getUpdatedNewEquipData = this.heroEquips.getUpdatedNewEquipData;
  readonly RolesScore = this.heroEquips.RolesScore;
  readonly isWearByPart = this.heroEquips.isWearByPart;
  readonly isWearByUid = this.heroEquips.isWearByUid;

  /** Redraws the equipment page and emits `equip_change`. */
  readonly updateEquipUI = (change?: string): void => {
    m.uiMgr.updateUI('EquipUIView', change);
    timer.once(ANNOUNCE_AFTER, null, () => this.equip_change.dispatch(this.curHid));
  };

  /** Listeners read the stored equipment, so the change is announced only when the new list has arrived. */
  readonly onWornChange = async (hid: Id): Promise<void> => {
    if (!(await this.heroEquips.fetch(hid))) return;
    m.uiMgr.shownUI(EquipUIView)?.redraw();
    this.equip_change.dispatch(hid);
  };

  /** Fetches what the heroes wear, as it may have been changed on another device. */
  readonly refetchWorn = (): void => {
    for (const hid of m.role_m.getLineUpIds()) void this.onWornChange(hid);
  };

  readonly wear = this.wearing.wear;
  readonly wearInEquip = this.wearing.wearInEquip;
  readonly unWear = this.wearing.unWear;
  readonly WearAllEquips = this.wearing.WearAllEquips;

  // ── Better equipment in the bag ──

  readonly hadBetterEquip = (part: number, hid: Id | undefined = this.curHid): Id =>
    this.better.hadBetterEquip(part, hid);
  readonly isWanted = this.better.isWanted;
  readonly updateEquipRedDot = this.better.updateEquipRedDot;
  readonly updateRelateRedDot = this.better.updateRelateRedDot;
  readonly getIfDot = this.better.getIfDot;
  readonly getIfEquipEntryTips = (): boolean => this.better.ifEquipEntryTips;
  readonly role_betterEq: ReadonlyMap<Id, boolean> = this.better.role_betterEq;

  get ifEquipEntryTips(): boolean {
    return this.better.ifEquipEntryTips;
  }

  displayRedDot(): boolean {
    return this.ifEquipEntryTips || m.reagent.displayRedDot() || m.epithet.displayRedDot();
  }

  // ── Time-limited pets ──

  readonly renewPetGoods = this.renewal.renewPetGoods;
  readonly goRenew = this.renewal.goRenew;
  readonly findCionCostByItemId = this.renewal.findCionCostByItemId;

  // ── Experience from monsters ──

  /**
   * Kill experience in percent. If it is not known yet it is requested, and `KILL_EXP_EVENT` is emitted when it
   * arrives.
   */
  get killMonsterExpPer(): number | string {
    if (!this.killExpPercent) void this.model.getWorldLv();
    return this.killExpPercent;
  }
  set killMonsterExpPer(percent: number | string) {
    this.killExpPercent = percent;
  }

  /** Formats the world level's ratio like the attribute, without its sign. */
  readonly getKillExpPerCent = (ratio: number): number | string => {
    switch (m.st.getAttrValType(KILL_EXP)) {
      case attrValueType.float0:
        return Math.trunc(ratio / 100);
      case attrValueType.float1:
        return (ratio / 100).toFixed(1);
      case attrValueType.float2:
        return (ratio / 100).toFixed(2);
      default:
        return Math.round(ratio);
    }
  };

  // ── Melting ──

  readonly showEquipMelt = this.melting.showEquipMelt;
  readonly EquipMeltUIs = this.melting.EquipMeltUIs;
  readonly EquipMelt = this.melting.EquipMelt;
  readonly updateMeltUI = this.melting.updateMeltUI;
  readonly hideMeltUI = this.melting.hideMeltUI;
  readonly showEquipMeltRule = this.melting.showEquipMeltRule;
  readonly getCurMeltData = this.melting.getCurMeltData;
}

const showEquipPage = (): Promise<void> => m.common_tab.showETabViewByType(TabViewType.Equip, 'EquipUIView');
