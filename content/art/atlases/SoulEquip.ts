/*
 * Draws the list backgrounds and a caption, and adds three pictures for each machine: a large
 * badge, a steel title and one in the machine's own tone. Their names are built from the machine's
 * id, so ids must be unique or later pictures replace earlier ones.
 */
import { soulMachines } from '#content/features/soulMachines';
import { badge } from '../badges';
import { Canvas, cut, type Drawing } from '../Canvas';
import { gilt, gleam, ink } from '../colors';
import { icon } from '../icons';
import { lettering } from '../lettering';

/** Background of a machine in the list. */
function ground(isChosen: boolean): Drawing {
  const [width, height] = [160, 156];
  const canvas = new Canvas(width, height);
  const fill = canvas.linear(isChosen ? ['#4a3a1c', '#1f2a38'] : ['#26364a', '#141d28']);
  canvas.path(cut(2, 2, width - 4, height - 4, 14), { fill, stroke: ink, strokeWidth: 3 });
  const edge = isChosen ? { stroke: gleam, strokeWidth: 3 } : { stroke: '#5d7188', strokeWidth: 1.5 };
  return canvas.path(cut(5, 5, width - 10, height - 10, 12), edge).drawing;
}

/** Floats up when a machine has reached its next level. */
function upgraded(): Drawing {
  const canvas = new Canvas(240, 110);
  // The text is laid out twice: once to learn its width, then again from 120 - width / 2, which
  // centres it on the canvas of 240.
  const { width } = lettering('升级', 92);
  const fill = canvas.linear(['#ffffff', ...gilt]);
  for (const { path, transform } of lettering('升级', 92, 120 - width / 2, 86).letters) {
    // The transform scales the stroke too, so its width is in the letter's own units.
    canvas.path(path, { fill: '#3d1a06', stroke: '#3d1a06', strokeWidth: 110, transform });
    canvas.path(path, { fill, transform });
  }
  return canvas.drawing;
}

export default {
  ground: ground(false),
  ground_on: ground(true),
  fclip_upgrade_01: upgraded(),
  ...Object.fromEntries(
    soulMachines.flatMap(({ id, art: [sign, tone] }) => [
      [`machine_${id}`, badge(sign, tone, 240)],
      [`title_${id}`, icon(sign, 'steel', 84)],
      [`title_${id}_on`, icon(sign, tone, 84)],
    ]),
  ),
};
