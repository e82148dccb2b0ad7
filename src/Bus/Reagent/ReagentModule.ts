/*
 * Keeps how many of each reagent have been used and which ones get a red dot. Changes of the
 * counts, the bag or the rank first recompute the dots by reagent; isShowRedDot then sums them up
 * and refreshes the main button, the tabs and the open page. That order matters, because
 * isShowRedDot reads the stored dots and computes none. Reagents can be used before initMoudule
 * has run, but the listeners are added there.
 */
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { MainButton } from '#src/config/buttonIds';
import { usesAt } from '#src/config/reagentLimits';
import { ViewIdConst } from '#src/config/viewIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { askFor } from '#src/framework/network/replies';
import { ReagentMsg } from '#src/proto';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { ReagentMain } from './ReagentMain';
import { REAGENT_PAGE } from './reagentPage';

declare global {
  interface Modules {
    reagent: ReagentModule;
  }
}

/** Reagents strengthen all heroes. The military rank limits how many of each may be used. */
@Injectable(moduleInjector)
export class ReagentModule extends Module {
  static override readonly _name = 'reagent';

  /** Number used, by reagent id. */
  usedReagents: ReadonlyMap<number, number> = new Map();
  readonly redDots = new Map<number, boolean>();
  /** The reagent selected when the page opens, or 0. */
  defaultId = 0;
  /** False until the function opens. Reagents can be used in the bag before, but a red dot would lead nowhere. */
  private hasPage = false;
  private isRedDotShown = false;
  /**
   * The rank that onRankChange handled last, or 0 before its first call.
   */
  private maxRoleRank = 0;

  override afterStart(): void {
    m.uiMgr.registUI(ReagentMain);
    onceOpened(ViewIdConst.UI_REAGENT, this.onActivate, this);
  }

  onActivate(): void {
    this.initMoudule();
  }

  initMoudule(): void {
    this.hasPage = true;
    m.bag_m.item_num_change.add(this.onBagChange, this);
    m.military.rankChange?.add(this.onRankChange, this);
    keepFresh(this.send_ReagentInfo, this);
  }

  readonly showPanel = (reagentId = 0) => {
    // The page copies this in its afterShow, so it must be set before the window opens.
    this.defaultId = reagentId;
    return m.common_tab.showETabViewByType(TabViewType.Equip, REAGENT_PAGE);
  };
  readonly hidePanel = (): void => {
    this.defaultId = 0;
    m.uiMgr.hideUI(REAGENT_PAGE);
  };

  readonly oneReagentUsedNum = (reagentId: number): number => this.usedReagents.get(reagentId) ?? 0;

  // ── Red dots ──

  readonly displayRedDot = (): boolean => this.isRedDotShown;
  readonly oneRedDot = (reagentId: number): boolean => this.redDots.get(reagentId) ?? false;

  readonly isShowRedDot = (): void => {
    this.isRedDotShown = [...this.redDots.values()].includes(true);
    m.main_m.updateBtnById(MainButton.reagents);
    m.common_tab.refreshETabViewBtns();
    // Redraws the page too, which is how it learns of new counts after a use, a bag change or a
    // new rank.
    m.uiMgr.shownUI(REAGENT_PAGE)?.onUpdateUI();
  };

  readonly oneReagentRedDot = ({ id, up_limit }: Tables['cfg_reagent']): void => {
    // A dot needs both a use and an item. With a limit of 2 and 2 used, 2 > 2 is false, so there
    // is no dot however many the bag holds.
    const isLeft = usesAt(up_limit, m.military.cache.rank).limit > this.oneReagentUsedNum(id);
    this.redDots.set(id, isLeft && m.bag_m.getBagNumByItemId(id) > 0);
  };

  private findRedDots(): void {
    for (const row of m.st.table.cfg_reagent.rows.values()) this.oneReagentRedDot(row);
  }

  // ── Requests ──

  readonly send_ReagentInfo = async (): Promise<void> => {
    const reply = await askFor(ReagentMsg.counts, { id: 0 });
    // Without a reply, the former counts and dots stay in place.
    if (!reply) return;
    // Replaces the whole map, so a reagent that the reply leaves out counts as unused.
    this.usedReagents = new Map(
      reply.reagent_msg.map(({ reagent_id, reagent_used_num }) => [reagent_id, reagent_used_num]),
    );
    this.findRedDots();
    this.isShowRedDot();
  };

  /** Resolves with whether the reagent has been used. */
  readonly send_UseReagent = async (reagentId: number): Promise<boolean> => {
    const reply = await askFor(ReagentMsg.use, { reagent_id: reagentId });
    if (!reply) return false;
    const { reagent_id } = reply;
    // Each successful request is one use, added to the local count. The next send_ReagentInfo
    // overwrites it with the server's number.
    const reagent_used_num = this.oneReagentUsedNum(reagent_id) + 1;
    this.usedReagents = new Map(this.usedReagents).set(reagent_id, reagent_used_num);
    this.findRedDots();
    // The bag push arrived before this reply, so the red dot was computed with the old count.
    if (this.hasPage) this.isShowRedDot();
    return true;
  };

  // ── Changes ──

  private onBagChange([itemIds]: readonly [readonly number[]]): void {
    // Ids without a reagent row drop out, so changes to other items cause no redraw.
    const reagents = itemIds.flatMap((id) => m.st.table.cfg_reagent.row(id) ?? []);
    if (reagents.length === 0) return;
    for (const row of reagents) this.oneReagentRedDot(row);
    this.isShowRedDot();
  }

  private onRankChange(): void {
    const rank = m.military.cache.rank;
    // Skips only a repeat of the same rank. Despite the field's name, a lower rank is handled and
    // stored as well.
    if (rank === this.maxRoleRank) return;
    this.maxRoleRank = rank;
    this.findRedDots();
    this.isShowRedDot();
  }
}
