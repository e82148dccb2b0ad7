/*
 * Supplies CurrencyShop with the scene, help texts and shop id of the nature shop.
 */
import { NatureShopUI } from '#src/ui/scenes/Nature/NatureShopUI';
import { CurrencyShop, shopFiles } from './CurrencyShop';

declare global {
  interface Views {
    NatureShop: NatureShop;
  }
}

/** The shop that sells for talent shards. */
export class NatureShop extends CurrencyShop<NatureShopUI> {
  static readonly _name = 'NatureShop';
  static readonly ress = [...NatureShopUI.ress, ...shopFiles];

  protected readonly help = [53400, 53401] as const;
  protected makeUi = () => new NatureShopUI();
  /**
   * A function, because the id stays 0 until the server's shop list arrives.
   */
  protected shopId = () => m.Mall_m.natureShopId;
}
