import { LayerType } from '#src/ui/layers/LayerType';
import { MapRateAwardViewUI } from '#src/ui/scenes/Map/MapRateAwardViewUI';
import { StageChestView } from './StageChestView';

/** Shows the reward of a chest that the player has just reached. */
export class MapRateAwardView extends StageChestView<MapRateAwardViewUI> {
  static readonly _name = 'MapRateAwardView';
  static readonly ress = MapRateAwardViewUI.ress;
  override layerType = LayerType.TopUILayer;
  protected override readonly geneRows = 2;

  protected override makeUI(): MapRateAwardViewUI {
    return new MapRateAwardViewUI();
  }
}
