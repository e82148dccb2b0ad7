import { text } from '#src/Bus/Common/text';
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { MainButton } from '#src/config/buttonIds';
import { type EquipFlag, GRADE_BREAK } from '#src/config/drones';
import { LanguageId } from '#src/config/LanguageId';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { onPush } from '#src/framework/network/onPush';
import { isFine } from '#src/framework/network/replies';
import { DroneMsg } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { refuseBy, showRefusal } from '#src/ui/tips/refusals';
import { AssassinConst, AssassinType } from './AssassinConst';
import { AssassinEquipSelectUIView } from './AssassinEquipSelectUIView';
import { AssassinEquipUIView } from './AssassinEquipUIView';
import { type AssassinItem, isActivationReady } from './AssassinItem';
import { AssassinMainUIView } from './AssassinMainUIView';
import { AssassinModel, type AssassinSlot, type Result } from './AssassinModel';
import { AssassinSelectedUIView } from './AssassinSelectedUIView';
import { AssassinUpgradeUIView } from './AssassinUpgradeUIView';
import { type PageName, pageOfType, registerAssassinWindow } from './assassinWindow';

declare global {
  interface Modules {
    assassin_m: AssassinModule;
  }
}

/** The interface through which the manager updates the open page. */
export interface AssassinPage {
  isShow(): boolean;
  updateAssassinList(drones: readonly AssassinItem[], scrollsBack?: boolean): void;
  updateCurAssassinInfoShow(): void;
}

/** Row of `cfg_general`. */
const BAG_CAPACITY = 1;
const ACTIVATED = 'uiRes/equipbuild/fclip_activation_01.png';

/** Drones: activating, upgrading and equipping them. The feature's code calls a drone an assassin. */
@Injectable(moduleInjector)
export class AssassinModule extends Module {
  static override readonly _name = 'assassin_m';

  /** The equipment slot, 1 to 3, that the chooser is filling. */
  selectedSlotIndex = 1;
  private readonly model = new AssassinModel();
  private AssassinView: AssassinPage | undefined;
  /** The list position at which the next page opens. */
  private openingIndex = 0;
  private isEquipping = false;

  override afterStart(): void {
    for (const view of [
      AssassinMainUIView,
      AssassinUpgradeUIView,
      AssassinEquipUIView,
      AssassinSelectedUIView,
      AssassinEquipSelectUIView,
    ]) {
      m.uiMgr.registUI(view);
    }
  }

  initModule(): void {
    whenOpen(AssassinConst.mainViewId, this.onFuncOpen, this);
  }

  private onFuncOpen(): void {
    registerAssassinWindow((page) => this.showPage(page));
    onPush(DroneMsg.REQ_MAIN_DATA, ({ weapon_list }) => {
      this.model.canAssassinItemsArr = weapon_list;
      this.refresh();
    });
    m.bag_m.item_num_change.add(this.onBagChange, this);
    keepFresh(this.readAll, this);
  }

  // ── Pages ──

  readonly showAssassinUIView = (index = 0, _unused = 0, type: number = AssassinType.MAIN): Promise<void> => {
    this.openingIndex = index;
    return m.common_tab.showETabViewByType(AssassinConst.TAB_ASSASSIN_NAME, pageOfType(type));
  };

  private async showPage(name: PageName): Promise<void> {
    const index = this.openingIndex;
    this.openingIndex = 0;
    const page = await m.uiMgr.showUI(name);
    if (!page) return;
    this.AssassinView = page;
    this.clearItemData();
    this.model.setAssassinIems();
    this.setSelectItem(index);
  }

  readonly showSelectedUI = (): Promise<unknown> => m.uiMgr.showUI(AssassinSelectedUIView);

  readonly showSelectedEquipUI = async (slot: number): Promise<void> => {
    // The chooser closes at the first tap, so the second half of a double tap lands on the slot's button below it.
    if (this.isEquipping) return;
    this.selectedSlotIndex = slot;
    await m.uiMgr.showUI(AssassinEquipSelectUIView);
  };

  /** Redraws the open page and the material picker. */
  readonly redraw = (scrollsBack = false): void => {
    const page = this.AssassinView;
    if (!page?.isShow()) return;
    page.updateAssassinList(this.model.AssassinIems, scrollsBack);
    page.updateCurAssassinInfoShow();
    m.uiMgr.shownUI(AssassinSelectedUIView)?.onUpdateUI();
  };

  // ── Drones and slots ──

  readonly getModelAssassinItem = (): readonly AssassinItem[] => this.model.AssassinIems;
  readonly getcurAssassinData = (): AssassinItem | undefined => this.model.current;
  readonly getcurAssassinDataById = (id: number): AssassinItem | undefined =>
    this.model.AssassinIems.find((drone) => drone.id === id);
  readonly getAssassinSlotArr = (): readonly AssassinSlot[] => this.model.assassinSlotArr;
  readonly hasItemAssassin = (): boolean => this.model.hasItemAssassin;
  readonly hasWeaponItemAssassin = this.hasItemAssassin;
  /** Returns the percentage that an item adds for the current drone. */
  readonly getLuckValByItemId = (itemId: number): number => this.model.current?.luckOf(itemId) ?? 0;
  readonly clearItemData = (): void => this.model.current?.clearMaterials();

  readonly setSelectItem = (index: number): void => {
    this.model.setSelectIndex(index);
    this.redraw();
  };

  readonly requestLvLock = async (): Promise<void> => {
    if (await this.model.reqAssassinSlot()) this.redraw();
  };

  private async readAll(): Promise<void> {
    await Promise.all([this.requestLvLock(), this.readDrones()]);
  }

  private async readDrones(scrollsBack = false): Promise<void> {
    if (await this.model.reqSmallCalD()) this.refresh(scrollsBack);
  }

  private onBagChange(): void {
    this.refresh();
  }

  /** Rebuilds the records, then updates the red dots and the open page. */
  private refresh(scrollsBack = false): void {
    const hadDot = this.hasItemAssassin();
    this.model.setAssassinIems();
    if (hadDot !== this.hasItemAssassin()) {
      m.common_tab.refreshETabViewBtns();
      m.main_m.updateBtnById(MainButton.drones);
    }
    this.redraw(scrollsBack);
  }

  // ── Operations ──

  readonly activeAssassin = async (): Promise<void> => {
    const drone = this.model.current;
    if (!drone || !hasBagRoom()) return;
    if (this.settle(await this.model.reqActiveAssassin(drone.id))) D2TweenEffectUtil.showImgDownToUp(ACTIVATED);
    await this.readDrones(true);
  };

  /** Raises the current drone by a level with the chosen materials, or breaks through to its next grade. */
  readonly wingAssassin = async (breaksGrade = false): Promise<void> => {
    const drone = this.model.current;
    if (!drone || !hasBagRoom()) return;
    if (breaksGrade && !isActivationReady(drone.AssassinAllCfg)) {
      D2TweenEffectUtil.showTipsDownToUp(text(LanguageId.COM_LUCK_UPGRADE), 35, true);
      return;
    }
    const sent = drone.costItems.map(({ selected_data }) => selected_data?.base_id);
    const itemIds = breaksGrade ? [...drone.chosenIds, GRADE_BREAK] : drone.chosenIds;
    const reply = await this.model.reqAssassin(drone.id, itemIds, drone.nextStep?.id ?? 0);
    // The player may have chosen other materials meanwhile, or another drone.
    this.getcurAssassinDataById(drone.id)?.clearMaterials(sent);
    if (this.settle(reply)) D2TweenEffectUtil.showTipsDownToUp(text(LanguageId.ASSASSIN_CONSTRUCT_SUCCESS), 26, true);
    await this.readDrones();
  };

  readonly equipAssassin = async (slot: number, droneId: number, flag: EquipFlag): Promise<void> => {
    if (this.isEquipping || !hasBagRoom()) return;
    this.isEquipping = true;
    const reply = await this.model.reqEquipAssassin(slot, droneId, flag);
    this.isEquipping = false;
    this.settle(reply);
    await this.readAll();
  };

  /** Ends an operation: shows a refusal and returns whether it succeeded. */
  private settle(reply: Result): boolean {
    this.refresh();
    if (isFine(reply)) m.uiMgr.updateUI('BagUIView');
    else refuseBy(reply.res);
    return isFine(reply);
  }
}

/** Returns whether the bag has free space, and shows a message if it is full. */
function hasBagRoom(): boolean {
  const isFull = m.bag_m.getAllBagGoodsId().length >= Number(m.st.generalCfg(BAG_CAPACITY));
  if (isFull) showRefusal(text(LanguageId.COM_OVER_BAG));
  return !isFull;
}
