import { Clip, type DisplayNode, Ease, NodeEvent, set, timer } from '#engine';
import { showRecords } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { PowerTipsUI } from '#src/ui/scenes/common/PowerTipsUI';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

const LARGEST = 99_999_999;
const START_Y = 667;
const SHOWN_Y = 612;
/** Over a window's title bar the strip hides the currencies. In the city it fits between the buttons. */
const WIDTH = { overWindow: 600, overCity: 440 };
/** A window on one of these layers moves the strip to the top of the screen. */
const AVOIDED_LAYERS = [LayerType.CommonTabLayer, LayerType.TopUILayer, LayerType.PopUpUILayer, LayerType.TipsUILayer];

/** Shows an increase in fight power. The digits roll one after another, from the right. */
export class PowerTips extends UIPanel<PowerTipsUI> {
  static readonly _name = 'PowerTips';
  static readonly ress = PowerTipsUI.ress;
  override layerType = LayerType.GuideUILayer;
  override labelType = LabelType.Dynamic;

  private digits: readonly number[] = [];

  private usualY = 0;

  override afterInit(): void {
    this.ui = new PowerTipsUI();
    this.usualY = this.ui.box_strip.y;
  }

  override onUpdateUI(value = 0): void {
    const { box_tip, list_num } = this.ui;
    this.stopRolling();
    this.avoidWindows();
    timer.frameLoop(1, this, this.avoidWindows);
    this.digits = [...String(Math.min(value, LARGEST))].map(Number);
    list_num.width = this.digits.length * list_num.cellWidth;
    showRecords(
      list_num,
      ['num'],
      this.digits.map(() => ({ num: 0 })),
    );
    set(box_tip, { alpha: 0, y: START_Y });
    TweenUtil.to(box_tip, { alpha: 1, y: SHOWN_Y }, 500, this, Ease.backOut, () => this.roll(this.digits.length - 1));
  }

  override afterHide(): void {
    this.stopRolling();
  }

  /** Above a window the strip covers only the title bar, and never what the player has just tapped. */
  private avoidWindows(): void {
    const hasWindow = AVOIDED_LAYERS.some((type) => m.gLayerMgr.getLayerByType(type)?.numChildren);
    const top = this.ui.globalToLocal({ x: 0, y: 0 }).y;
    this.ui.box_strip.y = hasWindow ? top - SHOWN_Y : this.usualY;
    this.ui.img_strip.width = hasWindow ? WIDTH.overWindow : WIDTH.overCity;
  }

  private roll(column: number): void {
    if (column < 0) {
      timer.once(1000, this, this.fade);
      return;
    }
    const clip = clipOf(this.ui.list_num.getCell(column));
    const digit = this.digits[column]!;
    const next = () => this.roll(column - 1);
    if (!clip || digit === 0) {
      next();
      return;
    }
    clip.once(NodeEvent.COMPLETE, this, next);
    clip.play(0, digit);
  }

  private fade(): void {
    TweenUtil.to(this.ui.box_tip, { alpha: 0 }, 300, this, null, () => this.onHide());
  }

  private stopRolling(): void {
    TweenUtil.clearTween(this.ui.box_tip);
    timer.clearAll(this);
    for (const cell of this.ui.list_num.cells) {
      const clip = clipOf(cell);
      clip?.stop();
      clip?.offAllCaller(this);
    }
  }
}

function clipOf(cell: DisplayNode | null): Clip | undefined {
  return cell?.children.find((child) => child instanceof Clip);
}
