/*
 * Shows the week card and the month card side by side with a box for a card's description. Each
 * opening hides that box, starts listening for description requests and VIP grade changes, and
 * then asks the server for the cards. The reply, like later updates, goes through `onUpdateUI` to
 * both items.
 */
import { EventName } from '#src/framework/events/EventName';
import { MsgCenter } from '#src/framework/events/MsgCenter';
import type { Sc_10540001 } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { yuekaDlgUI } from '#src/ui/scenes/YueKa/yuekaDlgUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { OPEN_DETAIL } from './view/yuekaItem';

declare global {
  interface Views {
    YueKaDlg: YueKaDlg;
  }
}

/** The page of the week and month cards. */
export class YueKaDlg extends UIPanel<yuekaDlgUI> {
  static readonly _name = 'YueKaDlg';
  static readonly ress = yuekaDlgUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new yuekaDlgUI();
    RichTextUtil.setStyle(this.ui.txt_detail, { width: 380, height: 400, fontSize: 22 });
    const { box_ground, box_detail } = this.ui;
    for (const node of [box_ground, box_detail]) EngineUtil.bindClickEvent(node, this.hideDetail, this);
  }

  override async afterShow(): Promise<void> {
    // The box may still be open from the last visit, because hiding the page does not close it.
    this.hideDetail();
    MsgCenter.registMsg(OPEN_DETAIL, this, this.showDetail);
    // The grade decides whether the VIP-only rewards look claimed, so a change redraws from the
    // stored cards without a request.
    this.whileShown(EventName.VIP_GRADE_CHANGE, () => this.onUpdateUI(m.yueka_m.serverData));
    const cards = await m.yueka_m.tagLogReq();
    if (cards) this.onUpdateUI(cards);
  }

  override afterHide(): void {
    // Takes the same three arguments as the registration in `afterShow`, which runs again at the
    // next opening.
    MsgCenter.delMsg(OPEN_DETAIL, this, this.showDetail);
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  override onUpdateUI(cards?: Sc_10540001): void {
    const rows = m.st.getAllYueKa();
    this.ui.item_week.show(rows.get('1'), 1, cards);
    this.ui.item_month.show(rows.get('2'), 2, cards);
  }

  private showDetail(detail: string): void {
    this.ui.txt_detail.innerHTML = RichTextUtil.parseBBCode(detail);
    this.ui.box_detail.visible = true;
  }

  private hideDetail(): void {
    this.ui.box_detail.visible = false;
  }
}
