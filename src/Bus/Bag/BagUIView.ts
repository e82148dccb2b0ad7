import { AudioEffectType } from '#src/framework/audio/AudioType';
import { SoundPlayer } from '#src/framework/audio/SoundPlayer';
import type { CellList, CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BagViewUI } from '#src/ui/scenes/Bag/BagViewUI';
import { observer, render } from '#src/ui/view/observable';
import { UIPanel } from '#src/ui/view/UIPanel';
import { BAG_PAGE, BagPopType } from './bagTypes';
import { GoodsPages } from './GoodsPages';
import type { GoodsCell } from './goodsLook';
import { type GoodsRecord, greyGoods } from './goodsLook';

declare global {
  interface Views {
    BagUIView: BagUIView;
  }
}

export const bagPageFiles = [...BagViewUI.ress, 'res/atlas/uiRes/equipbuild.atlas'];

/** The bag page. */
@observer()
export class BagUIView extends UIPanel<BagViewUI> {
  static readonly _name = BAG_PAGE;
  static readonly ress = bagPageFiles;
  override layerType = LayerType.UseCommonTabViewLayer;

  /**
   * `declare` emits no field, so construction cannot reset the value; `afterInit` must set it
   * before anything draws.
   */
  declare private pages: GoodsPages;

  override afterInit(): void {
    this.ui = new BagViewUI();
    EngineUtil.bindClickEvent(this.ui.melt, () => m.equip_m.showEquipMelt());
    // The capacity is read once, here. The dots do not follow from it: six dots match 176 to 210
    // cells at 35 a page.
    this.pages = new GoodsPages(this.ui, {
      capacity: m.bag_m._BagUpperLimit,
      dots: 6,
      draw: drawTimed,
      tap: (id, itemId) => void m.bag_m.showDetail(id, itemId, BagPopType.bagPop),
    });
  }

  override afterShow(): void {
    this.pages.rewind();
    this.draw();
    this.pages.rise();
    SoundPlayer.ins().playEffect(AudioEffectType.CHECK_BAG);
  }

  override afterHide(): void {
    m.bag_m.arrangeBag();
  }

  override onUpdateUI(): void {
    this.draw();
  }

  @render draw(): void {
    // Both are read before the `isShow` test, so a run while hidden still reads the list.
    // `getBagItemById` is passed on detached, so it must work without `this`.
    const { sortedBagGoods, getBagItemById } = m.bag_m;
    if (this.isShow()) this.pages.fill(sortedBagGoods, getBagItemById);
  }
}

/** An expired pet stays in the bag, greyed out and marked. */
async function drawTimed(cell: CellOf<CellList<GoodsCell>>, record: GoodsRecord): Promise<void> {
  const { id, tab_id, skin } = record;
  if (!id || !skin || !m.st.GetItemData(tab_id ?? 0)?.activation_time) return;
  const state = await m.equip_m.model.getEquipsPetProto(id);
  // The cell may have been given another record during the request, and a late answer must not
  // mark that one.
  if (state?.is_activity !== 1 || cell.node.dataSource !== record) return;
  greyGoods(cell, state.time === 0);
  if (cell.lab_bg) cell.lab_bg.visible = state.time === 0;
}
