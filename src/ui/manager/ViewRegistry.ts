import { keyOf, type ViewClass } from '../view/UIBaseComp';

declare global {
  /** The views that are asked for by name, under their `_name`. Each view's file adds its own line. */
  interface Views {}
  type ViewName = keyof Views;
}

/** A view class, or the key that it is registered under. */
export type ViewRef = ViewClass | ViewName;

export type ViewOf<Ref extends ViewRef> = Ref extends ViewName
  ? Views[Ref]
  : Ref extends ViewClass<infer View>
    ? View
    : never;

/** The arguments of the view's `onUpdateUI`. */
export type DataOf<Ref extends ViewRef> = Parameters<ViewOf<Ref>['onUpdateUI']>;

/** Accepts a name that the compiler cannot check, such as one from a table. The manager ignores an unknown one. */
export const viewNamed = (name: string): ViewName => name as ViewName;

/** Shared by both programs: the game's classes are registered long after the manager has started. */
const preRegistered = new Map<string, ViewClass>();

/** Registers a view class under a key without needing the manager. Equivalent to `m.uiMgr.registUI`. */
export const egfUIComponent =
  (key: string) =>
  (type: ViewClass, _context?: ClassDecoratorContext): void => {
    preRegistered.set(key, type);
  };

/** The view classes by key. */
export class ViewRegistry {
  private readonly classes = new Map<string, ViewClass>();

  add(type: ViewClass): void {
    const key = keyOf(type);
    if (!key) {
      ELog.e('必须定义 static _name:string = <界面类名字，如ExamplePage>或者 typeKey');
      return;
    }
    type.typeKey = key;
    this.classes.set(key, type);
  }

  get(key: string): ViewClass | undefined {
    if (preRegistered.size > 0) this.takePreRegistered();
    return this.classes.get(key);
  }

  keyOf(view: ViewClass | string | null | undefined): string | undefined {
    if (!view || typeof view === 'string') return view || undefined;
    const key = keyOf(view);
    if (!key) ELog.e('必须定义 static typeKey:string = <界面类名字，如ExamplePage>');
    return key;
  }

  /** Returns the view's files from its class. If the class lists none, they are read once from a temporary instance. */
  ressOf(type: ViewClass, uiMgr: object): readonly string[] {
    if (!Object.hasOwn(type, 'ress')) {
      const { ress } = new type(uiMgr);
      type.ress = ress.length > 0 ? ress : (type.ress ?? []);
    }
    return type.ress ?? [];
  }

  private takePreRegistered(): void {
    for (const [key, type] of preRegistered) {
      if (this.classes.has(key)) ELog.w(`重复注册 typeKey:${key}`);
      else this.classes.set(key, type);
    }
    preRegistered.clear();
  }
}
