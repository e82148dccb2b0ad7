/*
 * Looks up the shop row that sells more time for a pet, checks that the player holds enough of
 * that row's currency, and only then sends the renewal request. Control runs from renewPetGoods
 * through findCionCostByItemId to goRenew, which reports success after the server accepts.
 */
import { TopCoinType } from '#src/config/currency';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Id } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';
import type { EquipProxy } from './EquipProxy';

/** Called with 1 once the piece is renewed, or 0 if the player cannot pay. */
type Done = (isRenewed: 0 | 1) => void;

/** Buys more time for a time-limited pet. */
export class PetRenewal {
  constructor(private readonly model: EquipProxy) {}

  readonly renewPetGoods = (uid: Id, itemId: number, heroUid: Id, part: number, done?: Done): void => {
    // An item whose `delay` is set is renewed through the shop row for that other item, otherwise
    // through its own. With id 20 and `delay` 35, the row selling 35 is used. The first discount
    // pair supplies currency and price.
    const goods = m.st.getMakertGenensData(this.findCionCostByItemId(m.st.GetItemData(itemId)?.delay || itemId) ?? 0);
    const [currency, price] = goods?.discount?.[0] ?? [];
    if (!goods || currency === undefined || price === undefined) return;
    const { Diamond, honner, goldCoin } = m.YMain;
    if (currency === TopCoinType.honner && honner < price) {
      Toast.Show('荣誉值不足！');
    } else if (currency === TopCoinType.diamond && Diamond < price) {
      GameUtil.dimondNotEnough();
      done?.(0);
    } else if (currency !== TopCoinType.diamond && currency !== TopCoinType.honner && goldCoin < price) {
      GameUtil.goldNotEough();
      done?.(0);
    } else {
      void this.goRenew(uid, goods.id, heroUid, part, done);
    }
  };

  readonly goRenew = async (uid: Id, shopId: number, heroUid: Id, part: number, done?: Done): Promise<void> => {
    if (!(await this.model.renewPetProto(uid, shopId, 1, heroUid, part))) return;
    Toast.Show('续费成功！');
    done?.(1);
  };

  /** Returns the id of the shop row that sells the item. */
  readonly findCionCostByItemId = (itemId: number): number | undefined =>
    [...m.st.getAllPropShopData().values()].find(({ item }) => item?.[0]?.[0] === itemId)?.id;
}
