/*
 * Turns a 3D solid into a flat vector picture. The faces are rotated, those facing away are
 * dropped, and the rest are measured to fit the canvas and painted from back to front, each in one
 * colour shaded by its angle to a fixed light.
 */
import { Vector3 } from 'three';
import { normalOf, type Solid } from '#content/models/kit/Solid';
import { Canvas, type Drawing, polygon } from './Canvas';

const light = new Vector3(0.35, 0.75, 0.55).normalize();
const margin = 0.04;

const channel = (color: number, shift: number): number => (color >> shift) & 255;

function shaded(color: number, strength: number): string {
  // Strengths above 1 occur, so the clamp keeps each channel to two hex digits: 0x80c010 at 1.5
  // gives #c0ff18.
  const parts = [16, 8, 0].map((shift) => Math.min(255, Math.round(channel(color, shift) * strength)));
  return `#${parts.map((part) => part.toString(16).padStart(2, '0')).join('')}`;
}

/** Draws a solid from the front, as large as fits. `yaw` is in degrees. */
export function solidPicture(solid: Solid, [width, height]: readonly [number, number], yaw = -58): Drawing {
  const canvas = new Canvas(width, height);
  const faces = solid
    .turn(0, yaw, 0)
    .turn(14, 0, 0)
    .faces.map((face) => ({ ...face, normal: normalOf(face.corners) }))
    .filter(({ normal }) => normal.z > 0);
  const corners = faces.flatMap((face) => face.corners);
  const [xs, ys] = [corners.map(({ x }) => x), corners.map(({ y }) => y)];
  // The seeds 9 and -9 expect a solid whose coordinates stay between them.
  const extent = (values: readonly number[]) =>
    values.reduce(([a, b], v) => [Math.min(a!, v), Math.max(b!, v)], [9, -9]);
  const [[left = 0, right = 0], [low = 0, high = 0]] = [extent(xs), extent(ys)];
  const scale = (1 - 2 * margin) * Math.min(width / (right - left), height / (high - low));
  // The vertical middle is added here and y subtracted below, because y points up in the model and
  // down on the canvas.
  const [x0, y0] = [width / 2 - (scale * (left + right)) / 2, height / 2 + (scale * (low + high)) / 2];
  const depth = (points: readonly Vector3[]): number => points.reduce((sum, { z }) => sum + z, 0) / points.length;
  canvas.group({ filter: canvas.shadow(0, height * 0.02, height * 0.02, '#000000', 0.6) }, () => {
    // Larger z is nearer, so the sort paints near faces over far ones. The thin stroke in the
    // fill's own colour closes hairline gaps between neighbours.
    for (const { corners: points, normal, paint, lift } of faces.sort((a, b) => depth(a.corners) - depth(b.corners))) {
      const shine = (paint.metal ?? 0) * Math.max(0, normal.dot(light)) ** 6;
      const strength = paint.glow ? 1.1 : 0.5 + 0.72 * Math.max(0, normal.dot(light)) + lift + shine * 0.6;
      const fill = shaded(paint.color, strength);
      const shape = polygon(points.map(({ x, y }) => [x0 + x * scale, y0 - y * scale]));
      canvas.path(shape, { fill, stroke: fill, strokeWidth: 0.6 });
    }
  });
  return canvas.drawing;
}
