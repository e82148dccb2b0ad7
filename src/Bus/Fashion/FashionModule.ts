/*
 * Holds the outfit selection and answers the questions of the pages and the popup about it. Once
 * the feature opens, records are loaded into `model`; the two `Outfits` objects read them back
 * through their `ownedBy` callbacks and combine them with the config tables. Most getters only
 * pass the selected hero and outfit on to these objects or to the dye functions. Changes go
 * through `FashionActions`, whose redraw makes the views ask again. The fields depend on each
 * other, so their order in the class matters.
 */
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import type { Id, Pt_Fashion, Pt_Fashion_list, Pt_Track, Pt_Track_list } from '#src/proto';
import { dyeAttributes, dyeSteps, dyesOf, hasDyeRedDot } from './dyes';
import { FashionActions } from './FashionActions';
import { FashionModel } from './FashionModel';
import { FashionPopup } from './FashionPopup';
import { FashionView } from './FashionView';
import { FootPrintView } from './FootPrintView';
import { FASHION_CONST, type FashionPopupType } from './fashionConst';
import { openFashionPage, openFootPrintPage, openWardrobePage, registerFashionWindow } from './fashionPages';
import { type AttributeEntry, type AttributeStep, attributeEntries, Outfits } from './Outfits';
import { rowsOf } from './tableRows';
import { WardrobeView } from './WardrobeView';

/**
 * Adds the module's key to the global `Modules` type; this has no effect at run time.
 */
declare global {
  interface Modules {
    fashion_m: FashionModule;
  }
}

/**
 * The outfits and footprints of the player's heroes. The pages and the popup share the selection kept here, and most
 * getters refer to it.
 */
@Injectable(moduleInjector)
export class FashionModule extends Module {
  static override readonly _name = 'fashion_m';

  readonly model = new FashionModel();
  /**
   * The callbacks look up tables and records only when called, so this object can be created
   * before any data has arrived. `ownedBy` renames `fid` to `id`, which gives fashions and
   * footprints the same shape. It returns undefined for a hero without a record, as opposed to an
   * empty list for one who owns nothing.
   */
  readonly fashions = new Outfits({
    prefix: '10',
    row: (id) => m.st.table.cfg_fashion.row(id),
    levelRow: (key) => m.st.table.cfg_fashionUpgrade.row(key),
    ownedBy: (hid) => this.getCurFashionDataByHid(hid)?.fashion_msg.map(({ fid, lvl }) => ({ id: fid, lvl })),
  });
  readonly footprints = new Outfits({
    prefix: '20',
    row: (id) => m.st.table.cfg_footEffect.row(id),
    levelRow: (key) => m.st.table.cfg_footLv.row(key),
    ownedBy: (hid) => this.getCurFootPrintDataByHid(hid)?.track_msg.map(({ tid, lvl }) => ({ id: tid, lvl })),
  });
  /**
   * Must come after the three fields it receives and before the action fields below, which copy
   * its members: class fields are initialised from top to bottom.
   */
  private readonly actions = new FashionActions(this.model, this.fashions, this.footprints);
  /**
   * The selected hero; 0 until `setCurHid` is called.
   */
  private hid: Id = 0;

  // ── The selection ──

  /** Ids of the displayed fashion and footprint; 0 for none. */
  curFid = 0;
  curTid = 0;
  /** Indices into the fashion page's list and into the fashion's dyes. */
  curFashionIndex = 0;
  /**
   * Must be changed together with `curColorId`. The popup takes the dye's name, cost and
   * attributes by index, while the unlock and save requests send the id; if the two differ, the
   * player unlocks another dye than the one shown.
   */
  curColorIndex = 0;
  curColorId = 0;
  /** The panel that the popup shows when it opens. */
  popupType: FashionPopupType | undefined;

  getCurHid(): Id {
    return this.hid;
  }
  /**
   * Changes the hero only. The selected fashion, footprint and dye keep their values until they
   * are set separately.
   */
  setCurHid(hid: Id): void {
    this.hid = hid;
  }

  // ── Opening ──

  override afterStart(): void {
    for (const view of [FashionView, WardrobeView, FootPrintView, FashionPopup]) m.uiMgr.registUI(view);
  }

  initModule(): void {
    // `onFuncOpen` is an ordinary method, so its `this` has to be passed along.
    whenOpen(FASHION_CONST.viewId, this.onFuncOpen, this);
  }

  onFuncOpen(): void {
    keepFresh(this.loadRecords, this);
    registerFashionWindow();
  }

  /**
   * Loads the fashions first and the footprints only if that succeeded. The redraw in between
   * shows the fashions without waiting for the second reply. If the first request fails, neither
   * the listener nor the footprints are set up in this run.
   */
  private async loadRecords(): Promise<void> {
    if (!(await this.model.reqAllHerosFashionInfo())) return;
    m.bag_m.item_num_change.add(this.updateCostAndRefreshRedDot, this);
    this.updateCostAndRefreshRedDot();
    if (await this.model.reqAllHerosFootPrintInfo()) this.updateCostAndRefreshRedDot();
  }

  /** Fetches the outfits of all heroes. Called when a hero joins. */
  getAllRoleInfo(): void {
    // Not awaited: the caller gets no sign of when the records have arrived or whether loading
    // failed.
    void this.loadRecords();
  }

  readonly showFashionView = openFashionPage;
  readonly showFootPrintView = openFootPrintPage;
  readonly showWardRobeView = openWardrobePage;

  // ── Records ──

  getCurFashionDataByHid(hid: Id): Pt_Fashion_list | undefined {
    // If the list has several records for a hero, the last one counts. No match gives undefined.
    return this.model.fashionIems.filter((record) => record.hid === hid).at(-1);
  }
  getCurFootPrintDataByHid(hid: Id): Pt_Track_list | undefined {
    return this.model.footPrintIems.filter((record) => record.hid === hid).at(-1);
  }
  /** Returns the fashion that a hero wears. */
  getFashion(hid: Id): Pt_Fashion | undefined {
    return this.model.getFashion(hid);
  }
  getFootPrint(hid: Id): Pt_Track | undefined {
    return this.model.getFootPrint(hid);
  }
  getUseFashionIndex(hid: Id): number {
    return this.model.getUseFashionIndex(hid);
  }

  // ── Red dots ──

  readonly showFashionDot = (): boolean => ofSomeHero(this.getRoleDotByHid);
  /** Covers fashions only; the footprint page has its own red dot. */
  readonly showWardRobeDot = (): boolean => ofSomeHero(this.getCurFashionCanActive);
  readonly showFootPrintDot = (): boolean => ofSomeHero(this.getFootPrintRoleDotByHid);

  /**
   * The tests by hero are arrow fields because `ofSomeHero` receives them as bare functions; as
   * ordinary methods they would lose `this`.
   */
  readonly getRoleDotByHid = (hid: Id): boolean => this.fashions.hasRedDot(hid) || hasDyeRedDot(hid);
  readonly getFootPrintRoleDotByHid = (hid: Id): boolean => this.footprints.hasRedDot(hid);
  readonly getCurFashionCanActive = (hid: Id): boolean => this.fashions.canActivate(hid);
  readonly getCurFootPrintCanActive = (hid: Id): boolean => this.footprints.canActivate(hid);
  /**
   * Unlike the tests above, the upgrade checks concern only the displayed outfit of the selected
   * hero.
   */
  getCurFashionCanUpgrade(): boolean {
    return this.fashions.isUpgradable(this.hid, this.curFid);
  }
  getCurFootPrintCanUpgrade(): boolean {
    return this.footprints.isUpgradable(this.hid, this.curTid);
  }

  // ── Actions ──

  readonly ActiveFashion = this.actions.ActiveFashion;
  readonly ActiveFootPrint = this.actions.ActiveFootPrint;
  readonly ActiveColor = this.actions.ActiveColor;
  readonly UpgradeFashion = this.actions.UpgradeFashion;
  readonly UpgradeFootPrint = this.actions.UpgradeFootPrint;
  readonly saveCurModelColor = this.actions.saveCurModelColor;
  readonly saveCurFootPrint = this.actions.saveCurFootPrint;
  /**
   * Also serves as the listener for item changes. It is an arrow function created in
   * `FashionActions`, so its `this` stays the actions object whatever context is passed with it.
   */
  readonly updateCostAndRefreshRedDot = this.actions.updateCostAndRefreshRedDot;

  // ── The displayed fashion. Getters return no data if the hero does not own it ──

  getRoleAllFashionAttr(): AttributeEntry[] {
    return this.fashions.allAttributes(this.hid);
  }
  /**
   * Without an argument it describes the displayed fashion; an id lets a caller ask about another
   * one of the same hero.
   */
  getRoleAttrByFashionId(fid = this.curFid): AttributeEntry[] {
    return this.fashions.attributesOf(this.hid, fid);
  }
  getCurSkillData() {
    return this.fashions.skills(this.hid, this.curFid);
  }
  getNextSkillData() {
    return this.fashions.nextSkills(this.hid, this.curFid);
  }
  getCurCfgData() {
    return this.fashions.level(this.hid, this.curFid);
  }
  getNextCfgData() {
    return this.fashions.nextLevel(this.hid, this.curFid);
  }
  getCurSkillCost() {
    return this.fashions.upgradeCost(this.hid, this.curFid);
  }
  getSkillAttrData() {
    return this.fashions.steps(this.hid, this.curFid);
  }

  // ── Its dyes ──

  getRoleAllColorAttr(): AttributeEntry[] {
    return dyeAttributes(this.hid);
  }
  getCurColorCost() {
    // A fashion without dyes, or an index past their end, costs nothing: the list is empty.
    return dyesOf(this.curFid)[this.curColorIndex]?.cost ?? [];
  }
  getColorAttrData(): AttributeStep[] | undefined {
    // The popup treats undefined like an empty list and greys out its unlock button.
    if (!this.fashions.owned(this.hid, this.curFid)) return undefined;
    return dyeSteps(this.hid, dyesOf(this.curFid)[this.curColorIndex]);
  }

  // ── The displayed footprint ──

  getRoleAllFootPrintAttr(): AttributeEntry[] {
    return this.footprints.allAttributes(this.hid);
  }
  getRoleAttrByFootPrintId(tid: number): AttributeEntry[] {
    return this.footprints.attributesOf(this.hid, tid);
  }
  getCurFootPrintSkillData() {
    return this.footprints.skills(this.hid, this.curTid);
  }
  getNextFootPrintSkillData() {
    return this.footprints.nextSkills(this.hid, this.curTid);
  }
  getCurFootPrintCfgData() {
    return this.footprints.level(this.hid, this.curTid);
  }
  getNextFootPrintCfgData() {
    return this.footprints.nextLevel(this.hid, this.curTid);
  }
  getCurFootPrintSkillCost() {
    return this.footprints.upgradeCost(this.hid, this.curTid);
  }
  getFootPrintSkillAttrData() {
    return this.footprints.steps(this.hid, this.curTid);
  }

  // ── The wardrobe ──

  /** Returns how many fashions and footprints the hero owns. */
  getCurRoleActivedFashionNum(): number {
    // A hero without records counts as 0. Three fashions and two footprints give 5, the number
    // that the wardrobe tiers are compared with.
    return (this.fashions.ownedBy(this.hid)?.length ?? 0) + (this.footprints.ownedBy(this.hid)?.length ?? 0);
  }
  /**
   * Counts the rows of both config tables, whichever hero they belong to.
   */
  getCurRoleAllFashionNum(): number {
    return rowsOf('cfg_fashion').length + rowsOf('cfg_footEffect').length;
  }
  /** Returns the bonus of the tier that the hero's collection has reached, if any. */
  getRoleAllWardrobeAttr(): AttributeEntry[] {
    const owned = this.getCurRoleActivedFashionNum();
    // Relies on `cfg_closet` being sorted by ascending `collect_number`, because the last tier
    // within reach is taken. With tiers at 2, 5 and 8 and 5 outfits owned, the first two pass and
    // the second is used. Bonuses of lower tiers are not added. Below the first tier the result is
    // empty.
    const tier = rowsOf('cfg_closet')
      .filter(({ collect_number }) => collect_number <= owned)
      .at(-1);
    return attributeEntries(tier?.collect_attributes ?? []);
  }
  /**
   * The bonus of the first tier, whether reached or not. The popup shows it in grey as long as no
   * tier is reached.
   */
  getInitWardrobeAttr(): AttributeEntry[] {
    return attributeEntries(rowsOf('cfg_closet')[0]?.collect_attributes ?? []);
  }
  getRoleHasWardrobeAttr(): boolean {
    const needed = rowsOf('cfg_closet')[0]?.collect_number;
    // An empty table leaves `needed` undefined and gives false, which is also what makes the
    // assertion after it hold. A requirement of 0 gives false too.
    return Boolean(needed) && this.getCurRoleActivedFashionNum() >= needed!;
  }
}

/**
 * Stops at the first hero in the line-up who passes; an empty line-up gives false. `some` also
 * passes an index and the array, so a test should take the hero id as its only parameter.
 */
const ofSomeHero = (test: (hid: Id) => boolean): boolean => m.role_m.getLineUpIds().some(test);
