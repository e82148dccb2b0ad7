import '../framework/registry';
import { columns } from '../config/columns';
import { Store } from '../config/Store';
import { readTables } from '../config/tableSet';

/** Gives the store a few rows, for tests. */
export function useTables(tables: { [Name in keyof Tables]?: readonly Partial<Tables[Name]>[] }): void {
  const file = Object.entries(tables).map(([name, rows]) => {
    const letters: [letter: string, field: string][] = Object.entries(columns[name as keyof typeof columns]);
    const keyed = rows.map((row) => {
      const cells = Object.fromEntries(letters.map(([letter, field]) => [letter, Reflect.get(row, field)]));
      return [cells.A, cells];
    });
    return [name, Object.fromEntries(keyed)];
  });
  m.st = new Store();
  m.st.table = readTables(Object.fromEntries(file));
}
