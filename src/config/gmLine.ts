/** The fields of a GM request. A value that the line does not give as a number is NaN. */
export interface GmOrder {
  readonly mg_name: string;
  readonly id: number;
  readonly num: number;
  readonly start_lv: number;
  readonly lv: number;
}

const integer = (text: string): number => (/^-?\d{1,15}$/.test(text) ? Number(text) : Number.NaN);

/**
 * Parses "name id,start_lv,lv num". The line is split on single spaces, so an empty parameter counts as a token.
 * Returns undefined for fewer than three tokens.
 */
export function parseGmLine(line: string): GmOrder | undefined {
  const [mg_name = '', values = '', num] = line.split(' ');
  if (num === undefined) return undefined;
  const [id = Number.NaN, start_lv = 0, lv = 1] = values.split(',').map(integer);
  return { mg_name, id, num: integer(num), start_lv, lv };
}

/** Parses a line for tests and tools. Omitted parameters default to 0. */
export const gmOrderOf = (line: string): GmOrder => parseGmLine(`${line.trim()} 0 0`)!;
