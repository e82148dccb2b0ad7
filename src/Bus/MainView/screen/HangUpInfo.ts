import { type DisplayNode, type Label, set } from '#engine';
import { FIELD_FUNC_ID } from '#src/battle/battleTypes';
import { rareFrameSrc } from '#src/config/quality';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { showSkin, showText } from '#src/ui/children';
import { UEConst } from '#src/ui/effects/UEConst';
import type { MainViewUI } from '#src/ui/scenes/MainViewUI';
import { onPress } from './cells';
import { riseAndFade } from './riseAndFade';

const TOP = 64;
/** Below the small map. */
const LOWER_TOP = 185.5;
const INCOME_Y = 88;

/** What the heroes earn on their own: the line below the currencies, its panel, and how it grows. */
export class HangUpInfo {
  constructor(private readonly ui: MainViewUI) {
    ui.output_list.renderHandler = (cell: DisplayNode, index: number) =>
      this.drawDrop(cell, Number(ui.output_list.getItem(index)));
    onPress(ui.exp_tips, () => this.showOutput());
    const hide = () => this.hideOutput();
    onPress(ui.output_close, hide);
    const mask = ui.output.getChildByName('UImask');
    if (mask) onPress(mask, hide);
  }

  showSpeed(): void {
    const speed = m.battle_m?.getHangUpExpSpeed() ?? 0;
    const missing = m.funcOpen?.cache.notFuncOpen(FIELD_FUNC_ID, false);
    const text = missing || (speed > 0 ? `${FormatUtil.numTranfer(speed)}/分钟` : '效率计算中');
    this.line('expTitleL').visible = !missing;
    this.line('exp_speed').text = `经验: ${text}`;
    this.ui.output_exp.text = text;
  }

  /** The battle or the state of the screen has changed. */
  update(): void {
    const { ui } = this;
    this.hideOutput();
    m.map?.onSmallMapShowChange(ui.mapBox);
    const text = m.battle_m?.getCurBattleName() ?? '';
    set(this.line('hangup_name'), { text, visible: text !== '' });
    const battle = m.st.getBattleItem(m.battle_m?.getCurBattleId());
    if (battle) {
      ui.output_gold.text = `${battle.drop_gold ?? 0}/分钟`;
      ui.output_list.array = Array.isArray(battle.drop_item) ? battle.drop_item : [];
    }
    this.place();
  }

  place(): void {
    this.ui.exp_tips.top = this.ui.mapBox.visible ? LOWER_TOP : TOP;
  }

  setIncome(oldExp: number, exp: number, oldGold: number, gold: number): void {
    const amounts = { exp_income_pre: oldExp, exp_income_now: exp, gold_income_pre: oldGold, gold_income_now: gold };
    for (const [name, amount] of Object.entries(amounts)) showText(this.ui.hand_income, name, `${amount}/分`);
  }

  showIncome(): void {
    const { hand_income, exp_tips } = this.ui;
    m.ueMgr.show(UEConst.UE_INCOME_UP, hand_income, null, () => {
      m.ueMgr.show(UEConst.UE_INCOME_FLASH, exp_tips);
    });
    riseAndFade(hand_income, INCOME_Y, { rise: 1000, fade: 700 });
  }

  private line(name: string): Label {
    return this.ui.exp_tips.findDeep(name) as Label;
  }

  private showOutput(): void {
    if (!m.funcOpen?.cache.notFuncOpen(FIELD_FUNC_ID)) this.ui.output.visible = true;
  }

  private hideOutput(): void {
    this.ui.output.visible = false;
  }

  private drawDrop(cell: DisplayNode, itemId: number): void {
    const item = m.st.GetItemData(itemId);
    if (!item) return;
    showSkin(cell, 'frame', rareFrameSrc[item.rare ?? 0] ?? '');
    showSkin(cell, 'icon', item.src ?? '');
    onPress(cell, () => GameUtil.openItemsTip(itemId));
  }
}
