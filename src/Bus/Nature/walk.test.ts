/*
 * Checks the connector paths that `walk` returns by turning each step into a short string and
 * comparing the whole list, order included.
 */
import { expect, test } from 'vitest';
import { type Step, walk } from './walk';

/**
 * `3,1: ld l` stands for column 3, row 1, a bend `ld` and a move to the left. A step without
 * `through` has only its direction after the colon.
 */
const drawn = (way: readonly Step[]): string[] =>
  way.map(({ x, y, to, through }) => `${x},${y}: ${through ? `${through} ` : ''}${to}`);
const taken =
  (...places: readonly string[]) =>
  (x: number, y: number): boolean =>
    places.includes(`${x},${y}`);

test.each([
  ['two rows up', [1, 3], [1, 1], [], ['1,3: u', '1,2: y u']],
  ['up, then to the left', [3, 3], [1, 1], [], ['3,3: u', '3,2: u', '3,1: ld l', '2,1: x l']],
  ['around a talent', [1, 4], [2, 3], ['1,3'], ['1,4: r', '2,4: rd u']],
  ['down, then to the right', [1, 1], [2, 2], [], ['1,1: d', '1,2: ru r']],
  ['nowhere if all ways are blocked', [2, 2], [1, 1], ['2,1', '1,2'], []],
] as const)('a connector goes %s', (_, [x, y], [toX, toY], places, way) => {
  expect(drawn(walk({ x, y }, { x: toX, y: toY }, taken(...places)))).toEqual(way);
});
