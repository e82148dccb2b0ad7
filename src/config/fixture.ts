import { columns } from './columns';
import { withLetters } from './letters';
import { readTables, type TableSet } from './tableSet';

/** Table rows for tests. They may omit fields that a test does not need. */
export type FixtureRows = { readonly [Name in keyof Tables]?: readonly Partial<Tables[Name]>[] };

/** Builds the contents of a data file with these rows, for tests. */
export function dataFileOf(rows: FixtureRows): Record<string, unknown> {
  const names = Object.keys(rows) as (keyof Tables)[];
  return Object.fromEntries(names.map((name) => [name, withLetters(columns[name], rows[name] ?? [])]));
}

/** Returns tables with these rows, for tests. All others are empty. */
export function tablesOf(rows: FixtureRows): TableSet {
  return readTables(dataFileOf(rows));
}
