/*
 * Checks the path finder and `hasFreeLine` on small maps drawn as text. `gridOf` turns the drawing
 * into a grid and `centre` turns cells into the mirrored positions that the finder takes and
 * returns. Paths are compared exactly where only one answer is right, and otherwise by their end
 * and by free lines between their points.
 */
import { expect, test } from 'vitest';
import { hasFreeLine } from './freeLine';
import type { MapData, WalkGrid } from './MapFile';
import { MapPathFinder } from './MapPathFinder';

/** Builds a grid from rows of text, with # for blocked cells. */
function gridOf(...rows: string[]): WalkGrid {
  // Swaps the axes, since a drawing is read by row but a grid is indexed by column first. The
  // first row sets the width, so all rows need the same length.
  return Array.from(rows[0]!, (_, x) => rows.map((row) => (row[x] === '#' ? 1 : 0)));
}

const finderOf = (grid: WalkGrid) => new MapPathFinder({ data: grid } as MapData);
/**
 * Cell (5, 2) becomes (-5.5, 2.5).
 */
const centre = (x: number, y: number) => ({ x: -x - 0.5, y: y + 0.5 });

const open = gridOf('......', '......', '......', '......');
const wall = gridOf('......', '.####.', '......', '......');
/**
 * The two free cells touch only at a corner, and the step between them is not allowed.
 */
const corner = gridOf('.#', '#.');

test.each([
  { name: 'a neighbour', grid: open, from: centre(0, 0), to: centre(1, 1), path: [centre(1, 1)] },
  { name: 'a free line', grid: open, from: centre(0, 0), to: centre(5, 2), path: [centre(5, 2)] },
  { name: 'the own cell', grid: open, from: centre(2, 2), to: { x: -2.1, y: 2.9 }, path: [{ x: -2.1, y: 2.9 }] },
  { name: 'the own place', grid: open, from: centre(2, 2), to: centre(2, 2), path: undefined },
  { name: 'a cell behind a closed corner', grid: corner, from: centre(0, 0), to: centre(1, 1), path: undefined },
])('the path to $name is $path', ({ grid, from, to, path }) => {
  expect(finderOf(grid).onFindPath(from, to)).toEqual(path);
});

test('a path goes around a wall, through free cells only', () => {
  const [from, to] = [centre(3, 0), centre(3, 2)];
  const path = finderOf(wall).onFindPath(from, to)!;
  expect(path.at(-1)).toEqual(to);
  expect(path.length).toBeGreaterThan(1);
  // The start is put back because a path leaves it out. Corner points are whole numbers and the
  // goal is a centre, so flooring gives the cell for both: -5 becomes 5 and -3.5 becomes 3.
  const cells = [from, ...path].map(({ x, y }) => ({ x: Math.floor(-x), y: Math.floor(y) }));
  for (let i = 1; i < cells.length; i++) expect(hasFreeLine(wall, cells[i - 1]!, cells[i]!)).toBe(true);
});

test('a path to an enclosed goal ends in front of its wall', () => {
  const grid = gridOf('.........', '.........', '......###', '......#.#', '......###');
  const path = finderOf(grid).onFindPath(centre(0, 3), centre(7, 3))!;
  // Column 5 is the last before the wall. The goal at -7.5 is more than 1 away, so it does not
  // replace the last point, which stays a whole number.
  expect(path.at(-1)!.x).toBe(-5);
});

test('a search that grows too large finds no path', () => {
  // The gap at column 79 leaves a way through, so the missing path comes from the search giving
  // up.
  const rows = Array.from({ length: 80 }, (_, y) => (y === 40 ? `${'#'.repeat(79)}.` : '.'.repeat(80)));
  expect(finderOf(gridOf(...rows)).onFindPath(centre(0, 0), centre(0, 79))).toBeUndefined();
});

// The line to (3, 2) crosses row 1 around column 1.5, inside the wall; those along row 0 and
// column 0 pass beside it.
test.each([
  { to: { x: 5, y: 0 }, free: true },
  { to: { x: 3, y: 2 }, free: false },
  { to: { x: 0, y: 3 }, free: true },
  { to: { x: 0, y: 0 }, free: true },
])('the line from a corner of the walled map to $to is free: $free', ({ to, free }) => {
  expect(hasFreeLine(wall, { x: 0, y: 0 }, to)).toBe(free);
});
