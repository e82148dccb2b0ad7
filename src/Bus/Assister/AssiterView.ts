/*
 * Shows the five line-up positions and the assist slots in six rows of five, and turns taps into
 * dialogs or requests. The line-up and slot lists hold plain numbers, and their cells look up the
 * hero when they are drawn, so onUpdateUI only has to assign the numbers again. The picker keeps
 * its own state between opening and confirming, and the module does the sending and calls
 * onUpdateUI once its data has changed.
 */
import { range } from 'es-toolkit';
import { set } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { showRules } from '#src/Bus/Common/showRules';
import type { TipsButton } from '#src/Bus/CommonTips/tipsTypes';
import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import { LanguageId } from '#src/config/LanguageId';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { AssisterViewUI } from '#src/ui/scenes/Assister/AssisterViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { EMPTY, LOCKED, offerUnlock, POSITIONS, SLOTS, spareHeroes } from './assistSlots';

declare global {
  interface Views {
    AssiterUIView: AssiterView;
  }
}

type HeadCell = CellOf<AssisterViewUI['list_default']>;

const LOCK = 'uiRes/headicon/ty_icon_lock.png';
const ADD = 'uiRes/headicon/icon_add.png';

/** The line-up above the assist slots, with a picker for the hero to load. */
export class AssiterView extends UIPanel<AssisterViewUI> {
  static readonly _name = 'AssiterUIView';
  static readonly ress = AssisterViewUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /** The slot that the picker fills, and the hero marked in it. */
  private pickedSlot = 0;
  /**
   * Undefined while no hero is marked; confirming then just closes the panel.
   */
  private picked: Id | undefined;

  override afterInit(): void {
    this.ui = new AssisterViewUI();
    const { ui } = this;
    cellsOf(ui.list_default, {
      draw: (cell, position: number) => drawHead(cell, m.role_m.getRoleByIndex(position), LOCK),
      // The empty button has no callback, since a line-up hero has no second action.
      tap: (position) => offerFight(position, m.role_m.getRoleByIndex(position), {}),
    });
    cellsOf(ui.list_assister, {
      draw: ({ layer, list_head }, row: number) => {
        layer.text = `第${row + 1}层`;
        cellsOf(list_head, { draw: drawSlot, tap: (slot) => this.tapSlot(slot) });
        // The cells receive slot numbers, not columns: row 1 gets 5 to 9. Drawing and tapping can
        // therefore use the value directly.
        list_head.array = range(row * POSITIONS, (row + 1) * POSITIONS);
      },
    });
    cellsOf(ui.list_pop_sel_roles, {
      draw: ({ head, name, chosen }, { h_id, role_id }: RoleRecord) => {
        head.skin = m.st.GetHeroHeadRes(role_id) ?? '';
        name.text = m.st.getProfessionName(role_id);
        chosen.visible = h_id === this.picked;
      },
      tap: ({ h_id }) => {
        this.picked = h_id;
        // The mark is worked out while a cell is drawn, so the cells must be drawn again to move
        // it.
        ui.list_pop_sel_roles.refresh();
      },
    });
    popUpOf(ui.pop_panel, () => this.closePicker());
    EngineUtil.bindClickEvent(ui.btn_pop_confirm, this.loadPicked, this);
    EngineUtil.bindClickEvent(ui.txt_notice, () => showRules(LanguageId.GENE_RULE, LanguageId.GUILD_ASSISTER_RULE));
  }

  override afterShow(): void {
    // Drops a choice left over from the last time the page was open.
    this.closePicker();
    this.onUpdateUI();
  }

  override onUpdateUI(): void {
    const { list_default, list_assister, txt_assister_num } = this.ui;
    list_default.array = range(POSITIONS);
    list_assister.array = range(SLOTS / POSITIONS);
    txt_assister_num.text = `助战人数 ${m.assister_m.assistHeroIds.length}/${SLOTS}`;
  }

  /**
   * The next slot to unlock is also LOCKED, so it has to be tested first or it would be refused
   * like those behind it. For a slot with a hero, the dialog's cancel button carries the second
   * action, taking the hero out.
   */
  private tapSlot(slot: number): void {
    const value = m.assister_m.getSlotInfo(slot);
    if (slot === unlockableSlot()) offerUnlock(slot);
    else if (value === LOCKED) showRefusal('当前不可解锁');
    else if (value === EMPTY) this.openPicker(slot);
    else offerFight(slot, m.role_m.getRoleById(value), { btnName: '卸下', cb: () => m.assister_m.sendUnload(slot) });
  }

  private openPicker(slot: number): void {
    const { pop_panel, list_pop_sel_roles, txt_pop_tip } = this.ui;
    // Spare heroes include those who already sit in a slot, and the server refuses to put a hero
    // into a second one.
    const free = spareHeroes().filter(({ h_id }) => !m.assister_m.isLoad(h_id));
    this.pickedSlot = slot;
    list_pop_sel_roles.array = free;
    txt_pop_tip.visible = free.length === 0;
    pop_panel.visible = true;
  }

  private closePicker(): void {
    this.picked = undefined;
    this.ui.pop_panel.visible = false;
  }

  private loadPicked(): void {
    // The hero is read before closePicker clears it. A second press on the button then finds
    // nothing picked and sends no request.
    if (this.picked) void m.assister_m.sendLoad(this.pickedSlot, this.picked);
    this.closePicker();
  }
}

/**
 * Slots are unlocked in order, so this is the first locked one. It is -1 when none is left, which
 * equals no slot.
 */
const unlockableSlot = (): number => m.assister_m.getSlotList().indexOf(LOCKED);

function drawHead(cell: HeadCell, hero: RoleRecord | undefined, sign: string): void {
  // An empty skin replaces the former picture when a cell is drawn again without a hero.
  cell.head.skin = (hero && m.st.GetHeroHeadRes(hero.role_id)) ?? '';
  set(cell.sign, { skin: sign, visible: !hero });
  cell.fighting.visible = hero !== undefined && m.assister_m.isFighter(hero.h_id);
}

function drawSlot(cell: HeadCell, slot: number): void {
  const value = m.assister_m.getSlotInfo(slot);
  // With slots 0 and 1 unlocked, slot 2 stays bright and those from 3 on are dimmed.
  const isOutOfReach = value === LOCKED && slot !== unlockableSlot();
  // ADD is passed for a filled slot too, but drawHead hides the sign as soon as there is a hero.
  drawHead(cell, m.role_m.getRoleById(value), value === LOCKED ? LOCK : ADD);
  set(cell.node, { gray: isOutOfReach, alpha: isOutOfReach ? 0.45 : 1 });
  // canUnlock looks at heroes and price but not at the order of slots, so those out of reach are
  // excluded here.
  cell.dot.visible = !isOutOfReach && m.assister_m.oneSlotRedDot(slot);
}

/** Asks whether a hero should fight at the position of a slot. `cancelBtn` is the other choice. */
function offerFight(slot: number, hero: RoleRecord | undefined, cancelBtn: TipsButton): void {
  if (!hero) return;
  // Once the fighters are known, a line-up hero counts as fighting unless a substitute stands in,
  // so the dialog opens for such a hero only during a substitution.
  if (m.assister_m.isFighter(hero.h_id)) {
    showRefusal('已上阵角色不可操作！');
    return;
  }
  void m.common_tips.showTipsDialog({
    content: RichTextUtil.convertHeroID(`选择对此角色的操作 <br> (${hero.role_id})`),
    sureBtn: { btnName: '出战', cb: () => m.assister_m.sendPlay(slot, hero.h_id) },
    cancelBtn,
  });
}
