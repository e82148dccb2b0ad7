/*
 * Fills one popup list with one of three kinds of row, depending on the type of the talent in the
 * model's `selectTree`. `updateList` picks the kind, an update method builds the rows, and `fill`
 * gives the shared list the matching cell class and data. `NatureModel.getMsg` calls `onUpdateUI`
 * on the open panel, so the rows follow refetched talents.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { eqpItemTriggerEffUI } from '#src/ui/scenes/Nature/eqpItemTriggerEffUI';
import { eqpItemTriggerUI } from '#src/ui/scenes/Nature/eqpItemTriggerUI';
import { eqpItemUI } from '#src/ui/scenes/Nature/eqpItemUI';
import { NatureEqpUI } from '#src/ui/scenes/Nature/NatureEqpUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { type NatureCondition, NatureEquipItem, NatureTriggerEffItem, NatureTriggerItem } from './eqpItems';
import { StoneChange } from './NatureModel';
import { TalentType } from './NatureNode';

declare global {
  interface Views {
    NatureEqp: NatureEqp;
  }
}

const { common1, headicon } = ResConfig.engineUIRes.atlas;

type Row = NatureEquipItem | NatureTriggerItem | NatureTriggerEffItem;

/** Lists the choices for the selected talent: conditions, effects or stones. */
export class NatureEqp extends UIPanel<NatureEqpUI> {
  static readonly _name = 'NatureEqp';
  /**
   * Includes the resources of all three row classes, because the kind of row is known only when
   * `fill` runs.
   */
  static readonly ress = [
    ...NatureEqpUI.ress,
    ...eqpItemUI.ress,
    ...eqpItemTriggerUI.ress,
    ...eqpItemTriggerEffUI.ress,
    common1,
    headicon,
  ];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new NatureEqpUI();
    popUpOf(this.ui.popView, () => this.onHide());
  }

  override afterShow(): void {
    this.updateList();
  }

  override onUpdateUI(): void {
    this.updateList();
  }

  updateList(): void {
    // If no talent has been tapped, the list keeps its present content.
    const talent = m.nature_m.model.selectTree?.nature;
    if (!talent) return;
    // Types 3 and 4, stone and resonance, both end up in the last branch.
    if (talent.talent_type === TalentType.condition) this.updateTrigger(talent);
    else if (talent.talent_type === TalentType.effect) this.updateTriggerEff(talent);
    else this.updateGem(talent);
  }

  updateTrigger({ talent_id }: Tables['cfg_talent']): void {
    // A talent without a record has not been learnt and counts as level 0.
    const { talent_lv = 0 } = m.nature_m.getTalentTreeInfo(talent_id) ?? {};
    const conditions = m.nature_m.conditionsOf(talent_id, talent_lv);
    // Conditions are numbered from 1 because `setTriggerType` sends that number to the server: the
    // first text, at index 0, becomes number 1.
    const rows = conditions.map((text, index): NatureCondition => ({ number: index + 1, text }));
    this.fill('选择触发条件', NatureTriggerItem, rows);
  }

  updateTriggerEff({ talent_id }: Tables['cfg_talent']): void {
    this.fill('选择触发效果', NatureTriggerEffItem, m.nature_m.effectsOf(talent_id));
  }

  updateGem({ talent_id, talent_type }: Tables['cfg_talent']): void {
    const record = m.nature_m.getTalentTreeInfo(talent_id);
    // A learnt talent has a record even without a stone, so the stone id decides and not the
    // record alone.
    const inlaid = record?.gemstone_id ? record : undefined;
    const opt = inlaid ? StoneChange.replace : StoneChange.inlay;
    const classId = m.role_m.getRoleIdByHid(m.nature_m.model.hid);
    // Each fitting kind gives one row, represented by its first stone id: ids 81 and 82 yield
    // `stoneId` 81. A kind with no ids yields 0.
    const choices = m.nature_m
      .fittingGems(talent_type, classId)
      .map(([base_id, [stoneId = 0]]) => ({ base_id, stoneId, opt }));
    // The inlaid stone's own record leads the list, ahead of the possible replacements.
    this.fill('点击选择装备', NatureEquipItem, [...(inlaid ? [inlaid] : []), ...choices]);
  }

  private fill<Item>(
    title: string,
    cell: new () => Row & { updateData(item: Item): void },
    rows: readonly Item[],
  ): void {
    const { list, txt_none } = this.ui;
    this.ui.title.text = title;
    // Empties the list before the cell class changes, and assigns the new rows only once the class
    // and the draw handler are set. Otherwise cells of the old class could be given rows of the
    // new kind. The `instanceof` test in the handler skips such a cell as well.
    list.array = [];
    list.itemRender = cell;
    cellsOf(list as CellList, { draw: ({ node }, item: Item) => node instanceof cell && node.updateData(item) });
    list.array = rows;
    // The same list serves all talents, so it may still be scrolled down from the previous one.
    list.scrollTo(0);
    txt_none.visible = rows.length === 0;
  }
}
