/*
 * Keeps the main screen's stand-alone button nodes in step with their registered buttons. The
 * constructor binds the VIP and buff clicks once, while the update methods link a registered
 * button to its node, decide whether some of the nodes are visible and refresh the red dots. A dot
 * depends on the button passed in, so a missing button shows none.
 */
import { childrenOf } from '#src/ui/children';
import type { MainViewUI } from '#src/ui/scenes/MainViewUI';
import { type MainBtnItem, MainViewState } from '../mainTypes';
import { onPress, showDot } from './cells';

/** Returns the digits of a VIP level, at most the last two. */
export const digitsOf = (grade: number): readonly number[] =>
  grade < 10 ? [grade] : [Math.floor((grade % 100) / 10), grade % 10];

const digitSkin = (digit: number): string => `uiRes/common2/ty_fclip_VIP_${digit}.png`;

/** Buttons with a fixed place of their own: friends, mail, advice, VIP and buffs. */
export class SingleButtons {
  constructor(private readonly ui: MainViewUI) {
    onPress(ui.vipBtn, () => m.main_m.onVipBtnClick());
    onPress(ui.buffBtn, () => m.main_m.onBuffBtnClick());
  }

  updateSocial(node: 'firendBtn' | 'mailBtn', button: MainBtnItem | undefined, rebuild: boolean): void {
    const box = this.ui[node];
    // The click handler captures the button, so a rebuilt button needs a new one; other calls
    // refresh only the dot.
    if (rebuild && button) {
      button.node = box;
      onPress(box, () => m.main_m.onBtnClick(button));
    }
    showDot(box, button);
  }

  /** The button is visible while there is advice for the player. */
  updateStronger(button: MainBtnItem | undefined): void {
    const { be_stonger } = this.ui;
    const { curViewState } = m.main_m;
    const isMainScene = curViewState === MainViewState.MAIN_CITY || curViewState === MainViewState.FIELD;
    be_stonger.visible = isMainScene && Boolean(m.stronger.cache.isShowStongerBtn);
    if (!be_stonger.visible) return;
    if (button) button.node = be_stonger;
    showDot(be_stonger, button);
    onPress(be_stonger, () => m.stronger.openStongerGuideTip());
  }

  updateVip(button: MainBtnItem | undefined): void {
    const { vipBtn } = this.ui;
    vipBtn.visible = Boolean(button && !button.isLock);
    if (!button || !vipBtn.visible) return;
    button.node = vipBtn;
    const digits = digitsOf(m.vip.vipGrade);
    const { one, two } = childrenOf(vipBtn);
    // Level 7 gives the digits [7], so the second image is hidden; level 12 gives [1, 2] and fills
    // both.
    [one, two].forEach((image, i) => {
      const digit = digits[i];
      image.visible = digit !== undefined;
      if (digit !== undefined) image.skin = digitSkin(digit);
    });
    showDot(vipBtn, button);
  }
}
