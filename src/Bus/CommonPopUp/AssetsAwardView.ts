/*
 * Shows gains of currency as short texts that float up and fade. `add` queues a gain, and a
 * repeating step moves one at a time from the queue into one of five slots. A slot returns to the
 * idle ones when its tween ends, and the view hides itself once the queue is empty and all slots
 * are idle.
 */
import { type DisplayNode, Image, Label, set, Tween } from '#engine';
import { TopCoinSkin, TopCoinType } from '#src/config/currency';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { AssetsTipsViewUI } from '#src/ui/scenes/Tip/AssetsTipsViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

declare global {
  interface Views {
    AssetsAwardView: AssetsAwardView;
  }
}

export type CurrencyGain = readonly [type: number, amount: number];

const MOST_WAITING = 10;
const STEP_MS = 500;
const RISE = { distance: 300, ms: 2000 };

/** Floats gained currencies up the screen, a few at a time, and closes after the last one. */
export class AssetsAwardView extends UIPanel<AssetsTipsViewUI> {
  static readonly _name = 'AssetsAwardView';
  static readonly ress = AssetsTipsViewUI.ress;
  override layerType = LayerType.EffectLayer;
  override labelType = LabelType.Dynamic;

  private waiting: CurrencyGain[] = [];
  private slots: readonly DisplayNode[] = [];
  private idle: DisplayNode[] = [];

  override afterInit(): void {
    this.ui = new AssetsTipsViewUI();
    const { img_head1, img_head2, img_head3, img_head4, img_head5 } = this.ui;
    this.slots = [img_head1, img_head2, img_head3, img_head4, img_head5];
    this.reset();
  }

  override afterShow(): void {
    this.loopWhileShown(STEP_MS, this.startOne);
  }

  /** If too many are queued, the oldest is dropped. */
  add(gain: CurrencyGain): void {
    // The check comes before the push, so up to 11 gains can wait.
    if (this.waiting.length > MOST_WAITING) this.waiting.shift();
    this.waiting.push(gain);
    // When nothing floats, the gain starts at once instead of at the next step.
    if (this.idle.length === this.slots.length) this.startOne();
  }

  deleteAllPop(): void {
    // Gains that already float finish their way, and the last of them closes the view.
    this.waiting = [];
  }

  /** The newest gain comes first. */
  private startOne(): void {
    const gain = this.idle.length > 0 && this.waiting.pop();
    if (!gain) return;
    const [type, amount] = gain;
    const slot = this.idle.pop()!;
    const text = type === TopCoinType.gold_coin ? FormatUtil.numTranfer(amount) : amount;
    const content = slot.getChildAt(0);
    for (const child of content?.children ?? []) {
      if (child instanceof Image) child.skin = TopCoinSkin[type] ?? '';
      if (child instanceof Label) child.text = `+${text}`;
    }
    // The slot still stands where its last flight ended, so it goes back to the start first.
    clear(slot);
    slot.alpha = 1;
    Tween.to(slot, { y: -RISE.distance, alpha: 0 }, RISE.ms, null, () => this.finish(slot));
  }

  private finish(slot: DisplayNode): void {
    clear(slot);
    this.idle.push(slot);
    // A slot that ends while others still float must not close the view.
    if (this.waiting.length > 0 || this.idle.length < this.slots.length) return;
    this.reset();
    this.onHide();
  }

  private reset(): void {
    this.waiting = [];
    this.slots.forEach(clear);
    this.idle = [...this.slots];
  }
}

function clear(slot: DisplayNode): void {
  Tween.clearAll(slot);
  set(slot, { y: 0, alpha: 0 });
}
