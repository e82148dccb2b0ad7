const MODULUS = 233280;

/**
 * The seeded random generator for all combat rolls, and the angle math for movement and positioning. Replays set `seed`
 * to reproduce the server's numbers, so the constants, the order of draws and the approximate arctangent must be the
 * same on client and server.
 */
export class MathUtil {
  /** State of the random source. An unsigned 32-bit number when a report sets it, below 233280 after a draw. */
  static seed = 1;

  /** Returns an integer from `min` to `max` inclusive. A `newSeed` of 0 is ignored; assign `seed` directly for that. */
  static seededRandomInt(min?: number, max?: number, newSeed?: number): number {
    const low = min ?? 0;
    const high = max || 1;
    if (newSeed) MathUtil.seed = newSeed;
    // The product is at most 9301 × 2³², which a double holds exactly.
    MathUtil.seed = (9301 * MathUtil.seed + 49297) % MODULUS;
    return low + Math.floor((MathUtil.seed * (high - low + 1)) / MODULUS);
  }

  static angleToRadians(degrees: number): number {
    return (Math.PI / 180) * degrees;
  }

  static radiansToAngle(radians: number): number {
    return (180 * radians) / Math.PI;
  }

  /** Angle of the vector (x, y) in [0, 2π), NaN for the zero vector. Off by up to a fiftieth of a degree. */
  static fastAtan2(y: number, x: number): number {
    const ax = Math.abs(x);
    const ay = Math.abs(y);
    const a = Math.min(ax, ay) / Math.max(ax, ay);
    const s = a * a;
    let angle = ((-0.0464964749 * s + 0.15931422) * s - 0.327622764) * s * a + a;
    if (ay > ax) angle = 1.57079637 - angle;
    if (x < 0) angle = 3.14159274 - angle;
    if (y < 0) angle = 6.28318548 - angle;
    return angle;
  }

  // Despite the names, these use no lookup tables: those grow without bound as entities move, and computing is faster.
  static readonly sinByMap = Math.sin;
  static readonly cosByMap = Math.cos;
  static readonly sqrtByMap = Math.sqrt;
  static readonly fastAtan2ByMap = MathUtil.fastAtan2;
}

/** Rounds to decimals; halves go up, towards positive infinity. */
export function roundTo(value: number, decimals: number): number {
  const factor = 10 ** decimals;
  return Math.round(value * factor) / factor;
}
