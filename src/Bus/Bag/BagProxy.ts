import { spend } from '#src/Bus/Common/spend';
import { isFine } from '#src/framework/network/replies';
import {
  BagMsg,
  type Id,
  type Replies,
  type Sc_10030001,
  type Sc_10030002,
  type Sc_10030004,
  type Sc_10030006,
  type Sc_10030007,
} from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { refuseBy, showRefusal } from '#src/ui/tips/refusals';
import { Toast } from '#src/ui/tips/Toast';
import { BAG_PAGE, STORAGE_PAGE } from './bagTypes';

type Done<Id extends keyof Replies> = (reply: Replies[Id]) => void;
type OnReply<Id extends keyof Replies> = (reply: Replies[Id] | null) => void;

const showDone = (): void => D2TweenEffectUtil.showTipsDownToUp('操作成功');
const showFailed = (): void => showRefusal('操作失败');

/** The bag's requests. Replies only report success or failure; the items change through the server's pushes. */
export class BagProxy {
  readonly onReviceStorageAndBagData = (): void => {
    const take = (_: boolean, { bag_msg, entrepot_msg, wish_entrepot_msg }: Sc_10030001): void =>
      m.bag_m.takeLogin(bag_msg, entrepot_msg, wish_entrepot_msg);
    m.netMgr.tagLogOn(BagMsg.FirstBagStorageProto, take, '背包和仓库数据:');
  };

  readonly onReviceGoodsChange = (): void => {
    const take = (_: boolean, { goods_msg, location }: Sc_10030002): void => m.bag_m.gainAllItems(goods_msg, location);
    m.netMgr.tagLogOn(BagMsg.ListenBagStorageProto, take, '物品变化:');
  };

  readonly saleGoodsProto = async (id: Id, num: number, done?: Done<BagMsg.SaleGoodsProto>): Promise<void> => {
    const reply = await spend(BagMsg.SaleGoodsProto, { id, num });
    if (!isFine(reply)) {
      refuseBy(reply.res);
      return;
    }
    D2TweenEffectUtil.showTipsDownToUp('出售成功');
    done?.(reply);
  };

  readonly pushInStorageProto = (id: Id, done?: Done<BagMsg.PushInStorageProto>): void => {
    const onReply = (isFine: boolean, reply: Sc_10030004, code?: number): void => {
      if (!isFine) {
        m.netMgr.showNetError(code);
        return;
      }
      showDone();
      done?.(reply);
    };
    m.netMgr.tagLogReq(BagMsg.PushInStorageProto, { id }, onReply, '放入仓库: ');
  };

  readonly cleanBagProto = (done?: OnReply<BagMsg.ArrangeBagProto>): void =>
    m.netMgr.tagLogReq(
      BagMsg.ArrangeBagProto,
      { id: 1 },
      (isFine, reply) => done?.(isFine ? reply : null),
      '背包整理：',
    );

  readonly pullOutStorageProto = (id: Id, done?: OnReply<BagMsg.PullOutStorageProto>): void => {
    const onReply = (isFine: boolean, reply: Sc_10030006): void => {
      if (isFine) showDone();
      else showFailed();
      done?.(isFine ? reply : null);
    };
    m.netMgr.tagLogReq(BagMsg.PullOutStorageProto, { id }, onReply, '仓库取出放包裹：');
  };

  /** Opens gifts. For a choice gift, `chosen` is the selected item or gene. */
  readonly useGift = (id: Id, count: number, chosen?: number, done?: OnReply<BagMsg.UseGoodsProto>): void => {
    const onReply = (isFine: boolean, reply: Sc_10030007): void => {
      if (isFine) {
        void m.common_popUp_m.showGainGoodsV2(reply.base_goods_list, reply.base_gene_list);
        showDone();
      } else {
        showFailed();
      }
      done?.(isFine ? reply : null);
    };
    m.netMgr.tagLogReq(BagMsg.UseGoodsProto, { id, use_num: count, select_id: chosen }, onReply, '礼包的使用：');
  };

  /** Uses items that activate on receipt, and mount cards. Errors are passed to `failed`, and not shown without it. */
  readonly useActivate = (id: Id, count: number, itemId: number, failed?: (code?: number) => void): void => {
    m.netMgr.tagLogReq(BagMsg.REQ_ACTIVE_RIDE_CARD, { id, use_num: count }, (isFine, _reply, code) => {
      if (!isFine) {
        failed?.(code);
        return;
      }
      const { name = '', activation, activation_id } = m.st.GetItemData(itemId) ?? {};
      D2TweenEffectUtil.showTipsFromCenter(`${name}自动使用成功！`, 26);
      const rideId = activation === 1 && activation_id?.[0];
      const isBagOpen = m.uiMgr.isShowing(BAG_PAGE) || m.uiMgr.isShowing(STORAGE_PAGE);
      if (!rideId) return;
      if (isBagOpen) m.ride_m.reqRideInfo();
      else void m.ride_m.showActiveRidePop(rideId);
    });
  };

  readonly usePropProto = (id: Id, count: number, done?: () => void): void => {
    const showUsedCount = usedCount(id);
    const onReply = (): void => {
      showUsedCount();
      done?.();
    };
    m.netMgr.request2(BagMsg.useItem, { id, use_num: count }, onReply);
  };

  readonly useItemByRole = (id: Id, heroId: Id): void =>
    m.netMgr.request2(BagMsg.useLevelItem, { id, hero_id: heroId }, usedCount(id));
}

/**
 * Returns a callback that reports how many items were used since this call. The server removes them before it replies.
 */
function usedCount(id: Id): () => void {
  const before = m.bag_m.getBagItemNumById(id);
  return () => Toast.Show(`已成功使用${before - m.bag_m.getBagItemNumById(id)}个！`);
}
