/*
 * Shows the mecha page for the hero chosen in the role list and runs its refine button. A chosen
 * hero is looked up in m.mecha's map, and his mecha goes to the OuterMechaView component, which
 * draws it and answers with the message MECHA_REFINE_REACH_MAX; that message decides the button's
 * label and click handler. The id of the mecha on display is kept here, both as the target of
 * refine requests and to drop replies that belong to another mecha.
 */
import { NodeEvent, timer } from '#engine';
import { showRules } from '#src/Bus/Common/showRules';
import { TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { EventName } from '#src/framework/events/EventName';
import { MsgCenter } from '#src/framework/events/MsgCenter';
import type { Id, Pt_EquipList, Sc_10060010 } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { MechaMainViewUI } from '#src/ui/scenes/mecha/MechaMainViewUI';
import { OuterMechaViewUI } from '#src/ui/scenes/mecha/OuterMechaViewUI';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { showRefusal } from '#src/ui/tips/refusals';
import { UIEventKey } from '#src/ui/view/UIEventKey';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { MechaConst } from './MechaConst';
import { OuterMechaView } from './OuterMechaView';

declare global {
  interface Views {
    MechaMainView: MechaMainView;
  }
}

const CELEBRATION = 'CommonActiveView';
const [ON_AMBER, ON_GRAY] = ['#4a2506', '#c3d0de'];

/** The page for refining the selected hero's mecha. */
export class MechaMainView extends UIPanel<MechaMainViewUI> {
  static readonly _name = 'MechaMainView';
  /**
   * Includes the resources of OuterMechaViewUI, because the component added in afterInit builds
   * that UI itself.
   */
  static readonly ress = [...MechaMainViewUI.ress, ...OuterMechaViewUI.ress, 'uiRes/mecha/img_mecha_bg.png'];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private mechaId: Id | undefined;

  override afterInit(): void {
    m.mecha.registMainView(this);
    this.ui = new MechaMainViewUI();
    const { rule_tips, outerMechaView } = this.ui;
    const rules = [LanguageId.PERSON_RULE, LanguageId.PERSON_RULE_DES_1];
    EngineUtil.bindClickEvent(rule_tips, () => showRules(...rules));
    // The getter reads this.ui, so the UI has to be assigned before this check.
    if (!this.slot) outerMechaView.addComponent(OuterMechaView);
  }

  override afterShow(): void {
    m.YMain.setCoinsShow([TopCoinType.gold_coin, TopCoinType.diamond]);
    void m.common_tab.showETabViewByType(TabViewType.Equip, MechaMainView._name);
    this.whileShown(m.bag_m.item_num_change, this.bagMaterialChange);
    this.whileShown(UIEventKey.UI_HIDED_EVENT_KEY, this.onViewHidden);
    // Registered before chooseRole, because drawing a mecha sends this message, and the message is
    // what gives the refine button its label and handler.
    MsgCenter.registMsg(EventName.MECHA_REFINE_REACH_MAX, this, this.refineReachPerfect);
    this.undoAtHide(() => MsgCenter.delMsg(EventName.MECHA_REFINE_REACH_MAX, this, this.refineReachPerfect));
    this.chooseRole();
    void this.showHeroes();
  }

  // ── Heroes ──

  private async showHeroes(): Promise<void> {
    const choose = (hid: Id): void => {
      m.equip_m.setCurShowHeroId(hid, m.role_m.getRoleById(hid)?.role_id ?? 0);
      this.chooseRole();
    };
    const layout = { top: 0, left: 0 };
    await m.common_tab.showRoleListIn(this.ui.main_box, choose, m.mecha.checkHasMechaByHid, null, layout);
    await m.mecha.getAllMechaItems();
    // The page may have been closed during the two awaits.
    if (!this.isShow()) return;
    const hid = m.equip_m.getCurHId();
    if (hid === undefined) m.common_tab.selectRoleByDot();
    else m.common_tab.selectRoleByHid(hid);
    m.common_tab.refreshRoleList();
    this.chooseRole();
  }

  /**
   * The default is evaluated at call time, so a call without an argument follows the current hero.
   * No hero, or one without a mecha, leads to the empty state.
   */
  readonly chooseRole = (hid: Id | undefined = m.equip_m.getCurHId()): void =>
    this.upDateOuterMechaView(hid === undefined ? undefined : m.mecha.getMeChaMap().get(hid));

  // ── The mecha ──

  private get slot(): OuterMechaView | undefined {
    return this.ui.outerMechaView.getComponent(OuterMechaView);
  }

  upDateOuterMechaView(mecha?: Pt_EquipList): void {
    this.mechaId = mecha?.id;
    // The button stays clickable when grey; refine then answers with a refusal.
    this.ui.btn_purify.skin = mecha ? MechaConst.BG_PURIFY_YELLOW : MechaConst.BG_PURIFY_GRAY;
    this.ui.btn_purify.labelColors = mecha ? ON_AMBER : ON_GRAY;
    this.slot?.updateUI(mecha);
  }

  /** Another hero may have been chosen before the reply. */
  upDateOuterMechaAttr(mechaId: Id, reply: Sc_10060010): void {
    if (this.isShow() && mechaId === this.mechaId) this.slot?.updateAttr(reply);
  }

  /** The popup for a new mecha borrows the only model stage and leaves it empty, so show the model again. */
  private onViewHidden({ typeKey }: { readonly typeKey: string }): void {
    // The page can close before the delayed call runs, so isShow is tested inside it.
    if (typeKey === CELEBRATION) timer.callLater(this, () => this.isShow() && this.slot?.showModel());
  }

  bagMaterialChange(): void {
    this.slot?.updateCostMaterial();
  }

  /** A fully refined mecha can only be upgraded to a better one. */
  refineReachPerfect(perfect = false): void {
    const { btn_purify } = this.ui;
    // With degree 100 and no recipe that uses the mecha, the button disappears. With degree 100
    // and such a recipe it leads to composing, and below 100 it refines.
    btn_purify.visible = !(perfect && this.slot?.isHighest);
    btn_purify.label = perfect ? '前往进阶' : '精 炼';
    // This runs again for every redrawn mecha, so the handler of the previous state is cleared
    // before the next is bound.
    btn_purify.offAll(NodeEvent.CLICK);
    EngineUtil.bindClickEvent(btn_purify, perfect ? m.mecha.goComposing : this.refine, this);
  }

  private refine(): void {
    if (this.mechaId === undefined) showRefusal('请穿戴翅膀进行精炼!');
    else if (m.mecha.isNowCanUp()) void m.mecha.model.requestRefine(this.mechaId);
    else showRefusal(m.st.getLanguage(LanguageId.VIP_UPGRADE_TIP_NOT_ENOUGH_ITEM));
  }
}
