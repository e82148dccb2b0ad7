/*
 * Animates pooled sprites along a randomly bent curve from a drop to the chest. A flight lasts
 * 1000 ms, followed by a 500 ms fade, after which the ball returns to the pool and its rarity
 * effect is hidden.
 */
import { type DisplayNode, type Point, Pool, Sprite, set, Tween } from '#engine';
import { rareDropBallEffect } from '#src/Bus/Main/playerTypes';
import { TweenUtil } from '#src/ui/tween/TweenUtil';

const SIGN = 'mainDropBall';
const FLIGHT_MS = 1000;
const FADE_MS = 500;

/** Returns the point at `t` on a quadratic Bézier curve with the control point `by`. */
export function curvePoint(from: Point, by: Point, to: Point, t: number): Point {
  // The three weights add up to 1. Halfway they are 0.25, 0.5 and 0.25, so the values 0, 100 and 0
  // give 50.
  const along = (a: number, b: number, c: number) => (1 - t) ** 2 * a + 2 * t * (1 - t) * b + t ** 2 * c;
  return { x: along(from.x, by.x, to.x), y: along(from.y, by.y, to.y) };
}

/** Flies a ball of light from a collected drop into the chest. */
export function flyBall(root: DisplayNode, from: Point, to: Point, rare?: number): void {
  const ball = Pool.get(SIGN, () => new Sprite());
  const effect = rare === undefined ? undefined : rareDropBallEffect[rare];
  if (effect) m.ueMgr.show(effect, ball, { x: 0, y: 0 });
  // A pooled ball keeps the state of its last flight, so old tweens and the faded alpha must be
  // reset first.
  Tween.clearAll(ball);
  set(ball.pos(from.x, from.y).scale(1), { alpha: 1, visible: true, rotation: 0 });
  if (!ball.parent) root.addChild(ball);
  const by = { x: from.x + 100 * Math.random(), y: from.y + 200 * Math.random() };
  // The tween animates `t` as a plain property, and each write through the setter moves the ball.
  const flight = {
    share: 0,
    get t(): number {
      return this.share;
    },
    set t(t: number) {
      this.share = t;
      const { x, y } = curvePoint(from, by, to, t);
      ball.pos(x, y);
    },
  };
  const vanish = (): void => {
    // The parent check keeps a ball that was already taken off the stage from entering the pool
    // again here.
    if (ball.parent) {
      ball.removeSelf();
      Pool.recover(SIGN, ball);
    }
    if (effect) m.ueMgr.hide(effect, ball);
  };
  TweenUtil.to(ball, { rotation: 720 * Math.random() }, FLIGHT_MS);
  TweenUtil.to(flight, { t: 1 }, FLIGHT_MS, null, null, () => {
    ball.visible = false;
    TweenUtil.to(ball, { alpha: 0 }, FADE_MS, null, null, vanish);
  });
}
