/*
 * Shows the stones it is given as a popup grid and opens a tip with one action for the stone that
 * is tapped. The hero and the hole are read from the insert page's static instance at the moment
 * of the tap, so nothing happens without that page or a selected slot. The action then sends a
 * request through EnergyStoneModel.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { MAIN_ACTION } from '#src/Bus/Tip/detailTypes';
import type { Pt_energy_stone } from '#src/proto';
import { cellsOf, showRecords } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { EnergyStoneSelectViewUI } from '#src/ui/scenes/EnergyStone/EnergyStoneSelectViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { EnergyStoneInsertView } from './EnergyStoneInsertView';
import { EnergyStoneModel } from './EnergyStoneModel';
import { stoneFiles } from './HolePage';
import { openStone, POPUP_CELLS, type StoneEntry, stoneEntries } from './stoneLook';

declare global {
  interface Views {
    EnergyStoneSelectView: EnergyStoneSelectView;
  }
}

/** Offers stones from the bag for the hole that is selected on the hero's page. */
export class EnergyStoneSelectView extends UIPanel<EnergyStoneSelectViewUI> {
  static readonly _name = 'EnergyStoneSelectView';
  static readonly ress = [...EnergyStoneSelectViewUI.ress, ...stoneFiles];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new EnergyStoneSelectViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    // Entries without an id fill up the grid, and tapping one opens no tip.
    cellsOf(this.ui.list, { buttons: { icon: (stone: StoneEntry) => stone.id && offer(stone) } });
  }

  override onUpdateUI(candidates: readonly Pt_energy_stone[] = []): void {
    showRecords(this.ui.list, ['frame', 'icon'], stoneEntries(candidates, POPUP_CELLS));
    this.ui.list.scrollTo(0);
    // Tests the candidates because the entries include empty cells even when no stone fits.
    this.ui.list.visible = candidates.length > 0;
    this.ui.txt_none.visible = candidates.length === 0;
  }
}

function offer({ id, item_id }: StoneEntry): void {
  const page = EnergyStoneInsertView.instance;
  const slot = page?.energy_hole_list[page.select_index];
  if (!page || !slot) return;
  // Requests count holes from 1, so index 2 becomes hole 3.
  const place = [id, page.hero_id, page.select_index + 1] as const;
  // A slot with id 0 is open but empty and gets the absorb action; otherwise the worn stone is
  // replaced.
  void openStone({ itemId: item_id }, [
    slot.id
      ? ['替 换', () => EnergyStoneModel.reqChange(...place), MAIN_ACTION]
      : ['吸 收', () => EnergyStoneModel.reqAbsorb(...place), MAIN_ACTION],
  ]);
}
