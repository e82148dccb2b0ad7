/*
 * Lists the guilds and lets the player apply, withdraw, found a guild or leave the current one.
 * refreshView sorts a copy of the guild model's list and draws it, switching the controls between
 * players with and without a guild. Each guild's apply_state picks an entry of standings, which
 * supplies both the look of the row's button and what pressing it does. applyClickAfter writes a
 * new state into the model's record and redraws, so the button follows.
 */
import { set } from '#engine';
import type { Id, Pt_Faction_info } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { showInPlace } from '#src/ui/sameItem';
import { GuildListViewUI } from '#src/ui/scenes/Guild/GuildListViewUI';
import { ColorConst } from '#src/ui/text/textColors';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GuildDetailsView } from './GuildDetailsView';
import { GuildConst, GuildPage, GuildPost, guildAtlas } from './guildConst';

declare global {
  interface Views {
    GuildListView: GuildListView;
  }
}

type GuildCell = CellOf<GuildListViewUI['guild_list']>;

/** Backgrounds of the first three rows. */
export const guildListItemBg: readonly string[] = [1, 2, 3].map((place) => `uiRes/guild/lab_sects_list_0${place}.png`);
const OTHER_GROUND = 'uiRes/common2/ty_lab_carve.png';

const [grey, blue] = ['gray', 'blue'].map((color) => `uiRes/common2/ty_btn_${color}_small.png`);

/**
 * The leading void drops the promise, so the click handler does not wait for the request.
 */
const apply = (id: Id): void => void m.guild_m.model.requestApplyGuild(id);
const withdraw = (id: Id): void => void m.guild_m.model.requestApplyCancel(id);

/** The button for each state: unavailable, apply, or withdraw the application. */
const standings = [
  { label: '申 请', skin: grey, act: undefined },
  { label: '申 请', skin: blue, act: apply },
  { label: '撤 销', skin: blue, act: withdraw },
];

/** Lists all guilds, strongest first. A player without a guild applies or founds one here. */
export class GuildListView extends UIPanel<GuildListViewUI> {
  static readonly _name = GuildPage.list;
  static readonly ress = [...GuildListViewUI.ress, 'res/atlas/uiRes/team.atlas', guildAtlas];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GuildListViewUI();
    const { guild_list, btn_create, btn_all_apply, btn_dis_guild } = this.ui;
    cellsOf(guild_list, {
      draw: drawGuild,
      key: ({ faction_id }) => faction_id,
      buttons: {
        guild_bg: (guild) => m.uiMgr.showAndUpdateUI(GuildDetailsView, guild),
        // The state is looked up at the press. A state outside the table counts as unavailable,
        // whose act is undefined, so the press sends nothing.
        guild_apply: ({ apply_state, faction_id }) => (standings[apply_state] ?? standings[0]!).act?.(faction_id),
      },
    });
    EngineUtil.bindClickEvent(btn_create, () => void m.guild_m.control.showGuildTip(GuildConst.TIP_CREATE));
    EngineUtil.bindClickEvent(btn_all_apply, () => void m.guild_m.model.requestOneApplyGuild());
    EngineUtil.bindClickEvent(btn_dis_guild, askToLeave);
  }

  override afterShow(): void {
    this.refreshView();
    // Scrolls to the top only on showing. In refreshView it would throw the player back to the top
    // after every application.
    this.ui.guild_list.scrollTo(0);
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  refreshView(): void {
    // The data can change while the page is closed. Nothing is drawn then, and afterShow draws the
    // current list later.
    if (!this.isShow()) return;
    const { btn_dis_guild, box_no_guild, guild_list } = this.ui;
    const { isGuild, guildpos, model } = m.guild_m;
    btn_dis_guild.visible = isGuild;
    box_no_guild.visible = !isGuild;
    btn_dis_guild.label = guildpos === GuildPost.master ? '解散兵团' : '退出兵团';
    // The copy keeps the model's own order untouched. Level decides first and total combat breaks
    // ties, so a level 5 guild stands above a level 4 guild of any strength.
    const guilds = [...(model.guildListData ?? [])].sort(
      (a, b) => b.faction_lv - a.faction_lv || b.total_combat - a.total_combat,
    );
    showInPlace(guild_list, guilds);
  }

  applyClickAfter(guildId: Id, state: number): void {
    const guild = m.guild_m.model.guildListData?.find(({ faction_id }) => faction_id === guildId);
    // Changes the model's own record, so the new state is kept even when the page is closed. An id
    // that is not in the list changes nothing.
    if (guild) guild.apply_state = state;
    this.refreshView();
  }
}

function drawGuild(cell: GuildCell, guild: Pt_Faction_info, index: number): void {
  const { faction_name, faction_lv, role_sum, need_combat, apply_state } = guild;
  // The member limit comes from the row of the guild's level. Without a row it is 0, and 12
  // members show as 12/0.
  const most = m.st.getGuildLvInfo(faction_lv)?.member_num ?? 0;
  // The rank is the position in the sorted list, counted from 1.
  cell.guild_rank.text = String(index + 1);
  cell.guild_name.text = faction_name;
  cell.guild_num.text = `${role_sum}/${most}`;

  const ground = cell.guild_bg;

  ground.skin = guildListItemBg[index] ?? OTHER_GROUND;
  // The first three rows are always opaque. After them even indexes show the plain background and
  // odd ones hide it: index 3 is hidden and index 4 is shown.
  ground.alpha = index < guildListItemBg.length || index % 2 === 0 ? 1 : 0;

  // Uses the same fallback as the click handler above, so the look of the button and its effect
  // agree.
  const { label, skin, act } = standings[apply_state] ?? standings[0]!;

  // The required combat is written in units of ten thousand: 50 shows as 50万, and 0 means no
  // requirement.
  cell.guild_limit.text = need_combat === 0 ? '无限制' : `${need_combat}万`;
  // Red marks a requirement on a guild whose button has no action. With an action, or without a
  // requirement, the text is white.
  cell.guild_limit.color = act || need_combat === 0 ? '#FFFFFF' : ColorConst.COLOR_RED;

  set(cell.guild_apply, { label, skin });
}

function askToLeave(): void {
  const { isGuild, guildpos, model } = m.guild_m;
  // The page can be open after membership has ended, and then there is nothing to leave.
  if (!isGuild) return;
  // A master disbands the guild and anyone else quits it. The choice is made when the dialog opens
  // and holds for both its text and its request.
  const isMaster = guildpos === GuildPost.master;
  void m.common_tips.showTipsDialog({
    content: isMaster ? '是否解散兵团' : '是否退出兵团',
    sureBtn: isMaster
      ? { btnName: '解 散', cb: () => void model.requestDisGuild() }
      : { btnName: '退 出', cb: () => void model.requestQuitGuild() },
    cancelBtn: {},
  });
}
