/*
 * Registers the booster armour screens and gives the rest of the game one object through which to
 * use them. One selection (hero, slot, config, part, suit) is shared by the stock, red-dot and
 * request helpers. Views write to it through the setters here, then call a query, a request or a
 * screen opener that reads it back. Setting the selection redraws nothing, so the caller has to
 * update its own screen. Server data is fetched once the function opens, and a refresh follows the
 * replies.
 */
import { showRank } from '#src/Bus/Common/geneLook';
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import type { DetailButton } from '#src/Bus/Tip/detailTypes';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import type { Id } from '#src/proto';
import { refreshArmor, registerArmorPages, registerArmorWindow } from './armorWindow';
import { BoosterArmorCollectionView } from './BoosterArmorCollectionView';
import { BOOSTER_ARMOR_CONST, PopupType } from './BoosterArmorConst';
import { BoosterArmorModel } from './BoosterArmorModel';
import { BoosterArmorPopup } from './BoosterArmorPopup';
import { BoosterArmorView } from './BoosterArmorView';
import { BoosterBagView } from './BoosterBagView';
import { BoosterPartGetWayTip } from './BoosterPartGetWayTip';
import { BoosterPartSelectTip } from './BoosterPartSelectTip';
import { PartActions } from './PartActions';
import { PartDots } from './PartDots';
import { PartStock, Selection } from './PartStock';
import {
  filter_rule_level,
  filter_rule_suit,
  getOppoSuitCfg,
  part_bag,
  part_filter,
  part_repository,
} from './partFilters';

declare global {
  interface Modules {
    boosterArmor_m: BoosterArmorModule;
  }
}

/**
 * These are handed to the UI manager in initModule. The openers below show them by class, so a new
 * screen of this feature belongs in this list too.
 */
const views = [
  BoosterArmorView,
  BoosterBagView,
  BoosterArmorCollectionView,
  BoosterPartSelectTip,
  BoosterArmorPopup,
  BoosterPartGetWayTip,
];

/** Booster armour: each hero has nine slots for parts, which form suits and can be composed into higher ranks. */
@Injectable(moduleInjector)
export class BoosterArmorModule extends Module {
  static override readonly _name = 'boosterArmor_m';

  /**
   * Tells the shared popup which of its two panels to draw. It is undefined until showPopup runs,
   * and BoosterArmorPopup treats anything other than PopupType.skill as the composition panel.
   */
  popupType: PopupType | undefined;

  /**
   * Class fields are initialised from top to bottom. The helpers receive the model, the selection
   * and the stock from the lines above them, and the aliases further down read members of these
   * helpers, so these five fields must stay first and in this order.
   */
  private readonly model = new BoosterArmorModel();
  private readonly selection = new Selection();
  private readonly stock = new PartStock(this.model, this.selection);
  private readonly dots = new PartDots(this.stock, this.selection);
  private readonly actions = new PartActions(this.model, this.stock, this.selection);

  /**
   * Views, the window and the model's listener are set up at once, while the pages, the data fetch
   * and the hero events wait for onFuncOpen.
   */
  initModule(): void {
    for (const view of views) m.uiMgr.registUI(view);
    registerArmorWindow();
    // The shop sells parts before the function opens, and their tips show how many the player has.
    this.model.setListener(this);
    whenOpen(BOOSTER_ARMOR_CONST.viewId, this.onFuncOpen, this);
  }

  private onFuncOpen(): void {
    registerArmorPages();
    keepFresh(this.fetchAll, this);
    // A new hero has its own slots, and levelling up unlocks more.
    m.role_m.onRoleAdd.add(this.reqAllEquipPart, this);
    m.role_m.onRoleUpGrade.add(this.onLevelUp, this);
  }

  /**
   * Sends both requests side by side and refreshes once after the two have finished, so the
   * screens are not drawn from new slots and an old bag. If either promise rejects, the refresh is
   * skipped.
   */
  private async fetchAll(): Promise<void> {
    await Promise.all([this.model.reqAllHerosBoosterArmorInfo(), this.model.reqBoosterArmorBagInfo()]);
    refreshArmor();
  }

  /**
   * Asks for the slots again just when the new level can matter. It takes the first slot whose
   * flag is still false and compares its unlock level with the hero's grade. If that slot needs
   * level 30, reaching 29 sends nothing and reaching 30 sends the request. A hero with no locked
   * slot, or a row without a level, causes no request.
   */
  private onLevelUp(hid: Id): void {
    const next = this.stock.slotsOf(hid).find(({ flag }) => !flag);
    const level = m.st.table.cfg_armorSuitUnlock.row(next?.index_id)?.lv_unlock;
    if (level && level <= (m.role_m.getRoleGrade(hid) ?? 0)) void this.reqAllEquipPart();
  }

  onNewBoosterArmorRemind(): void {
    if (m.YMain.get_is_open(BOOSTER_ARMOR_CONST.viewId)) refreshArmor();
  }

  readonly updateCostAndRefreshRedDot = refreshArmor;

  // ── The selection ──

  readonly getCurHid = (): Id => this.selection.hid;
  /**
   * These getters read the selection at the time of the call, so a value kept across an await may
   * be out of date by then.
   */
  readonly getCurSelectIndex = (): number => this.selection.index;
  readonly getCurSelectConfigId = (): number => this.selection.configId;
  readonly getCurSelectPartId = (): Id => this.selection.partId;
  readonly getCurSelectSuitId = (): number => this.selection.suitId;
  readonly getCurSelectState = (): boolean => this.selection.isFromSelectTip;

  setCurHid(hid: Id): void {
    this.selection.hid = hid;
  }
  setCurSelectIndex(index: number): void {
    this.selection.index = index;
  }
  setCurSelectConfigId(configId: number): void {
    this.selection.configId = configId;
  }
  setCurSelectPartId(armorId: Id): void {
    this.selection.partId = armorId;
  }
  setCurSelectSuitId(suitId: number): void {
    this.selection.suitId = suitId;
  }
  /**
   * Records whether the part being shown was picked in the select tip. partActions uses it to
   * decide what the replace button does, and the popup resets it to false when it hides.
   */
  setCurSelectState(isFromSelectTip: boolean): void {
    this.selection.isFromSelectTip = isFromSelectTip;
  }

  // ── Slots and bag ──

  readonly getCurEquipedParts = this.stock.getCurEquipedParts;
  /**
   * The aliases copy the function values while the module is being constructed. Replacing a method
   * on the helper later would not change what callers of the module get.
   */
  readonly getCurEquipedScore = this.stock.getCurEquipedScore;
  readonly getSuitPartNum = this.stock.getSuitPartNum;
  readonly isCurEquiped = this.stock.isCurEquiped;
  readonly isCurIndexEquiped = this.stock.isCurIndexEquiped;
  readonly getBagParts = this.stock.getBagParts;
  readonly getAllPartStorageGoodsId = this.stock.getAllPartStorageGoodsId;
  readonly getPartBagItemById = this.stock.getPartBagItemById;
  readonly getPartBagItemNumByConfigId = this.stock.getPartBagItemNumByConfigId;
  readonly getPartBagItemsByConfigId = this.stock.getPartBagItemsByConfigId;
  readonly getPartBagSameItemsByConfigId = this.stock.getPartBagSameItemsByConfigId;

  // ── Rows and filters ──

  readonly getOppoSuitCfg = getOppoSuitCfg;
  readonly filter_rule_suit = filter_rule_suit;
  readonly filter_rule_level = filter_rule_level;
  readonly part_filter = part_filter;
  readonly part_repository = part_repository;
  readonly part_bag = part_bag;
  readonly setStars = showRank;

  // ── Red dots ──

  readonly showBoosterArmorDot = this.dots.showBoosterArmorDot;
  readonly showArmorBagDot = this.dots.showArmorBagDot;
  readonly hasCanInsertByHid = this.dots.hasCanInsertByHid;
  readonly hasCanInsertByPart = this.dots.hasCanInsertByPart;
  readonly hasCanInsertBoosterArmor = this.dots.hasCanInsertBoosterArmor;
  readonly hasCanReplaceByHid = this.dots.hasCanReplaceByHid;
  readonly hasCanReplaceByPart = this.dots.hasCanReplaceByPart;
  readonly hasCanReplaceBoosterArmor = this.dots.hasCanReplaceBoosterArmor;
  readonly hasCanReplaceByPartSelect = this.dots.hasCanReplaceByPartSelect;
  readonly hasCanReplaceByPartIdSelect = this.dots.hasCanReplaceByPartIdSelect;
  readonly hasCanComposeByHid = this.dots.hasCanComposeByHid;
  readonly hasCanComposeByPart = this.dots.hasCanComposeByPart;
  readonly hasCanComposeBoosterArmorBag = this.dots.hasCanComposeBoosterArmorBag;
  readonly hasCanComposeBoosterArmorRole = this.dots.hasCanComposeBoosterArmorRole;
  readonly hasCanOneKeyComposeBoosterArmorBag = this.dots.hasCanOneKeyComposeBoosterArmorBag;

  // ── Requests ──

  readonly reqAllEquipPart = this.actions.reqAllEquipPart;
  /**
   * The members of PartActions are arrow functions, so they keep their own `this` when called
   * through the module or passed on as a button's handler.
   */
  readonly reqEquipPart = this.actions.reqEquipPart;
  readonly reqUnEquipPart = this.actions.reqUnEquipPart;
  readonly reqComposePart = this.actions.reqComposePart;
  readonly reqComposePartByRole = this.actions.reqComposePartByRole;
  readonly reqOneKeyInsert = this.actions.reqOneKeyInsert;
  readonly reqOneKeyCompose = this.actions.reqOneKeyCompose;

  // ── Screens ──

  /** Opens the page for a hero; 0 is the leader. */
  readonly showBoosterArmorView = async (hid: Id = 0): Promise<void> => {
    // The hero is stored before the page opens because the page's afterShow picks the first hero
    // if the stored id is 0. Setting it afterwards would draw the wrong hero first.
    this.setCurHid(hid);
    await m.common_tab.showETabViewByType(BOOSTER_ARMOR_CONST.type, BoosterArmorView._name);
    // Opening the tab does not guarantee that this page ends up on screen, so the role list is
    // touched only if it did.
    if (m.uiMgr.isShowing(BoosterArmorView)) m.common_tab.selectRoleByHid(hid);
  };

  readonly showArmorComposeView = this.showBoosterArmorView;
  readonly showArmorBagView = () => m.common_tab.showETabViewByType(BOOSTER_ARMOR_CONST.type, BoosterBagView._name);
  readonly showArmorCollection = () => m.uiMgr.showUI(BoosterArmorCollectionView);
  readonly showArmorSelect = () => m.uiMgr.showUI(BoosterPartSelectTip);
  readonly showArmorGetWay = () => m.uiMgr.showUI(BoosterPartGetWayTip);
  readonly showSuitTip = () => this.showPopup(PopupType.skill);
  /**
   * Opens the composition panel for whatever part is selected, so the config id must be set
   * beforehand.
   */
  readonly showComposeTip = () => this.showPopup(PopupType.compose);

  /** Shows the details of the selected part, with the buttons that the screen below allows. */
  async showPartTip(isFromSelectTip = false): Promise<void> {
    // Stored before the buttons are built, since partActions reads it to choose between equipping
    // the part and opening the select tip.
    this.setCurSelectState(isFromSelectTip);
    const panel = await (await m.tip_m.showDetail()).armorEquip();
    // The buttons are worked out after the awaits, so they follow the screens showing at that
    // moment and not those at the time of the tap.
    const buttons = this.partActions().map(
      ([label, run]): DetailButton => [
        label,
        () => {
          // The tip closes first, so that a popup or page opened by the action is not left with
          // the tip beside it. The result of the action is not awaited.
          m.tip_m.hideDetail();
          run();
        },
      ],
    );
    if (buttons.length > 0) panel?.comp_BtnArray(buttons);
  }

  /** Unused: the part's tip has its own button that lists where to get it. */
  showGainLinks(): void {
    const ways = m.funcOpen.cache.filterOpenViewIds(m.st.GetItemData(this.selection.configId)?.acquire);
    void m.common_popUp_m.showGainLinkUI(ways, () => {
      for (const view of [BoosterArmorView, BoosterArmorCollectionView, BoosterBagView]) m.uiMgr.hideUI(view);
    });
    m.tip_m.hideDetail();
  }

  /**
   * Chooses the buttons by the screen that is showing. The checks run in order and the first match
   * wins: the collection gives none even if another of these screens is showing too, then comes
   * the bag, then the hero's page.
   */
  private partActions(): (readonly [label: string, run: () => unknown])[] {
    const { uiMgr } = m;
    if (uiMgr.isShowing(BoosterArmorCollectionView)) return [];
    if (uiMgr.isShowing(BoosterBagView)) {
      // From the bag, the second button calls showBoosterArmorView without an argument, so the
      // hero goes back to 0 and the page selects the first one.
      return [
        ['合成', this.showComposeTip],
        ['镶嵌', this.showBoosterArmorView],
      ];
    }
    // The hero's page offers buttons only for a real part and only once the select tip is gone. An
    // empty slot has no part id, so it gets none.
    if (!uiMgr.isShowing(BoosterArmorView) || !this.selection.partId || uiMgr.isShowing(BoosterPartSelectTip))
      return [];
    // The replace button has two steps. For a part worn in the slot it opens the select tip; for a
    // part just picked there it sends the equip request.
    return [
      ['替换', this.selection.isFromSelectTip ? this.reqEquipPart : this.showArmorSelect],
      ['合成', this.reqComposePartByRole],
      ['卸下', this.reqUnEquipPart],
    ];
  }

  private async showPopup(type: PopupType): Promise<void> {
    // Must be set before the popup is shown or updated, because its onUpdateUI reads it to pick
    // the panel. A popup already on screen is redrawn in place and not opened again.
    this.popupType = type;
    if (m.uiMgr.isShowing(BoosterArmorPopup)) m.uiMgr.updateUI(BoosterArmorPopup);
    else await m.uiMgr.showUI(BoosterArmorPopup);
  }
}
