/*
 * Sends a fixed pool of stars along random curves to one target and reports their arrival. `fly`
 * picks one star for each start position and counts them as they finish, while `send` animates a
 * single star. A star is hidden on arrival, then removed and counted 500 ms later. Positions
 * beyond the size of the pool get no star.
 */
import { type DisplayNode, Ease, type Point, Sprite, set, Tween, timer } from '#engine';
import { UEConst } from '#src/ui/effects/UEConst';

const { UE_BRUSH_BALL_BLUE, UE_BRUSH_BALL_GREEN } = UEConst;
const FLY_MAX_TIME = 1000;
const FLY_MIN_TIME = 500;

/** Fraction of the stars that must arrive before the flight counts as done. */
const MOST = 0.9;

interface Flight {
  /** Start position of each star, in stage coordinates. */
  readonly from: readonly Point[];
  /**
   * Target in the parent's own coordinates; unlike `from`, it is not converted.
   */
  readonly to: Point;
  readonly onFaded?: () => void;
  /** Called when nearly all stars have arrived. */
  readonly onDone?: () => void;
}

/** Orbs that fly from killed monsters to the experience counter. */
export class ExpStars {
  private readonly stars: readonly Sprite[];
  /**
   * Lets the first flight pass whatever the timer reads.
   */
  private flownAt = Number.NEGATIVE_INFINITY;

  constructor(
    private readonly parent: DisplayNode,
    count: number,
  ) {
    this.stars = Array.from({ length: count }, () => makeStar());
  }

  /** Starts at most one flight per second; extra calls are dropped. */
  fly({ from, to, onFaded, onDone }: Flight): void {
    if (from.length === 0 || timer.currTimer - this.flownAt < FLY_MAX_TIME) return;
    this.flownAt = timer.currTimer;
    const flying = this.stars.slice(0, from.length);
    let landed = 0;
    for (const [index, star] of flying.entries()) {
      this.send(star, this.parent.globalToLocal(from[index]!), to, () => {
        landed++;
        onFaded?.();
        // True for just one star, the one that crosses the threshold: of 20 stars the 19th, as 18
        // is not above 18, and of 5 the last.
        if (landed - 1 <= flying.length * MOST && landed > flying.length * MOST) onDone?.();
      });
    }
  }

  private send(star: Sprite, from: Point, to: Point, faded: () => void): void {
    // A flight takes 1500 ms but the next may start after 1000, so the star may still be fading
    // from the last one.
    Tween.clearAll(star);
    this.parent.addChild(star);
    set(star, { alpha: 1, visible: true }).pos(from.x, from.y);
    const [first, second] = [near(from), near(from)];
    const way = { share: 0 };
    const follow = (): void => {
      const { x, y } = curve(first, second, to, way.share);
      star.pos(x, y);
    };
    follow();
    Tween.to(star, { rotation: 720 * Math.random() }, FLY_MAX_TIME);
    Tween.to(way, { share: 1, update: follow }, FLY_MAX_TIME, Ease.linearNone, () => {
      star.visible = false;
      Tween.to(star, { alpha: 0 }, FLY_MIN_TIME, null, () => {
        star.removeSelf();
        faded();
      });
    });
  }
}

function makeStar(): Sprite {
  const star = new Sprite();
  const size = 0.1 + 0.5 * Math.random();
  star.scale(size, size);
  star.rotation = 360 * Math.random();
  m.ueMgr.show(Math.random() < 0.5 ? UE_BRUSH_BALL_BLUE : UE_BRUSH_BALL_GREEN, star, { x: 0, y: 0 });
  return star;
}

const near = ({ x, y }: Point): Point => ({ x: x + 100 * Math.random(), y: y + 200 * Math.random() });

/**
 * Quadratic Bézier curve from `a` to `c`, pulled towards `b`. Halfway, 0, 100 and 400 give 0 + 50
 * + 100 = 150.
 */
function curve(a: Point, b: Point, c: Point, share: number): Point {
  const rest = 1 - share;
  const along = (key: 'x' | 'y') => rest ** 2 * a[key] + 2 * share * rest * b[key] + share ** 2 * c[key];
  return { x: along('x'), y: along('y') };
}
