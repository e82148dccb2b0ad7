import { ShopKind, showOffer } from '#src/Bus/Shop/purchase';
import { LanguageId } from '#src/config/LanguageId';
import type { Pt_ItemList } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';

/** Offers a slot of the current shop for purchase. The server checks whether the player can pay. */
export function offerSlot({ id, item_bought }: Pt_ItemList): void {
  if (item_bought) {
    Toast.Show(m.st.getLanguage(LanguageId.MALL_SHOP_SELL_ALL));
    return;
  }
  const label = m.st.getLanguage(LanguageId.MALL_SHOP_BUY_TITLE);
  const buy = (): void => void m.Mall_m.model.requestMallGoodsBuy(m.Mall_m.shopId, id);
  void showOffer({ kind: ShopKind.mystery, id, label, buy });
}

/** Returns a title such as "纳米材料*30". */
export const titleOf = (name: string, count: number | undefined): string => `${name}*${count ?? 1}`;
