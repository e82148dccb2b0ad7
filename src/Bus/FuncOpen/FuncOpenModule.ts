import { once } from 'es-toolkit';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { FUNC_OPEN_EVENT_KEY, RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { onPush } from '#src/framework/network/onPush';
import { ServerTime } from '#src/framework/time/ServerTime';
import { LoginMsg } from '#src/proto';
import { showClosed } from '#src/ui/tips/refusals';
import { Announcements } from './Announcements';
import { EFuncOpenType, FuncOpenCache } from './FuncOpenCache';

declare global {
  interface Modules {
    funcOpen: FuncOpenModule;
  }
}

const { Cfg, Sev } = EFuncOpenType;

/** Decides which screens are open to the player and emits an event when one opens. */
@Injectable(moduleInjector)
export class FuncOpenModule extends Module {
  static override readonly _name = 'funcOpen';

  private readonly announcements = new Announcements();
  /** Announces a view that has opened during play. */
  readonly onFuncOpen = this.announcements.onFuncOpen;
  readonly showNextOpen = this.announcements.showNextOpen;
  cache!: FuncOpenCache;
  /** True from the login after another device has played until this page knows what it has opened there. */
  private isBehind = false;
  private readonly views = once(() => [...m.st.table.cfg_uiview.rows.values()]);

  override start(): void {
    this.cache = new FuncOpenCache();
  }

  override beforeLogin(): void {
    const { role_m, task_m, battle_m } = m;
    role_m.onRoleUpGrade.add(this.checkFuncOpen, this);
    role_m.onRoleAdd.add(this.checkFuncOpen, this);
    task_m.onTaskComplete.add(this.checkFuncOpen, this);
    battle_m.curBattleIdChange.add(this.checkFuncOpen, this);
    ServerTime.serOpenDayChange.add(this.checkFuncOpen, this);
    onPush(LoginMsg.pageReplaced, () => {
      this.isBehind = true;
    });
    m.gEventMgr.on(RECONNECTED_EVENT, this.catchUp, this);
  }

  override afterLogin(): void {
    this.checkFuncOpen();
  }

  /** Takes over what the player has reached on another device. As after any login, nothing of it is announced. */
  private async catchUp(): Promise<void> {
    if (!this.isBehind) return;
    await m.battle_m.catchUp();
    this.checkFuncOpen();
    this.isBehind = false;
  }

  /** Rechecks every view that its conditions still keep closed. Once open, a view stays open. */
  readonly checkFuncOpen = (): void => {
    const { cache } = this;
    const announce = m.YMain.isLoginEnd && !this.isBehind;
    for (const { id } of this.views()) {
      if (cache.isUIOpen(id, Cfg)) continue;
      cache.setOpen(id, !cache.notUIOpen(id), Cfg);
      this.updateOpen(id, announce);
    }
  };
  readonly checkFuncOpenLater = this.checkFuncOpen;

  /** Combines the table conditions and the server's flag into the view's open state. */
  updateOpen(viewId: ViewId, announce = false): boolean {
    const { cache } = this;
    const isOpen = cache.isUIOpen(viewId, Cfg) && cache.isUIOpen(viewId, Sev);
    if (cache.stateOf(viewId) === isOpen) return isOpen;
    cache.setOpen(viewId, isOpen);
    if (!isOpen) return false;
    m.gEventMgr.event(FUNC_OPEN_EVENT_KEY, { view_id: viewId });
    if (announce) void this.onFuncOpen(viewId);
    return true;
  }

  /** Applies the server's flag to all views of a main screen button. */
  updateBtnOpenBySev(btnId: number, isOpen: boolean): void {
    for (const { id } of m.st.getViewCfgByBtnId(btnId) ?? []) {
      this.cache.setOpen(id, isOpen, Sev);
      this.updateOpen(id);
    }
  }

  /** Opens a main screen button ahead of its conditions, for a player who has already paid for what is behind it. */
  openBtnEarly(btnId: number): void {
    for (const { id } of m.st.getViewCfgByBtnId(btnId) ?? []) this.cache.setOpen(id, true, Cfg);
    m.main_m.unLockBtnById(btnId);
  }

  /** Returns whether a view is open, and shows the player the unmet conditions if it isn't. */
  isOpenOrExplain(viewId: ViewId): boolean {
    const isOpen = this.cache.isUIOpen(viewId);
    if (!isOpen && !this.cache.notUIOpen(viewId, true)) showClosed();
    return isOpen;
  }

  /** Call `isOpenOrExplain` or `m.YMain.get_is_open` instead, whose names say whether the player is shown a tip. */
  isOpen(viewId: ViewId, showTip = true): boolean {
    return showTip ? this.isOpenOrExplain(viewId) : this.cache.isUIOpen(viewId);
  }
}
