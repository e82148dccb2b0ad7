/*
 * Strengthens the equipment slots of one hero. Choosing a hero or a slot, like an update of the
 * data, leads to `draw`, which refills the cells from `m.forge`, settles the selected part and
 * derives `forgeCondition` from that slot's level. An attempt reads this condition instead of
 * working it out again and sends the request. A success holds the page still for a moment, then
 * `showReached` moves on to the next slot. The selected hero and part are also written to
 * `m.forge_m`, where the popup finds them.
 */
import { Ease, NodeEvent, set, Tween, timer } from '#engine';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Id } from '#src/proto';
import type { RecordOf } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import { Choice } from '#src/ui/choice';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { ForgeViewUI } from '#src/ui/scenes/forge/ForgeViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { StrongReply } from './EquipStrongModule';
import { ForgeView, forgePictures, SLOTOFFSET } from './ForgeConst';
import { ForgeSlotCell } from './ForgeSlotCell';
import { groupOfPart, nextPart } from './nextSlot';
import { isStrongPart, strongRow } from './StrongParts';

declare global {
  interface Views {
    ForgeMain: ForgeMain;
  }
}

const { common2 } = ResConfig.engineUIRes.atlas;
const STRIP = { centerX: 0, top: 104 };
/** Pause between a success and the next attempt, so the player sees the result. */
const btnClickTime = 100;
const [GROW_MS, STAY_MS, FADE_MS] = [500, 1000, 500];

/** Layout of the attribute: before its next value, or alone in the middle of its plate. */
const beforeNext = { x: 165, width: 184, align: 'right', anchorY: 0 } as const;
const byItself = { x: 155, width: 440, align: 'center', anchorY: 0.5 } as const;

/** Part ids of the slots in each column. The two weapon slots are separate nodes. */
const columns = [
  [2, 3, 4, 5],
  [8, 9, 10, 11],
] as const;

const showTip = (id: number, ...values: readonly number[]): void =>
  D2TweenEffectUtil.showTipsDownToUp(text(id, ...values), 26);

/** Strengthens a hero's equipment slots, always choosing the lowest one next. */
export class ForgeMain extends UIPanel<ForgeViewUI> {
  static readonly _name = ForgeView.main;
  static readonly ress = [...ForgeViewUI.ress, ...forgePictures, common2];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /** Indexed by part minus `SLOTOFFSET`. The mecha has no slot. */
  private slots: readonly (ForgeSlotCell | undefined)[] = [];
  /**
   * Show the selected slot and the cost of its next level. Both are set in `afterInit` and emptied
   * together with the slots on each draw.
   */
  declare private chosen: ForgeSlotCell;
  declare private material: ForgeSlotCell;

  private hid: Id = 0;
  private readonly part = new Choice<number>();
  /** The part group from which the next slot is preferably chosen. */
  private selectedType = -1;
  /**
   * Whether materials are lacking, and the hero level required. Undefined without a piece or a
   * next level, which makes an attempt do nothing.
   */
  private forgeCondition: ReturnType<ForgeSlotCell['viewMaterial']>;
  /**
   * True from a success until `showReached` runs. Meanwhile data updates do not redraw the page,
   * and taps on slots and further attempts are ignored.
   */
  private isShowingSuccess = false;

  override afterInit(): void {
    this.ui = new ForgeViewUI();
    const { _equip_left, _equip_right, _slot4, _slot9, _selet, _material } = this.ui;
    const [left, right] = [_equip_left, _equip_right].map((list, side) => {
      list.array = columns[side]!.map((part): RecordOf<typeof list> => ({ hint: `uiRes/equips/place_${part}.png` }));
      return columns[side]!.map((_, index) => new ForgeSlotCell(list.getCell(index)!));
    });
    // Indexes 0 to 3 are parts 2 to 5, index 4 is part 6, the gap at 5 is part 7, indexes 6 to 9
    // are parts 8 to 11, and index 10 is part 12. The order matters, because a cell is found by
    // subtraction alone.
    this.slots = [...left!, new ForgeSlotCell(_slot4), undefined, ...right!, new ForgeSlotCell(_slot9)];
    for (const [index, slot] of this.slots.entries()) {
      slot?.node.on(NodeEvent.CLICK, this, () => this.tapSlot(index + SLOTOFFSET));
    }
    this.chosen = new ForgeSlotCell(_selet);
    this.material = new ForgeSlotCell(_material);
    this.bindControls();
  }

  private bindControls(): void {
    const { _selet, _material, btn_append, rule_tips, _notice } = this.ui;
    EngineUtil.bindClickEvent(_selet, () => void this.showPiece());
    // The id is read at the time of the click, as the material changes with the selected slot.
    EngineUtil.bindClickEvent(_material, () => void GameUtil.openItemsTip(this.material.itemId));
    EngineUtil.bindClickEvent(btn_append, () => m.forge_m.showForAddPopView());
    btn_append.visible = !m.env.isBanshu;
    const explain = (): void => showRules(LanguageId.FORGE_RULE, LanguageId.FORGE_RULE_DES_1);
    for (const node of [rule_tips, _notice]) EngineUtil.bindClickEvent(node, explain);
    // A hold goes on with the hero's next slot.
    this.press?.holdTo(
      () => this.handler_Strong(),
      () => this.hid,
    );
  }

  override onLanguage(): void {
    const { _notice, _strong, btn_strong, btn_append } = this.ui;
    _notice.text = m.st.getLanguage(LanguageId.EQU_STRONGRULE);
    _strong.text = m.st.getLanguage(LanguageId.EQU_STRONGATT);
    btn_strong.label = m.st.getLanguage(LanguageId.COM_STRONG);
    btn_append.label = m.st.getLanguage(LanguageId.EQU_STRONGADD);
  }

  override afterShow(): void {
    this.part.reset();
    // The strip of heroes takes a moment when it is first shown.
    this.refreshView(this.hid);
    void this.showHeads();
  }

  private async showHeads(): Promise<void> {
    const { common_tab, forge } = m;
    // `refreshView` is handed over as a bare function, so it has to stay an arrow property that
    // keeps its `this`. Selecting a hero by red dot waits until this call has finished.
    await common_tab.showRoleListIn(this.ui.main_box, this.refreshView, forge.displayRedDot, null, STRIP);
    common_tab.selectRoleByDot();
  }

  override onUpdateUI(): void {
    // An update skipped here is not lost, since `showReached` ends with a full redraw.
    if (!this.isShowingSuccess) this.draw();
  }

  override afterHide(): void {
    this.press?.buttonUp();
    // This drops a pending `showReached`, which would have reset the flag. If the flag stayed
    // true, the page would ignore taps and attempts when shown again.
    timer.clearAll(this);
    this.isShowingSuccess = false;
    this.selectedType = 0;
    m.ueMgr.hide(UEConst.UE_FORGE_MAIN_LEVEL_UP, this.ui.box_ue);
  }

  private get press(): ButtonLongPress | undefined {
    return this.ui.btn_strong.getComponent(ButtonLongPress);
  }

  private cellOf(part: number): ForgeSlotCell | undefined {
    return this.slots[part - SLOTOFFSET];
  }

  private async showPiece(): Promise<void> {
    if (this.chosen.itemId) await (await m.tip_m.showDetail()).equip(this.chosen.itemId, this.hid);
  }

  // ── The hero ──

  private readonly refreshView = (hid?: Id): void => {
    // Without an id, as on the first opening, the first hero is taken. If there is none, the id
    // becomes 0 and the slots stay empty.
    const hero = hid ? m.role_m.getRoleById(hid) : m.role_m.getRoleByIndex(0);
    this.hid = hero?.h_id ?? 0;
    // The popup reads this id when it adds up the hero's bonuses.
    m.forge_m.curHid = this.hid;
    this.draw();
  };

  private draw(): void {
    // The cells must be filled first, because `nextPart` is evaluated below on each draw and reads
    // their items and levels.
    const parts = this.drawSlots();
    // Has to come before the slot is shown: it makes the button and the notice visible again, and
    // `refreshAttribute` then hides them at the highest level.
    this.showWhether(parts.length > 0);
    const part = this.part.keep(parts, this.nextPart, this.hid);
    if (part === undefined) this.refreshAttribute();
    else this.showSlot(part);
  }

  /** Returns the parts that hold a piece. */
  private drawSlots(): readonly number[] {
    // `updateSlot` and `updateLevel` leave a cell as it is when they find no data, so without the
    // reset a piece of the previous hero could remain.
    for (const cell of [...this.slots, this.chosen, this.material]) cell?.reset();
    const info = m.forge.oneRoleForgeInfo(this.hid);
    const pieces = (info?.equip_list ?? []).filter(({ item_id, pos }) => item_id && isStrongPart(pos));
    for (const { item_id, pos } of pieces) {
      const cell = this.cellOf(pos);
      cell?.updateSlot(item_id);
      cell?.updateLevel(m.forge.getStrongId(this.hid, m.st.getEquipItem(item_id)));
    }
    // Levels recorded for the slots replace those found through the pieces. An empty slot shows no
    // level, since `updateLevel` ignores a cell without an item.
    for (const { pos, strong_id } of info?.pos_strong ?? []) this.cellOf(pos)?.updateLevel(strong_id);
    for (const part of m.forge.parts) {
      const cell = this.cellOf(part);
      if (cell) cell.displayRedDot = this.canStrengthen(part);
    }
    return pieces.map(({ pos }) => pos);
  }

  private showWhether(hasPieces: boolean): void {
    const { btn_strong, _arrow, _notice, _strong, txt_max } = this.ui;
    // Another hero's slot may have been at its maximum level.
    for (const node of [btn_strong, _notice]) node.visible = true;
    txt_max.visible = false;
    btn_strong.enabled = hasPieces;
    _arrow.visible = hasPieces;
    _strong.visible = hasPieces;
    this.material.visible = hasPieces;
    this.chosen.visible = hasPieces;
    childrenOf(btn_strong)._reddot.visible = false;
  }

  // ── Places ──

  private readonly canStrengthen = (part: number): boolean =>
    m.forge.roleSelectSlot(this.hid)?.redState.get(part) ?? false;

  /** The slot that the page proposes. */
  private get nextPart(): number | undefined {
    // Calls the imported function, not this getter. It searches the group of the last selected
    // slot before the other parts.
    const lowest = (allows: (part: number) => boolean) =>
      nextPart((part) => this.cellOf(part), this.selectedType, allows);
    // A slot that can be strengthened now wins over a lower one that cannot. Of two slots at
    // levels 1 and 3, the one at 3 is proposed if the other lacks its red dot.
    return lowest(this.canStrengthen) ?? lowest(() => true);
  }

  private tapSlot(part: number): void {
    if (part === this.part.key || this.isShowingSuccess) return;
    if (!this.cellOf(part)?.itemId) {
      showTip(LanguageId.EQU_TIP3);
      return;
    }
    // Otherwise a hold begun on the old slot would go on with the new one.
    this.press?.buttonUp();
    this.part.choose(part);
    this.draw();
  }

  private showSlot(part: number): void {
    const cell = this.cellOf(part);
    if (!cell) return;
    cell.isSelect = true;
    this.chosen.updateSlot(cell.itemId);
    this.chosen.updateLevel(cell.strongId);
    // A piece without a known level leaves the preferred group and the shared part as they were.
    if (strongRow(cell.strongId)) {
      this.selectedType = groupOfPart(part);
      m.forge_m.pos = part;
    }
    this.refreshAttribute(cell.strongId);
    childrenOf(this.ui.btn_strong)._reddot.visible = this.canStrengthen(part);
  }

  private refreshAttribute(strongId = 0): void {
    const { _attribute, _attributed, _notice, btn_strong, txt_max } = this.ui;
    // Cleared before the early return below, so that an attempt cannot use the condition of the
    // slot shown before.
    this.forgeCondition = undefined;
    const [attribute, value] = strongRow(strongId)?.attribute[0] ?? [];
    set(_attribute, attribute ? beforeNext : byItself);
    if (!attribute) {
      _attribute.text = m.st.getLanguage(LanguageId.EQU_TIP1);
      _attributed.text = '';
      return;
    }
    _attribute.text = `${m.st.getAttrDataById(attribute)?.display_name ?? ''} : + ${value}`;
    // The levels of a part need consecutive row ids. With rows 1000 to 1002, a slot at 1001
    // previews 1002, while a slot at 1002 finds no 1003 and shows 'Max'.
    const next = strongRow(strongId + 1);
    _attributed.text = next ? `+ ${next.attribute[0]?.[1] ?? 0}` : 'Max';
    this.material.visible = Boolean(next);
    for (const node of [btn_strong, _notice]) node.visible = Boolean(next);
    txt_max.visible = !next;
    // The cost of a step is stored in the row it starts from, so the current id is passed and not
    // the next one.
    if (next) this.forgeCondition = this.material.viewMaterial(strongId);
  }

  // ── Strengthening, for as long as the button is held ──

  private async handler_Strong(): Promise<void> {
    const { hid, part, forgeCondition } = this;
    if (this.isShowingSuccess || !forgeCondition || part.key === undefined) return;
    const [isLacking, level] = forgeCondition;
    if (isLacking) {
      // Ends the hold, so that the tip is not repeated while the button stays down.
      this.press?.buttonUp();
      showTip(LanguageId.COM_LACKMATERIAL);
      void GameUtil.openItemsTip(this.material.itemId);
    } else if ((m.role_m.getRoleById(hid)?.grade ?? 0) < level) {
      // The level is looked at once the materials suffice. With a required level of 1, a grade of
      // 0 ends up here, and so does a hero who is not found.
      this.press?.buttonUp();
      showTip(LanguageId.EQU_TIP2, level);
    } else {
      this.onReply(await m.forge.send_StrongSlot(hid, part.key));
    }
  }

  private onReply(reply?: StrongReply): void {
    if (!reply) this.press?.buttonUp();
    // The player may have left the page or chosen another hero meanwhile.
    if (!this.isShow() || reply?.hid !== this.hid) return;
    m.ueMgr.show(UEConst.UE_FORGE_MAIN_LEVEL_UP, this.ui.box_ue);
    this.showBadge();
    this.isShowingSuccess = true;
    // The timer belongs to the page, which lets `afterHide` cancel it.
    timer.once(btnClickTime, this, this.showReached, [reply]);
  }

  private showBadge(): void {
    const { _success } = this.ui;
    // The last fade left the badge at alpha 0, so alpha is restored along with the starting scale.
    set(_success, { visible: true, scaleX: 0, scaleY: 0, alpha: 1 });
    const fade = () => Tween.to(_success, { alpha: 0 }, FADE_MS, null, null, STAY_MS);
    // Growing, staying and fading take 500 + 1000 + 500 ms. The pause before the next attempt is
    // 100 ms, so during a hold the badge can start again before it has faded.
    Tween.to(_success, { scaleX: 1, scaleY: 1 }, GROW_MS, Ease.elasticOut, fade, 0, true);
  }

  /** Shows the new level and moves on to the next slot, unless the player has chosen another one meanwhile. */
  private showReached(reply: StrongReply): void {
    this.isShowingSuccess = false;
    // Another hero may have been chosen during the pause. Then the reply no longer concerns the
    // page, and a redraw is enough.
    if (reply.hid === this.hid) {
      // The new level must be in the cells before `nextPart` compares them. If parts 2 and 3 share
      // a group and part 2 has just risen from level 0 to 1, part 3 at level 0 comes next,
      // provided it can be strengthened.
      this.drawSlots();
      if (reply.pos === this.part.key) this.part.choose(this.nextPart);
      this.cellOf(reply.pos)?.checkActiveAdditionAttrPop(reply);
    }
    this.draw();
  }
}
