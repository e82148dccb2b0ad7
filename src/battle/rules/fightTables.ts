import type { Key } from '#src/config/ConfigTable';
import type { TableSet } from '#src/config/tableSet';

type LogLine = (text: string, ...values: unknown[]) => void;

/** The tables and the logger used by the fight rules. The client injects them. */
export const fightSources: { tables: () => Partial<TableSet>; log: Record<'e' | 'w', LogLine> } = {
  tables: () => ({}),
  log: { e: () => {}, w: () => {} },
};

export function rowsOf<Name extends keyof Tables>(name: Name): ReadonlyMap<string, Tables[Name]> {
  // The compiler cannot narrow the table type through a generic name, so it is spelled out.
  const table: { readonly rows: ReadonlyMap<string, Tables[Name]> } | undefined = fightSources.tables()[name];
  return table?.rows ?? new Map();
}

export function rowOf<Name extends keyof Tables>(name: Name, key: Key): Tables[Name] | undefined {
  return rowsOf(name).get(String(key));
}
