/** A scroll range and how it may be left. */
export interface ScrollTrack {
  readonly min: number;
  readonly max: number;
  /** How far it can be dragged beyond its ends, 0 for not at all. */
  readonly elasticDistance: number;
  /** Whether it glides on when it is let go. */
  readonly inertia: boolean;
}

/** Milliseconds in which gliding loses most of its speed, within the range and beyond it. */
const GLIDE = 325;
const GLIDE_BEYOND = 40;
const SPRING = 90;
/** Points per millisecond: what no longer shows, and what the eye can still follow. */
const STILL = 0.02;
const FASTEST = 5;

/** The feel of scrolling by touch: follows the finger, glides on, gives way beyond the ends and springs back. */
export class ScrollMotion {
  isMoving = false;
  private isHeld = false;
  private speed = 0;
  private dragged = 0;

  constructor(private readonly track: ScrollTrack) {}

  hold(): void {
    this.isHeld = true;
    this.isMoving = false;
    this.speed = 0;
    this.dragged = 0;
  }

  /** The position after the finger moved by `distance`. */
  drag(value: number, distance: number): number {
    this.dragged += distance;
    const { min, max, elasticDistance } = this.track;
    const beyond = distance < 0 ? min - value : value - max;
    const give = beyond > 0 ? Math.max(0, 1 - beyond / (elasticDistance || 1)) / 2 : 1;
    return this.limit(value + distance * give);
  }

  release(): void {
    this.isHeld = false;
    this.isMoving = true;
  }

  stop(): void {
    this.isHeld = false;
    this.isMoving = false;
    this.speed = 0;
  }

  /** The position after `ms` more. */
  step(value: number, ms: number): number {
    if (ms <= 0) return value;
    if (this.isHeld) {
      this.speed = this.nextSpeed(ms);
      return value;
    }
    // What the finger did since the last frame counts, too.
    if (this.dragged !== 0) this.speed = this.nextSpeed(ms);
    if (!this.track.inertia) this.speed = 0;

    const edge = Math.min(Math.max(value, this.track.min), this.track.max);
    if (Math.abs(this.speed) > STILL) {
      const next = this.limit(value + this.speed * ms);
      this.speed = next === value ? 0 : this.speed * Math.exp(-ms / (edge === value ? GLIDE : GLIDE_BEYOND));
      return next;
    }
    this.speed = 0;
    const back = edge + (value - edge) * Math.exp(-ms / SPRING);
    this.isMoving = Math.abs(back - edge) >= 0.5;
    return this.isMoving ? back : edge;
  }

  private nextSpeed(ms: number): number {
    const speed = (this.speed + (2 * this.dragged) / ms) / 3;
    this.dragged = 0;
    return Math.max(-FASTEST, Math.min(FASTEST, speed));
  }

  private limit(value: number): number {
    const { min, max, elasticDistance } = this.track;
    return Math.min(Math.max(value, min - elasticDistance), max + elasticDistance);
  }
}
