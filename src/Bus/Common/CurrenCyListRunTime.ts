import { type DisplayNode, Label, List, NodeEvent } from '#engine';
import { TopCoinSkin } from '#src/config/currency';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { showSkin } from '#src/ui/children';

const TITLE = '获取途径';
/** State of the main screen in which no view may open from here. */
const HIDDEN = 0;

/** Shows currencies and the player's amounts. Its items are kinds of currency. */
export class CurrenCyListRunTime extends List<number> {
  constructor() {
    super();
    this.renderHandler = (cell: DisplayNode, index: number) => this.draw(cell, this.getItem(index)!);
  }

  private draw(cell: DisplayNode, type: number): void {
    const amount = cell.children.find((child) => child instanceof Label);
    showSkin(cell, 'icon', TopCoinSkin[type] ?? '');
    if (amount) amount.text = FormatUtil.numTranfer(m.YMain?.getMoney(type) ?? 0);
    cell.off(NodeEvent.CLICK, this, this.showWays).on(NodeEvent.CLICK, this, this.showWays, [cell]);
  }

  /** Where more of it can be earned. */
  private showWays(cell: DisplayNode): void {
    const type = Number(cell.dataSource);
    const ways = m.st.table.cfg_currency?.row(type)?.get_currency;
    if (ways?.length && m.main_m && m.main_m.curViewState !== HIDDEN) m.common_popUp_m?.showCommonGetWay(ways, TITLE);
  }
}
