import type { Key } from '../ConfigTable';
import type { TableSet } from '../tableSet';

/** What lookups need of the program that they run in. */
export interface LookupServices {
  error(text: string): void;
  /** The player's military rank. */
  currentRank(): number;
}

export type Rows<Name extends keyof Tables> = ReadonlyMap<string, Tables[Name]>;

/** Makes the lookups that need no rule of their own. */
export type TableReader = ReturnType<typeof tableReader>;

/** A table once read stays in use, even when another data file is loaded. */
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

  /** A row that the data must have: the log tells when it is missing. */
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
    /** The first row that passes. */
    find<Name extends keyof Tables>(name: Name, test: (row: Tables[Name]) => boolean): Tables[Name] | undefined {
      for (const row of rows(name).values()) if (test(row)) return row;
      return undefined;
    },
    list:
      <Name extends keyof Tables>(name: Name) =>
      (): Tables[Name][] => [...rows(name).values()],
  };
}
