/*
 * Shows the recent chat partners, with the time of the last message, a stranger mark and a dot.
 * Tapping the background of a row asks the model to open that chat, while tapping the portrait
 * frame opens a menu whose actions depend on whether the contact is a stranger. The rows come from
 * the model's contacts at each refresh.
 */
import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import { MiscUtil } from '#src/framework/util/MiscUtil';
import type { Pt_aontact_role_list } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { SocialChatListViewUI } from '#src/ui/scenes/Social/SocialChatListViewUI';
import { drawPlayer } from './playerCells';
import { SocialPage } from './SocialPage';
import { SOCIAL_ATLAS, socialViews } from './socialViews';

declare global {
  interface Views {
    SocialChatListView: SocialChatListView;
  }
}

type Cell = CellOf<SocialChatListViewUI['list']>;

/** Row of `cfg_general`: maximum number of contacts. */
const LIMIT = 12;

/** Lists the recent chat contacts, latest first. */
export class SocialChatListView extends SocialPage<SocialChatListViewUI> {
  static readonly _name = socialViews.contacts;
  static readonly ress = [...SocialChatListViewUI.ress, SOCIAL_ATLAS];

  override afterInit(): void {
    this.ui = new SocialChatListViewUI();
    cellsOf(this.ui.list, {
      draw: drawContact,
      key: ({ role_id }) => role_id,
      buttons: {
        bg: ({ role_id }) => m.social_m.reqChatWin(role_id),
        frame: (contact) => this.showMenu(contact, actionsFor(isStranger(contact))),
      },
    });
  }

  override afterShow(): void {
    super.afterShow();
    this.ui.list.scrollTo(0);
  }

  refreshView(): void {
    // The larger time goes first: for times 100 and 250 the result is 150 or -150, which puts 250
    // on top. The copy protects the model's array from the in-place sort.
    const contacts = [...(m.social_m.model.contacts ?? [])].sort((a, b) => b.last_speak_time - a.last_speak_time);
    this.showPlayers(contacts);
    this.showCount(this.ui.txt_count, '联系人数', contacts.length, LIMIT);
  }
}

const isStranger = ({ relation_state }: Pt_aontact_role_list): boolean => relation_state === 0;

function drawContact(cell: Cell, contact: Pt_aontact_role_list): void {
  const { last_speak_time, red_dot } = contact;
  drawPlayer(cell, contact);
  cell.time.text = MiscUtil.formatTimeStampToDate(last_speak_time);
  cell.stranger.visible = isStranger(contact);
  // The value 0 shows the dot, and other values hide it.
  cell.dot.visible = red_dot === 0;
}

/**
 * A stranger can be added as a friend but not challenged through PlayerOpt_PK; for other contacts
 * it is the other way round. The remaining three actions are the same.
 */
function actionsFor(isStranger: boolean): PlayerOpt[] {
  const { PlayerOpt_Other, PlayerOpt_DelChat, PlayerOpt_AddFriend, PlayerOpt_PullList, PlayerOpt_PK } = PlayerOpt.all;
  return isStranger
    ? [PlayerOpt_Other, PlayerOpt_DelChat, PlayerOpt_AddFriend, PlayerOpt_PullList]
    : [PlayerOpt_Other, PlayerOpt_PK, PlayerOpt_DelChat, PlayerOpt_PullList];
}
