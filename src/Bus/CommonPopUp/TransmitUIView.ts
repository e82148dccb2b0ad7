import type { Animator } from '#d3';
import { timer } from '#engine';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { TransmitViewUI } from '#src/ui/scenes/CommonPopUp/TransmitViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

const { UE_TRANS_SCENE } = UEConst;

/** Animation state of each step. Undefined plays the door's default state, which turns. */
const steps = ['jiqimen_guangbi', undefined, 'jiqimen_kaiqi'] as const;
const TURNING = 1;
/** On a slow line the door's files may take longer. The scene then changes without it. */
const LATEST_MS = 500;
/** The scene changes after this time, however slowly the door closes. */
const LONGEST_CLOSE_MS = 3000;
/** The door also covers questions, such as whether to try again, so it must not stay closed for good. */
const LONGEST_HOLD_MS = 10_000;

/** A door that closes over a scene change, turns and opens again. */
export class TransmitUIView extends UIPanel<TransmitViewUI> {
  static readonly _name = 'TransmitUIView';
  static readonly ress = TransmitViewUI.ress;
  override layerType = LayerType.MaskUILayer;
  override labelType = LabelType.Dynamic;

  private animator: Animator | undefined;
  private step = 0;
  private onClosed: (() => void)[] = [];
  /** The change of scene behind the door. */
  private change: Promise<unknown> | undefined;
  private heldSince = 0;

  override afterInit(): void {
    this.ui = new TransmitViewUI();
  }

  override afterShow(): void {
    this.step = 0;
    // The door stands in the middle of the screen, however tall that is.
    this.resizeUI();
    this.showDoor();
    this.delayWhileShown(LATEST_MS, () => this.animator || this.onHide());
  }

  /** Resolves when the door covers the screen, or if it doesn't get that far in time. */
  whenClosed(): Promise<void> {
    return new Promise((done) => {
      if (this.step > 0 || !this.isShow()) done();
      else this.onClosed.push(done);
      timer.once(LONGEST_CLOSE_MS, {}, done);
    });
  }

  /** The door opens only when the change of scene has ended. */
  holdFor(change: Promise<unknown>): void {
    const end = (): void => {
      if (this.change === change) this.change = undefined;
    };
    this.change = change;
    this.heldSince = timer.currTimer;
    change.then(end, end);
  }

  override afterHide(): void {
    this.change = undefined;
    this.tellClosed();
    m.ueMgr.hide(UE_TRANS_SCENE, this.ui.popWin);
    this.animator = undefined;
  }

  /** Shows the door with a new animator, which starts in the current step's state. */
  private showDoor(): void {
    const { popWin } = this.ui;
    m.ueMgr.hide(UE_TRANS_SCENE, popWin);
    this.animator = undefined;
    const center = { x: popWin.width / 2, y: popWin.height / 2 };
    const animator = (ready: Animator | undefined): void => {
      this.animator = ready;
      this.play();
    };
    // A door that can't be loaded must not keep the screen covered.
    const gone = (): void => {
      if (!this.animator) this.onHide();
    };
    m.ueMgr.show(UE_TRANS_SCENE, popWin, center, gone, { animator });
  }

  private play(): void {
    const state = steps[this.step];
    if (state) this.animator?.play(state);
    this.everyFrameWhileShown(this.check);
  }

  private check(): void {
    const state = this.animator?.current;
    if (state && state.normalizedTime < 1) return;
    const isHeld = this.change && timer.currTimer - this.heldSince < LONGEST_HOLD_MS;
    if (this.step === TURNING && isHeld) return;
    timer.clear(this, this.check);
    this.step++;
    this.tellClosed();
    if (this.step === 1) this.showDoor();
    else if (this.step < steps.length) this.play();
    else this.onHide();
  }

  private tellClosed(): void {
    for (const tell of this.onClosed.splice(0)) tell();
  }
}
