/*
 * Takes the selected part from display to upgrade request. A subclass creates its ui and calls
 * wire once; onUpdateUI then resolves the part chosen on the given ladder into step, and draws the
 * next tier, the cost and the condition. A tap on the button runs confirm, which checks that
 * step's condition and cost before it sends the request and closes. What a tapped material opens
 * is left to the subclass's showItem.
 */
import type { Box, Button, DisplayNode, Label } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { GameUtil } from '#src/framework/game/GameUtil';
import { showRecords } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { ColorConst } from '#src/ui/text/textColors';
import { showRefusal } from '#src/ui/tips/refusals';
import { Toast } from '#src/ui/tips/Toast';
import { UIPanel } from '#src/ui/view/UIPanel';
import { SuitControl } from './SuitControl';
import { suitDataOf } from './SuitData';
import { costRecords, type PartBox, showCosts, showPart } from './suitLook';
import { type SuitStep, SuitType, stepOf } from './suitSteps';

interface UpgradeNodes extends DisplayNode {
  readonly popView: Box;
  readonly next_part: PartBox;
  readonly list_cost: CellList<{ num: Label }>;
  readonly box_condition: Box;
  readonly txt_condition: Label;
  readonly btn_upgrade: Button;
}

/** Base class of the dialogs that upgrade the selected part to its next tier. */
export abstract class SuitUpgrade<UI extends UpgradeNodes> extends UIPanel<UI> {
  override layerType = LayerType.PopUpUILayer;

  protected kind = SuitType.GeneralSuit;
  /**
   * The current tier, not the target; its cost and needs are those of the move to the next tier.
   */
  protected step: SuitStep | undefined;

  protected abstract showItem(itemId: number): void;

  protected wire(): void {
    const { popView, btn_upgrade, list_cost } = this.ui;
    popUpOf(popView, () => this.onHide());
    EngineUtil.bindClickEvent(btn_upgrade, this.confirm, this);
    showCosts(list_cost, (itemId) => this.showItem(itemId));
  }

  override onUpdateUI(kind: SuitType): void {
    const { SelectPartId } = suitDataOf(kind);
    this.kind = kind;
    this.step = stepOf(kind, SuitControl.getControl().findTableIdtemByPartId(SelectPartId, kind));
    const next = this.step && stepOf(kind, this.step.id + 1);
    // Closes when the selected part has no row or no row follows it, as there is then nothing to
    // draw.
    if (!this.step || !next) {
      this.onHide();
      return;
    }
    showPart(this.ui.next_part, next);
    showRecords(this.ui.list_cost, ['num'], costRecords(this.step.cost));
    this.showCondition(this.step);
  }

  /** Only the elite suit has an upgrade condition. */
  private showCondition({ part, needs }: SuitStep): void {
    const { box_condition, txt_condition } = this.ui;
    box_condition.visible = this.kind === SuitType.EliteSuit;
    const tier = SuitControl.getControl().findGeneralLvByPartId(part);
    // The required tier comes from the first entry of needs. If that is a general step of tier 1
    // and the part is at tier 0, the text ends in （0/1） and is red. Without a need the required
    // tier is 0 and the text is green.
    const needed = stepOf(SuitType.GeneralSuit, needs[0] ?? 0)?.tier ?? 0;
    txt_condition.text = `同部位的普通套装达到${needed}阶（${tier}/${needed}）`;
    txt_condition.color = tier < needed ? ColorConst.COLOR_RED : ColorConst.COLOR_GREEN;
  }

  private confirm(): void {
    const { step, kind } = this;
    if (!step) return;
    const control = SuitControl.getControl();
    const isElite = kind === SuitType.EliteSuit;
    // Checked before the cost, so a player who lacks both is told about the general suit.
    if (isElite && !control.isReachUpGradeCondition(step.needs)) {
      showRefusal('普通套装未达到升级要求');
      return;
    }
    if (!GameUtil.isCostMaterialEnough(step.cost)) {
      Toast.Show('材料不足');
      // Only the first material that falls short is opened, even if several do.
      const short = costRecords(step.cost).find(({ isEnough }) => !isEnough);
      if (short) this.showItem(short.id);
      return;
    }
    const upgrade = isElite ? control.requestEliteSuitUpgrade : control.requestSuitUpgrade;
    void upgrade(control.SelectJobUid, step.id);
    // Closes without waiting for the reply to the request.
    this.onHide();
  }
}
