/*
 * Shows the stored prizes as pages of cells and lets the player take them all out at once.
 * `afterInit` builds the pager once for a fixed number of places; `PrayStorageListData` then fills
 * it from `m.bag_m` on show, on update and after a successful take-all. Pager and radio drive each
 * other: a turned page selects its dot, and a selected dot turns the page.
 */
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { GoodsPages } from '#src/Bus/Bag/GoodsPages';
import { LanguageId } from '#src/config/LanguageId';
import { AudioEffectType } from '#src/framework/audio/AudioType';
import { SoundPlayer } from '#src/framework/audio/SoundPlayer';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { PrayStorageViewUI } from '#src/ui/scenes/Pray/PrayStorageViewUI';
import { Toast } from '#src/ui/tips/Toast';
import { observer, render } from '#src/ui/view/observable';
import { UIPanel } from '#src/ui/view/UIPanel';

declare global {
  interface Views {
    PrayStorageUIView: PrayStorageUIView;
  }
}

export { goodsType, rareType } from '#src/Bus/Bag/bagTypes';

const PITCH = 623;

/** Shows the wishing well's prizes that the player has not taken yet. */
@observer()
export class PrayStorageUIView extends UIPanel<PrayStorageViewUI> {
  static readonly _name = 'PrayStorageUIView';
  static readonly ress = PrayStorageViewUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;

  declare private pages: GoodsPages;

  override afterInit(): void {
    this.ui = new PrayStorageViewUI();
    const { page_radio, getAllBtn, l_arrow, r_arrow } = this.ui;
    this.pages = new GoodsPages(this.ui, {
      capacity: m.bag_m._PrayStorageUpperLimit,
      pitch: PITCH,
      tap: (id, itemId) => void m.bag_m.showDetail(id, itemId, BagPopType.prayStoragePop),
      arrows: [l_arrow, r_arrow],
      onTurned: (page) => {
        page_radio.selectedIndex = page;
      },
    });
    const { count } = this.pages;
    // One comma fewer than pages gives one blank label per page: 100 places on 3 pages need two
    // commas. `Math.max` keeps `repeat` from throwing on -1 when there are no pages.
    page_radio.labels = ','.repeat(Math.max(0, count - 1));
    page_radio.visible = count > 1;
    page_radio.selectHandler = (page: number) => this.pages.turnTo(page);
    EngineUtil.bindClickEvent(getAllBtn, this.getAllAward, this);
  }

  override afterShow(): void {
    this.PrayStorageListData();
    this.pages.rise();
    SoundPlayer.ins().playEffect(AudioEffectType.CHECK_BAG);
  }

  override afterHide(): void {
    m.bag_m.arrangeBag();
  }

  override onUpdateUI(): void {
    this.PrayStorageListData();
  }

  @render PrayStorageListData(): void {
    const ids = m.bag_m.sortedPrayStorageGoods;
    childrenOf(this.ui.getAllBtn).getRedDot.visible = ids.length > 0;
    this.pages.rewind();
    this.pages.fill(ids, m.bag_m.getPrayStorageItemById);
  }

  /**
   * With an empty storage only a toast appears and nothing is sent. Otherwise the list is redrawn
   * once the request has succeeded; after a failure it stays as it was.
   */
  async getAllAward(): Promise<void> {
    if (m.bag_m.getAllPrayStorageGoodsId().length === 0) Toast.Show(m.st.getLanguage(LanguageId.PRAY_HAS_GET_ALL));
    else if (await m.pray_m.sendPrayStorageAll()) this.PrayStorageListData();
  }
}
