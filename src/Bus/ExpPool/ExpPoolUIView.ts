/*
 * Shows the experience pool with its liquid, the hero places with their level-up buttons, and the
 * ways to get more experience. Signals for the pool and the heroes lead to `drawPool` and
 * `drawHeroes`, and `drawRow` turns each `PoolRow` into a cell and binds the press to it. A press
 * opens the rank page or starts a `Hold` that requests one level after another. The ways are drawn
 * on showing and whenever another window calls `updateUI` for this page.
 */
import { type Button, NodeEvent, stage } from '#engine';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { Hold } from '#src/Bus/Common/Hold';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { wayLook } from '#src/Bus/Common/wayLook';
import { floatExperience } from '#src/Bus/Main/floatExperience';
import { poolShare } from '#src/Bus/Main/poolShare';
import { EquipPart } from '#src/config/itemKinds';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { managerOf, methodOf } from '#src/framework/app/managers';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf, showRecords } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { ExpPoolViewUI } from '#src/ui/scenes/exppool/ExpPoolViewUI';
import { addPage, systemIcon } from '#src/ui/tab/addPage';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { isTeamGrownUp, needsRank, type PoolRow, poolRows } from './poolRows';

/**
 * Enters the page in the map of views by name, the name that `updateUI` is called with elsewhere.
 */
declare global {
  interface Views {
    ExpPoolUIView: ExpPoolUIView;
  }
}

type RoleCell = CellOf<ExpPoolViewUI['role_list']>;

const PAGE = 'ExpPoolUIView';
const TITLE = '虚拟经验池';
/** Rows of `cfg_general`. */
const tunable = { ways: 27, placeConditions: 58 };
/**
 * This way is left out once every hero in the line-up wears a pet.
 */
const PET_WAY: ViewId = 390604;
const [ENOUGH, SHORT] = ['#62E643', '#E63232'];
/** Position of the liquid in an empty and in a full pool. */
const [EMPTY, FULL] = [360, -20];

const { createRole, frame, headicon } = ResConfig.engineUIRes.atlas;
const { exppool, exppool1 } = ResConfig.engineUIRes.font;

/** The experience pool, which collects experience from fights and idle time for levelling heroes. */
export class ExpPoolUIView extends UIPanel<ExpPoolViewUI> {
  static readonly _name = PAGE;
  static readonly ress = [...ExpPoolViewUI.ress, createRole, frame, headicon, exppool, exppool1];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private readonly hold = new Hold();
  private conditions: readonly string[] = [];
  /**
   * The amount drawn last. The next drawing floats the difference to it, so it must be updated
   * after that comparison.
   */
  private shownExp = 0;
  /**
   * Set on showing and cleared by the first drawing, so that experience gained while the page was
   * hidden does not float up as a single change.
   */
  private hasJustShown = false;

  override afterInit(): void {
    this.ui = new ExpPoolViewUI();
    addPage(PAGE, { title: TITLE, icon: systemIcon('jingyanchi'), coins: [] });
    // One text for each place to be unlocked, separated by semicolons. A missing row leaves the
    // list empty.
    this.conditions = m.st.generalCfgItem(tunable.placeConditions)?.remark?.split(';') ?? [];
    const { role_list, btnList } = this.ui;
    cellsOf(role_list, {
      draw: (cell, row: PoolRow) => this.drawRow(cell, row),
      buttons: { head: ({ hero }) => hero && this.openEquipment(hero.hid) },
    });
    cellsOf(btnList, {
      draw: (cell, view: Tables['cfg_uiview']) => {
        const { icon, name } = wayLook(view);
        cell.icon.skin = icon;
        cell.name.text = name;
      },
      tap: openWay,
    });
    // These listeners are added once and stay while the page is hidden, which is why both drawing
    // methods check `isShow` first.
    m.YMain.poolExpChange.add(this.drawPool, this);
    m.role_m.roleDataChange.add(this.drawHeroes, this);
    // The highest hero level decides how much the pool holds.
    m.role_m.roleDataChange.add(this.drawPool, this);
  }

  override onLanguage(): void {
    this.ui.exp_dec.text = m.st.getLanguage(LanguageId.EXP_POOL_DEC);
  }

  override afterShow(): void {
    this.hasJustShown = true;
    void m.common_tab.showETabViewByType(PAGE, PAGE);
    m.ueMgr.show(UEConst.UE_EXPPOOL1, this.ui.effect_box, { x: 104, y: 530 });
    this.drawPool();
    this.drawHeroes();
    this.drawWays();
  }

  override afterHide(): void {
    // Ends a hold that is still running, so that no levels are requested from a hidden page.
    this.hold.release();
    m.ueMgr.hide(UEConst.UE_EXPPOOL1, this.ui.effect_box);
  }

  /**
   * The pet popup asks for this after equipping, since the last pet removes an entry from the
   * ways.
   */
  override onUpdateUI(): void {
    this.drawWays();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  // ── The pool ──

  private drawPool(): void {
    if (!this.isShow() || m.role_m.getRolesNum() === 0) return;
    // The colour of each cost depends on the pool, so the rows are drawn again although their data
    // is the same.
    this.ui.role_list.refresh();
    const { expPool } = m.YMain;
    const most = m.YMain.getExpPoolMax();
    const { cur_and_total, exp_percent, exp_hint, effect_box, tipsBox } = this.ui;
    const share = expPool / most;
    // A pool without a limit has an infinite maximum. The filter then leaves only the current
    // amount, without a slash.
    const amounts = [expPool, most].filter(Number.isFinite);
    cur_and_total.text = amounts.map((amount) => FormatUtil.numTranfer(amount, 1)).join('/');
    exp_percent.text = poolShare(expPool, 1);
    exp_hint.visible = Number.isFinite(most);
    // The share is clamped because the pool can hold more than its maximum. 500 of 1000 gives 360
    // - 380 * 0.5 = 170, and 1200 of 1000 stays at -20. An infinite maximum gives a share of 0, so
    // the liquid stays at 360.
    effect_box.y = EMPTY + (FULL - EMPTY) * Math.min(1, Math.max(0, share));
    if (!this.hasJustShown) floatExperience(expPool - this.shownExp, tipsBox);
    this.hasJustShown = false;
    this.shownExp = expPool;
  }

  // ── Heroes ──

  private drawHeroes(): void {
    if (this.isShow() && m.role_m.getRolesNum() > 0)
      showRecords(this.ui.role_list, ['heroBox', 'name', 'lock', 'need_exp'], poolRows(this.conditions));
  }

  private drawRow(cell: RoleCell, row: PoolRow): void {
    const { hero, cost, isGrownUp, isHeldBack } = row;
    // Visibility is set in both directions, because the same cell may have shown a hero before and
    // an empty place now, or the reverse.
    for (const node of [cell.name_bg, cell.heroBox]) node.visible = hero !== undefined;
    cell.btn.visible = hero !== undefined && !isGrownUp;
    cell.lock.visible = !hero;
    cell.need_exp.color = hero && cost <= m.YMain.expPool ? ENOUGH : SHORT;
    const button = cell.btn;
    if (!hero) return;
    button.label = needsRank(row) ? '前往进阶' : '升 级';
    button.enabled = !isHeldBack;
    // A cell is drawn many times. Without removing the earlier handler, one press would run once
    // for each drawing, partly with outdated rows.
    button.offAllCaller(this);
    button.on(NodeEvent.DOWN, this, this.press, [button, row]);
  }

  private openEquipment(hid: NonNullable<PoolRow['hero']>['hid']): void {
    this.onHide();
    void m.equip_m.showEquipUIByJumpHid(hid);
  }

  /**
   * A row that needs a rank never starts a hold. For the others, each step looks the hero up by id
   * in the list's current rows, because `row` is from the time of the drawing and does not follow
   * later levels.
   */
  private press(button: Button, row: PoolRow): void {
    if (needsRank(row)) {
      if (isHeldByCopy()) return;
      this.onHide();
      m.military.showMilitaryView();
      return;
    }
    // The handler is bound only after `drawRow` has found a hero, so `hero` is present here.
    const { hid } = row.hero!;
    // The hero may reach its rank's level cap during the hold.
    const canGrow = (): boolean =>
      (this.ui.role_list.array as readonly PoolRow[]).some((now) => now.hero?.hid === hid && !needsRank(now));
    // Listens on the stage, since the finger may have left the button by the time it is lifted.
    stage.once(NodeEvent.UP, this.hold, this.hold.release);
    this.hold.begin(() => {
      // Checked before every step, because a level gained can disable the button, bring the hero
      // to its rank's limit or open a window on top. `again` is called only after a request, so
      // the first failed check ends the series.
      if (button.enabled && canGrow() && !m.uiMgr.isShowing('OpenWithIconView')) {
        void m.role_m.RoleUpateRank(hid);
        this.hold.again();
      } else button.getComponent(ButtonLongPress)?.buttonUp();
    });
  }

  // ── Experience sources ──

  private drawWays(): void {
    const rows = m.st.generalCfgItem(tunable.ways)?.value2 ?? [];
    // Rows that are not arrays and ids without a view vanish here, so each remaining entry can be
    // drawn and opened.
    const views = rows.flatMap((row) => (Array.isArray(row) ? (m.st.getUIViewItem(Number(row[0])) ?? []) : []));
    const { btnList, no_way } = this.ui;
    const allHavePets = m.role_m.getLineUp().every(({ h_id }) => m.equip_m.isWearByPart(h_id, EquipPart.Pet));
    const isGrownUp = isTeamGrownUp();
    // A fully grown team gets no ways at all. Otherwise only the pet entry depends on the heroes.
    const ways = isGrownUp ? [] : views.filter(({ id }) => id !== PET_WAY || !allHavePets);
    no_way.visible = isGrownUp || views.length === 0;
    no_way.text = isGrownUp ? '全体英雄已满级，不再需要经验' : '【当前无获取途径】';
    EngineUtil.resetListWidth(ways.length, btnList);
    btnList.array = ways;
  }
}

/**
 * The row itself names the manager and the method to call. Inside a dungeon or while the function
 * is locked nothing is opened, and a method that does not exist is skipped.
 */
function openWay({ id, module, openfunc }: Tables['cfg_uiview']): void {
  if (!isHeldByCopy() && m.funcOpen.isOpenOrExplain(id)) methodOf(managerOf(module), openfunc)?.();
}
