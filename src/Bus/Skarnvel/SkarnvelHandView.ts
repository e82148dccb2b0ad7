/*
 * Offers a patrol for the energy the player has, and sends the requests that start one or switch
 * automatic patrols. Setup binds the controls and fills the reward preview from the config table.
 * Each show then redraws the texts, the tick and the start button from the home record in
 * `m.skarnvel_m`. Both request paths have the model refresh that record after success, so the
 * popup keeps no copy that could go stale.
 */
import { set } from '#engine';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { ExplorationSetting, patrolOffer, settingEntries } from '#src/config/exploration';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SkarnvelHandViewUI } from '#src/ui/scenes/SkarnvelExplore/SkarnvelHandViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { UIPanel } from '#src/ui/view/UIPanel';
import { SkarnvelExploreModel } from './SkarnvelExploreModel';
import { asItemList, showPreview } from './skarnvelTypes';

const FONT_SIZE = 22;
const green = (value: number): string => RichTextUtil.HtmlDivFont(value, '#62E643', false, FONT_SIZE);

/** Starts a patrol for energy, and switches automatic patrols. */
export class SkarnvelHandView extends UIPanel<SkarnvelHandViewUI> {
  static readonly _name = 'SkarnvelHandView';
  static readonly ress = SkarnvelHandViewUI.ress;
  override layerType = LayerType.TopUILayer;

  private get autoBox(): CheckBoxComp {
    return this.ui.auto_hand.getComponent(CheckBoxComp)!;
  }

  override afterInit(): void {
    this.ui = new SkarnvelHandViewUI();
    const { popView, star_hand, hand_award, hand_des, energy_num } = this.ui;
    popUpOf(popView, () => this.onHide());
    EngineUtil.bindClickEvent(star_hand, this.start, this);
    this.autoBox.checkCb = (isOn) => void this.switchAuto(isOn);
    const font = { fontFamily: 'Microsoft YaHei', fontSize: FONT_SIZE };
    set(hand_des.style, { ...font, color: '#FFFFFF', leading: 12 });
    set(energy_num.style, { ...font, color: '#BFE8FF', align: 'center' });
    asItemList(hand_award);
    // The first element of an entry is the item to preview, or 0 for an empty entry; the rest of
    // the entry is dropped.
    const goods = settingEntries(m.st.table, ExplorationSetting.patrolGoods).map(([item = 0]) => item);
    showPreview(hand_award, goods);
  }

  override afterShow(): void {
    const { home, isCopyEnd } = m.skarnvel_m;
    // Without a home record there is nothing to offer, so the controls keep their earlier state.
    if (!home) return;
    const { star_hand, hand_des, energy_num } = this.ui;
    const { fullMinutes, minutes, cost } = patrolOffer(m.st.table, home.energy);
    this.autoBox.setCheckShow(home.is_auto_hang_up === 1);
    // Two conditions must hold: no patrol is still running, and `isCopyEnd` accepts the current
    // stage.
    star_hand.enabled = home.remain_time <= 0 && isCopyEnd(home.current_id);
    hand_des.innerHTML = [
      '消耗能量开启一轮挂机，完整巡逻需',
      `${green(fullMinutes)}分钟`,
      `当前能量可巡逻${green(minutes)}分钟 可能获得以下奖励：`,
    ].join('<br/>');
    energy_num.innerHTML = `能量：${green(cost)}`;
  }

  /** The patrol's length depends on the energy, so the home record is fetched again. */
  private async start(): Promise<void> {
    // The closing function is fetched before the request but called only after success, so a
    // refused start leaves the popup open.
    const close = this.closer();
    if (!(await SkarnvelExploreModel.reqSkarnsHand())) return;
    close();
    await m.skarnvel_m.refreshHome();
  }

  /** Switching it on may start a patrol immediately. A refusal resets the checkbox. */
  private async switchAuto(isOn: boolean): Promise<void> {
    if (await SkarnvelExploreModel.reqAutoHand(isOn ? 1 : 0)) await m.skarnvel_m.refreshHome();
    // Redraws after success and refusal alike, because the tick follows the home record and not
    // the click. The player may have closed the popup during the request, hence the check.
    if (this.isShow()) this.afterShow();
  }
}
