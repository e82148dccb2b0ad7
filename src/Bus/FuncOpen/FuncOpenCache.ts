import { showRefusal } from '#src/ui/tips/refusals';
import { conditions, phraseOf } from './conditions';

/** The source of a view's open state: the table conditions, the server, or both combined. */
export enum EFuncOpenType {
  All,
  Cfg,
  Sev,
}

type Row = Tables['cfg_functionopen'];

/** `type` of a function that the server must also open. */
const BY_SERVER = 2;
/** Only the server opens this view, whatever its row says. */
const SERVER_VIEW: ViewId = 401101;

/** Tracks which `cfg_uiview` views are open to the player and what the others still require. */
export class FuncOpenCache {
  private readonly flags: Record<EFuncOpenType, Map<number, boolean>> = {
    [EFuncOpenType.All]: new Map(),
    [EFuncOpenType.Cfg]: new Map(),
    [EFuncOpenType.Sev]: new Map(),
  };

  isUIOpen(viewId: ViewId, kind = EFuncOpenType.All): boolean {
    if (kind === EFuncOpenType.Sev && !this.isLeftToServer(viewId)) return true;
    return this.flags[kind].get(viewId) ?? false;
  }

  /** Returns undefined for a view that was never checked. */
  stateOf(viewId: ViewId): boolean | undefined {
    return this.flags[EFuncOpenType.All].get(viewId);
  }

  setOpen(viewId: ViewId, isOpen: boolean, kind = EFuncOpenType.All): void {
    this.flags[kind].set(viewId, isOpen);
  }

  /** Returns the text of the unmet conditions, or an empty string. With `check` off it lists every condition. */
  notFuncOpen(funcId: FuncId, showTip = true, check = true): string {
    const row = this.rowOf(funcId);
    const phrases = row ? Object.values(conditions).flatMap((condition) => phraseOf(condition, row, check) ?? []) : [];
    const last = phrases.pop();
    if (last === undefined) return '';
    const text = `${phrases.length > 0 ? `${phrases.join('，')}，且` : ''}${last}开启`;
    if (showTip) showRefusal(text);
    return text;
  }

  /** Returns undefined for a view without a function. */
  notUIOpen(viewId: ViewId, showTip = false): string | undefined {
    const funcId = m.st.getUIViewItem(viewId)?.func_id;
    return funcId ? this.notFuncOpen(funcId, showTip) : undefined;
  }

  isFuncOpen(funcId: FuncId, showTip = false): boolean {
    return this.notFuncOpen(funcId, showTip) === '';
  }

  isBtnOpen(btnId: number): boolean {
    return (m.st.getViewCfgByBtnId(btnId) ?? []).every(({ id }) => this.isUIOpen(id));
  }

  filterOpenViewIds(viewIds: readonly ViewId[] | null | undefined): ViewId[] {
    return (viewIds ?? []).filter((id) => this.isUIOpen(id));
  }

  readonly notFuncOpenByLv = this.phraseBy('level');
  readonly notFuncOpenByTask = this.phraseBy('task');
  readonly notFuncOpenByCopy = this.phraseBy('stage');
  readonly notFuncOpenBySevTime = this.phraseBy('day');

  private phraseBy(name: keyof typeof conditions) {
    return (funcId: FuncId, row: Row | undefined = this.rowOf(funcId), check = true): string | undefined =>
      row && phraseOf(conditions[name], row, check);
  }

  private isLeftToServer(viewId: ViewId): boolean {
    if (viewId === SERVER_VIEW) return true;
    return this.rowOf(m.st.getUIViewItem(viewId)?.func_id)?.type === BY_SERVER;
  }

  /** A function without a row has no conditions. */
  private rowOf(funcId: FuncId | undefined): Row | undefined {
    if (!funcId) return undefined;
    const row = m.st.table.cfg_functionopen.row(funcId);
    if (!row) ELog.e(`功能开启配置不存在，id=${funcId}`);
    return row;
  }
}
