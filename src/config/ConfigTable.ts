import { columns } from './columns';
import type { Cell } from './rows/Row';

/** Row key → column letter → cell, as stored in the data file. */
export type RawTable = Readonly<Record<string, Readonly<Record<string, Cell>>>>;

/** A row key, or the id it is derived from. Null and undefined match no row. */
export type Key = number | string | bigint | null | undefined;

/** A table of the data file. Column letters are mapped to field names for all rows on first access. */
export class ConfigTable<TableRow> {
  private _rows?: ReadonlyMap<string, TableRow>;

  constructor(
    readonly _key: string,
    readonly _item: RawTable,
  ) {}

  /** Rows by key (as a decimal string), in ascending key order. */
  get rows(): ReadonlyMap<string, TableRow> {
    this._rows ??= this.trans();
    return this._rows;
  }

  row(id: Key): TableRow | undefined {
    return this.rows.get(String(id));
  }

  /** Returns the row of a level, or of the highest one from `first` on that is left if the table has lost some. */
  rowUpTo(level: number, first = 0): TableRow | undefined {
    for (let id = level; id >= first; id--) {
      const row = this.row(id);
      if (row) return row;
    }
    return undefined;
  }

  private trans(): ReadonlyMap<string, TableRow> {
    const names = fieldNames(this._key);
    const rows = new Map<string, TableRow>();
    for (const key of Object.keys(this._item)) {
      const cells = this._item[key]!;
      const row: Record<string, Cell> = {};
      for (const letter in cells) {
        const name = names.get(letter);
        if (name !== undefined) row[name] = cells[letter]!;
      }
      rows.set(key, row as TableRow);
    }
    return rows;
  }
}

/** Returns the field names by column letter. Unused columns have no name. */
function fieldNames(table: string): ReadonlyMap<string, string> {
  const letters = Object.hasOwn(columns, table) ? columns[table as keyof typeof columns] : {};
  return new Map(Object.entries(letters));
}
