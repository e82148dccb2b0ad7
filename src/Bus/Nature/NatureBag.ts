/*
 * Draws the stone bag as pages with a fixed number of slots. Opening the panel, a changed filter
 * and `onUpdateUI` all lead to `onBagRes`, which writes the count and defers `drawStones`. That
 * method builds the slots from the model's `stone_list` and the filters, and the outer list then
 * draws pages whose inner lists draw the slots.
 */
import { chunk } from 'es-toolkit';
import { timer } from '#engine';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { NatureBagUI } from '#src/ui/scenes/Nature/NatureBagUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { NaturePage } from './natureWindow';
import { StoneFilters } from './StoneFilters';
import type { StoneSlot } from './view/NatureBagRender';

declare global {
  interface Views {
    NatureBag: NatureBag;
  }
}

type PanelCell = CellOf<NatureBagUI['panel_list']>;

const PAGE = 35;
const PAGES = 6;
/** Maximum number of stone kinds that the bag shows. */
export const CAPACITY = PAGES * PAGE;
const EMPTY: StoneSlot = { stones: undefined };

/** Shows the talent stones that are not in use, on swipeable pages. */
export class NatureBag extends UIPanel<NatureBagUI> {
  static readonly _name = NaturePage.bag;
  static readonly ress = NatureBagUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  declare private filters: StoneFilters;

  override afterInit(): void {
    this.ui = new NatureBagUI();
    const { panel_list, page_list, combox_type, combox_career, btn_Decom } = this.ui;
    this.filters = new StoneFilters(combox_type, combox_career, () => this.onBagRes());
    cellsOf(panel_list, { draw: drawPage });
    page_list.array = Array.from({ length: PAGES }, (_, page) => ({ page }));
    page_list.selectEnable = false;
    EngineUtil.bindClickEvent(btn_Decom, () => m.uiMgr.showUI('NatureDec'));
  }

  override async afterShow(): Promise<void> {
    // Shows the stones already held while the request runs. Without a reply the model keeps its
    // list, so the second call shows the same stones.
    this.onBagRes();
    await m.nature_m.model.bagReq();
    this.onBagRes();
  }

  override onUpdateUI(): void {
    this.onBagRes();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  onBagRes(): void {
    // Counts the kinds held, before the cut to the capacity and regardless of the filters.
    this.ui.bag_num.text = `背包容量：${m.nature_m.model.stone_list.length}/${CAPACITY}`;
    timer.callLater(this, this.drawStones);
  }

  private drawStones(): void {
    // The cut comes before the filter, so a stone beyond the first 210 stays hidden even when the
    // filters leave slots free.
    const stones = m.nature_m.model.stone_list.slice(0, CAPACITY).filter((one) => this.filters.passes(one));
    // Pads the result to full capacity, so the number of pages never changes: 40 matching stones
    // give 40 filled and 170 empty slots, that is one full page, one with 5 stones and four empty
    // ones.
    const slots = Array.from({ length: CAPACITY }, (_, place) => (stones[place] ? { stones: stones[place] } : EMPTY));
    this.ui.panel_list.array = chunk(slots, PAGE);
  }
}

function drawPage(cell: PanelCell, slots: readonly StoneSlot[]): void {
  cellsOf(cell.list, { draw: ({ node }, slot: StoneSlot) => node.update(slot) });
  cell.list.array = slots;
}
