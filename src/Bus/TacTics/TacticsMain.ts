/*
 * Draws the tactics page and turns its taps into server requests or popups. The page keeps the
 * chosen type, not the tactic; `selected` looks the tactic up in the cache, and the drawing
 * methods work from it. An update of the page runs `upView`, which first settles the chosen type,
 * then redraws the list and the details and releases the upgrade button. Choosing another tactic
 * redraws without that release. `upSkill` also stores the row that `openSkill` uses later.
 */
import { type DisplayNode, NodeEvent, type NodePointerEvent, timer } from '#engine';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { Choice } from '#src/ui/choice';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TacticsMainUI } from '#src/ui/scenes/tactics/TacticsMainUI';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { FormationDrag } from './FormationDrag';
import { sortTactics } from './sortTactics';
import type { TacTicsInfo } from './TacTicsInfo';
import { TacticsChangeView } from './TacticsChangeView';
import { TacticsTip } from './TacticsTip';
import { type HeroBox, lockText, openMissing, openTacticSkill, showCost, showHeroAt } from './tacticLook';
import type { TacticsTypeCell } from './View/TacticsTypeCell';

declare global {
  interface Views {
    TacticsMain: TacticsMain;
  }
}

type AttrCell = CellOf<TacticsMainUI['list_attrs']>;
type CostCell = CellOf<TacticsMainUI['list_cost']>;

/** Column `break` of cfg_tactics. */
export const TacticsBreakEnum = { NO_BREAK: 0, BREAK: 1 } as const;

/**
 * How long the upgrade button stays disabled after a request, in milliseconds, unless a redraw
 * releases it sooner.
 */
const LOCKED_MS = 2000;
const COST_WIDTH = 200;
const SCREEN = 750;

/** Shows the selected tactic: its formation, its bonuses and its next level. */
export class TacticsMain extends UIPanel<TacticsMainUI> {
  static readonly _name = 'TacticsMain';
  static readonly ress = TacticsMainUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /** The type of the chosen tactic. */
  private readonly type = new Choice<number>();
  /** The row whose skill is displayed. */
  private skillRow: Tables['cfg_tactics'] | undefined;
  /**
   * Set in `afterInit`. With `declare` no field is emitted, so class field initialization cannot
   * put undefined in its place.
   */
  declare private drag: FormationDrag;

  override afterInit(): void {
    this.ui = new TacticsMainUI();
    const { ui } = this;
    cellsOf(ui.list_tactics, {
      draw: ({ node }, info: TacTicsInfo) => node.update(info, true),
      tap: (info) => m.tacTics.selectType(info),
      key: ({ cfg_tac }) => cfg_tac.type,
    });
    // Keeps a click inside the list from bubbling to the page, whose own tap handler closes the
    // list.
    ui.list_tactics.on(NodeEvent.CLICK, this, (event: NodePointerEvent) => event.stopPropagation());
    cellsOf(ui.list_attrs, { draw: (cell, attribute: Pair) => this.drawAttribute(cell, attribute) });
    cellsOf(ui.list_cost, { draw: drawCost, tap: ([item]: Pair) => void GameUtil.openItemsTip(item) });
    this.drag = new FormationDrag({
      boxes: this.boxes,
      image: ui.box_posDrag,
      // Reads `selected` when called, so the drag follows a change of tactic.
      heroAt: (position) => this.selected?.posInfo(position),
      draw: (box, { hero_id }) => showHeroAt(box, hero_id),
      swap: (from, to) => this.selected && m.tacTics.proxy.changePosReq(this.selected.tacticsId, from, to),
    });
    this.wireTaps();
  }

  override afterShow(): void {
    const { txt_tacticsHead1, txt_tacticsHead2, txt_locationHead, txt_rule } = this.ui;
    txt_tacticsHead1.text = txt_tacticsHead2.text = text(LanguageId.TACTICS_TACTICS_MAIN_SELECT);
    txt_locationHead.text = '';
    txt_rule.text = text(LanguageId.TACTICS_RULE_HEAD);
    this.whileShown(m.bag_m.item_num_change, this.upCost);
    // Drops the choice of the last visit, so that `upView` can propose the active tactic again.
    this.type.reset();
    this.showTypeList(false);
    this.upView();
  }

  override afterHide(): void {
    this.drag.stop();
    for (const popup of [TacticsChangeView, TacticsTip]) m.uiMgr.hideUI(popup);
  }

  override onUpdateUI(): void {
    this.upView();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  /**
   * Switches the page to a tactic and, if it is unlocked and not yet active, asks the server to
   * make it so. The redraw does not wait for the reply.
   */
  selectType(info: TacTicsInfo): void {
    this.type.choose(info.cfg_tac.type);
    if (info.info_tac && !m.tacTics.cache.isAct(info.cfg_tac.type)) m.tacTics.proxy.actReq(info.tacticsId);
    this.showTypeList(false);
    this.upTacticsList();
    this.upOther();
  }

  showTypeList(open: boolean): void {
    const { box_detail, box_nonDetail, list_tactics } = this.ui;
    box_detail.visible = open;
    box_nonDetail.visible = !open;
    list_tactics.scrollTo(0);
  }

  /**
   * Looked up on each read, so records replaced in the cache are picked up. Undefined until a type
   * is chosen.
   */
  private get selected(): TacTicsInfo | undefined {
    return this.type.key === undefined ? undefined : m.tacTics.cache.getTacticsByType(this.type.key);
  }

  private get boxes(): readonly HeroBox[] {
    const { box_pos1, box_pos2, box_pos3, box_pos4, box_pos5 } = this.ui;
    return [box_pos1, box_pos2, box_pos3, box_pos4, box_pos5];
  }

  private wireTaps(): void {
    const { ui } = this;
    // Positions count from 1, so the first box opens position 1. A tap on a box is dropped when
    // `takeMark` reports that a drag has just ended.
    const taps: readonly (readonly [DisplayNode, () => unknown])[] = [
      [ui, () => this.showTypeList(false)],
      [ui.btn_upgrade, () => this.onUpgradeClick()],
      [ui.info_btn, () => showRules(LanguageId.TACTICS, LanguageId.TACTICS_LV_RULE)],
      [ui.img_location, () => this.openPositions()],
      [ui.img_skill, () => this.openSkill()],
      ...this.boxes.map((box, index) => [box, () => !this.drag.takeMark() && this.openPositions(index + 1)] as const),
    ];
    for (const [node, run] of taps) EngineUtil.bindClickEvent(node, run);
  }

  private openPositions(position?: number): void {
    if (this.selected) void m.uiMgr.showAndUpdateUI(TacticsChangeView, { info: this.selected, position });
  }

  // ── Drawing ──

  private upView(): void {
    const { cache } = m.tacTics;
    const tactics = cache.getAllType();
    // The active tactic is proposed, or the first in the cache's order if none is active.
    const proposal = cache.tacAct ?? tactics[0];
    this.type.keep(
      tactics.map(({ cfg_tac }) => cfg_tac.type),
      proposal?.cfg_tac.type,
    );
    this.upTacticsList();
    this.upOther();
    this.unlockButton();
  }

  private upTacticsList(): void {
    if (!this.selected) return;
    const tactics = m.tacTics.cache.getAllType();
    // Sorts in place: the same array is copied into the list afterwards.
    sortTactics(tactics, this.selected);
    this.ui.list_tactics.array = [...tactics];
    (this.ui.ui_type as TacticsTypeCell).update(this.selected);
  }

  private upOther(): void {
    if (!this.selected) return;
    this.boxes.forEach((box, index) => {
      showHeroAt(box, this.selected?.posInfo(index + 1)?.hero_id);
    });
    this.upLv(this.selected);
    this.ui.list_attrs.array = this.selected.tacticsCfg.attribute_all ?? [];
    this.upSkill(this.selected);
    this.upCost();
    this.upBtn(this.selected);
  }

  private upLv({ info_tac, tacticsCfg: { lv }, target }: TacTicsInfo): void {
    const { lv_pre, lv_next, img_lvUpgrade, txt_midLv } = this.ui;
    // A locked tactic has its first level as target, which is no upgrade, so it is left out here.
    // At level 1 of 3 the labels read LV 1 and LV 2; at level 3 the middle one says that the level
    // is full.
    const next = info_tac ? target : undefined;
    lv_pre.text = next ? `LV ${lv}` : '';
    lv_next.text = next ? `LV ${next.lv}` : '';
    img_lvUpgrade.visible = next !== undefined;
    const full = `LV ${lv}${text(LanguageId.TACTICS_FULL)}`;
    txt_midLv.text = info_tac ? (next ? '' : full) : text(LanguageId.TACTICS_LOCK);
  }

  /** Draws an attribute's current bonus and the increase at the next level. */
  private drawAttribute(cell: AttrCell, [id, value]: Pair): void {
    const { target } = this.selected ?? {};
    // While the target is level 1 the tactic is locked and grants nothing yet. With 10 at level 1
    // and 20 at level 2, a locked tactic shows +0 and a gain of 10, and level 1 shows +10 and a
    // gain of 10.
    const base = target?.lv === 1 ? 0 : value;
    // Without a next level, or if that level lacks the attribute, `coming` falls back to `base`
    // and the gain is 0.
    const [, coming = base] = target?.attribute_all?.find(([one]) => one === id) ?? [];
    const gain = coming - base;
    const name = m.st.getAttrDataById(id)?.display_name ?? '';
    cell.name.text = text(LanguageId.COM_ALLROLE, `${name}+${base}`);
    cell.num.text = gain ? String(gain) : '';
    cell.img_arr.visible = gain !== 0;
  }

  private upSkill({ tacticsId, tacticsCfg }: TacTicsInfo): void {
    const row = m.tacTics.cache.getSkillTactics(tacticsId);
    this.skillRow = row;
    const { img_skillIcon, img_skillLock } = this.ui;
    const isAhead = row !== undefined && tacticsCfg.lv < row.lv;
    img_skillIcon.visible = row !== undefined;
    img_skillIcon.skin = m.st.getSkillSkin(row?.all_skill?.[0] ?? 0) ?? '';
    img_skillIcon.gray = img_skillLock.visible = isAhead;
  }

  /**
   * An arrow property, so it keeps `this` when `whileShown` calls it on a change of item counts.
   */
  private readonly upCost = (): void => {
    const { list_cost } = this.ui;
    const { stuff = [] } = this.selected?.target ?? {};
    list_cost.visible = stuff.length > 0;
    list_cost.repeatX = stuff.length;
    // Two costs take 400 of 750, which leaves 175 on each side.
    list_cost.x = (SCREEN - COST_WIDTH * stuff.length) / 2;
    list_cost.array = stuff;
  };

  private upBtn({ info_tac, target, cfg_tac }: TacTicsInfo): void {
    const { btn_upgrade, img_UpgradeDot } = this.ui;
    const { TACTICS_SKILL_NO_ACT, TACTICS_UPGRADE, TACTICS_UPGRADE2, TACTICS_LV_FULL } = LanguageId;
    const next = target?.break === TacticsBreakEnum.BREAK ? TACTICS_UPGRADE2 : TACTICS_UPGRADE;
    btn_upgrade.label = text(info_tac ? (target ? next : TACTICS_LV_FULL) : TACTICS_SKILL_NO_ACT);
    // Gray but still tappable: a tap at the full level shows a toast.
    btn_upgrade.gray = !target;
    img_UpgradeDot.visible = m.tacTics.cache.getTacticsRedState(cfg_tac.type);
  }

  // ── Taps ──

  private openSkill(): void {
    const { skillRow, selected } = this;
    if (!skillRow || !selected) return;
    const descParams = [skillRow.all_skill_lv, 0];
    // A skill not reached yet is shown with its lock text and without a following one.
    if (selected.tacticsCfg.lv < skillRow.lv) {
      openTacticSkill(skillRow, { descParams, lockState: lockText(skillRow) });
      return;
    }
    const next = m.tacTics.cache.getSkillTacticsNext(skillRow);
    const coming = next && {
      nextSkillId: next.all_skill?.[0],
      descParamsNext: [next.all_skill_lv, 0],
      nextSkillLockState: lockText(next),
    };
    openTacticSkill(skillRow, { descParams, ...coming });
  }

  private onUpgradeClick(): void {
    const { selected } = this;
    if (!selected) return;
    const { target, tacticsId, tacticsCfg } = selected;
    if (!target) {
      Toast.Show(text(LanguageId.TACTICS_LV_FULL));
    } else if (target.break === TacticsBreakEnum.BREAK) {
      // The popup checks the materials itself when the player confirms.
      void m.uiMgr.showAndUpdateUI(TacticsTip, { row: target, current: tacticsCfg });
    } else if (m.tacTics.cache.getStuffItemIsEnoughByItem(target)) {
      // An unlock sends 0 as the old id; the step from 101 to 102 sends both.
      m.tacTics.proxy.upgradeReq(target.lv === 1 ? 0 : tacticsId, target.id);
      this.ui.btn_upgrade.enabled = false;
      timer.once(LOCKED_MS, this, this.unlockButton);
    } else openMissing(target.stuff);
  }

  private unlockButton(): void {
    // A timer left from an earlier tap would otherwise release the button too early after the next
    // one.
    timer.clear(this, this.unlockButton);
    this.ui.btn_upgrade.enabled = true;
  }
}

function drawCost(cell: CostCell, cost: Pair): void {
  showCost(cost, cell.cost_icon, cell.cost_num);
}
