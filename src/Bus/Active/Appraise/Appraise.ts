/*
 * Tracks the appraise lottery: the remaining times and deadline in the static `AppraiseView.data`,
 * and the boxes of a paid deal in `boxIds`. Replies and pushes go through the same handlers. A
 * deal lays out its boxes; opening one clears them and shows the goods.
 */
import { MainButton } from '#src/config/buttonIds';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { onPush } from '#src/framework/network/onPush';
import { askFor, showFailure } from '#src/framework/network/replies';
import { Deadline } from '#src/framework/time/Deadline';
import { AppraiseMsg, type Sc_10480001, type Sc_10480002, type Sc_10480003 } from '#src/proto';
import { AppraiseView } from './AppraiseView';

function take({ time, times }: Pick<Sc_10480001, 'time' | 'times'>): void {
  // Replaced before the dots are refreshed, because `appraiseRedDot` reads the times from here.
  AppraiseView.data = { times, deadline: new Deadline(time) };
  refreshDots();
}

function refreshDots(): void {
  m.main_m.updateBtnById(MainButton.appraise);
  m.common_tab.refreshETabViewBtns();
}

/** The requests and pushes of the appraise lottery. */
export class Appraise {
  /** The boxes of the deal that is paid for; empty while no deal is open. */
  boxIds: readonly number[] = [];

  get isLottery(): boolean {
    return this.boxIds.length > 0;
  }

  readonly appraiseRedDot = (): boolean => Boolean(AppraiseView.data?.times);

  end(): void {
    // Does nothing if no data has arrived. Otherwise zero times also clears the red dot.
    if (AppraiseView.data) take({ time: 0, times: 0 });
  }

  readonly onAppraiseTimes = (): void => {
    onPush(AppraiseMsg.info, take, showFailure);
    onPush(AppraiseMsg.deal, this.onDeal);
  };

  readonly onGetAward = (): void => void onPush(AppraiseMsg.openBox, this.onClaimed, showFailure);

  readonly reqLottery = async (): Promise<boolean> => {
    if (!(await this.fetch())) return false;
    await m.uiMgr.showUI(AppraiseView);
    return true;
  };

  readonly reqDeal = async (): Promise<void> => {
    const reply = await askFor(AppraiseMsg.deal, {});
    if (!reply) return;
    // Only a deal requested here uses up a time, so 3 becomes 2; a pushed deal goes straight to
    // `onDeal` and leaves the count alone.
    if (AppraiseView.data) AppraiseView.data.times = Math.max(0, AppraiseView.data.times - 1);
    this.onDeal(reply);
    refreshDots();
  };

  readonly reqGetAward = async (boxId: number): Promise<void> => {
    const reply = await askFor(AppraiseMsg.openBox, { stall_id: boxId });
    if (reply) this.onClaimed(reply);
  };

  /** The server first sends the boxes of an open deal. */
  async fetch(): Promise<boolean> {
    const reply = await askFor(AppraiseMsg.info, {});
    // After a failure the last known data stays in place.
    if (reply) take(reply);
    return reply !== undefined;
  }

  private readonly onDeal = ({ info_list }: Sc_10480002): void => this.lay(info_list.map(Number));

  private readonly onClaimed = ({ base_goods_list, base_gene_list }: Sc_10480003): void => {
    // Cleared before the popup, so `isLottery` turns false at once even if the popup has to wait
    // for the login to end.
    this.lay([]);
    const show = (): void => void m.common_popUp_m.showGainGoodsV2(base_goods_list, base_gene_list);
    // The last deal of the campaign may be settled during the login.
    if (m.YMain.isLoginEnd) show();
    else m.gEventMgr.once(LOGIN_END_EVENT, show, this);
  };

  private lay(boxIds: readonly number[]): void {
    this.boxIds = boxIds;
    // A closed view is skipped; the boxes remain in `boxIds`.
    m.uiMgr.shownUI(AppraiseView)?.showDeal();
  }
}
