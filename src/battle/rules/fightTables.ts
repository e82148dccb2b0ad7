import type { Key } from '#src/config/ConfigTable';
import type { TableSet } from '#src/config/tableSet';

type LogLine = (text: string, ...values: unknown[]) => void;

/** The game's data and the log as the fight data and the rules use them. The client hands them in. */
export const fightSources: { tables: () => Partial<TableSet>; log: Record<'e' | 'w', LogLine> } = {
  tables: () => ({}),
  log: { e: () => {}, w: () => {} },
};

export function rowsOf<Name extends keyof Tables>(name: Name): ReadonlyMap<string, Tables[Name]> {
  // Each name has its own table's type, which the compiler can't follow through a name that is still open.
  const table: { readonly rows: ReadonlyMap<string, Tables[Name]> } | undefined = fightSources.tables()[name];
  return table?.rows ?? new Map();
}

export function rowOf<Name extends keyof Tables>(name: Name, key: Key): Tables[Name] | undefined {
  return rowsOf(name).get(String(key));
}
