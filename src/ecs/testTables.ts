import { dataFileOf, type FixtureRows } from '../config/fixture';
import { Store } from '../config/Store';
import { readTables } from '../config/tableSet';

/** Gives the store a few rows, for tests. */
export function useTables(rows: FixtureRows): void {
  m.st = new Store();
  m.st.table = readTables(dataFileOf(rows));
}
