/** A scroll range and its overscroll settings. */
export interface ScrollTrack {
  readonly min: number;
  readonly max: number;
  /** Maximum overscroll in points; 0 disables it. */
  readonly elasticDistance: number;
  /** Whether scrolling continues after the release. */
  readonly inertia: boolean;
}

/** Time constants in milliseconds: for gliding within the range, gliding beyond it, and springing back. */
const GLIDE = 325;
const GLIDE_BEYOND = 40;
const SPRING = 90;
/** Speeds in points per millisecond: the threshold for stopping, and the maximum. */
const STILL = 0.02;
const FASTEST = 5;

/** Physics of touch scrolling: dragging, inertia, overscroll and springing back. */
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

  /** Returns the position after the finger has moved by `distance`. */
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

  /** Returns how far the content will still move if nobody touches it. */
  distanceLeft(value: number): number {
    const { min, max } = this.track;
    return Math.abs(this.speed) * GLIDE + Math.max(0, min - value, value - max);
  }

  /** Returns the position after another `ms` milliseconds. */
  step(value: number, ms: number): number {
    if (ms <= 0) return value;
    if (this.isHeld) {
      this.speed = this.nextSpeed(ms);
      return value;
    }
    // Include the finger's movement since the last frame.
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
