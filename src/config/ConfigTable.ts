import { columns } from './columns';
import type { Cell } from './rows/Row';

/** Row key → column letter → cell, as the data file has it. */
export type RawTable = Readonly<Record<string, Readonly<Record<string, Cell>>>>;

/** A row's key, or the id that it is made from. An absent one finds no row. */
export type Key = number | string | bigint | null | undefined;

/** A table of the data file. Its rows get their field names all at once, when they are first asked for. */
export class ConfigTable<TableRow> {
  private _rows?: ReadonlyMap<string, TableRow>;

  constructor(
    readonly _key: string,
    readonly _item: RawTable,
  ) {}

  /** By the decimal text of the row's key, in ascending order of key. */
  get rows(): ReadonlyMap<string, TableRow> {
    this._rows ??= this.trans();
    return this._rows;
  }

  row(id: Key): TableRow | undefined {
    return this.rows.get(String(id));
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

/** By column letter. Columns that nobody reads have no name. */
function fieldNames(table: string): ReadonlyMap<string, string> {
  const letters = Object.hasOwn(columns, table) ? columns[table as keyof typeof columns] : {};
  return new Map(Object.entries(letters));
}
