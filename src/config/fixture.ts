import { columns } from './columns';
import { withLetters } from './letters';

/** A few rows of a few tables. They may leave out what a test has no use for. */
export type FixtureRows = { readonly [Name in keyof Tables]?: readonly Partial<Tables[Name]>[] };

/** The value of a data file with these rows, for tests. */
export function dataFileOf(rows: FixtureRows): Record<string, unknown> {
  const names = Object.keys(rows) as (keyof Tables)[];
  return Object.fromEntries(names.map((name) => [name, withLetters(columns[name], rows[name] ?? [])]));
}
