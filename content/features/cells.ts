/** Helpers that read ids from table cells. */

/** Returns the cells of some columns. A column that no row fills does not compile. */
export const cells = <Row extends object, Column extends Row extends unknown ? keyof Row : never>(
  rows: readonly Row[],
  ...columns: Column[]
): unknown[] => rows.flatMap((row) => columns.map((column) => Reflect.get(row, column) ?? []));

/** Returns the innermost lists of a cell, such as its pairs. */
export function tuples(cell: unknown): number[][] {
  if (!Array.isArray(cell) || cell.length === 0) return [];
  return cell.some(Array.isArray) ? cell.flatMap(tuples) : [cell];
}

/** The ids of [id, count] pairs. */
export const counted = (cell: unknown): number[] => tuples(cell).map(([id]) => id!);

/** The ids of cells that hold one id or lists of them. */
export const listed = (cell: readonly unknown[]): number[] => cell.flat(2).filter((id) => typeof id === 'number');
