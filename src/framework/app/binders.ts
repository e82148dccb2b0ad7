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

/** Adds a static member of that name to the class, unless it already has one. */
export const setFunctionAlias =
  (key: string, value: unknown) =>
  <T extends object>(type: T): T => {
    const old: unknown = Reflect.get(type, key);
    if (old) console.warn(`property already exits:key:${key},value:${old},new value:${value}`);
    else Reflect.set(type, key, value);
    return type;
  };
