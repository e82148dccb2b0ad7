/*
 * Shows the item that the last successful order produced. `make` in `Workbench` stores the item
 * id, the bag ids and the amount on the bench, and `afterShow` reads them, so they must be set
 * before the window is shown. A subclass supplies the bench and calls `bind` once its UI exists.
 */
import type { DisplayNode, Image, Label, View } from '#engine';
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { GetEquipPopWinComp } from '#src/Bus/Common/GetEquipPopWinComp';
import { QualityColor, rareFrameSrc } from '#src/config/quality';
import { ResConfig } from '#src/config/ResConfig';
import type { NodeWith } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { write } from './materialCells';
import type { Workbench } from './Workbench';

const { headicon, common1 } = ResConfig.engineUIRes.atlas;
/**
 * Subclasses add these to the resources of their own UI.
 */
export const madeItemFiles = [headicon, common1, 'res/atlas/uiRes/popup.atlas'];

interface MadeItemUI extends View {
  readonly popView: DisplayNode;
  readonly item: NodeWith<{ frame: Image; skin: Image; num: Label; name: Label }>;
}

/** Shows the result of a recipe. */
export abstract class MadeItemView<UI extends MadeItemUI> extends UIPanel<UI> {
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  protected abstract readonly bench: Workbench;

  protected bind(): void {
    const { popView, item } = this.ui;
    const frame = popView.getComponent(GetEquipPopWinComp);
    if (frame) frame.closeCb = () => this.onHide();
    EngineUtil.bindClickEvent(item, () => {
      const { synfinishItemId, synfinishItemBagId } = this.bench;
      // One order can yield several bag entries; the details shown are those of the first. Without
      // a bag id or an item id, the click does nothing.
      const [id] = synfinishItemBagId;
      if (id && synfinishItemId) void m.bag_m.showDetail(id, synfinishItemId, BagPopType.ComposePop);
    });
  }

  override afterShow(): void {
    const { synfinishItemId, composed_num } = this.bench;
    const row = m.st.GetItemData(synfinishItemId);
    // With no item data there is nothing to show, for instance while the id is still 0, so the
    // window closes at once.
    if (!row) {
      this.onHide();
      return;
    }
    const { item } = this.ui;
    const look = childrenOf(item);
    look.frame.skin = rareFrameSrc[row.rare] ?? '';
    look.skin.skin = row.src;
    // The amount appears from two upwards: 3 gives `x3`, 1 gives an empty label.
    look.num.text = composed_num > 1 ? `x${composed_num}` : '';
    write(look.name, row.name, QualityColor[row.rare]);
    // The same node serves every result, so the effect of an earlier one is removed before it is
    // played again.
    m.ueMgr.hide(UEConst.UE_ANI_FORGE, item);
    m.ueMgr.show(UEConst.UE_ANI_FORGE, item, { x: 75, y: 75 });
  }
}
