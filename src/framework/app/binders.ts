function publish(name: string, make: () => unknown): void {
  if (Reflect.get(globalThis, name)) console.error(`property is exits：${name}`);
  else Reflect.set(globalThis, name, make());
}

/** Stores a new instance of the class as a global. */
export const bindToGlobal =
  (name: string) =>
  <T extends new () => object>(type: T): void =>
    publish(name, () => new type());

/** Stores the class itself as a global. */
export const bindTypeToGlobal =
  (name: string) =>
  (type: object): void =>
    publish(name, () => type);
