/** Looks up a manager by a name from the tables. Returns undefined if it does not exist. */
export const managerOf = (name: string | undefined): unknown => (name ? Reflect.get(m, name) : undefined);

/** Returns the named method bound to its manager, or undefined. */
export function methodOf(manager: unknown, name: string | undefined): ((...args: unknown[]) => unknown) | undefined {
  const method: unknown = name && manager ? Reflect.get(Object(manager), name) : undefined;
  return typeof method === 'function' ? (...args) => method.apply(manager, args) : undefined;
}
