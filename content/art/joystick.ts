/*
 * Draws the two pictures of an on-screen joystick, the base and the knob, each on a canvas of its
 * own. Both are built from circles around one centre, painted from the soft shadow upwards, so
 * later shapes lie over earlier ones. Marks that repeat around the centre are drawn at the top and
 * turned into place.
 */
import { Canvas, type Drawing, polygon } from './Canvas';
import { gleam, ink } from './colors';

const quarters = [0, 90, 180, 270];

/** The round base: dark glass in a steel ring, with an arrow for each direction. The map shines through. */
export function joystickBase(size = 268): Drawing {
  const canvas = new Canvas(size, size);
  const center = size / 2;
  // The 8 pixels outside the circle are room for the blurred shadow; at the default size the
  // radius is 134 − 8 = 126.
  const radius = center - 8;
  const turned = (angle: number): string => `rotate(${angle} ${center} ${center})`;

  canvas.circle(center, center + 2, radius, { fill: '#000000', opacity: 0.35, filter: canvas.blur(4) });
  const glass = canvas.radial([
    [0, '#16222f55'],
    [0.62, '#1c2b3b88'],
    [0.86, '#0c141de0'],
    [1, `${ink}ee`],
  ]);
  canvas.circle(center, center, radius, { fill: glass });
  const steel = canvas.linear(['#dbe9f7', '#7d97b1', '#2c3f53', '#8aa5bf'], 60);
  canvas.circle(center, center, radius - 2, { stroke: steel, strokeWidth: 4 });
  canvas.circle(center, center, radius - 6, { stroke: ink, strokeWidth: 2, opacity: 0.8 });
  canvas.circle(center, center, radius - 26, { stroke: '#9fc4e6', strokeWidth: 1.5, opacity: 0.28 });
  canvas.circle(center, center, 58, { stroke: '#9fc4e6', strokeWidth: 1.5, opacity: 0.16 });

  // A fine scale between the arrows.
  for (let angle = 0; angle < 360; angle += 10) {
    // The expression gives the signed distance to the nearest arrow: 350 becomes 395 % 90 − 45 =
    // −10 and is skipped, 20 becomes 65 − 45 = 20 and stays. Each gap between arrows thus gets
    // marks from 20° to 70°.
    if (Math.abs(((angle + 45) % 90) - 45) < 20) continue;
    const length = angle % 45 === 0 ? 10 : 5;
    const top = center - radius + 10;
    canvas.rect(center - 1, top, 2, length, { fill: '#bcd6ee', opacity: 0.45, transform: turned(angle) });
  }
  const amber = canvas.linear(['#fff0bd', gleam, '#d97a12']);
  for (const angle of quarters) {
    canvas.group({ transform: turned(angle) }, () => {
      const tip = center - radius + 11;
      // `grow` moves the outline outwards, so the same shape serves as a larger blurred glow at 2
      // and as the arrow itself at 0.
      const arrow = (grow: number): string =>
        polygon([
          [center, tip - grow],
          [center + 14 + grow, tip + 14 + grow],
          [center + 7, tip + 14 + grow],
          [center, tip + 8 + grow],
          [center - 7, tip + 14 + grow],
          [center - 14 - grow, tip + 14 + grow],
        ]);
      canvas.path(arrow(2), { fill: '#ff9d1e', opacity: 0.5, filter: canvas.blur(3) });
      canvas.path(arrow(0), { fill: amber, stroke: '#3a1d02', strokeWidth: 1 });
    });
  }
  return canvas.drawing;
}

/** The knob: a domed steel cap with a glowing amber core. */
export function joystickKnob(size = 112): Drawing {
  const canvas = new Canvas(size, size);
  const center = size / 2;
  const radius = center - 9;
  canvas.circle(center, center + 4, radius, { fill: '#000000', opacity: 0.6, filter: canvas.blur(3.5) });
  canvas.circle(center, center, radius, { fill: canvas.linear(['#e6f1fb', '#7c95ad', '#26384a'], 70) });
  canvas.circle(center, center, radius - 3, { fill: canvas.linear(['#33475c', '#5c7690', '#93adc6'], 70) });
  const dome = canvas.radial(['#8fa9c3', '#4d657d', '#22313f'], [0.4, 0.3], 0.75);
  canvas.circle(center, center, radius - 6, { fill: dome });

  // Grips around the core.
  for (let angle = 0; angle < 360; angle += 30) {
    const transform = `rotate(${angle} ${center} ${center})`;
    // Fixed numbers for the default size: y from 17 to 25 is 39 to 31 pixels from the centre at
    // 56, inside the dome's radius of 41.
    canvas.rect(center - 1.5, 17, 3, 8, { radius: 1.5, fill: '#0f1923', opacity: 0.7, transform });
  }
  canvas.circle(center, center, 20, { fill: '#ffa42b', opacity: 0.55, filter: canvas.blur(5) });
  canvas.circle(center, center, 16, { fill: ink });
  canvas.circle(center, center, 13.5, { fill: canvas.radial(['#fff4cf', '#ffc04d', '#e07a0c'], [0.42, 0.36], 0.7) });
  const shine = canvas.linear(['#ffffff99', '#ffffff00']);
  // Painted last, so that the reflection also passes over the upper part of the core.
  canvas.ellipse(center, center - 20, 27, 15, { fill: shine });
  return canvas.drawing;
}
