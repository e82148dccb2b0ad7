import { LOGIN_END_EVENT, NEW_DAY_EVENT, RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { onPush } from '#src/framework/network/onPush';
import { askFor, showFailure } from '#src/framework/network/replies';
import { AppraiseMsg, type Sc_10480001, type Sc_10480003 } from '#src/proto';
import { CampaignButton } from '../campaignTypes';
import { Deadline } from '../Deadline';
import { AppraiseView } from './AppraiseView';

function take({ time, times }: Sc_10480001): void {
  AppraiseView.data = { times, deadline: new Deadline(time) };
  m.main_m.updateBtnById(CampaignButton.appraise);
}

function startOver(): void {
  m.uiMgr.shownUI(AppraiseView)?.initView();
}

/** The requests and pushes of the appraise lottery. */
export class Appraise {
  /** True while boxes are dealt and none has been claimed. */
  isLottery = false;

  readonly appraiseRedDot = (): boolean => Boolean(AppraiseView.data?.times);

  readonly onAppraiseTimes = (): void => {
    onPush(AppraiseMsg.info, take, showFailure);
    // The login has settled any open deal, but the reply to a repeated request may still bring its boxes.
    m.gEventMgr.on(RECONNECTED_EVENT, async () => (await this.fetch()) && startOver(), this);
    m.gEventMgr.on(NEW_DAY_EVENT, () => this.isLottery || this.fetch(), this);
  };

  readonly onGetAward = (): void => {
    const end = (award: Sc_10480003): void => {
      this.onClaimed(award);
      startOver();
    };
    onPush(AppraiseMsg.openBox, end, showFailure);
  };

  readonly reqLottery = async (): Promise<boolean> => {
    if (!(await this.fetch())) return false;
    await m.uiMgr.showUI(AppraiseView);
    return true;
  };

  /** Resolves with the ids of the boxes. */
  readonly reqDeal = async (): Promise<readonly number[] | undefined> => {
    const reply = await askFor(AppraiseMsg.deal, {});
    if (!reply) return undefined;
    this.isLottery = true;
    if (AppraiseView.data) AppraiseView.data.times = Math.max(0, AppraiseView.data.times - 1);
    m.main_m.updateBtnById(CampaignButton.appraise);
    m.common_tab.refreshETabViewBtns();
    return reply.info_list.map(Number);
  };

  readonly reqGetAward = async (boxId: number): Promise<boolean> => {
    const reply = await askFor(AppraiseMsg.openBox, { stall_id: boxId });
    if (!reply) return false;
    this.onClaimed(reply);
    return true;
  };

  /** The server settles an open deal before it replies. */
  private async fetch(): Promise<boolean> {
    const reply = await askFor(AppraiseMsg.info, {});
    if (!reply) return false;
    this.isLottery = false;
    take(reply);
    return true;
  }

  private onClaimed({ base_goods_list, base_gene_list }: Sc_10480003): void {
    this.isLottery = false;
    const show = (): void => void m.common_popUp_m.showGainGoodsV2(base_goods_list, base_gene_list);
    // A deal that was left open is settled during the login.
    if (m.YMain.isLoginEnd) show();
    else m.gEventMgr.once(LOGIN_END_EVENT, show, this);
  }
}
