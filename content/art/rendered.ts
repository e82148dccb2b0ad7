/** Pictures of 3D models. A drawing only names its shot; the build renders it and caches the result. */
import type { Shot } from '#content/models/photo/photo';
import { subjects } from '#content/models/photo/subjects';
import { Canvas, type Drawing } from './Canvas';
import { portraitGround } from './cells';
import type { Tone } from './icons';

type Size = readonly [width: number, height: number];
type View = Pick<Shot, 'yaw' | 'clip'>;

function rendered(model: string, frame: Shot['frame'], [width, height]: Size, view: View = {}): Drawing {
  if (!(model in subjects)) throw new Error(`there is no model "${model}"`);
  const shot: Shot = { model, frame, width, height, ...view };
  const href = `shot:${encodeURIComponent(JSON.stringify(shot))}`;
  return { width, height, svg: `<image width="${width}" height="${height}" href="${href}"/>` };
}

/** A whole model, as large as fits, on a transparent background. */
export const modelPicture = (model: string, size: Size, view?: View): Drawing => rendered(model, 'whole', size, view);

/** A character from the waist up, fading out at the bottom, on a transparent background. */
export const bustPicture = (model: string, size: Size, view?: View): Drawing => rendered(model, 'bust', size, view);

/** A character's head and shoulders, fading out at all edges, on a transparent background. */
export const shouldersPicture = (model: string, size: Size): Drawing => rendered(model, 'shoulders', size);

/** A square head icon on a coloured background. */
export function headPicture(model: string, tone: Tone, side = 100): Drawing {
  const canvas = new Canvas(side, side).place(portraitGround(tone, 100), 0, 0, side);
  return canvas.place(rendered(model, 'head', [side, side]), 0, 0).drawing;
}
