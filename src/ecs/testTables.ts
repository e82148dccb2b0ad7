import { dataFileOf, type FixtureRows } from '#src/config/fixture';
import { Store } from '#src/config/Store';
import { readTables } from '#src/config/tableSet';

/** Gives the store a few rows, for tests. */
export function useTables(rows: FixtureRows): void {
  m.st = new Store();
  m.st.table = readTables(dataFileOf(rows));
}
