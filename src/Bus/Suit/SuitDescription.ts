/*
 * Displays one part of the selected hero and leads on to the dialogs that upgrade or reset it.
 * `showDescription` picks the subclass for the ladder and passes the part along with two display
 * options. From these, `onUpdateUI` decides which step to display, and the helpers fill in the
 * name, suit, cost and buttons. The displayed step can be one ahead of the part's real tier, and
 * the upgrade button goes by the real one.
 */
import { set, timer } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { rareFrameSrc, rareTextSrc } from '#src/config/quality';
import { GameUtil } from '#src/framework/game/GameUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { EquipBuildExplainDialogUI } from '#src/ui/scenes/equipbuild/EquipBuildExplainDialogUI';
import { ColorConst } from '#src/ui/text/textColors';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { EquipBuildConst, HIGHEST_TIER } from './EquipBuildConst';
import { SuitControl } from './SuitControl';
import { suitDataOf } from './SuitData';
import { costRecords, showBonuses, showCosts, showMembers, suitTitle } from './suitLook';
import { type SuitStep, SuitType, stepOf } from './suitSteps';

/** Delay in milliseconds, so that the next dialog is up before this one closes. */
const CLOSE_AFTER = 50;

interface Described {
  readonly partId: number;
  /** Show the next tier instead of the current one. */
  readonly bNextLv: boolean;
  /** Show the dialog read-only, without its buttons. */
  readonly bEnterFromUpgrade: boolean;
}

/** Shows a part's tier, suit and upgrade cost, with the buttons for all its actions. */
abstract class SuitDescription extends UIPanel<EquipBuildExplainDialogUI> {
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  protected abstract readonly kind: SuitType;
  private tier = 0;
  /**
   * The content's position in the layout, needed to undo the centring of the read-only mode when
   * the dialog is reused.
   */
  private contentX = 0;

  override afterInit(): void {
    this.ui = new EquipBuildExplainDialogUI();
    const { popView, btn_upgrade, btn_split, list_cost, box_content } = this.ui;
    this.contentX = box_content.x;
    popUpOf(popView, () => this.onHide());
    // The tier is read at the press and not here, since it isn't known until `onUpdateUI` has run.
    EngineUtil.bindClickEvent(btn_upgrade, () => this.leaveFor(dialogFor(this.tier)));
    EngineUtil.bindClickEvent(btn_split, () => this.leaveFor('EquipPartTipDialog'));
    showCosts(list_cost, (itemId) => void GameUtil.openItemsTip(itemId));
  }

  override afterShow(): void {
    // Closes the dialog when a battle starts. The battle module may be absent, in which case there
    // is nothing to listen to.
    if (m.battle_m) this.whileShown(m.battle_m.startBattleSignal, this.onHide);
  }

  override onUpdateUI({ partId, bNextLv, bEnterFromUpgrade }: Described): void {
    const current = suitDataOf(this.kind).partOf(partId)?.data;
    const isOwned = (current?.tier ?? 0) > 0;
    // A part at tier 3 is displayed as it is, or as the step after it with `bNextLv`. A part at
    // tier 0 is displayed as the step after it in both cases. This relies on the steps of a part
    // having consecutive ids.
    const shown = current && (isOwned && !bNextLv ? current : stepOf(this.kind, current.id + 1));
    // Returns before any widget or the tier is touched, so the dialog keeps its earlier content.
    if (!current || !shown) {
      ELog.e('没有该部位的套装数据', partId);
      return;
    }
    // The part's real tier, even if the next one is displayed, because it decides which dialog the
    // upgrade button opens.
    this.tier = current.tier;
    this.showStep(shown, isOwned);
    // A step carries the cost of leaving it. A part at tier 0 therefore displays the look of tier
    // 1 but the cost of its tier 0 step, which is the price of activating it.
    this.ui.list_cost.array = costRecords((isOwned ? shown : current).cost);
    this.showWays(isOwned, shown.tier, bEnterFromUpgrade);
  }

  private fillName({ name, quality }: SuitStep, isOwned: boolean): void {
    const { m_name } = this.ui;
    set(m_name.style, { fontSize: 30, color: rareTextSrc[quality], bold: true });
    m_name.innerHTML = isOwned ? name : `${name}<span style="color:${ColorConst.COLOR_RED}">(未获得)</span>`;
  }

  private showStep(shown: SuitStep, isOwned: boolean): void {
    const { ui, kind } = this;
    // Counts the parts at the displayed tier, so a preview of the next tier lists the bonuses as
    // they stand before the upgrade.
    const count = SuitControl.getControl().getCurLvActivieNum(shown.tier, shown.part, kind);
    this.fillName(shown, isOwned);
    ui.bg.skin = rareFrameSrc[shown.quality]!;
    ui.icon.skin = shown.src;
    ui.lv.text = `${shown.tier}阶套装`;
    ui.partName.text = EquipBuildConst.PARTS_NAME[shown.part] ?? '';
    ui.txt_suitname.text = suitTitle(shown.tier, shown.part, count, ' ');
    showMembers(ui.list_armer, kind, shown.suit);
    showBonuses(ui.vbox_attr, shown.suit, count);
  }

  /** Shows the buttons. An elite part at the top tier keeps its upgrade button, which then shows the suit's bonuses. */
  private showWays(isOwned: boolean, shownTier: number, isReading: boolean): void {
    const { box_btn, box_cost, box_content, btn_upgrade, btn_split } = this.ui;
    box_btn.visible = !isReading;
    // There is nothing left to pay for at the highest tier. This goes by the displayed tier, so a
    // preview of the highest tier hides the cost too.
    box_cost.visible = !isReading && shownTier < HIGHEST_TIER;
    // Without the buttons the content is centred: 600 wide in a view of 1000, it moves to x 200.
    box_content.x = isReading ? (this.ui.popView.width - box_content.width) / 2 : this.contentX;
    // A part at tier 0 has nothing to reset.
    btn_split.visible = isOwned;
    // Goes by the real tier, unlike the cost above.
    btn_upgrade.visible = this.tier < HIGHEST_TIER || this.kind === SuitType.EliteSuit;
  }

  private leaveFor(dialog: ReturnType<typeof dialogFor> | 'EquipPartTipDialog'): void {
    // The next dialog receives only the ladder. EquipPartTipDialog, for one, finds the part
    // through `SelectPartId`, so that must still be the part described here.
    void m.uiMgr.showAndUpdateUI(dialog, this.kind);
    timer.once(CLOSE_AFTER, this, this.onHide);
  }
}

/**
 * Tier 0 leads to activation, the tiers between to the normal upgrade, and the highest tier to a
 * dialog without a further step. The names returned belong to dialogs that EquipBuildModule
 * registers after start.
 */
function dialogFor(tier: number) {
  if (tier === 0) return 'SuitZeroUpgradeDialog';
  return tier < HIGHEST_TIER ? 'SuitUpgradeDialog' : 'EquipBuildMaxLvDialog';
}

const files = EquipBuildExplainDialogUI.ress;

export class GeneralSuitDesDialog extends SuitDescription {
  static readonly _name = 'GeneralSuitDesDialog';
  static readonly ress = files;
  protected readonly kind = SuitType.GeneralSuit;
}

export class EliteSuitDescDialog extends SuitDescription {
  static readonly _name = 'EliteSuitDescDialog';
  static readonly ress = files;
  protected readonly kind = SuitType.EliteSuit;
}

/**
 * Without the last two arguments the dialog displays the part's current tier, with its buttons.
 */
export const showDescription = (kind: SuitType, partId: number, bNextLv = false, bEnterFromUpgrade = false) =>
  m.uiMgr.showAndUpdateUI(kind === SuitType.EliteSuit ? EliteSuitDescDialog : GeneralSuitDesDialog, {
    partId,
    bNextLv,
    bEnterFromUpgrade,
  });
