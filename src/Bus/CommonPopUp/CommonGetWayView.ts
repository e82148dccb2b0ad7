import { managerOf, methodOf } from '../../framework/app/managers';
import { EngineUtil } from '../../ui/EngineUtil';
import { LayerType } from '../../ui/layers/LayerType';
import { CommonGetWayViewUI } from '../../ui/scenes/CommonPopUp/CommonGetWayViewUI';
import { LabelType, UIPanel } from '../../ui/view/UIPanel';
import { isHeldByCopy } from '../Common/isHeldByCopy';
import { cellsOf } from '../Common/listCells';
import type { PopUpWindowComp } from '../Common/PopUpWindowComp';
import { popUpOf } from '../Common/popUpOf';
import { wayLook } from '../Common/wayLook';

const MOST_COLUMNS = 5;
const FASHION_POPUP = 'FashionPopup';

type Way = Tables['cfg_uiview'];

interface GetWays {
  readonly arr: readonly number[];
  readonly title?: string;
}

/** Screens in which something can be earned. */
export class CommonGetWayView extends UIPanel<CommonGetWayViewUI> {
  static readonly _name = 'CommonGetWayView';
  static readonly ress = ['Scenes/CommonPopUp/CommonGetWayView.scene'];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  declare private frame: PopUpWindowComp;

  override afterInit(): void {
    this.ui = new CommonGetWayViewUI();
    this.frame = popUpOf(this.ui.popView, () => this.onHide());
    cellsOf<Way>(this.ui.list, {
      draw: (cell, row) => {
        cell.dataSource = wayLook(row);
      },
      tap: (row) => this.open(row),
    });
  }

  override onUpdateUI({ arr, title = '获取途径' }: GetWays = { arr: [] }): void {
    this.frame.updateTitle(title);
    const { list } = this.ui;
    list.array = arr.flatMap((viewId) => m.st.getUIViewItem(viewId) ?? []);
    EngineUtil.resetListWidth(list.array.length, list, MOST_COLUMNS);
  }

  private open({ id, module, openfunc }: Way): void {
    if (isHeldByCopy() || m.funcOpen?.isOpen(id) === false) return;
    m.common_tab.hideETabView();
    this.onHide();
    if (m.uiMgr.isShowing(FASHION_POPUP)) m.uiMgr.hideUI(FASHION_POPUP);
    methodOf(managerOf(module), openfunc)?.();
  }
}
