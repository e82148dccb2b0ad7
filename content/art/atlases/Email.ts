/*
 * Maps the names of the mail pictures to finished drawings, which are made when the module loads.
 * The tag is the one picture composed here; the others come from shared helpers.
 */
import { Canvas, cut, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { icon } from '../icons';
import { kitPictures } from '../kit';
import { plate, steelButton } from '../plates';
import { write } from '../popups';

/** Corner tag of an unread mail. */
function newTag(): Drawing {
  const canvas = new Canvas(62, 28);
  // The inset of 1 holds the outer half of the stroke, which therefore ends exactly at the edge of
  // the canvas.
  canvas.path(cut(1, 1, 60, 26, 8, 2, 8, 2), {
    fill: canvas.linear(['#ff7a5c', '#c0231b']),
    stroke: ink,
    strokeWidth: 2,
  });
  write(canvas, 21, { text: 'NEW', size: 20, edge: '#4a0a06' });
  return canvas.drawing;
}

/** Mail icons and backgrounds. */
export default {
  img_mail_a: icon('envelope', 'steel', 72),
  img_icon_53: icon('envelope', 'gold', 72),
  /** Marks a read mail that had an attachment. */
  img_mail_read: icon('check-mark', 'green', 44),
  ty_img_accessory: icon('paper-clip', 'gold', 44),
  img_mail_b: kitPictures.row,
  clip_mail_b: plate({ width: 100, height: 80, material: steelButton, cuts: [10] }).drawing,
  new: newTag(),
  img_empty: icon('mailbox', 'dark', 160),
};
