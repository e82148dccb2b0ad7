/*
 * Decides which pages the guild window offers and opens the guild dialog. One shared instance
 * registers four views on creation and prepares two fixed page lists, one for a player with a
 * guild and one for a player without. checkSubState copies the list that fits and may add the boss
 * page, and selecting a page sends its request through GuildModel. The dialog's mode and data are
 * stored here before it is shown, and getTipType and getTipData hand them out.
 */
import type { Pt_faction_boss, Sc_10200014 } from '#src/proto';
import { pageOf } from '#src/ui/tab/addPage';
import type { TabBtn } from '#src/ui/tab/tabTypes';
import type { BossRow } from './boss/bossRecords';
import { GuildBossView } from './boss/GuildBossView';
import { GuildCampView } from './camp/GuildCampView';
import { GuildInfoView } from './GuildInfoView';
import { GuildListView } from './GuildListView';
import { GuildModel } from './GuildModel';
import { GuildSystemView } from './GuildSystemView';
import { GuildTipDialog } from './GuildTipDialog';
import { ETabGuildType, guildFunctions, guildViews } from './guildConst';

/** Holds the visible pages of the guild window and the subject of the guild dialog. */
export class GuildControl {
  private static control: GuildControl | undefined;

  subBtnData: TabBtn[] = [];
  private readonly haveGuildSubBtnList: readonly TabBtn[];
  private readonly noGuildSubBtnList: readonly TabBtn[];
  private tipType = 0;
  private tipdata: unknown;

  /**
   * The instance is built on the first call. Its constructor uses m.uiMgr, so that must be set by
   * then.
   */
  static getControl(): GuildControl {
    GuildControl.control ??= new GuildControl();
    return GuildControl.control;
  }

  private constructor() {
    for (const view of [GuildListView, GuildInfoView, GuildSystemView, GuildBossView]) m.uiMgr.registUI(view);
    const { list, system, members } = guildViews;
    const listPage = pageOf(GuildListView, list, { window: ETabGuildType, onSelect: () => this.getGuildListInfo() });
    this.noGuildSubBtnList = [listPage];
    this.haveGuildSubBtnList = [
      pageOf(GuildSystemView, system, {
        window: ETabGuildType,
        dot: GuildSystemView.checkSystem,
        onSelect: () => this.requestGuildSystem(),
      }),
      pageOf(GuildInfoView, members, {
        window: ETabGuildType,
        dot: GuildInfoView.checkApplyDot,
        onSelect: () => this.requestGuildInfo(),
      }),
      listPage,
    ];
  }

  /** Returns the pages that the player can see now. */
  checkSubState(): TabBtn[] {
    // Membership is read afresh on each call. The spread makes a copy, because the splice below
    // would otherwise add another boss page to the prepared list each time.
    this.subBtnData = [...(m.guild_m.isGuild ? this.haveGuildSubBtnList : this.noGuildSubBtnList)];
    if (m.guild_m.isGuild && m.YMain.isOpen(guildFunctions.boss)) {
      const bosses = pageOf(GuildBossView, guildViews.boss, {
        window: ETabGuildType,
        dot: GuildBossView.checkRedDot,
        onSelect: () => GuildModel.reqBossView(0),
      });
      // Index -1 inserts before the last element, so the guild list stays at the end: system,
      // members, bosses, list.
      this.subBtnData.splice(-1, 0, bosses);
    }
    return this.subBtnData;
  }
  getSubBtnData(): TabBtn[] {
    return this.checkSubState();
  }

  /** Returns whether any guild page is showing. */
  isGuildView(): boolean {
    // GuildCampView counts as a guild page here although checkSubState does not offer it as a tab.
    const views = [GuildListView, GuildSystemView, GuildInfoView, GuildBossView, GuildCampView];
    return views.some((view) => m.uiMgr.isShowing(view));
  }

  // ── The dialog ──

  /** Opens the guild dialog in the given mode, or redraws it if it is open. */
  async showGuildTip(kind: number, data?: unknown): Promise<void> {
    // Both fields are set before the dialog is opened or redrawn, so it finds the new values.
    // Omitting the data clears what an earlier call left.
    this.tipType = kind;
    this.tipdata = data;
    if (m.uiMgr.isShowing(GuildTipDialog)) m.uiMgr.getUI(GuildTipDialog)?.showTypeTip();
    else await m.uiMgr.showUI(GuildTipDialog);
  }
  getTipType(): number {
    return this.tipType;
  }
  getTipData(): unknown {
    return this.tipdata;
  }

  // ── Requests ──

  get ApplyData(): Sc_10200014 | undefined {
    // The list lives in the shared guild state, not in this object. GuildInfoView takes undefined
    // to mean that it still has to be fetched.
    return m.guild_m.state.applyListData;
  }
  set ApplyData(data: Sc_10200014 | undefined) {
    m.guild_m.state.applyListData = data;
  }
  getGuildModel(): typeof GuildModel {
    return GuildModel;
  }
  getGuildListInfo = (): Promise<void> => GuildModel.requestGuildList();
  requestCreateGuild = (name: string): Promise<void> => GuildModel.requestCreateGuild(name);
  requestGuildInfo = (): Promise<void> => GuildModel.requestGuildInfo();
  requestGuildSystem = (): Promise<void> => GuildModel.requestSystemInfo();
  reqBossStar = (row: BossRow, boss: Pt_faction_boss): Promise<boolean> => GuildModel.reqStartFight(row, boss);
}
