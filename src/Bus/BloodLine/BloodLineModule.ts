/*
 * Connects the bloodline data with its page and with the main screen button. Once the feature
 * opens, the module registers the page and fetches the list, and bag changes then trigger a
 * recount of the costs. Opening the page draws the known data, requests the list and draws again.
 * An upgrade goes from the view through this module to the model, and its result comes back as
 * redrawn costs and details. The model must exist before any of this, so initModule creates it
 * first.
 */
import { openAndRequest } from '#src/Bus/Common/openAndRequest';
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { MainButton } from '#src/config/buttonIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { addPage } from '#src/ui/tab/addPage';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { BLOOD_PAGE, BloodLineConst } from './BloodLineConst';
import { BloodLineModel } from './BloodLineModel';
import { BloodLineUIView } from './BloodLineUIView';

declare global {
  interface Modules {
    blood_m: BloodLineModule;
  }
}

const UPGRADED = 'uiRes/equipbuild/fclip_upgrade_01.png';

/** Bloodlines: step-by-step upgrades that strengthen all heroes. */
@Injectable(moduleInjector)
export class BloodLineModule extends Module {
  static override readonly _name = 'blood_m';

  private model: BloodLineModel | undefined;
  /** Undefined until the page is first opened. */
  private view: BloodLineUIView | undefined;

  initModule(): void {
    // A second call keeps the existing model and registers nothing again.
    if (this.model) return;
    this.model = new BloodLineModel();
    m.uiMgr.registUI(BloodLineUIView);
    whenOpen(BloodLineConst.viewId, this.begin, this);
  }

  private begin(): void {
    m.common_tab.registETabView({ type: BLOOD_PAGE, isShowTabBar: true, onlyShowBackBtn: true });
    addPage(BloodLineUIView, BloodLineConst.viewId, { coins: [] });
    keepFresh(this.fetchBloods, this);
  }

  private fetchBloods(): void {
    void this.model?.reqBloods().then((isFine) => {
      // After a refused request no costs are recounted, so the red dot keeps its last state.
      if (!isFine) return;
      m.bag_m.item_num_change.add(this.updateCostAndRefreshHasCanUp, this);
      this.updateCostAndRefreshHasCanUp();
    });
  }

  /** Drives the button's red dot. */
  readonly hasBloodCanUp = (): boolean => this.model?.hasBloodCanUp ?? false;

  /** Shows the bloodlines as last known until the reply arrives. */
  readonly showBloodLineUIView = async (): Promise<void> => {
    const { model } = this;
    if (!model) return;
    const isReady = await openAndRequest(BLOOD_PAGE, BLOOD_PAGE, () => {
      this.drawPage(model);
      return model.reqBloods();
    });
    if (isReady) this.drawPage(model);
  };

  private drawPage({ bloodIems }: BloodLineModel): void {
    const view = m.uiMgr.getUI(BloodLineUIView)!;
    // The view needs its manager before the first draw, because its taps and upgrades call back
    // into this module.
    if (!this.view) view.initBloodLineView(undefined, this);
    this.view = view;
    // Must run before the selection below: it sets isCanUp, which the search reads, and fills the
    // list in which the view looks up its selection.
    this.updateCostAndRefreshHasCanUp();
    // Selects the first bloodline that can be upgraded. If there is none, findIndex gives -1 and
    // the first row is selected.
    view.curSelectIndex = Math.max(
      0,
      bloodIems.findIndex(({ isCanUp }) => isCanUp),
    );
  }

  /** Upgrades the bloodline at the given row by one step. */
  readonly upBloodRankAndLv = async (lvId: number, _costItemId?: number): Promise<boolean> => {
    const [isFine] = (await this.model?.reqUpBloodLv(lvId)) ?? [false];
    if (!isFine) return false;
    D2TweenEffectUtil.showImgDownToUp(UPGRADED);
    this.view?.playEff();
    // The model has put a new item in the list, so its costs are counted and the list replaced
    // before the details are redrawn from it.
    this.updateCostAndRefreshHasCanUp();
    this.view?.updateCurBloodInfoShow();
    return true;
  };

  readonly openCostItemDetailDialog = async (itemId: number): Promise<void> => {
    await (await m.tip_m.showDetail()).items(itemId);
  };

  /** Recalculates the upgrade costs. */
  readonly updateCostAndRefreshHasCanUp = (): void => {
    const { model, view } = this;
    if (!model) return;
    // Remembered so that the button is redrawn only when the answer flips, not on every change in
    // the bag.
    const before = model.hasBloodCanUp;
    model.updateAllBloodCost();
    if (model.hasBloodCanUp !== before) m.main_m.updateBtnById(MainButton.bloodlines);
    if (!view) return;
    view.updateBloodList(model.bloodIems);
    const selected = model.bloodIems[view.curSelectIndex];
    if (selected) view.updateUpCostShow(selected);
  };
}
