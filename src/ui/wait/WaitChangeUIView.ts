import { set, Tween, timer } from '#engine';
import { UEConst } from '../effects/UEConst';
import { LayerType } from '../layers/LayerType';
import { WaitChangeViewUI } from '../scenes/loading/WaitChangeViewUI';
import { UIPanel } from '../view/UIPanel';

/** The player sees nothing of a shorter wait, since a cover that only flashes disturbs. */
export const UNSEEN_MS = 600;
/** Changing scenes takes several waits in a row, which the player sees as one. */
const PAUSE_MS = 100;
const FADE_MS = 200;

/** Covers the screen and blocks all clicks while the scene or map changes. */
export class WaitChangeUIView extends UIPanel<WaitChangeViewUI> {
  static readonly _name = 'WaitChangeUIView';
  static readonly ress = WaitChangeViewUI.ress;

  override layerType = LayerType.MaskUILayer;
  private originAlpha = 1;
  private waitingSince = 0;
  private hiddenAt = Number.NEGATIVE_INFINITY;

  override afterInit(): void {
    this.ui = new WaitChangeViewUI();
    this.originAlpha = this.ui.bg.alpha;
  }

  override onShow(): void {
    // The box stays in the middle of the screen, however tall that is.
    const { main_box } = this.ui;
    m.ueMgr.show(UEConst.UE_LOADING, main_box, {
      x: Math.floor(main_box.width / 2),
      y: Math.floor(main_box.height / 2),
    });
    super.onShow();
  }

  override afterShow(): void {
    const now = timer.currTimer;
    if (now - this.hiddenAt > PAUSE_MS) this.waitingSince = now;
    const left = this.waitingSince + UNSEEN_MS - now;
    this.ui.alpha = left > 0 ? 0 : 1;
    if (left > 0) this.delayWhileShown(left, () => Tween.to(this.ui, { alpha: 1 }, FADE_MS));
  }

  override afterHide(): void {
    this.hiddenAt = timer.currTimer;
    Tween.clearAll(this.ui);
  }

  /** An empty `content` keeps the current text. Without `alpha`, the background gets its original alpha. */
  override onUpdateUI(data?: { readonly content?: string; readonly alpha?: number }): void {
    if (!data) return;
    if (data.content) this.ui.waiting_content.text = data.content;
    this.ui.bg.alpha = data.alpha ?? this.originAlpha;
  }

  override onHide(): void {
    m.ueMgr.hide(UEConst.UE_LOADING, this.ui.main_box);
    // The next wait may have no text of its own.
    this.ui.waiting_content.text = '';
    super.onHide();
  }

  override layout(): void {
    super.layout();
    set(this.ui.bg, { left: 0, right: 0, centerX: undefined });
  }
}
