import { ConfigTable, type RawTable } from './ConfigTable';
import type { Cell } from './rows/Row';

/** Every table of the data file by its name. A name that the file lacks has no table, whatever it is. */
export type TableSet = { readonly [Name in keyof Tables]: ConfigTable<Tables[Name]> };

/** The tables of the data file's value; without one there are no tables. */
export function readTables(file: unknown): TableSet {
  const tables: Record<string, ConfigTable<unknown>> = Object.create(null);
  if (isObject(file)) {
    for (const name of Object.keys(file)) {
      const table = file[name];
      if (isObject(table)) tables[name] = new ConfigTable(name, table as RawTable);
    }
  }
  return tables as TableSet;
}

/** The cell that a text names by table, row key and field. Only real tables, rows and fields are found. */
export function findCell(tables: TableSet, table: string, key: string, field: string): Cell | undefined {
  const named: Readonly<Record<string, ConfigTable<object> | undefined>> = tables;
  const row = named[table]?.row(key);
  return row && Object.hasOwn(row, field) ? (row as Record<string, Cell>)[field] : undefined;
}

function isObject(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
