import { DisplayNode } from '../DisplayNode';
import { NodeEvent } from '../NodeEvent';
import { timer } from '../Timer';
import { drawPicture, frameOf, Skin } from './Skin';
import { setting } from './setting';

/** One frame of a picture that holds several of the same size, counted along its rows. */
export class Clip extends DisplayNode {
  /** Frames in a row of the picture. */
  @setting accessor clipX = 1;
  /** Rows of frames. */
  @setting accessor clipY = 1;
  @setting accessor index = 0;
  /** Milliseconds for each frame while it plays. */
  interval = 50;

  private readonly source = new Skin(() => this.onSizeChange());
  private last = 0;
  private loops = false;
  private first = 0;

  get skin(): string {
    return this.source.path;
  }
  set skin(path: string) {
    this.source.path = path ?? '';
  }

  /** Plays all frames without end. */
  get autoPlay(): boolean {
    return this.isPlaying && this.loops;
  }
  set autoPlay(plays: boolean) {
    if (plays) this.play();
    else this.stop();
  }

  get isPlaying(): boolean {
    return timer.has(this, this.next);
  }

  /** With `to`, plays up to that frame once and fires COMPLETE; without it, plays all frames without end. */
  play(from = 0, to?: number): void {
    this.first = from;
    this.last = to ?? this.clipX * this.clipY - 1;
    this.loops = to === undefined;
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
    if (this.index !== this.last) {
      this.index += this.index < this.last ? 1 : -1;
      if (this.index === this.last && !this.loops) {
        this.stop();
        this.event(NodeEvent.COMPLETE);
      }
    } else if (this.loops) this.index = this.first;
  }
}
