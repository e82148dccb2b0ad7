/** Hashes a grid point to a number from 0 to 1. */
function grain(x: number, y: number, seed: number): number {
  // Expects whole numbers. `Math.imul` wraps at 32 bits, so large coordinates overflow the same
  // way every time.
  let mixed = Math.imul(x, 374761393) + Math.imul(y, 668265263) + Math.imul(seed, 974634777);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 1274126177);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 4294967296;
}

function wave(x: number, y: number, seed: number): number {
  const [left, top] = [Math.floor(x), Math.floor(y)];
  const ease = (at: number) => at * at * (3 - 2 * at);
  const [right, down] = [ease(x - left), ease(y - top)];
  // Neighbouring cells read the same corner values, and the easing is level at cell edges, so no
  // seams show.
  const row = (line: number) => grain(left, line, seed) * (1 - right) + grain(left + 1, line, seed) * right;
  return row(top) * (1 - down) + row(top + 1) * down;
}

/** Returns terrain noise from 0 to 1. `size` is the distance between hills. */
export function hills(x: number, y: number, size: number, seed: number): number {
  let [sum, strength, total] = [0, 1, 0];
  for (let octave = 0; octave < 4; octave++) {
    const scale = 2 ** octave / size;
    sum += wave(x * scale, y * scale, seed + octave) * strength;
    total += strength;
    strength /= 2;
  }
  // The strengths 1, 0.5, 0.25 and 0.125 add up to 1.875; dividing by it keeps the result within 0
  // to 1.
  return sum / total;
}
