import { Signal } from '#engine';
import { TopCoinSkin, TopCoinType } from '#src/config/currency';
import { GameUtil } from '#src/framework/game/GameUtil';
import { onPush } from '#src/framework/network/onPush';
import { LoginMsg, type Pt_GetAsset } from '#src/proto';
import { catchSecondTap } from '#src/ui/layers/strayTaps';
import { showRefusal } from '#src/ui/tips/refusals';

/** The object is updated in place, so a kept reference always has the current amount. */
export interface CurrencyItem {
  readonly type: number;
  readonly icon: string;
  num: number;
}

const ASSETS_AWARD = 'AssetsAwardView';

const shortageDialogs: Readonly<Record<number, () => void>> = {
  [TopCoinType.diamond]: GameUtil.dimondNotEnough,
  [TopCoinType.gold_coin]: GameUtil.goldNotEough,
};

/** The player's currencies. */
export class Purse {
  readonly coinItemChange = new Signal<[item: CurrencyItem]>();
  /** The currencies that the current screen displays. */
  coins: readonly number[] = [];

  /** The currencies, in the order of the login reply. */
  private readonly items = new Map<number, CurrencyItem>();

  get coinItems(): readonly CurrencyItem[] {
    return [...this.items.values()];
  }

  readonly getCurrencyItemByType = (type: number): CurrencyItem | undefined => this.items.get(type);

  readonly getCurrencyItemByTypes = (types: readonly number[]): (CurrencyItem | undefined)[] =>
    types.map((type) => this.items.get(type));

  readonly setCoinsShow = (types: readonly number[]): void => {
    this.coins = types;
  };

  readonly getMoney = (type: number): number => this.items.get(type)?.num ?? 0;

  readonly getCoinById = (type?: number): number | undefined => (type ? this.getMoney(type) : undefined);

  /**
   * Returns whether the player has the amount. If not, shows a tip or, with `showDialog`, a dialog on how to get more.
   */
  readonly isMoneyEnough = (type: number, amount: number, showTip = true, showDialog = false): boolean => {
    if (this.getMoney(type) >= amount) return true;
    const openDialog = showDialog && shortageDialogs[type];
    const name = m.st.GetItemData(type)?.name;
    if (openDialog) openDialog();
    else if (showTip && name) showRefusal(`${name}不足`);
    return false;
  };

  /** Stores the amounts from the login. */
  fill(assets: readonly Pt_GetAsset[]): void {
    for (const { asset_type, asset_num } of assets) this.hold(asset_type).num = asset_num;
  }

  /** Stores the amounts after a reconnect and emits the changes. A currency missing from the list is set to 0. */
  update(assets: readonly Pt_GetAsset[]): void {
    for (const asset_type of this.items.keys()) {
      if (!assets.some((asset) => asset.asset_type === asset_type)) this.change({ asset_type, asset_num: 0 });
    }
    for (const asset of assets) this.change(asset);
  }

  readonly listenCurrencyChange = (): void => {
    onPush(LoginMsg.unpdateCurrentProto, ({ asset: assets }) => {
      for (const asset of assets) this.change(asset);
    });
  };

  readonly addAssets = async (type: number, old: number, now: number): Promise<void> => {
    if (old >= now) return;
    const award = await m.uiMgr.showUI(ASSETS_AWARD);
    award?.add([type, now - old]);
  };

  readonly stopAssets = (): void => {
    if (m.uiMgr.isState(ASSETS_AWARD)) m.uiMgr.getUI(ASSETS_AWARD)?.deleteAllPop();
  };

  private change({ asset_type: type, asset_num: now }: Pt_GetAsset): void {
    const isHeld = this.items.has(type);
    const item = this.hold(type);
    const old = item.num;
    if (isHeld && old === now) return;
    item.num = now;
    // On a fast line, the second tap of a double tap would otherwise buy the next offer.
    if (type === TopCoinType.diamond && now < old) catchSecondTap();
    this.coinItemChange.dispatch(item);
    void this.addAssets(type, old, now);
  }

  private hold(type: number): CurrencyItem {
    const item = this.items.get(type) ?? { type, icon: TopCoinSkin[type] ?? '', num: 0 };
    this.items.set(type, item);
    return item;
  }
}
