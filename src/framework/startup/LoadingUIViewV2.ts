import { stage, timer } from '#engine';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { LoadingViewUI } from '#src/ui/scenes/loading/LoadingViewUI';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { onLoadingAnimEnd } from '../res/loadBehindView';

declare global {
  interface Views {
    LoadingUIViewV2: LoadingUIViewV2;
  }
}

/** Speeds of the bar in fractions per millisecond, before and after the first progress report. */
const CREEP = 0.0001;
const RUN = 0.001;
const FIRST_TARGET = 0.3;

export interface LoadingProgress {
  /** Progress from 0 to 1. The view closes itself once its bar reaches 1. */
  readonly progress?: number;
  /** Text shown before the percentage. */
  readonly resName?: string;
}

/** The loading screen. Its bar moves smoothly towards the reported progress. */
export class LoadingUIViewV2 extends UIPanel<LoadingViewUI> {
  static readonly _name = 'LoadingUIViewV2';
  static readonly ress = [
    ...LoadingViewUI.ress,
    'uiRes/loadingPre/Img_loading_bar.png',
    'uiRes/loadingPre/Img_loading_3.jpg',
  ];

  override layerType = LayerType.MaskUILayer;
  override labelType = LabelType.Dynamic;

  private target = FIRST_TARGET;
  private shown = 0;
  private speed = CREEP;
  private label = '';

  override afterInit(): void {
    this.ui = new LoadingViewUI();
  }

  override afterShow(): void {
    this.speed = CREEP;
    this.label = '';
    this.resetProcess(FIRST_TARGET);
    this.draw(0);
    this.everyFrameWhileShown(this.onFrame);
  }

  override afterHide(): void {
    m.ueMgr.hide(UEConst.UE_TRANS_SCENE, this.ui);
  }

  override onUpdateUI({ progress = 0, resName = '' }: LoadingProgress = {}): void {
    this.target = Math.max(progress, this.target);
    this.label = resName;
    this.speed = Math.max(this.speed, RUN);
  }

  /** Restarts the bar from zero, moving towards `target`. */
  resetProcess(target = 0): void {
    this.target = target;
    this.shown = 0;
  }

  override onResize(): void {
    this.layoutBgMax();
    const { bg, main_box } = this.ui;
    main_box.width = Math.min(bg.width * bg.scaleX, stage.width);
  }

  private onFrame(): void {
    if (this.shown >= 1) {
      onLoadingAnimEnd.dispatch(this);
      // What has been loaded opens right after this frame, which must not show what lies behind.
      queueMicrotask(() => {
        if (this.shown >= 1) this.onHide();
      });
      return;
    }
    if (this.shown === this.target) return;
    const speed = this.target >= 1 ? this.speed * 4 : this.speed;
    if (this.shown < this.target) this.shown = Math.min(this.target, this.shown + timer.delta * speed);
    this.draw(this.shown >= 0.99 ? 1 : this.shown);
  }

  private draw(share: number): void {
    this.ui.img_bar.fill = share;
    this.ui.txt_tips.text = `${this.label || '加载中...'} ${Math.ceil(share * 100)}%`;
  }
}

/** Returns the loading screen for a change of place, or null during the start-up, which shows its own. */
export const loadingViewInGame = (): ViewClass | null => (m.YMain.isPreloading ? null : LoadingUIViewV2);
