/*
 * Cuts one treasure map into square tiles, six to a row, and names them from `img_puzzle_01` on.
 * The map is created once and shared by the tiles.
 */
import { BOARD_CELLS } from '#content/features/activities';
import { Canvas, cut, type Drawing } from '../Canvas';
import { treasureMap } from '../hoard';
import { icon } from '../icons';

const [SIDE, COLUMNS] = [102, 6];
const map = treasureMap(SIDE * COLUMNS, (SIDE * BOARD_CELLS) / COLUMNS);

/** Face down, the cells of the board are the pieces of one map. */
function piece(index: number): Drawing {
  const canvas = new Canvas(SIDE, SIDE);
  const shape = cut(1, 1, SIDE - 2, SIDE - 2, 9);
  // The map is shifted so that the wanted part falls on this canvas. Index 8 is column 2, row 1,
  // hence -204 and -102, and becomes `img_puzzle_09`.
  canvas.place(map, -SIDE * (index % COLUMNS), -SIDE * Math.floor(index / COLUMNS), map.width, {
    clip: canvas.clip(shape),
  });
  return canvas.path(shape, { stroke: canvas.linear(['#fff3d0', '#6a4820']), strokeWidth: 2 }).drawing;
}

export default {
  ...Object.fromEntries(
    Array.from({ length: BOARD_CELLS }, (_, i) => [`img_puzzle_${String(i + 1).padStart(2, '0')}`, piece(i)]),
  ),
  icon_change: icon('anticlockwise-rotation', 'gold', 44),
  icon_obtained: icon('check-mark', 'green', 72),
};
