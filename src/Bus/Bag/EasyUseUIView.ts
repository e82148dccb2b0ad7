import { ResConfig } from '#src/config/ResConfig';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Id } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { catchStrayTaps, catchTapsOn } from '#src/ui/layers/strayTaps';
import { EasyUseViewUI } from '#src/ui/scenes/Bag/EasyUseViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { frameOf } from './goodsLook';
import type { Offer } from './QuickUse';

declare global {
  interface Views {
    EasyUseUIView: EasyUseUIView;
  }
}

const { headicon, common2 } = ResConfig.engineUIRes.atlas;

/** Offers the newest item that can be used at once, then the one before it. */
export class EasyUseUIView extends UIPanel<EasyUseViewUI> {
  static readonly _name = 'EasyUseUIView';
  static readonly ress = [...EasyUseViewUI.ress, headicon, common2];
  override layerType = LayerType.OverPageUILayer;

  private itemId = 0;
  private instanceId: Id = 0;

  override afterInit(): void {
    this.ui = new EasyUseViewUI();
    EngineUtil.bindClickEvent(this.ui.use_sure, this.use, this);
    EngineUtil.bindClickEvent(this.ui.close_sure, this.next, this);
  }

  override afterShow(): void {
    this.onUpdateUI();
  }

  override onUpdateUI(offer: Offer | null = m.bag_m.getTopEasyData()): void {
    if (!offer) {
      this.onHide();
      return;
    }
    const [itemId, instanceId] = offer;
    // A finger may be on the buttons of the offer that a newer item replaces.
    if (itemId !== this.itemId) for (const button of [this.ui.use_sure, this.ui.close_sure]) catchTapsOn(button);
    this.itemId = itemId;
    this.instanceId = instanceId;
    const item = m.st.GetItemData(itemId);
    const { g_name, g_skin, g_frame, g_num } = this.ui;
    g_name.text = item?.name ?? '';
    g_skin.skin = item?.src ?? '';
    g_frame.skin = frameOf(item?.rare);
    g_num.text = FormatUtil.numTranfer(m.bag_m.getBagItemNumById(instanceId));
  }

  private use(): void {
    const { itemId, instanceId } = this;
    const heroId = m.role_m.getHasPowerEquipByItemId(itemId);
    m.bag_m.useBagItem(heroId, { id: instanceId, tab_id: itemId });
    this.next();
  }

  private next(): void {
    // The second tap of a double tap would use the next item, or send the leader away.
    catchStrayTaps();
    m.bag_m.deleteEasyList(this.itemId);
    this.onUpdateUI();
  }
}
