/*
 * Shows one guild's details over the guild list. GuildListView opens it with the record of the
 * pressed row, onUpdateUI keeps that record and fills the labels, and the click handlers bound
 * once in afterInit read it when a button is pressed.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_Faction_info } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildDetailsViewUI } from '#src/ui/scenes/Guild/GuildDetailsViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { guildAtlas } from './guildConst';

/** Shows a guild from the list, with buttons to join it and to message its master. */
export class GuildDetailsView extends UIPanel<GuildDetailsViewUI> {
  static readonly _name = 'GuildDetailsView';
  static readonly ress = [...GuildDetailsViewUI.ress, guildAtlas];
  override layerType = LayerType.TopUILayer;
  override labelType = LabelType.Dynamic;

  /**
   * Stays undefined until the first onUpdateUI, and until then the join and message buttons send
   * nothing.
   */
  private guild: Pt_Faction_info | undefined;

  override afterInit(): void {
    this.ui = new GuildDetailsViewUI();
    const { popView, btn_confirm, btn_cancel, btn_chat } = this.ui;
    const hide = (): void => this.onHide();
    popUpOf(popView, hide);
    EngineUtil.bindClickEvent(btn_cancel, hide);
    EngineUtil.bindClickEvent(btn_confirm, () => {
      this.onHide();
      // An application is addressed by the guild's faction_id, while the message button uses
      // role_id, the id of a player.
      if (this.guild) void m.guild_m.model.requestApplyGuild(this.guild.faction_id);
    });
    EngineUtil.bindClickEvent(btn_chat, () => {
      if (this.guild) void m.social_m.reqChatWin(this.guild.role_id);
    });
  }

  override onUpdateUI(guild: Pt_Faction_info): void {
    this.guild = guild;
    const { guild_name, guild_lv, leder_name, combat, member, btn_confirm, btn_chat } = this.ui;
    guild_name.text = guild.faction_name;
    guild_lv.text = String(guild.faction_lv);
    leder_name.text = guild.role_name;
    combat.text = FormatUtil.numTranfer(guild.total_combat);
    member.text = String(guild.role_sum);
    // A player who is in a guild cannot apply to another, and the line below keeps players from
    // messaging themselves.
    btn_confirm.enabled = !m.guild_m.isGuild;
    btn_chat.enabled = guild.role_id !== m.YMain.plyId;
  }
}
