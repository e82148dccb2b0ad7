import { timer } from '#engine';
import { MainButton } from '#src/config/buttonIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';
import { keepFresh } from '#src/framework/network/keepFresh';
import { addPage } from '#src/ui/tab/addPage';
import { TacTicsCache } from './TacTicsCache';
import type { TacTicsInfo } from './TacTicsInfo';
import { TacTicsProxy } from './TacTicsProxy';
import { TacticsMain } from './TacticsMain';

export { ETacTicsState } from './tacTicsState';

declare global {
  interface Modules {
    tacTics: TacTicsControl;
  }
}

/** The window and its page have the same key. */
const PAGE = TacticsMain._name;
/** Row of cfg_uiview. */
const VIEW_ID: ViewId = 400401;

/** Tactics: formations that make all heroes stronger. One of them is in use. */
@Injectable(moduleInjector)
export class TacTicsControl extends Module {
  static override readonly _name = 'tacTics';

  readonly cache = new TacTicsCache();
  readonly proxy = new TacTicsProxy();

  override afterStart(): void {
    m.uiMgr.registUI(TacticsMain);
    m.gEventMgr.on(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
  }

  override stop(): void {
    m.gEventMgr.off(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
  }

  onFuncOpen({ view_id }: { readonly view_id: ViewId }): void {
    if (view_id !== VIEW_ID) return;
    keepFresh(this.proxy.allInfoReq, this.proxy);
    addPage(TacticsMain, VIEW_ID, { dot: this.showTacticsDot });
    m.role_m.roleDataChange.add(this.onRoleDataChangeEvent, this);
    m.bag_m.item_num_change.add(this.checkTacticsRed, this);
  }

  readonly showTacticsMain = (): Promise<void> => m.common_tab.showETabViewByType(PAGE, PAGE);
  readonly showTacticsDot = (): boolean => this.cache.isShowRed;

  readonly checkTacticsRed = (): void => {
    this.cache.checkTacticsRed();
    m.common_tab.refreshETabViewBtns();
    m.main_m.updateBtnById(MainButton.tactics);
  };

  /** Batches the refetch, because several heroes may change at once. */
  readonly onRoleDataChangeEvent = (): void => timer.callLater(this.proxy, this.proxy.allInfoReq);

  /** Called after every change from the server. */
  updateInfo(): void {
    this.checkTacticsRed();
    m.uiMgr.shownUI(PAGE)?.onUpdateUI();
  }

  // ── The page, while it is showing ──

  getUI(): TacticsMain | undefined {
    return m.uiMgr.shownUI(TacticsMain);
  }

  selectType(info: TacTicsInfo): void {
    this.getUI()?.selectType(info);
  }

  showTypeList(open = true): void {
    this.getUI()?.showTypeList(open);
  }
}
