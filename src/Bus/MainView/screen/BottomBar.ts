/*
 * Places up to three main buttons in an evenly spaced row and runs the grid of further buttons
 * behind the "more" button. Button data arrives through `update` and `updateMore`, which tie it to
 * nodes and set the red dot, whether or not the box is open. Pressing "more" or the box's
 * background leads to `toggleMore` or `closeMore`, which keep three things in step: the box's
 * visibility, the turned cross and the quick-use popup. The row's left end is read once in the
 * constructor, before any box is moved.
 */
import { Ease } from '#engine';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import type { MainViewUI } from '#src/ui/scenes/MainViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { hasRedDot, type MainBtnItem, MainViewState } from '../mainTypes';
import { hideQuickUse, showQuickUse } from '../quickUse';
import { type ButtonNode, onPress, showButton } from './cells';

type CultivateBtnCell = CellOf<MainViewUI['cultivateBtnList']>;

const TURN_MS = 500;
const isMainScene = (state?: MainViewState): boolean =>
  state === MainViewState.MAIN_CITY || state === MainViewState.FIELD;

/** The three large buttons of the bottom bar, and the box that the "more" button opens. */
export class BottomBar {
  private isThirdSet = false;
  private readonly firstX: number;

  constructor(private readonly ui: MainViewUI) {
    this.firstX = ui.gene.x;
    const { cultivateBtnList, moreBtn, closeMoreBoxBg } = ui;
    cellsOf(cultivateBtnList, { draw: (cell, _, index) => this.draw(cell, index) });
    onPress(moreBtn, () => this.toggleMore());
    onPress(closeMoreBoxBg, () => this.closeMore());
  }

  private get boxes(): readonly ButtonNode[] {
    return [this.ui.gene, this.ui.role, this.ui.sect];
  }

  /** The third slot keeps the first button that it was given. */
  update(list: readonly MainBtnItem[]): void {
    this.boxes.forEach((box, i) => {
      // A later list, even one with fewer than three entries, neither redraws nor hides the third
      // box once it is set.
      if (i === 2 && this.isThirdSet) return;
      const button = list[i];
      box.visible = Boolean(button);
      if (!button) return;
      button.node = box;
      showButton(box, button);
    });
    // Set after the loop: setting it earlier would make the loop skip the very button that is to
    // be kept.
    this.isThirdSet ||= list.length > 2;
    this.spread();
  }

  /** Places the buttons at equal distances, so that those still locked leave no gap. */
  private spread(): void {
    const shown = this.boxes.filter(({ visible }) => visible);
    const first = this.firstX;
    // With the first box at 100 and the "more" button at 700, three visible boxes stand at 100,
    // 300 and 500, and two at 100 and 400. The fallback to 1 avoids a division by zero when no box
    // is visible.
    const step = (this.ui.moreBtn.x - first) / (shown.length || 1);
    for (const [i, box] of shown.entries()) box.x = first + step * i;
  }

  // ── More ──

  updateMore(buttons: readonly MainBtnItem[], rebuild: boolean): void {
    const { cultivateBtnList: list, moreBtn } = this.ui;
    if (rebuild) {
      list.array = buttons;
      // Seven buttons in four columns need two rows, so one separator line stays visible: lines
      // lie between rows, hence `rows - 1` below.
      const rows = Math.ceil(buttons.length / list.repeatX);
      list.height = (list.cellHeight + list.spaceY) * rows;
      const lines = childrenOf(list).bg.children.filter(({ name }) => name.startsWith('line')) ?? [];
      for (const [i, line] of lines.entries()) line.visible = i < rows - 1;
    } else {
      // Swaps the items in place. Height and separator lines are not recalculated here, so a
      // changed number of buttons needs `rebuild`.
      buttons.forEach((button, i) => {
        list.setItem(i, button);
      });
    }
    childrenOf(moreBtn).dot.visible = buttons.some(hasRedDot);
  }

  closeMore(): void {
    const { moreBox } = this.ui;
    // Must run before the box is hidden, because its visibility tells a real closing from a call
    // made while it was already closed.
    if (moreBox.visible && isMainScene(m.main_m.curViewState)) showQuickUse();
    moreBox.visible = false;
    this.turnCross(0);
  }

  private toggleMore(): void {
    const { moreBox, cultivateBtnList: list } = this.ui;
    if (list.array.length === 0) {
      D2TweenEffectUtil.showTipsDownToUp('没有更多功能', 30);
      return;
    }
    if (moreBox.visible) {
      this.closeMore();
      return;
    }
    this.turnCross(45);
    // The quick-use popup would cover the buttons.
    hideQuickUse();
    moreBox.visible = true;
    for (const cell of list.cells) {
      // Cells start out transparent at each opening and fade in together over 200 ms.
      cell.alpha = 0;
      TweenUtil.to(cell, { alpha: 1 }, 200, null, null, null, 0, true);
    }
  }

  private turnCross(rotation: number): void {
    const cross = childrenOf(this.ui.moreBtn).skin;
    // Closing an already closed box asks for the angle the cross has, so no new tween starts.
    if (cross && cross.rotation !== rotation) {
      TweenUtil.to(cross, { rotation, scaleX: 1, scaleY: 1 }, TURN_MS, null, Ease.expoOut, null, 0, true);
    }
  }

  private draw(cell: CultivateBtnCell, index: number): void {
    const button = this.ui.cultivateBtnList.getItem(index) as MainBtnItem | undefined;
    if (!button) return;
    // The button's node is the "more" button instead of the cell, so code that looks for the node
    // finds the control that opens the box.
    button.node = this.ui.moreBtn;
    showButton(cell.node, button);
  }
}
