import { Box, type DisplayNode, Ease, type EaseFn, FrameAnimation, type Image } from '#engine';
import { TweenUtil } from '#src/ui/tween/TweenUtil';

/**
 * A progress bar for a value from 0 to 1, with a trailing bar that follows slowly. A large value is split into several
 * stacked bars, each with the next skin. Needs the children "bar", "buf_bar", "hpLen" (as wide as a full bar) and, for
 * several bars, "bar2".
 */
export class EProgressBarRuntime extends Box {
  private bar!: Image;
  private bar2: Image | null = null;
  private buffer!: DisplayNode;
  private fullLength = 0;

  private value = 1;
  private topFill = 1;
  private barCount = 1;
  private skins: readonly string[] = [];
  /** Index of the skin on "bar2", or on "bar" if there is only one bar. */
  private skinIndex = 0;
  private isScaled = false;
  /** In effect mode the bars are animations, and "bar" is clipped by resizing its mask. */
  private animations: ReadonlyMap<Image, FrameAnimation> | null = null;
  private tweenTime = 1000;
  private tweenEase: EaseFn = Ease.sineIn;
  private isReady = false;

  /** Returns undefined if a required child is missing. */
  init(
    value = 1,
    skins?: readonly string[] | null,
    barCount = 1,
    isEffect = false,
    isScaled = false,
  ): this | undefined {
    this.isReady = false;
    const [bar, bar2, buffer, full] = ['bar', 'bar2', 'buf_bar', 'hpLen'].map((name) => this.getChildByName(name));
    if (!bar || !buffer || !full) return fail('进度条规范的节点不存在: bar 或 buf_bar 或 hpLen');
    if (barCount > 1 && !bar2) return fail('进度条条规范的节点不存在: bar2');
    if (isEffect && !bar.mask) return fail('带特效进度条规范的节点不存在: bar/mask ');

    this.bar = bar as Image;
    this.bar2 = bar2 as Image | null;
    this.buffer = buffer;
    this.barCount = barCount;
    this.isScaled = isScaled;
    this.fullLength = full.width;
    this.topFill = 1;
    this.value = 1;
    this.bar.size(this.fullLength, this.bar.height).scaleX = 1;
    this.skins = skins?.length ? skins : [this.bar.skin];
    this.animations = isEffect ? this.addAnimations() : null;
    this.skinIndex = 0;
    this.showSkin(this.bar, 0);
    if (this.bar2) this.bar2.visible = barCount > 1;
    if (barCount > 1) this.turnBar2();
    this.setPer(value);
    this.isReady = true;
    this.draw();
    return this;
  }

  setTweenParam(ms?: number, ease?: EaseFn): void {
    this.tweenTime = ms ?? this.tweenTime;
    this.tweenEase = ease ?? this.tweenEase;
  }

  setBarNum(count: number): void {
    this.barCount = count;
  }

  setPer(value: number): void {
    if (typeof value !== 'number' || Number.isNaN(value)) return;
    const slice = 100 / this.barCount;
    const crossed = this.value < 1 && Math.floor((100 * this.value) / slice) > Math.floor((100 * value) / slice);
    const fillBefore = this.topFill;
    this.value = value;
    this.topFill = this.fillOf(value);
    if (this.barCount > 1) {
      if (crossed && value < 1) this.nextBar();
      if (this.bar2) this.bar2.visible = 100 * value >= slice;
    }
    if (crossed || this.topFill !== fillBefore) this.draw();
  }

  resetShow(): void {}

  /** Replaces the bar's skin. */
  setCurBarShow(skin: string): void {
    this.skins = [skin];
    this.skinIndex = 0;
    this.showSkin(this.bar, 0);
  }

  /** Returns the fill of the top bar. With several bars it is rounded up to whole tenths. */
  private fillOf(value: number): number {
    if (this.barCount === 1 || value >= 1) return value;
    const tenths = Math.ceil((value / (1 / this.barCount)) * 10);
    const barsBelow = Math.floor((100 * value) / (100 / this.barCount));
    return (tenths - 10 * barsBelow) / 10;
  }

  /** Called when the value drops into the next bar. */
  private nextBar(): void {
    this.showSkin(this.bar, this.skinIndex);
    TweenUtil.clearTween(this.buffer);
    this.buffer.width = this.fullLength;
    this.turnBar2();
  }

  private turnBar2(): void {
    this.skinIndex = (this.skinIndex + 1) % this.skins.length;
    if (this.bar2) this.showSkin(this.bar2, this.skinIndex);
  }

  private draw(): void {
    if (!this.isReady) return;
    const { bar, buffer, topFill, isScaled } = this;
    const length = this.fullLength * topFill;
    if (isScaled) bar.scaleX = topFill;
    else if (this.animations) cut(bar.mask!, length);
    else bar.width = length;
    const end = isScaled ? { scaleX: topFill } : { width: length };
    TweenUtil.to(buffer, end, this.tweenTime, this, this.tweenEase, null, 0, true);
  }

  private showSkin(bar: Image, index: number): void {
    const skin = this.skins[index] ?? '';
    const animation = this.animations?.get(bar);
    if (animation) animation.loadAtlas(skin, () => animation.play(0, true, skin));
    else if (bar.skin) bar.skin = skin;
  }

  private addAnimations(): ReadonlyMap<Image, FrameAnimation> {
    const bars = [this.bar, ...(this.barCount > 1 && this.bar2 ? [this.bar2] : [])];
    return new Map(bars.map((bar) => [bar, this.animations?.get(bar) ?? bar.addChildAt(new FrameAnimation(), 0)]));
  }
}

function fail(text: string): undefined {
  ELog.e(`[进度条组件]${text}`);
}

/** Redraws the mask rectangle at the given length. */
function cut(mask: DisplayNode, length: number): void {
  const { height } = mask.graphics.getBounds();
  mask.graphics.clear();
  mask.graphics.drawRect(0, 0, length, height || mask.height, '#ffffff');
}
