/*
 * Draws the skip button and the caption band for story scenes, both once when the module loads.
 */
import { Canvas, cut, type Drawing } from './Canvas';
import { gilt, gleam, ink } from './colors';

/** The small, unobtrusive skip button. */
function skip(): Drawing {
  const [width, height] = [112, 64];
  const canvas = new Canvas(width, height);
  canvas.path(cut(4, 4, width - 8, height - 10, 14), {
    fill: `${ink}b8`,
    stroke: canvas.linear(['#c4d6e8', '#4a6078']),
    strokeWidth: 2,
  });
  // Two triangles and a bar, the usual sign for skipping to the end.
  const sign = 'M28 19L48 31L28 43ZM50 19L70 31L50 43ZM74 19H80V43H74Z';
  return canvas.path(sign, { fill: canvas.linear(gilt) }).drawing;
}

/** Dark caption background that fades out on both sides. */
function band(): Drawing {
  const [width, height] = [750, 110];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: canvas.fading(ink, 0.3, 'a8') });
  // The hairlines at y 0 and 108 lie on the dark ground, so they must be painted after it.
  canvas.rect(0, 0, width, 2, { fill: canvas.fading(gleam, 0.45, 'a0') });
  return canvas.rect(0, height - 2, width, 2, { fill: canvas.fading(gleam, 0.45, 'a0') }).drawing;
}

export const storyPictures = { img_jump_01: skip(), img_band: band() };
