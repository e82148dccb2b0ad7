import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { askFor } from '#src/framework/network/answers';
import { AppraiseMsg, type Sc_10480001, type Sc_10480003 } from '#src/proto';
import { CampaignButton } from '../campaignTypes';
import { Deadline } from '../Deadline';
import { onFinePush } from '../onFinePush';
import { AppraiseView } from './AppraiseView';

function take({ time, times }: Sc_10480001): void {
  AppraiseView.data = { times, deadline: new Deadline(time) };
  m.main_m.updateBtnById(CampaignButton.appraise);
}

/** The requests and pushes of the appraise lottery. */
export class Appraise {
  /** Boxes are dealt, and none is claimed yet. */
  isLottery = false;

  readonly appraiseRedDot = (): boolean => Boolean(AppraiseView.data?.times);

  readonly onAppraiseTimes = (): void => onFinePush(AppraiseMsg.info, take);

  readonly onGetAward = (): void =>
    onFinePush(AppraiseMsg.openBox, (award) => {
      this.onClaimed(award);
      if (m.uiMgr.isShowing(AppraiseView)) m.uiMgr.getUI(AppraiseView)?.initView();
    });

  readonly reqLottery = async (done?: () => void): Promise<boolean> => {
    const reply = await askFor(AppraiseMsg.info, {});
    if (!reply) return false;
    take(reply);
    await m.uiMgr.showUI(AppraiseView);
    done?.();
    return true;
  };

  readonly reqDeal = async (done?: (boxIds: readonly number[]) => void): Promise<boolean> => {
    const reply = await askFor(AppraiseMsg.deal, {});
    if (!reply) return false;
    this.isLottery = true;
    if (AppraiseView.data) AppraiseView.data.times = Math.max(0, AppraiseView.data.times - 1);
    m.main_m.updateBtnById(CampaignButton.appraise);
    m.common_tab.refreshETabViewBtns();
    done?.(reply.info_list.map(Number));
    return true;
  };

  readonly reqGetAward = async (boxId: number, done?: () => void): Promise<boolean> => {
    const reply = await askFor(AppraiseMsg.openBox, { stall_id: boxId });
    if (!reply) return false;
    this.onClaimed(reply);
    done?.();
    return true;
  };

  private onClaimed({ base_goods_list, base_gene_list }: Sc_10480003): void {
    this.isLottery = false;
    const show = (): void => void m.common_popUp_m.showGainGoodsV2(base_goods_list, base_gene_list);
    // A deal that was left open is settled during the login.
    if (m.YMain.isLoginEnd) show();
    else m.gEventMgr.once(LOGIN_END_EVENT, show, this);
  }
}
