/** The tables name managers and their methods by text. Either may still be to come. */
export const managerOf = (name: string | undefined): unknown => (name ? Reflect.get(m, name) : undefined);

/** The method, bound to its manager. */
export function methodOf(manager: unknown, name: string | undefined): ((...args: unknown[]) => unknown) | undefined {
  const method: unknown = name && manager ? Reflect.get(Object(manager), name) : undefined;
  return typeof method === 'function' ? (...args) => method.apply(manager, args) : undefined;
}
