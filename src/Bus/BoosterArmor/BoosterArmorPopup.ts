/*
 * Draws one popup with two panels, chosen by the module's popupType: the levels of a suit, or a
 * part beside its next rank. What it shows comes from the module's selection, which must be set
 * before it opens. The composition panel also keeps a count, and changes to it go through
 * setCount, which holds it within what the bag can supply. The upgrade button then sends a batch
 * from the bag, or a single composition for the hero's slot.
 */
import { clamp } from 'es-toolkit';
import { type Label, NodeEvent, set } from '#engine';
import { drawBooster } from '#src/Bus/Common/drawBooster';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import { type CellList, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BoosterArmorPopupUI } from '#src/ui/scenes/BoosterArmor/BoosterArmorPopupUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { type PartRow, PopupType, partRow, type SuitRow, suitRow } from './BoosterArmorConst';

declare global {
  interface Views {
    BoosterArmorPopup: BoosterArmorPopup;
  }
}

/** Position of the part when no next rank is shown beside it. */
const CENTRED = 176;

/** Shows the three levels of the selected suit, or what the selected part composes into. */
export class BoosterArmorPopup extends UIPanel<BoosterArmorPopupUI> {
  static readonly _name = 'BoosterArmorPopup';
  static readonly ress = BoosterArmorPopupUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  /** How many parts to compose. A part for a hero's slot is composed alone. */
  private count = 1;

  override afterInit(): void {
    this.ui = new BoosterArmorPopupUI();
    const { panel_skill, panel_compose, numBatchBox, btn_upgrade } = this.ui;
    popUpOf(childrenOf(panel_skill).scalePopView, () => this.onHide());
    popUpOf(childrenOf(panel_compose).scalePopView, () => this.onHide());
    const armor = m.boosterArmor_m;
    const { _sub_10, _sub, _add, _add_10, _max, _num } = childrenOf(numBatchBox);
    for (const [button, step] of [
      [_sub_10, -10],
      [_sub, -1],
      [_add, 1],
      [_add_10, 10],
    ] as const) {
      // The current count is read at the click, and setCount takes care of the bounds. At a count
      // of 3, the -10 button asks for -7 and ends at 1.
      EngineUtil.bindClickEvent(button, () => this.setCount(this.count + step));
    }
    EngineUtil.bindClickEvent(_max, () => this.setCount(mostCompositions()));
    // Typed text is checked when the field loses focus. Text that is not a number parses to NaN,
    // which setCount turns into 1.
    _num.on(NodeEvent.BLUR, this, () => this.setCount(Number.parseInt(_num.text, 10)));
    EngineUtil.bindClickEvent(btn_upgrade, () =>
      isInBag() ? armor.reqComposePart(this.count) : armor.reqComposePartByRole(),
    );
  }

  override afterShow(): void {
    // The count from the last time must not carry over to another part, so it is reset before
    // drawing.
    this.count = 1;
    this.onUpdateUI();
  }

  override afterHide(): void {
    // Clears the mark left by a pick in the select tip, so that the next part tip does not inherit
    // it.
    m.boosterArmor_m.setCurSelectState(false);
  }

  override onUpdateUI(): void {
    const isSuit = m.boosterArmor_m.popupType === PopupType.skill;
    this.ui.panel_skill.visible = isSuit;
    this.ui.panel_compose.visible = !isSuit;
    if (isSuit) this.drawSuit();
    else this.drawComposition();
  }

  private setCount(count: number): void {
    // NaN and 0 both become 1, then the value is clamped. With 10 parts owned and 3 needed, the
    // most is 3, so typing 50 gives 3. With too few parts the most is 0, and the upper bound of 1
    // keeps the range valid.
    this.count = clamp(count || 1, 1, Math.max(1, mostCompositions()));
    childrenOf(this.ui.numBatchBox)._num.text = String(this.count);
    // The cost follows the count: 3 needed parts at a count of 2 show 6. At the highest rank
    // nothing is needed and the text is empty.
    const needed = neededParts();
    this.ui.partCount.text = needed ? `消耗${needed * this.count}个，背包中有${ownedCount()}个` : '';
  }

  private drawSuit(): void {
    const { ui } = this;
    // The selection holds the id of the suit's first level, and the next two levels must have the
    // two ids that follow. A missing row hides its box and is left out of the levels below.
    const first = m.boosterArmor_m.getCurSelectSuitId();
    const count = m.boosterArmor_m.getSuitPartNum(first);
    const boxes = [ui.box_skill_1, ui.box_skill_2, ui.box_skill_3];
    for (const [index, box] of boxes.entries()) drawLevel(box, suitRow(first + index), count);
    const levels = boxes.flatMap((_, index) => suitRow(first + index) ?? []);
    // Takes the last level whose requirement is met, which relies on the levels being in ascending
    // order. If they need 3, 6 and 9 parts and the hero wears 7, this is the one needing 6. Below
    // 3 none is reached, and the title shows the first level's name with Lv.0.
    const reached = levels.filter(({ item_num }) => count >= item_num).at(-1);
    ui.skillName.text = `${(reached ?? levels[0])?.name ?? ''} Lv.${reached?.type_lv ?? 0}`;
    ui.skillIcon.skin = levels.at(-1)?.icon ?? '';
    ui.suitCount.text = `已镶嵌${count}件`;
  }

  private drawComposition(): void {
    const { ui } = this;
    const armor = m.boosterArmor_m;
    const part = partRow(armor.getCurSelectConfigId());
    // The next rank of a part is the row with the following id. No such row means the highest
    // rank: the part is then drawn alone in the centre, without the arrow.
    const next = part && partRow(part.id + 1);
    drawPart(ui._curPart, part);
    drawPart(ui._nextPart, next);
    ui._curPart.x = next ? 0 : CENTRED;
    ui.arrow_upgrade.visible = Boolean(next);
    const needed = neededParts();
    const isEnough = needed ? ownedCount() >= needed : false;
    ui._label_full.visible = !needed;
    ui._notEnough.visible = Boolean(needed) && !isEnough;
    // Batches are offered in the bag alone, since a composition for a hero's slot makes one part.
    ui.numBatchBox.visible = isEnough && isInBag();
    ui.btn_upgrade.visible = isEnough;
    ui.upgradeRedDot.visible = isInBag() ? armor.hasCanComposeBoosterArmorBag() : armor.hasCanComposeBoosterArmorRole();
    // Runs last to clamp the count again, as the bag may hold fewer parts after a composition, and
    // to rewrite the number and the cost.
    this.setCount(this.count);
  }
}

const isInBag = (): boolean => m.uiMgr.isShowing('BoosterBagView');
const ownedCount = (): number => m.boosterArmor_m.getPartBagItemNumByConfigId(m.boosterArmor_m.getCurSelectConfigId());

/** Returns how many of the selected part make one of the next rank, or undefined at the highest rank. */
function neededParts(): number | undefined {
  const part = partRow(m.boosterArmor_m.getCurSelectConfigId());
  return part && partRow(part.id + 1) && part.need_num;
}

/**
 * At the highest rank the divisor is infinity, so the result is 0 and not NaN.
 */
const mostCompositions = (): number => Math.floor(ownedCount() / (neededParts() ?? Number.POSITIVE_INFINITY));

function drawLevel(box: BoosterArmorPopupUI['box_skill_1'], level: SuitRow | undefined, count: number): void {
  // Only the first skill of a level is shown. Without a skill id and level the box stays hidden.
  const [skillId, skillLevel] = level?.skill_id?.[0] ?? [];
  box.visible = Boolean(skillId && skillLevel);
  if (!level || !skillId) return;
  const { _desc, part_num, _list_skill_attrs } = childrenOf(box);
  const desc = m.st.getSkillItem(skillId)?.desc;
  // A level is greyed out until enough parts are worn: one that needs 6 is grey at 5 and coloured
  // at 6.
  box.gray = count < level.item_num;
  set(_desc.style, { fontSize: 22, color: '#D6E6FE', leading: 4, wordWrap: true });
  _desc.innerHTML = desc ? RichTextUtil.convertAll(RichTextUtil.convertSkillDesByLv(`  ${desc}`, 1, 1)) : '';
  part_num.text = text(LanguageId.ARMOR_PART_SUFFIX, level.item_num);
  showAttributes(_list_skill_attrs, level.attribute);
}

function drawPart(box: BoosterArmorPopupUI['_curPart'], part: PartRow | undefined): void {
  box.visible = Boolean(part);
  if (!part) return;
  const cell = childrenOf(box);
  drawBooster(cell, part);
  set(cell.title.style, { fontSize: 24, color: '#f2f6fb', align: 'center' });
  // Uses the text that part_name holds after drawBooster, so that call has to come first.
  cell.title.innerHTML = RichTextUtil.parseBBCode(text(LanguageId.ARMOR_PART_LEVEL, part.rank, cell.part_name.text));
  showAttributes(cell.attributes, part.attribute);
}

function showAttributes(list: CellList<{ _attrs_name: Label; _attrs: Label }>, attributes: readonly Pair[] = []): void {
  cellsOf(list, {
    draw: ({ _attrs_name, _attrs }, [id, value]: Pair) => {
      const row = m.st.getAttrDataById(id);
      _attrs_name.text = `${row?.display_name ?? ''}:`;
      _attrs.text = FormatUtil.returnValOfType(value, row?.display_rule) ?? '';
    },
  });
  // Pairs with a zero id or a zero value are dropped, so they leave no blank lines in the list.
  list.array = attributes.filter(([id, value]) => id && value);
}
