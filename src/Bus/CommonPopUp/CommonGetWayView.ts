/*
 * Turns a list of view ids into a grid of icons that lead to those screens. An update looks up the
 * config rows, and a tap on a cell checks whether the player may go there, clears away the popups
 * in between and calls the manager method that the row names.
 */
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import type { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { wayLook } from '#src/Bus/Common/wayLook';
import { managerOf, methodOf } from '#src/framework/app/managers';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { CommonGetWayViewUI } from '#src/ui/scenes/CommonPopUp/CommonGetWayViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

const MOST_COLUMNS = 5;
const FASHION_POPUP = 'FashionPopup';

type Way = Tables['cfg_uiview'];

interface GetWays {
  readonly arr: readonly number[];
  readonly title?: string;
}

/** Lists the screens where something can be earned. */
export class CommonGetWayView extends UIPanel<CommonGetWayViewUI> {
  static readonly _name = 'CommonGetWayView';
  static readonly ress = CommonGetWayViewUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  declare private frame: PopUpWindowComp;

  override afterInit(): void {
    this.ui = new CommonGetWayViewUI();
    this.frame = popUpOf(this.ui.popView, () => this.onHide());
    cellsOf(this.ui.list, {
      draw: (cell, row: Way) => {
        const { icon, name } = wayLook(row);
        cell.icon.skin = icon;
        cell.name.text = name;
      },
      tap: (row) => this.open(row),
    });
  }

  override onUpdateUI({ arr, title = '获取途径' }: GetWays = { arr: [] }): void {
    this.frame.updateTitle(title);
    const { list } = this.ui;
    // An id without a config row is dropped: three ids of which one is unknown give two cells. The
    // width below is therefore based on the rows found, not on the ids passed in.
    list.array = arr.flatMap((viewId) => m.st.getUIViewItem(viewId) ?? []);
    EngineUtil.resetListWidth(list.array.length, list, MOST_COLUMNS);
  }

  private open({ id, module, openfunc }: Way): void {
    // Both checks come before anything is hidden, so a refused tap leaves this popup open.
    if (isHeldByCopy() || !m.funcOpen.isOpenOrExplain(id)) return;
    m.common_tab.hideETabView();
    this.onHide();
    if (m.uiMgr.isShowing(FASHION_POPUP)) m.uiMgr.hideUI(FASHION_POPUP);
    // The row holds the manager and the method as names, which are resolved at the tap. If no
    // method is found, nothing is called.
    methodOf(managerOf(module), openfunc)?.();
  }
}
