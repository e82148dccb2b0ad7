import { spend } from '#src/Bus/Common/spend';
import { onPush } from '#src/framework/network/onPush';
import { ask, askFor, isFine } from '#src/framework/network/replies';
import { BagMsg, type Id, type ResData, type Sc_10030008 } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { refuseBy } from '#src/ui/tips/refusals';
import { showDone } from '#src/ui/tips/showDone';
import { Toast } from '#src/ui/tips/Toast';
import { BAG_PAGE, STORAGE_PAGE } from './bagTypes';

const showFailed = ({ res }: { readonly res: ResData }): void => refuseBy(res, '操作失败：');

/** The bag's requests. Replies only report success or failure; the items change through the server's pushes. */
export class BagProxy {
  readonly onReviceStorageAndBagData = (): void => {
    onPush(BagMsg.FirstBagStorageProto, ({ bag_msg, entrepot_msg, wish_entrepot_msg }) =>
      m.bag_m.takeLogin(bag_msg, entrepot_msg, wish_entrepot_msg),
    );
  };

  readonly onReviceGoodsChange = (): void => {
    onPush(BagMsg.ListenBagStorageProto, ({ goods_msg, location }) => m.bag_m.gainAllItems(goods_msg, location));
  };

  readonly saleGoodsProto = async (id: Id, num: number): Promise<void> => {
    const reply = await spend(BagMsg.SaleGoodsProto, { id, num });
    if (isFine(reply)) showDone('出售成功');
    else refuseBy(reply.res);
  };

  readonly pushInStorageProto = async (id: Id): Promise<void> => {
    if (await askFor(BagMsg.PushInStorageProto, { id })) showDone();
  };

  readonly cleanBagProto = () => ask(BagMsg.ArrangeBagProto, { id: 1 });

  readonly pullOutStorageProto = async (id: Id): Promise<void> => {
    const reply = await ask(BagMsg.PullOutStorageProto, { id });
    if (isFine(reply)) showDone();
    else showFailed(reply);
  };

  /** Opens gifts. For a choice gift, `chosen` is the selected item or gene. */
  readonly useGift = async (id: Id, count: number, chosen?: number): Promise<boolean> => {
    const reply = await ask(BagMsg.UseGoodsProto, { id, use_num: count, select_id: chosen });
    if (isFine(reply)) {
      void m.common_popUp_m.showGainGoodsV2(reply.base_goods_list, reply.base_gene_list);
      showDone();
    } else {
      showFailed(reply);
    }
    return isFine(reply);
  };

  /** Uses items that activate on receipt, and mount cards. The caller decides whether to show an error. */
  readonly useActivate = async (id: Id, count: number, itemId: number): Promise<Sc_10030008> => {
    const reply = await ask(BagMsg.REQ_ACTIVE_RIDE_CARD, { id, use_num: count });
    if (!isFine(reply)) return reply;
    const { name = '', activation, activation_id } = m.st.GetItemData(itemId) ?? {};
    const rideId = activation === 1 && activation_id?.[0];
    const isBagOpen = m.uiMgr.isShowing(BAG_PAGE) || m.uiMgr.isShowing(STORAGE_PAGE);
    // The popup that presents a new mount needs no tip, which would cover the mount's gains.
    if (rideId && !isBagOpen && !m.ride_m.model.isActiveRide(rideId)) {
      void m.ride_m.showActiveRidePop(rideId);
      return reply;
    }
    D2TweenEffectUtil.showTipsFromCenter(`${name}自动使用成功！`, 26);
    if (rideId && isBagOpen) m.ride_m.reqRideInfo();
    return reply;
  };

  readonly usePropProto = (id: Id, count: number): Promise<boolean> =>
    showUsedCount(id, askFor(BagMsg.useItem, { id, use_num: count }));

  readonly useItemByRole = (id: Id, heroId: Id): Promise<boolean> =>
    showUsedCount(id, askFor(BagMsg.useLevelItem, { id, hero_id: heroId }));
}

/** Shows how many items a request has used. The server removes them before it replies. */
async function showUsedCount(id: Id, request: Promise<object | undefined>): Promise<boolean> {
  const before = m.bag_m.getBagItemNumById(id);
  const isUsed = Boolean(await request);
  if (isUsed) Toast.Show(`已成功使用${before - m.bag_m.getBagItemNumById(id)}个！`);
  return isUsed;
}
