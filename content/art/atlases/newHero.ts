/*
 * Draws the name plate, the dark ground and the dice button for choosing a class and naming the
 * hero. Plate and ground are plain gradients of ink that fade out, so they blend into the scene
 * behind them.
 */
import { Canvas, type Drawing } from '../Canvas';
import { gleam, ink } from '../colors';
import { emblem } from '../icons';

/** Name plate of a selectable class. */
function namePlate(): Drawing {
  const [width, height] = [180, 54];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: canvas.fading(ink, 0.28, 'd0') });
  // A bright line on the lowest 3 units, painted over the ink: it starts at 54 - 3 = 51.
  return canvas.rect(0, height - 3, width, 3, { fill: canvas.fading(gleam, 0.4) }).drawing;
}

/** Dark gradient behind the hero naming form. */
function ground(): Drawing {
  const canvas = new Canvas(16, 300);
  // The shade doesn't vary across the picture, so 16 units of width are enough for one that gets
  // stretched.
  return canvas.rect(0, 0, 16, 300, { fill: canvas.linear([`${ink}00`, [0.35, `${ink}b0`], `${ink}f4`]) }).drawing;
}

export default {
  name_plate: namePlate(),
  ground: ground(),
  dice: emblem('perspective-dice-six-faces-random', 'gold', 80),
};
