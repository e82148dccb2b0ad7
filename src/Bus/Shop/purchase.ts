import { MAIN_ACTION } from '#src/Bus/Tip/detailTypes';
import { LanguageId } from '#src/config/LanguageId';
import { Toast } from '#src/ui/tips/Toast';
import type { GoodsEntry } from './goodsList';
import { demandPrice } from './payment';

/** Shop kinds, as the detail panel's builder expects them. */
export enum ShopKind {
  prop = 1,
  gene,
  gift,
  mystery,
}

interface Offer {
  readonly kind: ShopKind;
  readonly id: number;
  /** The button's label. Without one there is no button. */
  readonly label?: string;
  /** Maximum quantity per purchase. */
  readonly most?: number;
  buy?(count: number): void;
}

/** Shows the detail tip of an offer, with a buy button. */
export async function showOffer({ kind, id, label, most, buy }: Offer): Promise<void> {
  const panel = await (await m.tip_m.showDetail()).shop(kind, id, most);
  if (!panel || !label) return;
  const press = ({ count }: { readonly count: number }): void => {
    m.tip_m.hideDetail();
    buy?.(Math.max(1, count));
  };
  panel.comp_BtnArray([[label, press, MAIN_ACTION]]);
}

/** Resolves with whether the goods were bought. A player who can't pay is shown how to get more. */
export async function buyGoods({ data }: GoodsEntry, count: number): Promise<boolean> {
  if (!demandPrice(data.discount, count) || !(await m.shop.model.requestBuyGoods(data.id, count))) return false;
  Toast.Show(m.st.getLanguage(LanguageId.SHOP_GIFT_BUY_SUCCESS));
  return true;
}
