import { NodeEvent } from '../NodeEvent';
import { timer } from '../Timer';
import { drawPicture, frameOf } from './Skin';
import { Skinned } from './Skinned';
import { setting } from './setting';

/** Shows one frame of a sprite sheet with equally sized frames, counted row by row. */
export class Clip extends Skinned {
  /** Number of frames per row. */
  @setting accessor clipX = 1;
  /** Number of rows. */
  @setting accessor clipY = 1;
  @setting accessor index = 0;
  private pace = 50;
  /** The frame to stop at; undefined while looping. */
  private last: number | undefined;
  private first = 0;

  /** Milliseconds per frame. */
  get interval(): number {
    return this.pace;
  }
  set interval(interval: number) {
    this.pace = interval;
    if (this.isPlaying) timer.loop(interval, this, this.next);
  }

  /** Loops through all frames. */
  get autoPlay(): boolean {
    return this.isPlaying && this.last === undefined;
  }
  set autoPlay(plays: boolean) {
    if (plays) this.play();
    else this.stop();
  }

  get isPlaying(): boolean {
    return timer.has(this, this.next);
  }

  /** With `to`, plays up to that frame once and emits COMPLETE. Otherwise loops through all frames. */
  play(from = 0, to?: number): void {
    this.first = from;
    this.last = to;
    this.index = from;
    timer.loop(this.interval, this, this.next);
  }

  stop(): void {
    timer.clear(this, this.next);
  }

  redraw(): void {
    const { picture } = this.source;
    const part = picture && frameOf(picture, this.clipX, this.clipY, this.index);
    this.content = part ? drawPicture(picture, { width: this.width, height: this.height, part }) : null;
  }

  protected override onSizeChange(): void {
    this.redraw();
    super.onSizeChange();
  }

  protected override measureWidth(): number {
    return (this.source.picture?.width ?? 0) / this.clipX;
  }

  protected override measureHeight(): number {
    return (this.source.picture?.height ?? 0) / this.clipY;
  }

  protected override showValue(value: string | number | boolean): void {
    if (typeof value === 'string') this.skin = value;
    else this.index = Number(value);
  }

  private next(): void {
    const { index, last, first } = this;
    if (last === undefined) {
      this.index = index + 1 < this.clipX * this.clipY ? index + 1 : first;
      return;
    }
    if (index !== last) this.index += index < last ? 1 : -1;
    if (this.index !== last) return;
    this.stop();
    this.event(NodeEvent.COMPLETE);
  }
}
