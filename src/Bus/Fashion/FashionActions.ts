/*
 * Sends the player's outfit choices to the server through `FashionModel` and brings the screen up
 * to date afterwards. Ids are read from the `fashion_m` selection before the request is awaited,
 * so a selection change in the meantime does not alter what is sent. When a request succeeds, the
 * model has already patched its records, and the redraw then reads the new state. The actions are
 * arrow fields, so `FashionModule` can copy them and hand them out without binding.
 */
import { expectReply } from '#src/Bus/Common/askToOpen';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { PROP_SHOP_VIEW_ID } from '#src/config/viewIds';
import { showRefusal } from '#src/ui/tips/refusals';
import { showDone } from '#src/ui/tips/showDone';
import type { FashionModel } from './FashionModel';
import { FASHION_CONST, FASHION_POPUP, FOOTPRINT_VIEW, WARDROBE_CONST } from './fashionConst';
import type { Outfits } from './Outfits';

/** Result code. */
const LACK_OF_ITEMS = 151;
const FASHION_VIEW = FASHION_CONST.viewKey.mainView;
const WARDROBE_VIEW = WARDROBE_CONST.viewKey.mainView;

const showWays = (): void => void m.common_popUp_m.showCommonGetWay([PROP_SHOP_VIEW_ID]);
const refuseMaterial = (): void => showRefusal(m.st.getLanguage(LanguageId.COM_LACKMATERIAL));
const showSaved = (): void => showDone('已保存！');

/** Actions on the current selection of `fashion_m`. */
export class FashionActions {
  constructor(
    private readonly model: FashionModel,
    private readonly fashions: Outfits<Tables['cfg_fashion']>,
    private readonly footprints: Outfits<Tables['cfg_footEffect']>,
  ) {}

  /**
   * The defaults are evaluated on each call, so they follow the current selection. A hero without
   * a record and a lack of material get the same refusal, and no request is sent. An empty list
   * from `ownedBy` passes the first check, so a hero's first fashion can be activated.
   */
  readonly ActiveFashion = async (hid = m.fashion_m.getCurHid(), fid = m.fashion_m.curFid): Promise<void> => {
    if (!this.fashions.ownedBy(hid) || !this.fashions.hasMaterial(fid)) return refuseMaterial();
    if (!(await this.model.reqActiveFashion(hid, fid))) return;
    this.updateCostAndRefreshRedDot();
  };

  readonly ActiveFootPrint = async (hid = m.fashion_m.getCurHid(), tid = m.fashion_m.curTid): Promise<void> => {
    if (!this.footprints.ownedBy(hid) || !this.footprints.hasMaterial(tid)) return refuseMaterial();
    if (!(await this.model.reqActiveFootPrint(hid, tid))) return;
    this.updateCostAndRefreshRedDot();
  };

  /** Unlocks the displayed dye. */
  readonly ActiveColor = async (): Promise<void> => {
    const { curFid, curColorId } = m.fashion_m;
    if (await this.model.reqActiveColor(m.fashion_m.getCurHid(), curFid, curColorId)) this.updateCostAndRefreshRedDot();
  };

  readonly UpgradeFashion = async (): Promise<void> => {
    const { curFid } = m.fashion_m;
    // Obtained before the request goes out, and asked only after it has failed.
    const isAwaited = expectReply();
    if (await this.model.reqUpgradeFashion(m.fashion_m.getCurHid(), curFid)) this.updateCostAndRefreshRedDot();
    else if (isAwaited()) showWays();
  };

  readonly UpgradeFootPrint = async (): Promise<void> => {
    const { curTid } = m.fashion_m;
    const isAwaited = expectReply();
    const result = await this.model.reqUpgradeFootPrint(m.fashion_m.getCurHid(), curTid);
    // Only a timeout gives false here. A refusal is a tuple and therefore truthy, such as `[false,
    // 151]`, which leads to the ways of getting the item.
    if (!result) return;
    const [isFine, code] = result;
    if (isFine) this.updateCostAndRefreshRedDot();
    else if (code === LACK_OF_ITEMS && isAwaited()) showWays();
  };

  /** Makes the hero wear the displayed fashion in the displayed dye. */
  readonly saveCurModelColor = async (): Promise<void> => {
    const { curFid, curColorId } = m.fashion_m;
    const hid = m.fashion_m.getCurHid();
    const worn = this.model.getFashion(hid);
    // Both ids must match: the same fashion with dye 3 instead of the worn dye 2 still needs a
    // request.
    if (worn?.fid === curFid && worn.use_dye === curColorId) return showSaved();
    if (await this.model.reqSaveColor(hid, curFid, curColorId)) this.updateCostAndRefreshRedDot();
  };

  readonly saveCurFootPrint = async (): Promise<void> => {
    const { curTid } = m.fashion_m;
    const hid = m.fashion_m.getCurHid();
    if (this.model.getFootPrint(hid)?.tid === curTid) return showSaved();
    if (await this.model.reqSaveFootPrint(hid, curTid)) this.updateCostAndRefreshRedDot();
  };

  /** Redraws everything that shows costs or red dots. */
  readonly updateCostAndRefreshRedDot = (): void => {
    m.main_m.updateBtnById(MainButton.fashion);
    for (const view of [FASHION_VIEW, WARDROBE_VIEW, FOOTPRINT_VIEW, FASHION_POPUP] as const) m.uiMgr.updateUI(view);
    m.common_tab.refreshRoleList();
  };
}
