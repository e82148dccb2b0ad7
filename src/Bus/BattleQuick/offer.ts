import type { Button, HtmlText, Label } from '#engine';
import { GameUtil } from '#src/framework/game/GameUtil';
import { HtmlText as span } from '#src/ui/text/HextText';
import { ColorConst } from '#src/ui/text/textColors';

/** The table row with the training's prices and daily limit. */
const row = () => m.st.getQuickBattleData();

export const usesLeft = (made: number): number => Math.max(0, (row()?.use_num?.[m.vip.vipGrade]?.[1] ?? 0) - made);

/** The bright price text is only legible on the steel button. */
const skins = { free: 'uiRes/common1/btn_amber.png', paid: 'uiRes/common1/btn_steel.png' };

/** Returns the price in diamonds after `made` uses. The last listed price applies to all further uses. */
export function priceAfter(made: number): number {
  const { use_cost = [] } = row() ?? {};
  return (use_cost[made] ?? use_cost.at(-1))?.[1] ?? 0;
}

const canPay = (price: number): boolean => m.YMain.Diamond >= price;

/** The nodes in which both dialogs show the next use. */
export interface UseNodes {
  readonly btn_use: Button;
  readonly price: HtmlText;
  readonly remianNum: Label;
}

export function showUse({ btn_use, price: line, remianNum }: UseNodes, left: number, price: number): void {
  remianNum.text = `${left}`;
  btn_use.label = price === 0 && left > 0 ? '免费' : '';
  btn_use.skin = price > 0 ? skins.paid : skins.free;
  line.visible = price > 0;
  if (price === 0) return;
  m.battle_q.setDefultStyle(line);
  const color = canPay(price) ? ColorConst.COLOR_WHITE_BRIGHT : ColorConst.COLOR_RED;
  const amount = span.text(price).color(color).fontSize(30).format();
  line.innerHTML = `加速<img src='uiRes/common1/icon_diamond.png' width='36' height='36'/>${amount}`;
}

/** Returns whether the player can pay, and offers a recharge if not. */
export function isPaid(price: number): boolean {
  if (price === 0 || canPay(price)) return true;
  GameUtil.dimondNotEnough();
  return false;
}
