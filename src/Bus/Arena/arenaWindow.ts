/*
 * Builds the arena's tabbed window by adding its four pages in a fixed order, under one window
 * name and with the same three coins. The texts are looked up while the function runs, so `m` and
 * its arena module must exist by then.
 */
import { text } from '#src/Bus/Common/text';
import { TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { addPage } from '#src/ui/tab/addPage';
import { Arena_Const } from './arenaTypes';

/** Row of `cfg_uiview`. */
export const ARENA_VIEW_ID: ViewId = 392601;

/** View names of the window's pages. */
export enum ArenaPage {
  main = 'ArenaMain',
  dailyReward = 'ArenaDailyRewardUIView',
  season = 'ArenaSeasonUIView',
  lastSeason = 'ArenaSeasonLastUIView',
}

const coins = [TopCoinType.honner, TopCoinType.gold_coin, TopCoinType.diamond];

export function registArenaWindow(): void {
  // Both functions are handed on without the module, so they must not depend on being called as
  // its methods.
  const { displayMainRedDot, displayRedDotGetAward } = m.arena_m;
  const window = Arena_Const.TAB_ARENA_NAME;
  const page = (title: number, icon: string) => ({
    title: text(title),
    icon: `uiRes/common-tabs-icon/icon_sys_${icon}.png`,
    window,
    coins,
  });
  // This page passes the view id and no title or icon; the other three bring their own.
  addPage(ArenaPage.main, ARENA_VIEW_ID, { window, coins, dot: displayMainRedDot });
  addPage(ArenaPage.dailyReward, {
    ...page(LanguageId.ARENA_SUB_TITLE_2, 'meirijiangli'),
    dot: displayRedDotGetAward,
    viewDesText: text(LanguageId.ARENA_LISTNOTICE_2),
    viewDesTextConfig: {
      x: 32,
      y: 1035,
      sink: 1,
      params: [[text(LanguageId.ARENA_RULE), text(LanguageId.ARENA_RULE_DES_1)]],
    },
  });
  addPage(ArenaPage.season, page(LanguageId.ARENA_SUB_TITLE_3, 'saijipaiming'));
  addPage(ArenaPage.lastSeason, page(LanguageId.ARENA_SUB_TITLE_4, 'shangsaijipaiming'));
}
