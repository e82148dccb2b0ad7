import { type FixtureRows, tablesOf } from '#src/config/fixture';
import { Store } from '#src/config/Store';

/** Replaces the store with one that holds only these rows, for tests. */
export function useTables(rows: FixtureRows): void {
  m.st = new Store();
  m.st.table = tablesOf(rows);
}
