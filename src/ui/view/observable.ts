import { action, autorun, configure, observable, observableRef, reaction, runInAction, toJS } from 'mobx';

configure({ enforceActions: 'always' });
Object.assign(globalThis, { toJS, runInAction });

export { action, observable, observableRef, runInAction, toJS };

type Disposer = () => void;
type Method = (this: object, ...args: never[]) => unknown;
type Class = abstract new (...args: never[]) => object;

const renders = new WeakSet<object>();
const reactors = new WeakSet<object>();
const disposers = new WeakMap<object, Disposer[]>();

/** Marks a method that runs again whenever observable state that it read has changed. */
export function render(method: Method, _context: ClassMethodDecoratorContext): void {
  renders.add(method);
}

/** Marks a method that returns the disposer of a reaction, such as that of `react`. */
export function reactor(method: (this: object) => Disposer, _context: ClassMethodDecoratorContext): void {
  reactors.add(method);
}

/**
 * Lets a class redraw itself from observable state: its `render` and `reactor` methods start after the init method has
 * run and end with the destroy method.
 */
export const observer =
  (init = 'onInit', destroy = 'onDestroyUI') =>
  (type: Class, _context?: ClassDecoratorContext): void => {
    wrap(type, init, (instance) => {
      dispose(instance);
      const names = methodNames(type);
      const own = (name: string) => Reflect.get(instance, name) as () => Disposer;
      const isMarked = (marks: WeakSet<object>) => (name: string) => isMethodMarked(type, name, marks);
      disposers.set(instance, [
        ...names
          .filter(isMarked(renders))
          .map((name) => autorun(() => own(name).call(instance), { name: `${nameOf(instance)}.${name}` })),
        ...names.filter(isMarked(reactors)).map((name) => own(name).call(instance)),
      ]);
    });
    wrap(type, destroy, dispose);
  };

/** Runs the effect at once and whenever the value of the expression has changed. */
export const react = <T>(expression: () => T, effect: (value: T) => void): Disposer =>
  reaction(expression, (value) => effect(value), {
    fireImmediately: true,
    name: `react:${expression.name}_effect:${effect.name}`,
  });

function wrap(type: Class, name: string, after: (instance: object) => void): void {
  const method = Reflect.get(type.prototype, name) as Method | undefined;
  Object.defineProperty(type.prototype, name, {
    configurable: true,
    writable: true,
    value(this: object, ...args: never[]) {
      const result = method?.apply(this, args);
      after(this);
      return result;
    },
  });
}

function dispose(instance: object): void {
  for (const end of disposers.get(instance) ?? []) end();
  disposers.delete(instance);
}

/** Returns the distinct method names of the class and its base classes. */
function methodNames(type: Class): string[] {
  const names = new Set<string>();
  for (let level = type.prototype; level; level = Object.getPrototypeOf(level)) {
    for (const name of Object.getOwnPropertyNames(level)) names.add(name);
  }
  return [...names];
}

/** A mark also applies to a method that overrides the marked one. */
function isMethodMarked(type: Class, name: string, marks: WeakSet<object>): boolean {
  for (let level = type.prototype; level; level = Object.getPrototypeOf(level)) {
    const method: unknown = Object.getOwnPropertyDescriptor(level, name)?.value;
    if (typeof method === 'function' && marks.has(method)) return true;
  }
  return false;
}

const nameOf = (instance: object): string => String(Reflect.get(instance, 'name') ?? '');
