/*
 * Draws a looping liquid surface from two wave outlines that move together, filled to the bottom
 * edge, with a lit crest and five rising lights.
 */
import { beam, type Frames, type Glow, hill, round, spot } from './light';

const [width, height] = [208, 80];
const middle = height / 2;

/** The restless surface of a liquid, with light that rises from it. */
export const wave = (glow: Glow): Frames =>
  round(14, width, height, (canvas, at) => {
    const crest = (phase: number, high: number): string =>
      Array.from({ length: 27 }, (_, i) => {
        const x = i * 8;
        // Two waves fit the width, and a loop shifts them by one full wave, so it closes. The
        // crest stays open, so it can be both filled and traced.
        const y = middle + high * Math.sin((x / width) * Math.PI * 4 + phase + at * Math.PI * 2);
        return `${i ? 'L' : 'M'}${x} ${y.toFixed(1)}`;
      }).join('');
    canvas.rect(0, 4, width, middle - 4, { fill: canvas.linear([`${glow.color}00`, `${glow.light}44`]) });
    canvas.path(`${crest(1.6, 5)}V${height}H0Z`, { fill: canvas.linear([`${glow.light}88`, `${glow.color}00`]) });
    canvas.path(`${crest(0, 4)}V${height}H0Z`, { fill: canvas.linear([`${glow.core}99`, `${glow.color}00`]) });
    beam(canvas, crest(0, 4), 1.6, glow, 0.9);
    for (let i = 0; i < 5; i++) {
      const way = (at + i * 0.37) % 1;
      spot(canvas, 22 + i * 41, middle - 34 * way, 5, glow, hill(way));
    }
  });
