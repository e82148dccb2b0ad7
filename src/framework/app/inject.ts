type Class<T extends object = object> = abstract new (...args: never[]) => T;
type Alias = { alias?: string };

/** Dependency container: maps keys to classes and lazily creates one instance of each. */
export class IOContainer {
  private readonly providerMap = new Map<Class, Class>();
  private readonly instanceMap = new Map<Class, object>();

  /** The classes in the order of registration. */
  get providers(): readonly Class[] {
    return [...this.providerMap.values()];
  }

  setProvider(key: Class, provider: Class): void {
    if (this.providerMap.has(key)) console.error('key is exist', provider);
    else this.providerMap.set(key, provider);
  }

  getProvider(key: Class): Class | undefined {
    return this.providerMap.get(key);
  }

  setInstance(key: Class, instance: object): void {
    if (!this.instanceMap.has(key)) this.instanceMap.set(key, instance);
  }

  getInstance<T extends object>(key: Class<T>): T | undefined {
    const Provider = this.providerMap.get(key) as (new () => T) | undefined;
    if (!this.instanceMap.has(key)) {
      if (!Provider) {
        console.error(`container can't find provider: ${key.name}`);
        return undefined;
      }
      this.instanceMap.set(key, new Provider());
    }
    return this.instanceMap.get(key) as T;
  }
}

/** The game's managers. Every one marks itself with `@Injectable(moduleInjector)`; the game program loads them. */
export const moduleInjector = new IOContainer();
export const rootContainer = new IOContainer();

/** Registers the class in a container. */
export function Injectable(container: IOContainer = rootContainer, alias?: string) {
  return <T extends Class>(type: T, _context?: ClassDecoratorContext): void => {
    const aliased = type as T & Alias;
    if (alias && aliased.alias) console.warn('注入类型的alias 不为空', aliased.alias);
    else if (alias) aliased.alias = alias;
    container.setProvider(type, type);
  };
}

/** Initializes a field with the container's instance. */
export function Inject<T extends object>(key: Class<T>, container: IOContainer = rootContainer) {
  return (_member: undefined, _context: ClassFieldDecoratorContext) => (): T | undefined => container.getInstance(key);
}
