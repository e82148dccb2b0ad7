import type { columns } from '../columns';

declare global {
  /** The row type of every table, as returned by the store. Each file in this folder adds its own entry. */
  interface Tables {}
}

type Column<Name extends keyof typeof columns> = (typeof columns)[Name][keyof (typeof columns)[Name]];

export type Cell = number | string | readonly Cell[];

/** A row type. A field that the table has no column for does not compile. An empty cell is an absent field, not 0. */
export type Row<
  Name extends keyof typeof columns,
  Fields extends { [Field in keyof Fields]: Field extends Column<Name> ? Cell | undefined : never },
> = Fields;

/** An id with its amount: an item with its count, an attribute with its value, a currency with its price. */
export type Pair = readonly [id: number, amount: number];

/** A gene with its star, level and count. */
export type GeneEntry = readonly [gene: number, star: number, level: number, count: number];

/** A number, or an expression over the fighters' attributes. */
export type Formula = number | string;
