import { dataFileOf, type FixtureRows } from '#src/config/fixture';
import { Store } from '#src/config/Store';
import { readTables } from '#src/config/tableSet';

/** Replaces the store with one that holds only these rows, for tests. */
export function useTables(rows: FixtureRows): void {
  m.st = new Store();
  m.st.table = readTables(dataFileOf(rows));
}
