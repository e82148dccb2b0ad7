/*
 * Supplies CurrencyShop with the scene, help texts and shop id of the water shop.
 */
import { PureWaterShopUI } from '#src/ui/scenes/pureWaterShop/PureWaterShopUI';
import { CurrencyShop, shopFiles } from './CurrencyShop';

declare global {
  interface Views {
    PureWaterShop: PureWaterShop;
  }
}

/** The shop that sells for pure water. */
export class PureWaterShop extends CurrencyShop<PureWaterShopUI> {
  static readonly _name = 'PureWaterShop';
  static readonly ress = [...PureWaterShopUI.ress, ...shopFiles];

  protected readonly help = [53410, 53411] as const;
  protected makeUi = () => new PureWaterShopUI();
  /**
   * Looked up at each call, so a higher-level shop that opens later takes over.
   */
  protected shopId = () => m.Mall_m.waterShopId;
}
