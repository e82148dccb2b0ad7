import { TopCoinType } from '#src/config/currency';
import type { Pt_faction_boss, Sc_10200014, Sc_10200017 } from '#src/proto';
import type { TabBtn } from '#src/ui/tab/tabTypes';
import type { BossRow } from './boss/bossRecords';
import { GuildBossView } from './boss/GuildBossView';
import { GuildCampView } from './camp/GuildCampView';
import { GuildInfoView } from './GuildInfoView';
import { GuildListView } from './GuildListView';
import { GuildModel } from './GuildModel';
import { GuildSystemView } from './GuildSystemView';
import { GuildTipDialog } from './GuildTipDialog';
import { ETabGuildType, GuildPage, guildFunctions, guildViews } from './guildConst';

const coinTypes = [TopCoinType.gold_coin, TopCoinType.diamond];

/** Holds the player's guild membership, the visible pages and the subject of the guild dialog. */
export class GuildControl {
  private static control: GuildControl | undefined;
  /** The membership as sent by the server. Undefined until guilds are unlocked. */
  static myGuildState: Sc_10200017 | undefined;

  subBtnData: TabBtn[] = [];
  private readonly haveGuildSubBtnList: readonly TabBtn[];
  private readonly noGuildSubBtnList: readonly TabBtn[];
  private tipType = 0;
  private tipdata: unknown;

  static getControl(): GuildControl {
    GuildControl.control ??= new GuildControl();
    return GuildControl.control;
  }

  private constructor() {
    for (const view of [GuildListView, GuildInfoView, GuildSystemView, GuildBossView]) m.uiMgr.registUI(view);
    const list = page(guildViews.list, GuildPage.list, () => this.getGuildListInfo());
    this.noGuildSubBtnList = [list];
    this.haveGuildSubBtnList = [
      page(guildViews.system, GuildPage.system, () => this.requestGuildSystem(), GuildSystemView.checkSystem),
      page(guildViews.members, GuildPage.info, () => this.requestGuildInfo(), GuildInfoView.checkApplyDot),
      list,
    ];
  }

  /** Returns the pages that the player can see now. */
  checkSubState(): TabBtn[] {
    this.subBtnData = [...(m.guild_m.isGuild ? this.haveGuildSubBtnList : this.noGuildSubBtnList)];
    if (m.guild_m.isGuild && m.YMain.isOpen(guildFunctions.boss)) {
      const bosses = page(guildViews.boss, GuildPage.boss, () => GuildModel.reqBossView(0), GuildBossView.checkRedDot);
      this.subBtnData.splice(-1, 0, bosses);
    }
    return this.subBtnData;
  }
  getSubBtnData(): TabBtn[] {
    return this.checkSubState();
  }

  /** Returns whether any guild page is showing. */
  isGuildView(): boolean {
    const views = [GuildListView, GuildSystemView, GuildInfoView, GuildBossView, GuildCampView];
    return views.some((view) => m.uiMgr.isShowing(view));
  }

  // ── The dialog ──

  /** Opens the guild dialog in the given mode, or redraws it if it is open. */
  async showGuildTip(kind: number, data?: unknown): Promise<void> {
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
    return GuildModel.applyListData;
  }
  set ApplyData(data: Sc_10200014 | undefined) {
    GuildModel.applyListData = data;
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

function page(viewId: ViewId, uiKey: GuildPage, onSelect: () => unknown, hasRedDot?: () => boolean): TabBtn {
  const row = m.st.table.cfg_uiview.row(viewId);
  const hide = (): void => m.uiMgr.hideUI(uiKey);
  return {
    type: ETabGuildType,
    uiKey,
    viewId,
    coinTypes,
    showName: row?.name,
    viewTitle: row?.name,
    icon: row?.btnpath,
    sortPriority: row?.order ?? 0,
    onSelect,
    onUnSelect: hide,
    onClickBackBtn: hide,
    ...(hasRedDot && { isShowDot: (callback: (shows: unknown) => void) => callback(hasRedDot()) }),
  };
}
