/*
 * Lets the player put luck materials into the current drone's slots and take them out again. The
 * view keeps no choice of its own: the drone comes from `m.assassin_m`, and a tap writes to
 * `selected_data` of one of its slots and then calls `redraw` there. `onUpdateUI` reads the
 * candidates, slots and success rate from that drone again.
 */
import type { BagStack } from '#src/Bus/Bag/bagTypes';
import { itemLook } from '#src/Bus/Common/itemLook';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { text } from '#src/Bus/Common/text';
import { CERTAIN } from '#src/config/drones';
import { LanguageId } from '#src/config/LanguageId';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { AssassinSelectedViewUI } from '#src/ui/scenes/Assassin/AssassinSelectedViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { drawMaterial } from './droneCells';

declare global {
  interface Views {
    AssassinSelectedUIView: AssassinSelectedUIView;
  }
}

/** Fills and empties the current drone's material slots. Every tap takes effect at once, so both buttons only close. */
export class AssassinSelectedUIView extends UIPanel<AssassinSelectedViewUI> {
  static readonly _name = 'AssassinSelectedUIView';
  static readonly ress = AssassinSelectedViewUI.ress;
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new AssassinSelectedViewUI();
    const { popView, list_candidates, list_materials, btn_submit, btn_cancel } = this.ui;
    popUpOf(popView, () => this.onHide());
    for (const button of [btn_submit, btn_cancel]) EngineUtil.bindClickEvent(button, this.onHide, this);
    cellsOf(list_candidates, { draw: drawCandidate, tap: choose });
    cellsOf(list_materials, {
      draw: drawMaterial,
      tap: (slot) => {
        slot.selected_data = null;
        m.assassin_m.redraw();
      },
    });
  }

  override afterShow(): void {
    this.onUpdateUI();
  }

  override onUpdateUI(): void {
    const drone = m.assassin_m.getcurAssassinData();
    // Without a current drone the lists and texts keep what they showed before.
    if (!drone) return;
    const { list_candidates, txt_empty, list_materials, txt_rate } = this.ui;
    // Candidates follow the order of `materialIds`, with one cell for each spare stack.
    const stacks = drone.materialIds.flatMap((itemId) => drone.spareStacks(itemId));
    list_candidates.array = stacks;
    txt_empty.visible = stacks.length === 0;
    list_materials.array = drone.costItems;
    txt_rate.text = text(LanguageId.ASSASSIN_PROBILITY, drone.chance);
  }
}

function drawCandidate(cell: CellOf<AssassinSelectedViewUI['list_candidates']>, { base_id }: BagStack): void {
  const drone = m.assassin_m.getcurAssassinData();
  const { frame, icon } = itemLook(base_id);
  cell.frame.skin = frame;
  cell.icon.skin = icon;
  cell.name.text = m.st.GetItemName(base_id);
  // The number is counted per item, not per stack, so two stacks of one item show the same count.
  cell.num.text = `x${drone?.spareCount(base_id) ?? 0}`;
  cell.luck.text = `${m.assassin_m.getLuckValByItemId(base_id)}%`;
}

/**
 * Fills the first slot that has no material. Nothing happens if all slots are taken or the chance
 * has reached `CERTAIN`, so no material is added beyond that. Two taps on a 25% material give 50%.
 */
function choose(stack: BagStack): void {
  const drone = m.assassin_m.getcurAssassinData();
  const slot = drone?.costItems.find(({ selected_data }) => !selected_data);
  if (!drone || !slot || drone.chance >= CERTAIN) return;
  slot.selected_data = stack;
  m.assassin_m.redraw();
}
