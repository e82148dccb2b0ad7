import { Label, List } from '#engine';
import { TopCoinSkin } from '#src/config/currency';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import type { Hosts } from '#src/ui/scenes/shapes';

const TITLE = '获取途径';
/** Main screen state in which this list must not open views. */
const HIDDEN = 0;

/** Shows the player's currency amounts. Its items are currency types. */
export class CurrenCyListRunTime extends List<number> {
  declare readonly $cell: Hosts['Bus/Common/CurrenCyListRunTime']['$cell'];

  constructor() {
    super();
    cellsOf(this, {
      draw: ({ icon, node }, type: number) => {
        const amount = node.children.find((child) => child instanceof Label);
        icon.skin = TopCoinSkin[type] ?? '';
        if (amount) amount.text = FormatUtil.numTranfer(m.YMain.getMoney(type));
      },
      tap: (type) => this.showWays(type),
    });
  }

  /** Shows where more of a currency can be earned. */
  private showWays(type: number): void {
    const ways = m.st.table.cfg_currency.row(type)?.get_currency;
    if (ways?.length && m.main_m && m.main_m.curViewState !== HIDDEN) m.common_popUp_m.showCommonGetWay(ways, TITLE);
  }
}
