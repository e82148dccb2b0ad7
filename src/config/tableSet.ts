import { ConfigTable, type RawTable } from './ConfigTable';
import { columns } from './columns';
import type { Cell } from './rows/Row';

/** The tables of the data file by name. It holds every table of the game; before it is loaded they are empty. */
export type TableSet = { readonly [Name in keyof Tables]: ConfigTable<Tables[Name]> };

/** Builds the tables from the parsed data file. Those that it lacks are empty. */
export function readTables(file: unknown): TableSet {
  const tables: Record<string, ConfigTable<unknown>> = Object.create(null);
  for (const name of Object.keys(columns)) tables[name] = new ConfigTable(name, {});
  if (isObject(file)) {
    for (const name of Object.keys(file)) {
      const table = file[name];
      if (isObject(table)) tables[name] = new ConfigTable(name, table as RawTable);
    }
  }
  return tables as TableSet;
}

/** Looks up a cell by table, row key and field name. Only real tables, rows and fields match. */
export function findCell(tables: TableSet, table: string, key: string, field: string): Cell | undefined {
  const named: Readonly<Record<string, ConfigTable<object> | undefined>> = tables;
  const row = named[table]?.row(key);
  return row && Object.hasOwn(row, field) ? (row as Record<string, Cell>)[field] : undefined;
}

function isObject(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
