/** An easing function in Penner's form. */
export type EaseFn = (elapsed: number, start: number, change: number, duration: number) => number;

type Curve = (share: number) => number;

/**
 * Adapts a curve over shares from 0 to 1 to the four-argument form. A duration of zero or less
 * gives the end of the curve instead of dividing by zero. The share is not clamped, so curves can
 * receive values above 1.
 */
const eased =
  (curve: Curve): EaseFn =>
  (elapsed, start, change, duration) =>
    start + change * curve(duration > 0 ? elapsed / duration : 1);

const reversed =
  (curve: Curve): Curve =>
  (share) =>
    1 - curve(1 - share);

/**
 * Runs the curve at double speed to the halfway point, then its reverse. The halves meet at 0.5
 * only if the curve ends at 1. With `power(2)`, 0.75 gives 1 - 0.5 ** 2 / 2 = 0.875.
 */
const mirrored =
  (curve: Curve): Curve =>
  (share) =>
    share < 0.5 ? curve(share * 2) / 2 : 1 - curve(2 - share * 2) / 2;

const power =
  (exponent: number): Curve =>
  (share) =>
    share ** exponent;

const BACK = 1.70158;
/**
 * Negative until the share passes overshoot / (overshoot + 1), about 0.63 for `BACK`, with a
 * lowest value near -0.1.
 */
const back =
  (overshoot: number): Curve =>
  (share) =>
    share * share * ((overshoot + 1) * share - overshoot);

const elastic =
  (period: number): Curve =>
  (share) => {
    // The formula below is not exactly 0 at share 0, so the ends are returned as they are.
    if (share <= 0 || share >= 1) return share;
    return -(2 ** (10 * (share - 1))) * Math.sin(((share - 1 - period / 4) * 2 * Math.PI) / period);
  };

const sine: Curve = (share) => 1 - Math.cos((share * Math.PI) / 2);
/**
 * Without `Math.max`, a share above 1 would give NaN.
 */
const circ: Curve = (share) => 1 - Math.sqrt(Math.max(0, 1 - share * share));
const expo: Curve = (share) => (share <= 0 ? 0 : 2 ** (10 * (share - 1)));

/**
 * Four parabolas that meet at 1, with low points of 0.75, 0.9375 and 0.984375 after the first.
 */
const bounceOut: Curve = (share) => {
  if (share < 1 / 2.75) return 7.5625 * share * share;
  if (share < 2 / 2.75) return 7.5625 * (share - 1.5 / 2.75) ** 2 + 0.75;
  if (share < 2.5 / 2.75) return 7.5625 * (share - 2.25 / 2.75) ** 2 + 0.9375;
  return 7.5625 * (share - 2.625 / 2.75) ** 2 + 0.984375;
};
/**
 * `mirrored` expects a curve that starts slowly, so the bounce is turned round here.
 */
const bounce = reversed(bounceOut);

const linear = eased((share) => share);

export const Ease = {
  linearNone: linear,
  linearIn: linear,
  linearOut: linear,
  linearInOut: linear,
  sineIn: eased(sine),
  sineOut: eased(reversed(sine)),
  sineInOut: eased(mirrored(sine)),
  quadIn: eased(power(2)),
  quadOut: eased(reversed(power(2))),
  quadInOut: eased(mirrored(power(2))),
  cubicIn: eased(power(3)),
  cubicOut: eased(reversed(power(3))),
  cubicInOut: eased(mirrored(power(3))),
  quartIn: eased(power(4)),
  quartOut: eased(reversed(power(4))),
  quartInOut: eased(mirrored(power(4))),
  quintIn: eased(power(5)),
  quintOut: eased(reversed(power(5))),
  quintInOut: eased(mirrored(power(5))),
  strongIn: eased(power(5)),
  strongOut: eased(reversed(power(5))),
  strongInOut: eased(mirrored(power(5))),
  circIn: eased(circ),
  circOut: eased(reversed(circ)),
  circInOut: eased(mirrored(circ)),
  expoIn: eased(expo),
  expoOut: eased(reversed(expo)),
  expoInOut: eased(mirrored(expo)),
  backIn: eased(back(BACK)),
  backOut: eased(reversed(back(BACK))),
  backInOut: eased(mirrored(back(BACK * 1.525))),
  elasticIn: eased(elastic(0.3)),
  elasticOut: eased(reversed(elastic(0.3))),
  elasticInOut: eased(mirrored(elastic(0.45))),
  bounceIn: eased(bounce),
  bounceOut: eased(bounceOut),
  bounceInOut: eased(mirrored(bounce)),
} satisfies Record<string, EaseFn>;
