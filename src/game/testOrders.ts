import { isEqual } from 'es-toolkit';

/** A request that spends, claims, wears or starts something. */
export interface Order {
  readonly id: number;
  readonly body: object;
}

/** Returns the values of each field of the body, however deep it lies. */
function valuesOf(body: object): ReadonlyMap<string, readonly string[]> {
  const values = new Map<string, string[]>();
  const read = (value: unknown, field: string): void => {
    if (Array.isArray(value)) for (const one of value) read(one, field);
    else if (typeof value === 'object' && value !== null)
      for (const [name, one] of Object.entries(value)) read(one, `${field}.${name}`);
    else values.set(field, [...(values.get(field) ?? []), String(value)]);
  };
  read(body, '');
  return values;
}

/** Whether a value lies between two numbers, such as a level that has grown from the first to the second. */
const isBetween = (value: string, [from, to]: readonly string[]): boolean =>
  Number(value) >= Number(from) && Number(value) <= Number(to);

/**
 * Returns the first order that names something else than the page has shown. `before` and `after` are the page's orders
 * for the same choice, and `others` are those for another one: only the fields that differ there name the choice.
 */
export function findStray(
  orders: readonly Order[],
  before: readonly Order[],
  after: readonly Order[],
  others: readonly Order[],
): Order | undefined {
  return orders.find((order) => {
    const bodyIn = (list: readonly Order[]) => list.find(({ id }) => id === order.id)?.body;
    const other = bodyIn(others);
    const meant = [before, after].flatMap((list) => bodyIn(list) ?? []).map(valuesOf);
    if (meant.length === 0) return other !== undefined;
    return [...valuesOf(order.body)].some(([field, values]) => {
      if (other && isEqual(meant[0]!.get(field), valuesOf(other).get(field))) return false;
      const allowed = meant.flatMap((one) => one.get(field) ?? []);
      const isLevel = allowed.length === 2 && values.every((value) => isBetween(value, allowed));
      return !isLevel && !values.every((value) => allowed.includes(value));
    });
  });
}
