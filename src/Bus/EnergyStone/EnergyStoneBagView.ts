/*
 * Lays the stones of the bag out over lists of 30 cells that sit side by side in one panel.
 * afterInit builds these lists once from the configured capacity, and later draws only replace
 * their data. Showing or updating the view goes through refreshView, which also rewinds the
 * swiping, while drawStones can be called alone when just the stones have changed. Tapping a stone
 * offers to absorb or decompose it.
 */
import { chunk } from 'es-toolkit';
import { buildNode, type List, type SceneFile } from '#engine';
import { SwipePages } from '#src/Bus/Common/SwipePages';
import { MAIN_ACTION } from '#src/Bus/Tip/detailTypes';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { EnergyStoneBagViewUI } from '#src/ui/scenes/EnergyStone/EnergyStoneBagViewUI';
import type { Prefabs } from '#src/ui/scenes/shapes';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { EnergyStoneModel } from './EnergyStoneModel';
import { stoneFiles } from './HolePage';
import { openStone, type StoneEntry, stoneEntries } from './stoneLook';
import { openStonePage, StonePage } from './stonePages';

declare global {
  interface Views {
    EnergyStoneBagView: EnergyStoneBagView;
  }
}

const PAGE = 'prefab/EnergyBagList.prefab';
const PAGE_CELLS = 30;
/** Distance from one page to the next. */
const PITCH = 687;
/** Row of `cfg_general`: how many stones the bag holds. */
export const STONE_CAPACITY = 24;

/** Shows the unequipped stones on swipeable pages. */
export class EnergyStoneBagView extends UIPanel<EnergyStoneBagViewUI> {
  static readonly _name = StonePage.bag;
  static readonly ress = [...EnergyStoneBagViewUI.ress, PAGE, ...stoneFiles];
  static instance: EnergyStoneBagView | undefined;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Read once in afterInit. The number of pages, the padding of the cells and the label all depend
   * on it, so they stay in step.
   */
  private capacity = 0;
  private pages: readonly List<StoneEntry>[] = [];
  /**
   * `declare` creates no field, so this is unset until afterInit has run, and refreshView relies
   * on it.
   */
  declare private swipes: SwipePages;

  override afterInit(): void {
    EnergyStoneBagView.instance = this;
    this.ui = new EnergyStoneBagViewUI();
    const { list_panel, page_list, btn_Decom } = this.ui;
    this.capacity = m.st.generalCfg(STONE_CAPACITY) ?? 0;
    // Rounds up so that a partly used last page still exists: a capacity of 100 gives 4 pages, and
    // a missing row gives none.
    this.pages = Array.from({ length: Math.ceil(this.capacity / PAGE_CELLS) }, (_, page) => {
      const list = buildNode(m.resMgr.getRes<SceneFile>(PAGE)!) as List<StoneEntry> &
        Pick<Prefabs['EnergyBagList'], '$cell'>;
      cellsOf(list, { buttons: { icon: (stone: StoneEntry) => showStone(stone) } });
      // Pages stand at x = 0, 687, 1374 and so on, the same pitch that SwipePages is given below.
      return list_panel.addChild(list.pos(page * PITCH, 0));
    });
    // Shared by the two callbacks below. The swipe callback changes it and must then refresh
    // page_list, because the page marks read it only while being drawn.
    let shown = 0;
    cellsOf(page_list, {
      draw: (cell, page: number) => {
        cell.btn.visible = page === shown;
      },
    });
    EngineUtil.resetListWidth(this.pages.length, page_list);
    page_list.array = this.pages.map((_, page) => page);
    this.swipes = new SwipePages(list_panel, { pitch: PITCH, count: () => this.pages.length }, (page) => {
      shown = page;
      page_list.refresh();
    });
    EngineUtil.bindClickEvent(btn_Decom, () => m.uiMgr.showUI('EnergyStoneDecomView'));
  }

  override afterShow(): void {
    this.refreshView();
  }

  override onUpdateUI(): void {
    this.refreshView();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  refreshView(): void {
    this.swipes.rewind();
    this.drawStones();
  }

  /** Leaves the player on the page that he is looking at. */
  drawStones(): void {
    const stones = m.energystone_m.bagData?.stone_list ?? [];
    const cells = chunk(stoneEntries(stones, this.capacity), PAGE_CELLS);
    this.pages.forEach((page, index) => {
      // A page without a chunk gets an empty array, which clears the stones of an earlier draw.
      page.array = cells[index] ?? [];
    });
    this.ui.bag_num.text = `背包容量：${stones.length}/${this.capacity}`;
  }
}

function showStone({ id, item_id }: StoneEntry): void {
  // Cells that hold no stone have no id, so a tap on them does nothing.
  if (!id) return;
  void openStone({ itemId: item_id }, [
    ['吸 收', () => openStonePage(StonePage.insert), MAIN_ACTION],
    ['分 解', () => EnergyStoneModel.reqDecom([id])],
  ]);
}
