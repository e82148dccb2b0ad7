/*
 * Previews a chest: the title comes from the chest's progress, and the base class shows the rest
 * from the same details.
 */
import { LayerType } from '#src/ui/layers/LayerType';
import { MapRateDetailViewUI } from '#src/ui/scenes/Map/MapRateDetailViewUI';
import { type ChestDetails, StageChestView } from './StageChestView';
import { chestRow } from './stages';

/** Previews the contents of a chest on the chapter map. */
export class MapRateDetailView extends StageChestView<MapRateDetailViewUI> {
  static readonly _name = 'MapRateDetailView';
  static readonly ress = MapRateDetailViewUI.ress;
  override layerType = LayerType.PopUpUILayer;
  protected override readonly geneRows = 3;

  protected override makeUI(): MapRateDetailViewUI {
    return new MapRateDetailViewUI();
  }

  override onUpdateUI(details: ChestDetails & { readonly state?: boolean } = { id: 0 }): void {
    // A progress of 30 gives "30奖励". If no chest row has the id, as may happen with the default 0,
    // only "奖励" is left.
    this.ui.detail_rate.text = `${chestRow(details.id)?.progress ?? ''}奖励`;
    super.onUpdateUI(details);
  }
}
