/*
 * Shows the goods in the storage on pages of cells, using the same scene and files as the bag
 * page. The GoodsPages object is built once in afterInit(), and draw() hands it the current goods
 * on each show and each UI update. Tapping an item opens its details as storagePop, which decides
 * the actions offered there.
 */
import { set } from '#engine';
import { AudioEffectType } from '#src/framework/audio/AudioType';
import { SoundPlayer } from '#src/framework/audio/SoundPlayer';
import { LayerType } from '#src/ui/layers/LayerType';
import { BagViewUI } from '#src/ui/scenes/Bag/BagViewUI';
import { observer, render } from '#src/ui/view/observable';
import { UIPanel } from '#src/ui/view/UIPanel';
import { bagPageFiles } from './BagUIView';
import { BagPopType, STORAGE_PAGE } from './bagTypes';
import { GoodsPages } from './GoodsPages';

declare global {
  interface Views {
    StorageUIView: StorageUIView;
  }
}

/** The dots fill the width. */
const DOTS = { count: 4, width: 186, space: 24 };

/** The storage page. */
@observer()
export class StorageUIView extends UIPanel<BagViewUI> {
  static readonly _name = STORAGE_PAGE;
  static readonly ress = bagPageFiles;
  override layerType = LayerType.UseCommonTabViewLayer;

  /**
   * `declare` adds the type without creating a field, so `pages` does not exist until afterInit()
   * assigns it.
   */
  declare private pages: GoodsPages;

  override afterInit(): void {
    this.ui = new BagViewUI();
    this.ui.melt.visible = false;
    set(this.ui.page_list, { width: DOTS.width, spaceX: DOTS.space });
    this.pages = new GoodsPages(this.ui, {
      capacity: m.bag_m._StorageUpperLimit,
      dots: DOTS.count,
      tap: (id, itemId) => void m.bag_m.showDetail(id, itemId, BagPopType.storagePop),
    });
  }

  override afterShow(): void {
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
    this.pages.rewind();
    // The goods and the lookup have to come from the same store, here the storage; the bag has its
    // own getBagItemById().
    this.pages.fill(m.bag_m.sortedStorageGoods, m.bag_m.getStorageItemById);
  }
}
