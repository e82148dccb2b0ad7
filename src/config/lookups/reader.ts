import type { Key } from '../ConfigTable';
import type { TableSet } from '../tableSet';

/** Services that the lookups need from the host program. */
export interface LookupServices {
  error(text: string): void;
  /** The player's military rank. */
  currentRank(): number;
}

export type Rows<Name extends keyof Tables> = ReadonlyMap<string, Tables[Name]>;

/** Factories for simple lookups that need no logic of their own. */
export type TableReader = ReturnType<typeof tableReader>;

/** Each table is cached on first use and is not replaced when another data file is loaded. */
export function tableReader(tables: () => TableSet, error: LookupServices['error']) {
  const used = new Map<keyof Tables, unknown>();

  function rows<Name extends keyof Tables>(name: Name): Rows<Name> {
    if (!used.has(name)) {
      const table: TableSet[Name] | undefined = tables()[name];
      if (!table) return new Map();
      used.set(name, table.rows);
    }
    return used.get(name) as Rows<Name>;
  }

  /** Looks up a required row and logs an error if it is missing. */
  const need =
    <Name extends keyof Tables>(name: Name) =>
    (id: Key): Tables[Name] | undefined => {
      const found = rows(name).get(String(id));
      if (!found) error(`找不到配置：${name} id=${id}`);
      return found;
    };

  return {
    rows,
    need,
    row:
      <Name extends keyof Tables>(name: Name) =>
      (id: Key): Tables[Name] | undefined =>
        rows(name).get(String(id)),
    field:
      <Name extends keyof Tables, Field extends keyof Tables[Name]>(name: Name, field: Field) =>
      (id: Key): Tables[Name][Field] | undefined =>
        rows(name).get(String(id))?.[field],
    all:
      <Name extends keyof Tables>(name: Name) =>
      (): Rows<Name> =>
        rows(name),
    /** Returns the first row that passes the test. */
    find<Name extends keyof Tables>(name: Name, test: (row: Tables[Name]) => boolean): Tables[Name] | undefined {
      for (const row of rows(name).values()) if (test(row)) return row;
      return undefined;
    },
    list:
      <Name extends keyof Tables>(name: Name) =>
      (): Tables[Name][] => [...rows(name).values()],
  };
}
