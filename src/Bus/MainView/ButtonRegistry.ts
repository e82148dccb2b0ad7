import { managerOf, methodOf } from '#src/framework/app/managers';
import { type BtnListName, type BtnLists, type BtnLocalType, BtnViewState, type MainBtnItem } from './mainTypes';

type ViewRow = Tables['cfg_uiview'];
type ButtonRow = Tables['cfg_mainuibutton'];
type Count = () => number | undefined;

const { IN_MAIN, IN_FIELD, ALL } = BtnViewState;

/** Turns a red dot method into a count. A method that returns undefined counts as 0. */
export const countOf =
  (method: () => unknown): Count =>
  () =>
    Number(method() ?? 0);

/** Holds the main screen's buttons and the lists in which each appears. */
export class ButtonRegistry {
  private readonly buttons = new Map<number, MainBtnItem>();
  private readonly places = new Map<number, BtnLists>();

  /** Registers a button for every row of the table. */
  register(): void {
    for (const row of m.st.getFuncBtns().values()) this.add(row);
  }

  get(id: number): MainBtnItem | undefined {
    return this.buttons.get(id);
  }

  /** Returns the button lists of a place, or undefined if no button was ever activated there. */
  listsOf(place: BtnLocalType): BtnLists | undefined {
    return this.places.get(place);
  }

  activate(button: MainBtnItem): void {
    const { local } = button.cfg;
    const lists = this.places.get(local) ?? {};
    this.places.set(local, lists);
    for (const name of listNames(button.cfg)) {
      const list = lists[name] ?? [];
      if (!list.includes(button)) lists[name] = [...list, button].sort(byLockAndSort);
    }
    button.isActive = true;
  }

  deactivate(button: MainBtnItem): void {
    button.isActive = false;
    const lists = this.places.get(button.cfg.local);
    if (!lists) return;
    for (const name of listNames(button.cfg)) {
      const buttons = lists[name];
      if (buttons) lists[name] = buttons.filter((other) => other !== button);
    }
  }

  private add(cfg: ButtonRow): void {
    const { id } = cfg;
    if (this.buttons.has(id)) {
      ELog.w('按钮配置已经存在,请勿重复注册');
      return;
    }
    const views = m.st.getViewCfgByBtnId(id);
    if (!views) {
      ELog.e(`【主界面模块】:按钮${id}没有可以打开的界面`);
      return;
    }
    const redFunc = new Map<number, Count>();
    for (const view of views) {
      const count = redDotOf(cfg, view);
      if (count) redFunc.set(view.id, count);
    }
    this.buttons.set(id, { cfg, id, isLock: true, isActive: false, redFunc });
  }
}

/** Returns a view's red dot count: the manager's `getActiveNum` if it has one, otherwise the view's `dotfunc`. */
function redDotOf({ name }: ButtonRow, { id, name: viewName, module, dotfunc }: ViewRow): Count | undefined {
  const manager = managerOf(module);
  if (!manager) {
    ELog.w(`【主界面模块】按钮:${name}注册，模块不存在:${id},模块名:${module}`);
    return undefined;
  }
  const method = methodOf(manager, 'getActiveNum') ?? methodOf(manager, dotfunc);
  if (method) return countOf(method);
  ELog.w(`【主界面模块】按钮:${name}注册，模块主界面:${viewName}的红点方法不存在:${id},方法名:${dotfunc}`);
  return undefined;
}

function listNames({ show, fixed, camp_show }: ButtonRow): BtnListName[] {
  const names: BtnListName[] = [];
  if (show === IN_MAIN || show === ALL) {
    if (fixed) names.push('fixed_main');
    if (fixed && camp_show) names.push('fixed_camp');
    if (camp_show) names.push('camp');
    names.push('main');
  }
  if (show === IN_FIELD || show === ALL) {
    if (fixed) names.push('fixed_field');
    names.push('field');
  }
  return names;
}

const byLockAndSort = (a: MainBtnItem, b: MainBtnItem): number =>
  Number(b.isLock) - Number(a.isLock) || a.cfg.sort - b.cfg.sort;
