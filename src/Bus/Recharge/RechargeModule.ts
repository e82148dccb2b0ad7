/*
 * Ties the record of bought products to the payment requests that fill it. After login it listens
 * for pushed deliveries and has the bought list fetched; both paths end in `onRecharge`, which
 * redraws the recharge windows that are shown.
 */
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { ReChargeTip } from './ReChargeTip';
import { ERechageType, RechargeCache } from './RechargeCache';
import { RechargeProxy } from './RechargeProxy';

declare global {
  interface Modules {
    recharge: RechargeModule;
  }
}

/** Handles all real-money purchases. */
@Injectable(moduleInjector)
export class RechargeModule extends Module {
  static override readonly _name = 'recharge';

  readonly cache = new RechargeCache();
  readonly proxy = new RechargeProxy(this.cache);

  override afterLogin(): void {
    this.proxy.reciveRechargeResult();
    keepFresh(this.fetchBought, this);
  }

  /** Redraws the page and its popup, whose bonuses change after a purchase. */
  onRecharge(): void {
    m.uiMgr.shownUI('ReChargeView')?.onUpdateUI();
    m.uiMgr.shownUI(ReChargeTip)?.onUpdateUI();
  }

  private async fetchBought(): Promise<void> {
    // A reply for `all` also drops the cache's lists of single types. After a failed request the
    // cache stays as it was.
    await this.proxy.reqFristInfo(ERechageType.all);
    this.onRecharge();
  }
}
