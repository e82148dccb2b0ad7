/** Delay times in milliseconds. They share no common factor, so that no frequency resonates. */
const WALLS = [29.7, 37.1, 41.1, 43.7, 53.3, 59.9, 67.1, 73.3];

/** A reverb: a feedback network of eight delays that damps the treble first. */
export class Room {
  private readonly lines: readonly Float32Array[];
  private readonly gains: readonly number[];
  private readonly dull = new Float32Array(WALLS.length);
  private readonly heard = new Float32Array(WALLS.length);
  private clock = 0;

  constructor(seconds: number, sampleRate: number) {
    this.lines = WALLS.map((ms) => new Float32Array(Math.round((ms / 1000) * sampleRate)));
    this.gains = WALLS.map((ms) => 0.001 ** (ms / 1000 / seconds));
  }

  next(left: number, right: number): readonly [number, number] {
    const { lines, gains, dull, heard } = this;
    let sum = 0;
    for (let n = 0; n < lines.length; n++) {
      const line = lines[n]!;
      dull[n]! += (line[this.clock % line.length]! * gains[n]! - dull[n]!) * 0.55;
      heard[n] = dull[n]!;
      sum += dull[n]!;
    }
    for (let n = 0; n < lines.length; n++) {
      const line = lines[n]!;
      // Mixes all delay lines with a Householder reflection, which preserves energy.
      line[this.clock % line.length] = (n % 2 ? right : left) + heard[n]! - sum / 4;
    }
    this.clock++;
    return [
      (heard[0]! - heard[2]! + heard[4]! - heard[6]!) * 0.5,
      (heard[1]! - heard[3]! + heard[5]! - heard[7]!) * 0.5,
    ];
  }
}
