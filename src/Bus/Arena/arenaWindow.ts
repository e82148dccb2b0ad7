import { text } from '#src/Bus/Common/text';
import { TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import type { TabBtn } from '#src/ui/tab/tabTypes';
import { Arena_Const } from './arenaTypes';

/** Row of `cfg_uiview`. */
export const ARENA_VIEW_ID = 392601;

/** View names of the window's pages. */
export enum ArenaPage {
  main = 'ArenaMain',
  dailyReward = 'ArenaDailyRewardUIView',
  season = 'ArenaSeasonUIView',
  lastSeason = 'ArenaSeasonLastUIView',
}

const coins = [TopCoinType.honner, TopCoinType.gold_coin, TopCoinType.diamond];
const never = (): boolean => false;

interface Page extends Partial<TabBtn> {
  readonly name: number;
  readonly isDotted: () => boolean;
}

export function registArenaWindow(): void {
  const { displayMainRedDot, displayRedDotGetAward } = m.arena_m;
  const type = Arena_Const.TAB_ARENA_NAME;
  const button = (uiKey: ArenaPage, picture: string, { name, isDotted, ...rest }: Page): TabBtn => {
    const hide = (): void => m.uiMgr.hideUI(uiKey);
    return {
      type,
      uiKey,
      showName: text(name),
      viewTitle: text(name),
      coinTypes: coins,
      icon: `uiRes/common-tabs-icon/icon_sys_${picture}.png`,
      onSelect: () => m.uiMgr.showUI(uiKey),
      onUnSelect: hide,
      onClickBackBtn: hide,
      isShowDot: (callback) => callback(isDotted()),
      ...rest,
    };
  };
  const { ARENA_TITLE, ARENA_SUB_TITLE_2, ARENA_SUB_TITLE_3, ARENA_SUB_TITLE_4 } = LanguageId;
  m.common_tab.registETabView({
    type,
    isShowTabBar: true,
    defaultCoinTypes: coins,
    tabBtns: [
      button(ArenaPage.main, 'jingjichang', {
        name: ARENA_TITLE,
        isDotted: displayMainRedDot,
        viewId: ARENA_VIEW_ID,
      }),
      button(ArenaPage.dailyReward, 'meirijiangli', {
        name: ARENA_SUB_TITLE_2,
        isDotted: displayRedDotGetAward,
        viewDesText: text(LanguageId.ARENA_LISTNOTICE_2),
        viewDesTextConfig: {
          x: 32,
          y: 1035,
          sink: 1,
          params: [[text(LanguageId.ARENA_RULE), text(LanguageId.ARENA_RULE_DES_1)]],
        },
      }),
      button(ArenaPage.season, 'saijipaiming', { name: ARENA_SUB_TITLE_3, isDotted: never }),
      button(ArenaPage.lastSeason, 'shangsaijipaiming', { name: ARENA_SUB_TITLE_4, isDotted: never }),
    ],
  });
}
