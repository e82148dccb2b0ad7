/*
 * Presents what the player earns while idle: a line with stage name and speed, a panel with gold
 * and drops, and an animated comparison of old and new income. `showSpeed` writes the experience
 * rate to both line and panel, while `update` refreshes the stage's data and closes the panel. The
 * line's position depends on whether the minimap is visible, so `place` has to follow a change of
 * the map box. For an increase, `setIncome` fills in the figures that `showIncome` animates.
 */
import { set } from '#engine';
import { FIELD_FUNC_ID } from '#src/battle/battleTypes';
import { rareFrameSrc } from '#src/config/quality';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { UEConst } from '#src/ui/effects/UEConst';
import type { MainViewUI } from '#src/ui/scenes/MainViewUI';
import { onPress } from './cells';
import { riseAndFade } from './riseAndFade';

type OutputCell = CellOf<MainViewUI['output_list']>;

/** How many drops the list shows without scrolling. */
const DROPS_IN_VIEW = 5;
const TOP = 56;
/** Top of the income line when the minimap is shown above it. Announcements run between the two. */
const LOWER_TOP = 194;
const INCOME_Y = 88;

/** Shows the idle income: the line below the currencies, its detail panel and its increases. */
export class HangUpInfo {
  constructor(private readonly ui: MainViewUI) {
    cellsOf(ui.output_list, { draw: (cell, itemId: number) => this.drawDrop(cell, Number(itemId)) });
    onPress(ui.exp_tips, () => this.showOutput());
    const hide = () => this.hideOutput();
    onPress(ui.output_close, hide);
    onPress(childrenOf(ui.output).UImask, hide);
  }

  showSpeed(): void {
    const speed = m.battle_m.getHangUpExpSpeed();
    // The result doubles as the text to display: if it is not empty, the function is still closed
    // and this text replaces the speed.
    const missing = m.funcOpen.cache.notFuncOpen(FIELD_FUNC_ID, false);
    // A speed of zero shows a note that the rate is still being calculated.
    const text = missing || (speed > 0 ? `${FormatUtil.numTranfer(speed)}/分钟` : '效率计算中');
    this.lines.expTitleL.visible = !missing;
    this.lines.exp_speed.text = `经验: ${text}`;
    this.ui.output_exp.text = text;
  }

  /** Call this when the current stage or the screen's state has changed. */
  update(): void {
    const { ui } = this;
    this.hideOutput();
    m.map.onSmallMapShowChange(ui.mapBox);
    const text = m.battle_m.getCurBattleName();
    set(this.lines.hangup_name, { text, visible: text !== '' });
    const battle = m.st.getBattleItem(m.battle_m.getCurBattleId());
    // For an unknown battle the gold, the drops and the "more" mark keep their previous values.
    if (battle) {
      ui.output_gold.text = `${battle.drop_gold ?? 0}/分钟`;
      // Anything but an array counts as no drops, which empties the list.
      const drops = Array.isArray(battle.drop_item) ? battle.drop_item : [];
      ui.output_list.array = drops;
      // Five drops fit, so the mark appears from the sixth on.
      ui.output_more.visible = drops.length > DROPS_IN_VIEW;
    }
    // Comes after the map has handled `mapBox`, whose visibility decides the position.
    this.place();
  }

  place(): void {
    this.ui.exp_tips.top = this.ui.mapBox.visible ? LOWER_TOP : TOP;
  }

  setIncome(oldExp: number, exp: number, oldGold: number, gold: number): void {
    const { exp_income_pre, exp_income_now, gold_income_pre, gold_income_now } = childrenOf(this.ui.hand_income);
    exp_income_pre.text = `${oldExp}/分`;
    exp_income_now.text = `${exp}/分`;
    gold_income_pre.text = `${oldGold}/分`;
    gold_income_now.text = `${gold}/分`;
  }

  showIncome(): void {
    const { hand_income, exp_tips } = this.ui;
    // The flash on the income line starts from the first effect's callback, while the panel's own
    // rise and fade begins at once.
    m.ueMgr.show(UEConst.UE_INCOME_UP, hand_income, null, () => {
      m.ueMgr.show(UEConst.UE_INCOME_FLASH, exp_tips);
    });
    riseAndFade(hand_income, INCOME_Y, { rise: 1000, fade: 700 });
  }

  private get lines() {
    return childrenOf(this.ui.exp_tips);
  }

  private showOutput(): void {
    // Here the check is made without the `false` used in `showSpeed`. The panel stays shut while
    // the function is closed.
    if (!m.funcOpen.cache.notFuncOpen(FIELD_FUNC_ID)) this.ui.output.visible = true;
  }

  private hideOutput(): void {
    this.ui.output.visible = false;
  }

  private drawDrop(cell: OutputCell, itemId: number): void {
    // An unknown item leaves the cell as it was, including its press handler.
    const item = m.st.GetItemData(itemId);
    if (!item) return;
    // An item without a rarity gets the frame of rarity 0.
    cell.frame.skin = rareFrameSrc[item.rare ?? 0] ?? '';
    cell.icon.skin = item.src ?? '';
    onPress(cell.node, () => GameUtil.openItemsTip(itemId));
  }
}
