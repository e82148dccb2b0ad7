import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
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
    keepFresh(() => this.proxy.reqFristInfo(ERechageType.all));
  }

  /** Redraws the page, whose bonuses change after a purchase. */
  onRecharge(): void {
    m.uiMgr.shownUI('ReChargeView')?.onUpdateUI();
  }
}
