/*
 * Asks for confirmation before a reset and shows the ticket that it will cost. The ticket display
 * is rebuilt on each showing and whenever item counts in the bag change. Confirming first checks
 * for a ticket, then asks the server, and closes the dialog and updates the talent page only after
 * a successful reply.
 */
import { set } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LanguageId } from '#src/config/LanguageId';
import { rareFrameSrc } from '#src/config/quality';
import { GameUtil } from '#src/framework/game/GameUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { resetDlgUI } from '#src/ui/scenes/Nature/resetDlgUI';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { NaturePage } from './natureWindow';

/** Item ids of the reset tickets. The time-limited one is spent first. */
const tickets = { lasting: 20093, limited: 20103 };
const colors = { enough: '#62E643', lacking: '#E63232' };

/** Refunds all talent points of the current hero for a ticket. */
export class resetDlg extends UIPanel<resetDlgUI> {
  static readonly _name = 'resetDlg';
  static readonly ress = resetDlgUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new resetDlgUI();
    const { popView, desc, img_icon, btn_confirm, btn_cancel } = this.ui;
    popUpOf(popView, () => this.onHide());
    set(desc.style, { width: 440, leading: 5, fontSize: 22, align: 'center' });
    EngineUtil.bindClickEvent(btn_cancel, this.onHide, this);
    EngineUtil.bindClickEvent(btn_confirm, this.reset, this);
    EngineUtil.bindClickEvent(img_icon, () => GameUtil.openItemsTip(tickets.lasting));
  }

  override afterShow(): void {
    // The signal covers changes during the showing, and the direct call below supplies the first
    // display.
    this.whileShown(m.bag_m.item_num_change, this.showTicket);
    this.showTicket();
  }

  private showTicket(): void {
    // Falls back to the lasting ticket even if there is none of it. With no tickets at all the
    // dialog therefore shows the lasting one with a red 0/1.
    const id = m.bag_m.getNumByTabId(tickets.limited) > 0 ? tickets.limited : tickets.lasting;
    const count = m.bag_m.getNumByTabId(id);
    const { name = '', src = '', rare = 1 } = m.st.GetItemData(id) ?? {};
    const { desc, img_icon, img_frame, txt_num } = this.ui;
    const text = `将消耗一个${name}，重置所选角色的所有 天赋加点，并返还所有天赋点数`;
    desc.innerHTML = `<span style='font-weight:bold;' color='#D6E6FD'>${text}</span>`;
    img_icon.skin = src;
    img_frame.skin = rareFrameSrc[rare] ?? '';
    txt_num.text = `${count}/1`;
    txt_num.color = count > 0 ? colors.enough : colors.lacking;
  }

  private async reset(): Promise<void> {
    const { model } = m.nature_m;
    // Nobody should buy a ticket for a hero without talents: the server then says that there is nothing to reset.
    const hasTalents = Boolean(model.tree.get(model.hid)?.talent_tree_info.length);
    // One ticket of either kind is enough to go on. The request names just the hero, not the
    // ticket to spend.
    if (hasTalents && Object.values(tickets).every((id) => m.bag_m.getNumByTabId(id) < 1)) {
      Toast.Show(m.st.getLanguage(LanguageId.COM_LACKMATERIAL));
      void GameUtil.openItemsTip(tickets.lasting);
      return;
    }
    // Taken before the wait, so that it belongs to the showing in which the player confirmed.
    const close = this.closer();
    // After a refusal the dialog stays open and the talent page is left as it was.
    if (!(await model.resetNature(model.hid))) return;
    close();
    m.uiMgr.updateUI(NaturePage.talents);
  }
}
