import type { DisplayNode } from '#engine';
import { onCellButton, untypedCellsOf } from '#src/Bus/Common/listCells';
import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import { MiscUtil } from '#src/framework/util/MiscUtil';
import type { Pt_aontact_role_list } from '#src/proto';
import { showNode, showText } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { SocialChatListViewUI } from '#src/ui/scenes/Social/SocialChatListViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { countText, drawPlayer } from './playerCells';
import { SOCIAL_ATLAS, socialViews } from './socialViews';

declare global {
  interface Views {
    SocialChatListView: SocialChatListView;
  }
}

/** Row of cfg_general: the most contacts. */
const LIMIT = 12;

/** Whom the player has talked to, the latest first. */
export class SocialChatListView extends UIPanel<SocialChatListViewUI> {
  static readonly _name = socialViews.contacts;
  static readonly ress = ['Scenes/Social/SocialChatListView.scene', SOCIAL_ATLAS];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new SocialChatListViewUI();
    untypedCellsOf<Pt_aontact_role_list>(this.ui.list, { draw: drawContact });
  }

  override afterShow(): void {
    this.refreshView();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  override onUpdateUI(): void {
    this.refreshView();
  }

  refreshView(): void {
    const { list, empty, txt_count } = this.ui;
    const contacts = m.social_m.model.contacts ?? [];
    contacts.sort((a, b) => b.last_speak_time - a.last_speak_time);
    empty.visible = contacts.length === 0;
    txt_count.text = countText('联系人数', contacts.length, LIMIT);
    list.array = contacts;
  }
}

function drawContact(cell: DisplayNode, contact: Pt_aontact_role_list): void {
  const { role_id, relation_state, last_speak_time, red_dot } = contact;
  const isStranger = relation_state === 0;
  drawPlayer(cell, contact);
  showText(cell, 'time', MiscUtil.formatTimeStampToDate(last_speak_time));
  showNode(cell, 'stranger', isStranger);
  showNode(cell, 'dot', red_dot === 0);
  onCellButton(cell, 'bg', () => void m.social_m.reqChatWin(role_id));
  onCellButton(cell, 'frame', () => void m.common_popUp_m.showPlayerOpt(role_id, actionsFor(isStranger)));
}

function actionsFor(isStranger: boolean): PlayerOpt[] {
  const { PlayerOpt_Other, PlayerOpt_DelChat, PlayerOpt_AddFriend, PlayerOpt_PullList, PlayerOpt_PK } = PlayerOpt.all;
  return isStranger
    ? [PlayerOpt_Other, PlayerOpt_DelChat, PlayerOpt_AddFriend, PlayerOpt_PullList]
    : [PlayerOpt_Other, PlayerOpt_PK, PlayerOpt_DelChat, PlayerOpt_PullList];
}
