import { roleKey } from '#src/Bus/Common/roleKey';
import { CommonUtil } from '#src/framework/util/CommonUtil';
import { UIEventKey } from '#src/ui/view/UIEventKey';
import { CommonActiveView } from './CommonActiveView';
import type { ActivePop, ActivePopType } from './popUpTypes';

const MAIN_SCREEN = 'TopFrameUIView';

/** Popups that show once per item and player. Only the newest pending one is kept. */
export class ActivePops {
  activePops: ActivePop[] = [];

  /** Returns whether the popup has opened. */
  readonly showCommonActivePop = async (type: ActivePopType, id: number): Promise<boolean> =>
    Boolean(await m.uiMgr.showAndUpdateUI(CommonActiveView, { type, id }));

  readonly pushActivePop = (pop: ActivePop): void => {
    this.activePops = [pop];
  };

  /** Shows a pending popup. Inside a copy, it checks again when the next view closes. */
  readonly checkPops = (): void => {
    if (!m.main_m.noField) {
      if (this.activePops.length > 0) void this.popActivePop();
      return;
    }
    m.gEventMgr.once(
      UIEventKey.UI_HIDED_EVENT_KEY,
      () => {
        if (m.uiMgr.isShowing(MAIN_SCREEN)) this.checkPops();
      },
      this,
    );
  };

  readonly popActivePop = async (): Promise<void> => {
    const pop = this.activePops.pop();
    if (!pop) return;
    const [type, id] = pop;
    const key = roleKey(`showedMecha${id}`);
    if (CommonUtil.getItem(key)) return;
    this.activePops = [];
    CommonUtil.setItem(key, '1');
    if (!(await this.showCommonActivePop(type, id))) CommonUtil.setItem(key, '');
  };
}
