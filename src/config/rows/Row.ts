import type { columns } from '../columns';

declare global {
  /** The row type of every table, as returned by the store. Each file in this folder adds those of one domain. */
  interface Tables {}
}

type Column<Name> = Name extends keyof typeof columns ? (typeof columns)[Name][keyof (typeof columns)[Name]] : never;

/** The fields that have no column, or a type that no cell has. */
type Misfit<Name, Fields> = {
  [Field in keyof Fields]-?: [Field, Fields[Field]] extends [Column<Name>, Cell | undefined] ? never : Field;
}[keyof Fields];

type None<Names extends never> = Names;

/** Does not compile if a field has no column in data/columnMap.json. The error names it with its table. */
export type Misfits = None<{ [Name in keyof Tables]: `${Name}.${Misfit<Name, Tables[Name]> & string}` }[keyof Tables]>;

/** An empty cell is an absent field, not 0. */
export type Cell = number | string | readonly Cell[];

/** An id with its amount: an item with its count, an attribute with its value, a currency with its price. */
export type Pair = readonly [id: number, amount: number];

/** A gene with its star, level and count. */
export type GeneEntry = readonly [gene: number, star: number, level: number, count: number];

/** A number, or an expression over the fighters' attributes. */
export type Formula = number | string;
