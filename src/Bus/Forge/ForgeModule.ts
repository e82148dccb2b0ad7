import { MainButton } from '#src/config/buttonIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import type { Id, Sc_10060008 } from '#src/proto';
import { ForgePopupType, ForgeView, TAB_FORGE_NAME } from './ForgeConst';
import { ForgeMain } from './ForgeMain';
import { ForgePopup } from './ForgePopup';

declare global {
  interface Modules {
    forge_m: ForgeModule;
  }
}

/** The main screen's entry point to the forge window. Its pages register themselves when their functions open. */
@Injectable(moduleInjector)
export class ForgeModule extends Module {
  static override readonly _name = 'forge_m';

  popupType: ForgePopupType = ForgePopupType.add;
  /** The hero selected on the strengthening page. */
  curHid: Id = 0;
  /** The part selected on the strengthening page. */
  pos = 0;

  override start(): void {
    m.uiMgr.registUI(ForgeMain);
    m.uiMgr.registUI(ForgePopup);
  }

  readonly showEquipStrongUIView = () => m.common_tab.showETabViewByType(TAB_FORGE_NAME, ForgeView.main);
  readonly showModule = this.showEquipStrongUIView;

  readonly canStrengthen = (): boolean => m.forge.displayRedDot();

  /** Whether the button of the main screen has a red dot. */
  readonly getActiveNum = (): 0 | 1 => {
    const { forge, composeForge_m } = m;
    const hasRedDot =
      forge.displayRedDot() ||
      composeForge_m.hasWeaponItemComposeForge() ||
      composeForge_m.hasJeweleryItemComposeForge();
    return hasRedDot ? 1 : 0;
  };

  readonly updateRelateRedDot = (): void => {
    m.main_m.updateBtnById(MainButton.forge);
    m.common_tab.refreshRoleList();
    m.common_tab.refreshETabViewBtns();
    m.uiMgr.shownUI(ForgeView.main)?.onUpdateUI();
  };

  /** Shows the total strengthening bonus of the selected hero. */
  readonly showForAddPopView = (): void => {
    this.popupType = ForgePopupType.add;
    if (m.uiMgr.isShowing(ForgeView.popup)) m.uiMgr.updateUI(ForgeView.popup, null);
    else void m.uiMgr.showUI(ForgeView.popup);
  };

  /** Shows the bonus of the level that was just reached. */
  readonly showForActivePopView = (reply: Sc_10060008) => {
    this.popupType = ForgePopupType.active;
    return m.uiMgr.showAndUpdateUI(ForgeView.popup, reply);
  };
}
