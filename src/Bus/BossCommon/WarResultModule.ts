import { showResult } from '#src/battle/screens/ResultPanel';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import type { Pt_BaseGene, Pt_BaseGoods } from '#src/proto';
import { BossResult } from './bossCommonTypes';
import { WorldBossResultUIView } from './WorldBossResultUIView';

declare global {
  interface Modules {
    WarResult_m: WarResultModule;
  }
}

const nothing = (): void => {};

/** Keeps the result of the last boss fight for the popup that shows it. */
@Injectable(moduleInjector)
export class WarResultModule extends Module {
  static override readonly _name = 'WarResult_m';

  /** Set before a result is shown. */
  war_res = BossResult.won;
  /** Runs when the popup closes. */
  GainGoodsCloseCb: () => void = nothing;
  private goods: readonly Pt_BaseGoods[] = [];
  private genes: readonly Pt_BaseGene[] = [];

  async setGainGoods(
    goods: readonly Pt_BaseGoods[],
    genes: readonly Pt_BaseGene[] = [],
    onClose: () => void = nothing,
  ): Promise<void> {
    this.goods = goods;
    this.genes = genes;
    await this.show(onClose);
  }

  async showBossResult_lose(onClose: () => void = nothing): Promise<void> {
    await this.show(onClose);
  }

  getGainGood(): readonly Pt_BaseGoods[] {
    return this.goods;
  }
  getGeneGood(): readonly Pt_BaseGene[] {
    return this.genes;
  }

  /** For a fight that the server has ended already: closing its result leaves nothing. */
  abandon(): void {
    this.GainGoodsCloseCb = nothing;
  }

  private async show(onClose: () => void): Promise<void> {
    this.GainGoodsCloseCb = onClose;
    await showResult(WorldBossResultUIView, () => this.GainGoodsCloseCb());
  }
}
