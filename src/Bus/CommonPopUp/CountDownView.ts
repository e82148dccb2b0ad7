/*
 * Runs a timed sequence of three digits and a start message, then calls back and closes. Each step
 * first resets the nodes, slides in its own images and uses a tween on the panel as the timer for
 * the next step. Hiding the view clears that tween, so an interrupted countdown neither goes on
 * nor calls back.
 */
import { type DisplayNode, Ease, type Image, Tween } from '#engine';
import { LayerType } from '#src/ui/layers/LayerType';
import { CountDownViewUI } from '#src/ui/scenes/CommonPopUp/CountDownViewUI';
import { besideDesign } from '#src/ui/view/ScreenConst';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

const DIGITS = [3, 2, 1];
const SLIDE_MS = 500;
/** Time that each digit, or the final word, takes to slide in and stay. */
const STEP_MS = 1000;
const DIGIT_X = 330;

export interface CountDown {
  readonly type: string;
  readonly onOver?: (() => void) | null;
}

/** Counts 3, 2, 1 and announces the start of the fight. */
export class CountDownView extends UIPanel<CountDownViewUI> {
  static readonly _name = 'CountDownView';
  static readonly ress = CountDownViewUI.ress;
  override layerType = LayerType.MaskUILayer;
  override labelType = LabelType.Dynamic;

  private onOver: CountDown['onOver'];
  private isCounting = false;

  override afterInit(): void {
    this.ui = new CountDownViewUI();
  }

  override afterShow(): void {
    // This has to run before the update that starts a countdown, because that update makes the
    // panel visible again.
    this.ui.panel_countdown.visible = false;
  }

  /** If a countdown is already running, only the callback changes. */
  override onUpdateUI({ type, onOver }: CountDown = { type: '' }): void {
    this.onOver = onOver;
    // The callback is stored before this check, so it is replaced even when no new countdown
    // starts.
    if (type !== 'default' || this.isCounting) return;
    this.isCounting = true;
    this.ui.panel_countdown.visible = true;
    this.step(0);
  }

  override afterHide(): void {
    // Without this reset, the next showing would be taken for a countdown in progress and wouldn't
    // start.
    this.isCounting = false;
    this.clear();
  }

  /**
   * Indexes 0, 1 and 2 show 3, 2 and 1. Index 3 has no digit and shows the start message, and
   * index 4 ends the sequence. With 1000 ms for each of the four steps, the callback comes after
   * about 4 seconds.
   */
  private step(index: number): void {
    this.clear();
    const digit = DIGITS[index];
    if (index > DIGITS.length) {
      this.end();
      return;
    }
    if (digit) this.showDigit(digit);
    else this.showStart();
    // A tween stays in real time even while the battle clock is sped up.
    Tween.to(this.ui.panel_countdown, { alpha: 1 }, STEP_MS, null, () => this.step(index + 1));
  }

  private showDigit(digit: number): void {
    const { num_top, num_bottom } = this.ui;
    num_top.skin = `uiRes/common2/${digit}_top.png`;
    num_bottom.skin = `uiRes/common2/${digit}_bottom.png`;
    slide(num_top, DIGIT_X);
    slide(num_bottom, DIGIT_X);
  }

  private showStart(): void {
    const { img_left_bg, img_right_bg, img_left, img_right } = this.ui;
    slide(img_left_bg, 225);
    slide(img_right_bg, 318);
    slide(img_left, 233);
    slide(img_right, 382);
  }

  /** Resets all nodes to their hidden, off-screen positions. */
  private clear(): void {
    const { num_top, img_left, img_left_bg, num_bottom, img_right, img_right_bg, panel_countdown } = this.ui;
    Tween.clearAll(panel_countdown);
    const place = (image: Image, x: number): void => {
      Tween.clearAll(image);
      image.x = x;
      image.visible = false;
    };
    // These images wait beyond the left edge and the others at the right edge, so the halves slide
    // in from opposite sides. An image 200 wide with 50 beside the design area is placed at x
    // -250.
    for (const image of [num_top, img_left, img_left_bg]) place(image, -image.width - besideDesign());
    for (const image of [num_bottom, img_right, img_right_bg]) place(image, this.ui.width);
  }

  private end(): void {
    // The field is emptied before the call, so this callback isn't kept for a later countdown. It
    // runs while the view is still showing.
    const { onOver } = this;
    this.onOver = null;
    onOver?.();
    this.onHide();
  }
}

function slide(node: DisplayNode, x: number): void {
  node.visible = true;
  Tween.to(node, { x }, SLIDE_MS, Ease.circIn);
}
