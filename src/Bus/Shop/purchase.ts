import { MAIN_ACTION } from '#src/Bus/Tip/detailTypes';
import { Toast } from '#src/ui/tips/Toast';
import type { GoodsEntry } from './goodsList';
import { demandPrice } from './payment';

/** The builder of the detail panel tells the shops apart by these. */
export enum ShopKind {
  prop = 1,
  gene,
  gift,
  mystery,
}

interface Offer {
  readonly kind: ShopKind;
  readonly id: number;
  /** Without a text there is nothing to press. */
  readonly label?: string;
  /** The most pieces at once. */
  readonly most?: number;
  buy?(count: number): void;
}

/** Tells about something for sale, with a button that buys it. */
export async function showOffer({ kind, id, label, most, buy }: Offer): Promise<void> {
  const panel = await (await m.tip_m.showDetail()).shop(kind, id, most);
  if (!panel || !label) return;
  const press = ({ count }: { readonly count: number }): void => {
    m.tip_m.hideDetail();
    buy?.(Math.max(1, count));
  };
  panel.comp_BtnArray([[label, press, MAIN_ACTION]]);
}

/** `done` runs after a purchase; who can't pay learns how to. */
export function buyGoods({ data }: GoodsEntry, count: number, done: () => void): void {
  if (!demandPrice(data.discount, count)) return;
  void m.shop.model.requestBuyGoods(data.id, count, (text) => {
    Toast.Show(text);
    done();
  });
}
