import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { MainButton } from '#src/config/buttonIds';
import { FIELD_VIEW_ID, MAIN_CITY_VIEW_ID } from '#src/config/viewIds';
import { managerOf, methodOf } from '#src/framework/app/managers';
import { MAIN_CITY_MAP } from '#src/map/mapIds';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import { countOf } from './ButtonRegistry';
import type { MainBtnItem } from './mainTypes';

/** Opens the features' screens by their rows of `cfg_uiview`, and shows a tip if one can't be opened. */
export class ViewOpener {
  /** The view of the screen that was last asked for. */
  private wanted: ViewName | undefined;

  /**
   * Follows a link to a screen. Returns whether the screen was opened. `before` runs just before it opens. A link in a
   * fight or camp is refused, since it would lead out of there.
   */
  readonly openViewById = async (viewId: ViewId, before?: (() => void) | null, showTip = true): Promise<boolean> =>
    !isHeldByCopy() && this.open(viewId, before, showTip);

  private async open(viewId: ViewId, before?: (() => void) | null, showTip = true): Promise<boolean> {
    const row = m.st.getUIViewItem(viewId);
    if (!row) {
      ELog.e(`[打开界面]MainModule_egf-> openViewById 界面数据不存在:${viewId}`);
      return false;
    }
    if (!m.YMain.get_is_open(viewId)) {
      const missing = m.funcOpen.cache.notUIOpen(viewId) || `${row.name}未开启`;
      if (showTip) D2TweenEffectUtil.showTipsDownToUp(missing, 24, true);
      return false;
    }
    const manager = managerOf(row.module);
    const showModule = methodOf(manager, 'showModule');
    if (showModule) {
      before?.();
      await showModule();
      return true;
    }
    ELog.w(`[打开页面]${viewId},name:${row.name}`);
    if (!row.module || !row.openfunc) return false;
    const view = row.view && viewNamed(row.view);
    // The player has stopped waiting for a screen that is still loading.
    if (this.wanted && this.wanted !== view) m.uiMgr.cancelLoad(this.wanted);
    this.wanted = view || undefined;
    if (view && m.uiMgr.isShowing(view)) return true;
    // Close the tabbed window first, or the city or field would open unseen behind it.
    const isPlace = viewId === MAIN_CITY_VIEW_ID || viewId === FIELD_VIEW_ID;
    if (isPlace && m.uiMgr.isShowing('ETabUIView')) m.common_tab.hideETabView();
    const goBack = viewId === MAIN_CITY_VIEW_ID ? await m.main_m.setAside(m.battle_m.hide) : undefined;
    const open = methodOf(manager, row.openfunc);
    if (!open) return false;
    before?.();
    const isThere = await open(...(Array.isArray(row.openParam) ? row.openParam : []));
    if (isThere === false) await goBack?.();
    return true;
  }

  /** Returns the view's red dot count: 0 if the view is locked, undefined if it has no row. */
  readonly getViewRedDotById = (viewId: ViewId): number | undefined => {
    const row = m.st.getUIViewItem(viewId);
    if (!row) {
      ELog.e(`[检查界面红点]MainModule_egf-> checkViewRedDotById 界面数据不存在:${viewId}`);
      return undefined;
    }
    if (!m.YMain.get_is_open(viewId)) return 0;
    const count = methodOf(managerOf(row.module), row.dotfunc);
    return count ? countOf(count)() : 0;
  };

  /**
   * Opens the button's first view with a red dot, or else its first unlocked view. A locked button shows its unlock
   * condition. Fights and camps show only buttons whose windows leave the player there.
   */
  readonly onBtnClick = async (button: MainBtnItem | null | undefined): Promise<void> => {
    if (!button) return;
    const { id, cfg, isLock } = button;
    const views = m.st.getViewCfgByBtnId(id) ?? [];
    if (!isLock) {
      ELog.w(`点击了${cfg.name}`);
      const isCity = id === MainButton.city;
      if (isCity) await m.common_popUp_m.showTransmitDoor(MAIN_CITY_MAP);
      if (views.length === 0) {
        ELog.e(`没有对应的UI，btnId=${id}`);
        return;
      }
      const dotted = views.filter((view) => this.getViewRedDotById(view.id));
      for (const view of [...dotted, ...views]) {
        const opening = this.open(view.id, null, false);
        if (isCity) void m.common_popUp_m.holdTransmitDoor(opening);
        if (await opening) return;
      }
    }
    const hasShownReason = views.some(({ func_id }) => func_id && m.funcOpen.cache.notFuncOpen(func_id));
    if (!hasShownReason) showRefusal(`${cfg.name || '功能'}未开启`);
  };
}
