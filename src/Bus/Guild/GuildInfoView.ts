/*
 * Shows the player's guild with its member list, and a menu of actions on a member. refreshView
 * draws everything from myGuildData in the shared guild state, so changes to that data have to be
 * followed by a redraw. Pressing a row stores the member in chosen, fills the menu by comparing
 * the two posts, and places it at the tap. A redraw looks the chosen member up again by id, which
 * keeps the menu open across new data and closes it when the member is gone. The red dot for
 * applications depends on a separate list that is fetched on demand.
 */
import { Button, NodeEvent, type NodePointerEvent, set } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { NEW_DAY_EVENT, RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { GuildMsg, type Id, type Pt_New_role } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { catchTapsAt } from '#src/ui/layers/strayTaps';
import { showInPlace } from '#src/ui/sameItem';
import { GuildInfoViewUI } from '#src/ui/scenes/Guild/GuildInfoViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GuildConst, GuildPage, GuildPost, guildAtlas } from './guildConst';
import { hasRight, holds, showGuildRules } from './guildTips';

declare global {
  interface Views {
    GuildInfoView: GuildInfoView;
  }
}

/**
 * The cell type is derived from the list in the generated layout, so drawMember is checked against
 * the cell's real children.
 */
type MemberCell = CellOf<GuildInfoViewUI['member_list']>;

/**
 * Post names by number. drawMember shows an empty text for a number that is not listed.
 */
export const dicPosition: Readonly<Record<number, string>> = {
  [GuildPost.master]: '团长',
  [GuildPost.deputy]: '副团长',
  [GuildPost.elder]: '长老',
  [GuildPost.member]: '成员',
};

/** Height of the window's tab bar, which covers the end of the page. */
const TAB_BAR = 132;
const ONLINE = '#2CE402';
const AWAY = '#506E8D';

interface MenuEntry {
  readonly label: string;
  /** The lowest post that sees this entry. */
  readonly purview: number;
  /**
   * Receives the member as last drawn. The result is ignored, so an entry may return a promise or
   * nothing.
   */
  act(member: Pt_New_role): unknown;
}

/** The actions on another member. */
const vboxList: readonly MenuEntry[] = [
  {
    label: '任 命',
    purview: GuildPost.deputy,
    act: (member) => m.guild_m.control.showGuildTip(GuildConst.TIP_APPOINT, member),
  },
  {
    label: '查 看',
    purview: GuildPost.member,
    act: ({ faction_role_id }) => m.equip_m.checkOtherPlayerInfo(faction_role_id),
  },
  {
    label: '私 聊',
    purview: GuildPost.member,
    act: ({ faction_role_id }) => m.social_m.reqChatWin(faction_role_id),
  },
  {
    label: '加好友',
    purview: GuildPost.member,
    act: ({ faction_role_id }) => m.social_m.reqAddFriend(faction_role_id),
  },
  {
    label: '踢出兵团',
    purview: GuildPost.elder,
    act: ({ faction_role_id }) => m.guild_m.model.requestSackMember(faction_role_id),
  },
  {
    label: '拉 黑',
    purview: GuildPost.member,
    act: ({ faction_role_id }) => m.social_m.reqPullBlack(faction_role_id),
  },
];

/** Menu height by number of entries. */
const menuHeights: Readonly<Record<number, number>> = { 6: 384, 5: 322, 4: 260 };

/** Returns the menu entries for a member. For a member with a higher post, only the entries open to everyone. */
export function menuFor(ownPost: number, memberPost: number): readonly MenuEntry[] {
  // A smaller number is a higher post. Against an equal or lower post the player's own post
  // decides: a master or deputy gets 6 entries, an elder 5 and a member 4. An elder who opens the
  // menu of a deputy gets the 4 entries meant for plain members.
  const rights = memberPost >= ownPost ? ownPost : GuildPost.member;
  return vboxList.filter(({ purview }) => purview >= rights);
}

/** Sorts online members first, then the most recently online. Ties go to the higher post. */
export const byPresence = (a: Pt_New_role, b: Pt_New_role): number =>
  a.is_online - b.is_online || a.position - b.position;

/** The guild's members. */
export class GuildInfoView extends UIPanel<GuildInfoViewUI> {
  static readonly _name = GuildPage.info;
  static readonly ress = [...GuildInfoViewUI.ress, guildAtlas, ResConfig.engineUIRes.atlas.common2];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /** Returns whether there is an application that the player may decide. */
  static checkApplyDot(): boolean {
    const { guild_m } = m;
    const { ApplyData } = guild_m.control;
    if (!guild_m.isGuild || !holds(GuildPost.elder)) return false;
    // ApplyData was read before this call, so the check that starts the fetch still returns false.
    if (!ApplyData) GuildInfoView.fetchApplications();
    return Boolean(ApplyData?.apply_list.length);
  }

  static readonly fetchApplications = (): void => {
    // Checked here as well because the method is public and can be called without checkApplyDot.
    if (!holds(GuildPost.elder)) return;
    m.guild_m.fetchForDot(GuildMsg.CS_GUILD_APPLY_LIST, {}, (data) => {
      m.guild_m.control.ApplyData = data;
    });
  };

  /** The member whose menu is open. */
  private chosen: Pt_New_role | undefined;

  override afterInit(): void {
    this.ui = new GuildInfoViewUI();
    const { member_list, member_operat, btn_apply, btn_alter, help } = this.ui;
    cellsOf(member_list, { draw: drawMember, key: ({ faction_role_id }) => faction_role_id });
    // Handles the press itself and not the completed click. An index without a member behind it is
    // ignored.
    member_list.mouseHandler = (event: NodePointerEvent, index: number) => {
      const member = member_list.array[index] as Pt_New_role | undefined;
      if (event.kind === NodeEvent.DOWN && member) this.openMenu(member, event);
    };
    const closeMenu = () => this.closeMenu();
    EngineUtil.bindClickEvent(member_operat, closeMenu);
    // The menu opens at the press, which may turn out to be the start of a scroll.
    member_list.scrollBar?.on(NodeEvent.DRAG_START, null, closeMenu);
    EngineUtil.bindClickEvent(btn_apply, () => {
      if (hasRight(GuildPost.elder)) void m.guild_m.model.requestApplyList();
    });
    EngineUtil.bindClickEvent(btn_alter, () => {
      if (!hasRight(GuildPost.deputy)) return;
      // The current announcement is handed to the dialog as its data.
      void m.guild_m.control.showGuildTip(GuildConst.TIP_BULLETIN, m.guild_m.state.myGuildData?.announcement);
    });
    EngineUtil.bindClickEvent(help, () => showGuildRules(LanguageId.GUILD_INFO_DES));
  }

  override afterShow(): void {
    // Clears a menu left over from the last time the page was shown, before refreshView could fill
    // it again.
    this.closeMenu();
    this.refreshView();
    // The guild data may be outdated after a day change or a reconnection, so both events fetch it
    // again while the page is shown.
    for (const event of [NEW_DAY_EVENT, RECONNECTED_EVENT] as const)
      this.whileShown(event, m.guild_m.model.fetchGuildInfo);
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  refreshView(): void {
    const { myGuildData } = m.guild_m.state;
    const { ui } = this;
    // Comes before the check for guild data, since the dot does not depend on that data.
    ui.apply_dot.visible = GuildInfoView.checkApplyDot();
    if (!myGuildData) return;
    // Sorts a copy, because sort works in place and would reorder the list in the shared state.
    const members = [...myGuildData.role_list].sort(byPresence);
    showInPlace(ui.member_list, members);
    // New data brings new member objects, so the match is by id. With no menu open, chosen is
    // undefined and nothing matches.
    const chosen = members.find(({ faction_role_id }) => faction_role_id === this.chosen?.faction_role_id);
    if (chosen) this.fillMenu(chosen);
    else this.closeMenu();
    ui.guild_bulletin.text = myGuildData.announcement;
    const [guild] = myGuildData.bassinfo_list;
    if (!guild) return;
    ui.guild_name.text = guild.faction_name;
    ui.guild_leader.text = guild.faction_boss;
    ui.guild_mount.text = String(guild.role_sum);
    ui.guild_lv.text = String(guild.faction_lv);
    // The bonus is stored in hundredths of a percent: 250 is shown as 2.5%. A level without a row
    // shows 0%.
    ui.guild_percent.text = `${(m.st.getGuildLvInfo(guild.faction_lv)?.hangup_add_exp ?? 0) / 100}%`;
  }

  upBulletin(text: string): void {
    this.ui.guild_bulletin.text = text;
    // The stored text has to change too, or the next refreshView would bring back the old
    // announcement.
    if (m.guild_m.state.myGuildData) m.guild_m.state.myGuildData.announcement = text;
  }

  deleteMember(roleId: Id): void {
    const members = m.guild_m.state.myGuildData?.role_list ?? [];
    const index = members.findIndex(({ faction_role_id }) => faction_role_id === roleId);
    // The guard matters: findIndex gives -1 for an unknown id, and splice(-1, 1) would remove the
    // last member.
    if (index >= 0) members.splice(index, 1);
    this.refreshView();
  }

  // ── The menu ──

  private openMenu(member: Pt_New_role, { stageX, stageY }: NodePointerEvent): void {
    // The menu holds actions on others, so pressing one's own row does nothing.
    if (member.faction_role_id === m.YMain.plyId) return;
    // Filling comes first because it sets the height that placeMenu needs to keep the menu on the
    // page.
    this.fillMenu(member);
    this.ui.member_operat.visible = true;
    this.placeMenu(stageX, stageY);
    // The second tap of a double tap would close the menu, or press the entry that is next to it.
    catchTapsAt({ x: stageX, y: stageY });
  }

  private closeMenu(): void {
    // With chosen cleared, the next fillMenu rebuilds the buttons, and a press on an old button
    // does nothing.
    this.chosen = undefined;
    this.ui.member_operat.visible = false;
  }

  /** Keeps the buttons, one of which may be pressed, unless the posts have changed. */
  private fillMenu(member: Pt_New_role): void {
    const { vbox_parent, vbox } = this.ui;
    const entries = menuFor(m.guild_m.guildpos ?? GuildPost.member, member.position);
    // Comparing counts is enough: the three possible menus have 6, 5 and 4 entries, so equal
    // counts mean equal entries.
    const isSame = member.faction_role_id === this.chosen?.faction_role_id && vbox.children.length === entries.length;
    // Set even when the buttons are kept, so that they act on the newest record of the member.
    this.chosen = member;
    if (isSame) return;
    vbox.removeChildren();
    for (const entry of entries) vbox.addChild(this.menuButton(entry));
    vbox_parent.height = menuHeights[entries.length] ?? 0;
  }

  private menuButton({ label, act }: MenuEntry): Button {
    const button = set(new Button(), {
      skin: 'uiRes/common2/ty_btn_blue_small.png',
      sizeGrid: '0,34,0,34,0',
      stateNum: 1,
      width: 153,
      height: 50,
      label,
      labelSize: 24,
      labelFont: 'Microsoft YaHei',
      labelColors: '#ffffff,#ffffff,#ffffff',
    });
    // The member is read at the press and not when the button is made, which is what lets fillMenu
    // keep buttons across a redraw.
    EngineUtil.bindClickEvent(button, () => this.chosen && void act(this.chosen));
    return button;
  }

  /** Places the menu at the tap, clamped to the page. */
  private placeMenu(stageX: number, stageY: number): void {
    const { member_operat, vbox_parent } = this.ui;
    const page = this.ui.main_box;
    const { x, y } = page.globalToLocal({ x: stageX, y: stageY });
    // A menu that would cross the right edge opens to the left of the tap instead.
    const left = x + vbox_parent.width > page.width ? x - vbox_parent.width : x;
    // Flips upwards in the same way. On a page 1000 high the limit is 1000 - 132 = 868, so a tap
    // at 600 with a menu of 384 would reach 984, and the menu goes to 216.
    const top = y + vbox_parent.height > page.height - TAB_BAR ? y - vbox_parent.height : y;
    // The position was worked out in page coordinates, so the offset of member_operat is taken
    // off.
    vbox_parent.pos(left - member_operat.x, top - member_operat.y);
  }
}

function drawMember(cell: MemberCell, member: Pt_New_role, index: number): void {
  // Odd rows show the background and even rows hide it, which gives stripes.
  cell.member_bg.alpha = index % 2;
  cell.member_name.text = member.faction_role_name;
  cell.member_post.text = dicPosition[member.position] ?? '';
  cell.member_power.text = FormatUtil.numTranfer(member.role_combat);
  cell.member_contribution.text = FormatUtil.numTranfer(member.contribution_value);
  // Zero means online now. Other values go to offOnlineTime to be written as the time away.
  cell.member_status.text = member.is_online === 0 ? '在线' : FormatUtil.offOnlineTime(member.is_online);
  cell.member_status.color = member.is_online === 0 ? ONLINE : AWAY;
}
