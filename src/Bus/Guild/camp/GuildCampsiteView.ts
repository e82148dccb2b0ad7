/*
 * Fills a popup with the times and rewards of two camp activities and binds its buttons. The fixed
 * texts are written once in afterInit, while the level is requested on each show and each
 * onUpdateUI, then kept in the shared guild state. The upgrade button reads that state, so it
 * opens no dialog while no reply is stored.
 */
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LanguageId } from '#src/config/LanguageId';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildCampsiteViewUI } from '#src/ui/scenes/Guild/GuildCampsiteViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GuildConst, GuildPost } from '../guildConst';
import { hasRight, showGuildRules } from '../guildTips';
import { showLine } from '../htmlLine';
import { stressed } from './campTexts';
import { GuildCampSettingView } from './GuildCampSettingView';

const style = { fontSize: 22, width: 550, color: '#7897C2' };
const white = (text: string): string => RichTextUtil.HtmlDivFont(text, '#FFFFFF', false, style.fontSize);

/** Shows the camp's two activities and its level, with a button to go there. */
export class GuildCampsiteView extends UIPanel<GuildCampsiteViewUI> {
  static readonly _name = 'GuildCampsiteView';
  static readonly ress = GuildCampsiteViewUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GuildCampsiteViewUI();
    const { popView, hand_time, link_time, hand_award, link_award, help, btn_up, setting, btn_enter } = this.ui;
    // A missing row or field must not stop the popup, so both times have a default.
    const { feast_open_time = '', pass_open_time = '' } = m.guild_m.getGuildCamp(1) ?? {};
    popUpOf(popView, () => this.onHide());
    for (const [line, time] of [
      [hand_time, feast_open_time],
      [link_time, pass_open_time],
    ] as const) {
      // Passes the size because stressed would otherwise use 24 beside text of 22.
      showLine(line, `活动时间：${white('每日')}&nbsp;${stressed(time, style.fontSize)}`, style);
    }
    for (const line of [hand_award, link_award]) showLine(line, `活动奖励：${white('大量经验和道具')}`, style);
    EngineUtil.bindClickEvent(help, () => showGuildRules(LanguageId.GUILD_ACTIVE_RULE));
    EngineUtil.bindClickEvent(btn_up, offerUpgrade);
    EngineUtil.bindClickEvent(setting, () => void m.uiMgr.showUI(GuildCampSettingView));
    EngineUtil.bindClickEvent(btn_enter, this.enter, this);
  }

  override afterShow(): void {
    this.onUpdateUI();
  }

  override onUpdateUI(): void {
    void this.fetchLevel();
  }

  async fetchLevel(): Promise<void> {
    const reply = await m.guild_m.model.reqGuildCamp();
    // Without a reply, the last stored camp and the level label stay as they are.
    if (!reply) return;
    m.guild_m.state.camp = reply;
    this.ui.camp_lv.text = `Lv.${reply.camp_lv}`;
  }

  private enter(): void {
    // The popup closes even if isHeldByCopy then stops the player from entering.
    this.onHide();
    if (!isHeldByCopy()) void m.guild_m.enterCamp();
  }
}

function offerUpgrade(): void {
  // The post is checked first, so an elder (3 against 2) gets the refusal even before any camp
  // data has arrived. An entitled player without that data sees nothing happen.
  if (hasRight(GuildPost.deputy) && m.guild_m.state.camp) {
    void m.guild_m.control.showGuildTip(GuildConst.TIP_CAMP_UP);
  }
}
