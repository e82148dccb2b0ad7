import { LayerType } from '../../ui/layers/LayerType';
import { UIPanel } from '../../ui/view/UIPanel';
import { BLOOD_PAGE } from './BloodLineConst';
import type { BloodLineItem } from './BloodLineItem';
import type { BloodLineModule } from './BloodLineModule';

export class BloodLineUIView extends UIPanel {
  static readonly _name = BLOOD_PAGE;
  override layerType = LayerType.UseCommonTabViewLayer;

  private _curSelectIndex = -1;
  declare private _bps: BloodLineModule;

  get curSelectIndex(): number {
    return this._curSelectIndex;
  }
  set curSelectIndex(index: number) {
    this._curSelectIndex = index;
  }

  initBloodLineView(_data: undefined, manager: BloodLineModule): void {
    this._bps = manager;
  }

  updateBloodList(_items: readonly BloodLineItem[]): void {}
  updateUpCostShow(_item: BloodLineItem): void {}
  updateCurBloodInfoShow(): void {}
  playEff(): void {}
}
