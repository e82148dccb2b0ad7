/*
 * Shows a notice in a popup that closes by its button or by a click on the mask. Showing empties
 * the text, and an update then fits the field to the panel and fills it.
 */
import { NodeEvent } from '#engine';
import { LayerType } from '#src/ui/layers/LayerType';
import { NoticeUI } from '#src/ui/scenes/login/NoticeUI';
import { HtmlUtil } from '#src/ui/text/HtmlUtil';
import { UIPanel } from '#src/ui/view/UIPanel';
import type { Notice } from './LoginProxy';

/** The popup with the publisher's news. */
export class NoticeUIView extends UIPanel<NoticeUI> {
  static readonly _name = 'NoticeUIView';

  override layerType = LayerType.PageLayer;

  override afterInit(): void {
    this.ui = new NoticeUI();
    this.ui.btn_close.on(NodeEvent.CLICK, this, this.close);
  }

  override afterShow(): void {
    // Otherwise the previous notice could be seen until the next update.
    this.ui.txt_notice.innerHTML = '';
  }

  override onUpdateUI(notice?: Notice): void {
    const { panel, txt_notice } = this.ui;
    HtmlUtil.setSize(txt_notice, panel.width, panel.height);
    HtmlUtil.setUBBText(txt_notice, notice?.text ?? '');
    // Comes last, so that the panel reckons with the new text.
    panel.refresh();
  }

  override onClickMask(): void {
    this.close();
  }

  close(): void {
    this.onHide();
  }
}
