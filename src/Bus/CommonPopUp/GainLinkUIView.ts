/*
 * Shows a row of icons that lead to the sources of an item. An update moves the old icons to a
 * storage box and takes them from there again, creating new ones only when the storage runs out. A
 * tap passes the view id, the item id and a closing function to a shared helper, which does the
 * opening.
 */
import { Image, Label, NodeEvent, set } from '#engine';
import { openSource } from '#src/Bus/Common/openSource';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { wayLook } from '#src/Bus/Common/wayLook';
import { ResConfig } from '#src/config/ResConfig';
import { LayerType } from '#src/ui/layers/LayerType';
import { GainLinkViewUI } from '#src/ui/scenes/Bag/GainLinkViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';

const { headicon } = ResConfig.engineUIRes.atlas;
const WIDTH = 72;
const caption = {
  font: 'SimHei',
  color: '#b2adad',
  fontSize: 20,
  stroke: 3,
  width: WIDTH + 16,
  align: 'center',
  // A tap on it opens the link, too.
  mouseEnabled: true,
} as const;

interface GainLinks {
  readonly links: readonly number[];
  readonly closeCb?: (() => void) | null;
  /** The item that they lead to. */
  readonly itemId?: number;
}

/** Links to where a missing item can be obtained. Opening one closes the popup. */
export class GainLinkUIView extends UIPanel<GainLinkViewUI> {
  static readonly _name = 'GainLinkUIView';
  static readonly ress = [...GainLinkViewUI.ress, headicon];
  override layerType = LayerType.PopUpUILayer;

  private closeCb: GainLinks['closeCb'];
  private itemId = 0;

  override afterInit(): void {
    this.ui = new GainLinkViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
  }

  override onUpdateUI(data?: GainLinks): void {
    if (!data?.links) return;
    this.closeCb = data.closeCb;
    this.itemId = data.itemId ?? 0;
    const { link_box, storage_box } = this.ui;
    // Adding a cell to another parent takes it out of its current one, so the loop runs over a
    // copy of the children. The old click handler is removed because it carries the previous view
    // id.
    for (const cell of [...link_box.children]) storage_box.addChild(cell.offAll(NodeEvent.CLICK));
    for (const viewId of data.links) {
      const row = m.st.getUIViewItem(viewId);
      if (!row) continue;
      // A cell leaves the storage when it is added to the link box below, so the next search finds
      // a different one. With three stored cells and two links, one cell stays in storage.
      const cell = storage_box.children.find((child) => child instanceof WayIcon) ?? new WayIcon();
      const { icon, name } = wayLook(row);
      cell.skin = icon;
      cell.label.text = name;
      link_box.addChild(cell).on(NodeEvent.CLICK, this, this.open, [viewId]);
    }
    // None of the ids had a config row, so there is nothing to choose from and the popup closes.
    if (link_box.numChildren === 0) this.onHide();
  }

  private open(viewId: ViewId): void {
    // Run by the helper, not by the tap itself. The field is emptied before the callback runs, so
    // the callback can't run twice.
    const close = (): void => {
      const { closeCb } = this;
      this.closeCb = null;
      closeCb?.();
      this.onHide();
    };
    void openSource(viewId, this.itemId, close);
  }
}

class WayIcon extends Image {
  /**
   * The caption is 88 wide and the icon 72, so an x of -8 centres it with 8 to spare on both
   * sides. It starts 10 below the icon.
   */
  readonly label = set(new Label(), caption).pos(-8, 82);

  constructor() {
    super();
    this.size(WIDTH, WIDTH).addChild(this.label);
  }
}
