/*
 * Shows the talent tree and the talent points of the hero picked in the selector. The choice is
 * stored as `hid` in the model before anything is drawn, because the tree cells look up that
 * hero's records. A choice draws twice: at once from the data already held, and again after the
 * talents have been refetched. `updatesDots` travels from `onUpdateUI` to `getMsg` and decides
 * whether the refetch also schedules new red dots.
 */
import { showRules } from '#src/Bus/Common/showRules';
import { showHeroes } from '#src/Bus/Gene/heroStrip';
import { ResConfig } from '#src/config/ResConfig';
import type { Id } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { eqpItemUI } from '#src/ui/scenes/Nature/eqpItemUI';
import { lineItemUI } from '#src/ui/scenes/Nature/lineItemUI';
import { NatureViewUI } from '#src/ui/scenes/Nature/NatureViewUI';
import { natureItemUI } from '#src/ui/scenes/Nature/natureItemUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { NaturePage } from './natureWindow';
import { resetDlg } from './resetDlg';
import type { NatureSkill } from './view/NatureSkill';

declare global {
  interface Views {
    NatureView: NatureView;
  }
}

const { common1, common2, headicon } = ResConfig.engineUIRes.atlas;
/** Text ids of the rules. */
const RULES = [53200, 53201];

/** The talent page, with a hero selector above the tree. */
export class NatureView extends UIPanel<NatureViewUI> {
  static readonly _name = NaturePage.talents;
  static readonly ress = [
    ...NatureViewUI.ress,
    ...lineItemUI.ress,
    ...natureItemUI.ress,
    ...eqpItemUI.ress,
    common1,
    common2,
    headicon,
    'res/atlas/uiRes/Nature.atlas',
  ];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new NatureViewUI();
    EngineUtil.bindClickEvent(this.ui.btnReset, () => m.uiMgr.showUI(resetDlg));
    EngineUtil.bindClickEvent(this.ui.helpBox, () => showRules(...RULES));
  }

  override afterShow(): void {
    const choose = (hid: Id): void => this.onHandler_SelectRole(hid);
    // The tree is not drawn by this method itself but when the selector calls `choose`. Neither
    // call is awaited, so the bag may arrive before or after the talents.
    void showHeroes(this.ui.main_box, choose, this.redot);
    void m.nature_m.model.bagReq();
  }

  /** Refetches the talents. */
  override onUpdateUI(updatesDots = true): void {
    void this.changePage(updatesDots);
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  onHandler_SelectRole(hid: Id): void {
    m.nature_m.model.hid = hid;
    this.draw();
    void this.changePage();
  }

  async changePage(updatesDots = true): Promise<void> {
    // Without a reply the model keeps its old data, and the draw below repeats the present state.
    await m.nature_m.model.getMsg(updatesDots);
    this.draw();
  }

  updatePoint(): void {
    this.ui.txt_point.text = String(m.nature_m.getTalentPoint());
  }

  /**
   * An arrow function, because it is handed to `showHeroes` without its object. It reads
   * `dotHeros` on each call, since `TalentDots` replaces that array instead of changing it.
   */
  readonly redot = (hid: Id): boolean => m.nature_m.model.dotHeros.includes(hid);

  private draw(): void {
    this.updatePoint();
    (this.ui.natureSkill as NatureSkill).updateData();
  }
}
