import type { RawTable } from './ConfigTable';

/**
 * Converts rows to the data file's format: sorted by key, with cells under their column letters. Column A is the key.
 */
export function withLetters(letters: Readonly<Record<string, string>>, rows: readonly object[]): RawTable {
  const table: Record<string, RawTable[string]> = {};
  for (const row of rows) {
    const cells = new Map(Object.entries(row));
    const key = String(cells.get(letters.A!));
    if (!/^\d+$/.test(key)) throw new Error(`"${key}" is no row key`);
    if (Object.hasOwn(table, key)) throw new Error(`two rows have the key ${key}`);
    const named = Object.entries(letters).map(([letter, field]) => [letter, cells.get(field)]);
    table[key] = Object.fromEntries(named.filter(([, cell]) => cell !== undefined));
  }
  return table;
}
