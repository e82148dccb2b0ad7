import { keyOf, type UIBaseComp, type ViewClass } from '../view/UIBaseComp';

/** A view class, or the key that it is registered under. */
export type ViewRef<View extends UIBaseComp = UIBaseComp> = ViewClass<View> | string;

const preRegistered = new Map<string, ViewClass>();

/** Registers a view class under a key before the manager starts. */
export const egfUIComponent =
  (key: string) =>
  (type: ViewClass, _context?: ClassDecoratorContext): void => {
    preRegistered.set(key, type);
  };

/** The view classes by key. */
export class ViewRegistry {
  private readonly classes = new Map<string, ViewClass>();

  /** Takes over what was registered with `egfUIComponent`. */
  takePreRegistered(): void {
    for (const [key, type] of preRegistered) {
      if (this.classes.has(key)) ELog.w(`重复注册 typeKey:${key}`);
      else this.classes.set(key, type);
    }
    preRegistered.clear();
  }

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
    return this.classes.get(key);
  }

  keyOf(view: ViewRef | null | undefined): string | undefined {
    if (!view || typeof view === 'string') return view || undefined;
    const key = keyOf(view);
    if (!key) ELog.e('必须定义 static typeKey:string = <界面类名字，如ExamplePage>');
    return key;
  }

  /** Read once from the class or, where that names none, from an instance made for it. */
  ressOf(type: ViewClass, uiMgr: object): readonly string[] {
    if (!Object.hasOwn(type, 'ress')) {
      const { ress } = new type(uiMgr);
      type.ress = ress.length > 0 ? ress : (type.ress ?? []);
    }
    return type.ress ?? [];
  }
}
