/*
 * Runs the flow shared by the outfit pages: a hero strip, a list of outfits, the details of the
 * selected one and its look on the model. Showing the page fills the strip; picking a hero then
 * goes through pickHero, load and choose. A subclass supplies the rules and stores the selection
 * in onChoose, and chosenId reads it back. Cells, details and model depend on that id and on the
 * current hero in `m.fashion_m`, so both must be set before drawing. onUpdateUI repeats the load
 * with the same id to pick up changed data.
 */
import { type Box, type DisplayNode, type Image, type Label, NodeEvent, type View } from '#engine';
import { text } from '#src/Bus/Common/text';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellList, CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { FASHION_POPUP, type FashionPopupType } from './fashionConst';
import type { OutfitRow, Outfits, Owned } from './Outfits';
import {
  bindCosts,
  type CostList,
  drawSkill,
  frameOf,
  type SkillCell,
  type SkillLook,
  showSkillTip,
} from './outfitCells';
import { rowsOf } from './tableRows';

const { common1, common2, headicon, Fashion } = ResConfig.engineUIRes.atlas;
export const outfitFiles = [
  'uiRes/imgs/img_equip_bg.png',
  'res/atlas/uiRes/popup.atlas',
  common1,
  common2,
  headicon,
  Fashion,
];

/** Position of the hero strip, below the window's title bar. */
const STRIP = { centerX: 0, top: 104 };
/** Width of five cells. */
const PAGE = 600;
const ARROW = { on: 'uiRes/common2/ty_btn_arrow_01.png', off: 'uiRes/common2/ty_btn_arrow_02.png' };
/** The speed attribute, which is only listed if it has the same display name as attack. */
const SPEED = 11022;

interface OutfitCell {
  readonly name: Label;
  readonly itemIcon: Image;
  readonly itemQuality: Image;
  readonly lock: DisplayNode;
  readonly slotSort: DisplayNode;
  readonly itemRedDot: DisplayNode;
}

type OutfitPageUI = View & {
  readonly main_box: Box;
  readonly hero_show_box: Box;
  readonly childBoxList: CellList<OutfitCell>;
  readonly selectFrame: Image;
  readonly leftArrow: Image;
  readonly rightArrow: Image;
  readonly lab_level: Label;
  readonly list_skill: CellList<SkillCell>;
  readonly costList: CostList;
  readonly attrBtn: DisplayNode;
  readonly btn_upgrade: Box;
  readonly activeBtn: Box;
  readonly saveBtn: DisplayNode;
  readonly activeRedDot: Image;
  readonly upgradeRedDot: Image;
  readonly r_attack: Label;
  readonly r_life: Label;
  readonly r_defense: Label;
};

/** An outfit in the list, with the hero's record of it if owned. */
export interface Entry<Row extends OutfitRow> {
  readonly cfg: Row;
  /**
   * Undefined marks an outfit that is not owned; locks, grey icons and buttons follow from it.
   */
  readonly data: Owned | undefined;
}

/** The differences between the two pages. */
export interface PageRules<Row extends OutfitRow> {
  readonly outfits: Outfits<Row>;
  readonly table: 'cfg_fashion' | 'cfg_footEffect';
  /** Language ids of "{0}级" and of the "not owned yet" message. */
  readonly levelText: number;
  readonly lockedText: number;
  /** Names of the attributes that the page shows: attack, life, defence. */
  readonly attributeNames: readonly [attack: number, life: number, defence: number];
  /**
   * Popup types opened by the attribute button and, for an owned outfit, by the upgrade button.
   */
  readonly totals: FashionPopupType;
  readonly upgrade: FashionPopupType;
  readonly hasRedDot: (hid: Id) => boolean;
  /**
   * Id of the outfit that the hero wears, as opposed to the one selected on the page.
   */
  readonly wornId: (hid: Id) => number | undefined;
  readonly activate: () => unknown;
  readonly save: () => unknown;
}

/** Base page that shows one kind of outfit on a hero. The selection is kept in `fashion_m`. */
export abstract class OutfitPage<Row extends OutfitRow, UI extends OutfitPageUI> extends UIPanel<UI> {
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  protected abstract readonly rules: PageRules<Row>;
  /**
   * Empty until `load` finds the hero's record, and kept in display order, so an index into it is
   * also a cell index.
   */
  protected entries: readonly Entry<Row>[] = [];

  /** Id of the displayed outfit; 0 for none. */
  protected abstract get chosenId(): number;
  /** Called when another outfit is selected. */
  protected abstract onChoose(entry: Entry<Row>, index: number): void;
  /** Shows the outfit on the hero's model. */
  protected abstract showOnModel(): void;

  protected get display(): UID3ModelShowComp | undefined {
    return this.ui.hero_show_box.getComponent(UID3ModelShowComp);
  }
  /**
   * Looked up by id, since an outfit changes its position when it becomes owned.
   */
  protected get chosen(): Entry<Row> | undefined {
    return this.entries.find(({ cfg }) => cfg.id === this.chosenId);
  }

  /**
   * Binds the lists and buttons. Call it once from afterInit, after `ui` has been created.
   */
  protected wire(): void {
    const { childBoxList, list_skill, costList, attrBtn, btn_upgrade, activeBtn, saveBtn } = this.ui;
    cellsOf(childBoxList, {
      draw: (cell, entry: Entry<Row>) => this.drawOutfit(cell, entry),
      tap: (entry) => this.choose(entry.cfg.id),
    });
    cellsOf(list_skill, { draw: drawSkill, tap: showSkillTip });
    bindCosts(costList);
    EngineUtil.bindClickEvent(attrBtn, () => openPopup(this.rules.totals));
    EngineUtil.bindClickEvent(btn_upgrade, () => this.upgrade());
    EngineUtil.bindClickEvent(activeBtn, () => this.rules.activate());
    EngineUtil.bindClickEvent(saveBtn, () => this.rules.save());
    this.wireArrows();
  }

  override afterShow(): void {
    this.display?.show();
    void this.showHeroes();
  }

  override onHide(): void {
    if (this.isShow()) this.display?.hide();
    super.onHide();
  }

  /**
   * Keeps the selected outfit, even if activating it has just moved it up the list.
   */
  override onUpdateUI(): void {
    if (this.isShow()) this.load(this.chosenId);
  }

  // ── Heroes ──

  private async showHeroes(): Promise<void> {
    const heroes = m.role_m.getLineUpIds();
    // Keep a hero chosen earlier; otherwise start with the first of the line-up, if there is one.
    if (!m.fashion_m.getCurHid() && heroes[0]) m.fashion_m.setCurHid(heroes[0]);
    const pick = (hid: Id): void => this.pickHero(hid);
    // The strip has to be ready before a hero can be selected in it.
    await m.common_tab.showRoleListIn(this.ui.main_box, pick, this.rules.hasRedDot, null, STRIP);
    m.common_tab.selectRoleByHid(m.fashion_m.getCurHid());
  }

  private pickHero(hid: Id): void {
    m.equip_m.setCurShowHeroId(hid, m.role_m.getRoleIdByHid(hid) ?? 0);
    // Set both current heroes first, because the list, the details and the model read them instead
    // of taking the hero as a parameter.
    m.fashion_m.setCurHid(hid);
    this.load(this.firstOf(hid));
    // Show the model even if the hero's outfits are not known yet.
    this.showOnModel();
  }

  /** Returns the outfit to select when the player switches to a hero; 0 for the first in the list. */
  protected firstOf(hid: Id): number {
    // Stays on the same outfit across heroes so that they can be compared; the worn one is used
    // only if nothing is selected yet.
    return this.chosenId || (this.rules.wornId(hid) ?? 0);
  }

  // ── The list ──

  /** Lists owned outfits first. Does nothing if the hero's record has not arrived. */
  private load(id: number): void {
    const { outfits, table } = this.rules;
    const owned = outfits.ownedBy(m.fashion_m.getCurHid());
    // An empty record differs from a missing one: it passes, and the whole table is listed as not
    // owned.
    if (!owned) return;
    const entries = rowsOf(table).map(({ id: row }) => ({
      cfg: outfits.row(row)!,
      data: owned.find((entry) => entry.id === row),
    }));
    // Both filters keep the table order. With rows 1, 2, 3 and only 3 owned, the list becomes 3,
    // 1, 2.
    this.entries = [...entries.filter(({ data }) => data), ...entries.filter(({ data }) => !data)];
    this.choose(id);
  }

  protected choose(id: number): void {
    // An unknown id gives -1, which is raised to 0, so the first outfit is selected. With no
    // entries at all, nothing is drawn.
    const index = Math.max(
      0,
      this.entries.findIndex(({ cfg }) => cfg.id === id),
    );
    const entry = this.entries[index];
    if (!entry) return;
    // Must come first: it stores the id that `chosenId` returns, which the cells and the model use
    // below.
    this.onChoose(entry, index);
    this.ui.childBoxList.array = this.entries;
    this.showArrows();
    this.drawChosen(entry);
    this.showOnModel();
  }

  private drawOutfit(cell: CellOf<OutfitPageUI['childBoxList']>, { cfg, data }: Entry<Row>): void {
    const { selectFrame } = this.ui;
    const { outfits, wornId } = this.rules;
    const hid = m.fashion_m.getCurHid();
    cell.name.text = cfg.name;
    cell.itemIcon.skin = cfg.icon;
    cell.itemQuality.skin = frameOf(cfg.activation_cost?.[0]?.[0]);
    cell.lock.visible = !data;
    cell.slotSort.visible = wornId(hid) === cfg.id;
    const hasRedDot = outfits.isActivatable(hid, cfg) || outfits.isUpgradable(hid, cfg.id);
    // An outfit without an activation cost never shows a red dot, not even when it can be
    // upgraded.
    cell.itemRedDot.visible = Boolean(cfg.activation_cost) && hasRedDot;
    for (const picture of [cell.itemIcon, cell.itemQuality]) picture.gray = !data;
    // The page has a single select frame, which moves into the cell of the selected outfit. A cell
    // that still holds it while drawing another outfit has to let it go, or the wrong outfit would
    // look selected.
    if (cfg.id === this.chosenId) {
      selectFrame.visible = true;
      cell.node.addChildAt(selectFrame, 1);
    } else if (selectFrame.parent === cell.node) {
      selectFrame.removeSelf();
    }
  }

  // ── The selection ──

  private drawChosen({ cfg, data }: Entry<Row>): void {
    const { ui, rules } = this;
    const { outfits } = rules;
    const hid = m.fashion_m.getCurHid();
    const isOwned = data !== undefined;
    // Only the first cost is listed, which is also the only one that the activation check compares
    // with the bag.
    ui.costList.array = cfg.activation_cost?.slice(0, 1) ?? [];
    ui.costList.visible = !isOwned;
    ui.activeBtn.visible = !isOwned;
    ui.saveBtn.visible = isOwned;
    // At most one of these dots is visible: activating needs an outfit that is not owned, while
    // upgrading needs the level row of an owned one.
    ui.activeRedDot.visible = outfits.isActivatable(hid, cfg);
    ui.upgradeRedDot.visible = outfits.isUpgradable(hid, cfg.id);
    ui.lab_level.text = text(rules.levelText, data?.lvl ?? 0);
    // An outfit that is not owned previews its first level. For id 3 that is row 3001, while an
    // owned one at level 4 uses row 3004.
    const skills: readonly Pair[] = isOwned
      ? (outfits.levelRow(hid, cfg.id)?.skill ?? [])
      : outfits.firstSkills(cfg.id);
    ui.list_skill.array = skills.map(([id, lv]): SkillLook => ({ id, lv, skin: m.st.getSkillSkin(id) ?? '' }));
    ui.list_skill.gray = !isOwned;
    this.drawAttributes(outfits.attributesOf(hid, cfg.id));
  }

  /**
   * Matches attributes to the three labels by display name, not by id. Labels without a match keep
   * '0', which covers outfits that are not owned, as their attribute list is empty.
   */
  private drawAttributes(attributes: ReturnType<Outfits<Row>['attributesOf']>): void {
    const { r_attack, r_life, r_defense } = this.ui;
    const [attack, life, defence] = this.rules.attributeNames.map((id) => m.st.getLanguage(id));
    const labels = [r_attack, r_life, r_defense];
    for (const label of labels) label.text = '0';
    for (const { att_id, att_value } of attributes) {
      const row = m.st.getAttrDataById(att_id);
      if (!row || (att_id === SPEED && row.display_name !== attack)) continue;
      // An attribute with another name gives index -1 and so no label, and is skipped.
      const label = labels[[attack, life, defence].indexOf(row.display_name)];
      if (label) label.text = FormatUtil.returnValOfType(att_value, row.display_rule) ?? '';
    }
  }

  private upgrade(): void {
    // The button works for an outfit that is not owned too, but then only tells the player why
    // there is nothing to upgrade.
    if (this.chosen?.data) openPopup(this.rules.upgrade);
    else showRefusal(m.st.getLanguage(this.rules.lockedText));
  }

  // ── Arrows ──

  private wireArrows(): void {
    const { childBoxList, leftArrow, rightArrow } = this.ui;
    const bar = childBoxList.scrollBar;
    if (!bar) return;
    const scroll = (by: number): void => {
      // Stops at both ends: with a maximum of 1000, a step right from 800 gives 1400 and is cut to
      // 1000, and a step left from 400 ends at 0.
      if (bar.max > 0) bar.value = Math.min(Math.max(0, bar.value + by), bar.max);
    };
    EngineUtil.bindClickEvent(leftArrow, () => scroll(-PAGE));
    EngineUtil.bindClickEvent(rightArrow, () => scroll(PAGE));
    // Also covers scrolling that does not come from the arrows.
    bar.on(NodeEvent.CHANGE, this, () => this.showArrows());
  }

  private showArrows(): void {
    const { childBoxList, leftArrow, rightArrow } = this.ui;
    // Without a scroll bar both values are 0, so both arrows look disabled.
    const { value = 0, max = 0 } = childBoxList.scrollBar ?? {};
    leftArrow.skin = value <= 0 ? ARROW.off : ARROW.on;
    rightArrow.skin = value >= max ? ARROW.off : ARROW.on;
  }
}

/** Opens the popup, or redraws it with the new type if it is already open. */
export function openPopup(type: FashionPopupType): void {
  // Stored before the call, which passes only the popup's key and not the type.
  m.fashion_m.popupType = type;
  void m.uiMgr.showAndUpdateUI(FASHION_POPUP);
}

/** Adds the glow of a hero's genes to its model. */
export function addGeneEffect(display: UID3ModelShowComp | undefined, hid: Id): void {
  const effect = m.gene_m.getGeneInjectionEffectID(hid);
  if (effect) display?.showGeneEffect(effect);
}
