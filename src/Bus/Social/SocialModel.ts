/*
 * Holds the friends, requests, blocked players, contacts, search results and open chat, and sends
 * the requests that change them. A request usually waits for the reply, stores the new data and
 * only then opens or redraws the page, since the pages read from this model. A failed reply leaves
 * the stored data as it was. Changes to applications and contacts also refresh the tab and button
 * marks through refreshDots.
 */
import { askToOpen } from '#src/Bus/Common/askToOpen';
import { askApi } from '#src/framework/network/ApiReply';
import { ask, askFor, isFine } from '#src/framework/network/replies';
import {
  FriendMsg,
  type Id,
  type Pt_aontact_role_list,
  type Pt_apply_info_list,
  type Pt_private_chat_txt,
  type Pt_role_info_list,
  type Sc_10360014,
} from '#src/proto';
import { showRefusal } from '#src/ui/tips/refusals';
import { showDone } from '#src/ui/tips/showDone';
import { redraw, showPage, socialViews } from './socialViews';

/** Possible responses to a friend request. */
export const Answer = { accept: 1, refuse: 2 } as const;
/**
 * Shares its name with the constant above and stands for its values, 1 | 2.
 */
type Answer = (typeof Answer)[keyof typeof Answer];

/** A result of the player search. */
export type FoundPlayer = Omit<Pt_role_info_list, 'military_lv'>;

export interface Conversation {
  /** The other player. */
  readonly role_id: Id;
  readonly role_name: string;
  /**
   * The property can't be replaced, but the array can grow: addMessage pushes into it.
   */
  readonly private_chat_txt: Pt_private_chat_txt[];
}

const FRIENDS_FULL = 1;
/** Row of cfg_general with the most friends. */
const GENERAL_FRIENDS = 11;
const SEARCH = 'Index/User/find';

/**
 * Runs after the applications or contacts have been stored, so that the marks are refreshed with
 * the new lists in place.
 */
function refreshDots(): void {
  m.common_tab.refreshETabViewBtns();
  m.social_m.updateButton();
}

/** The server's state of friends and private chats, and the requests for them. Promises resolve to true on success. */
export class SocialModel {
  /**
   * Like the other lists, undefined until it is first loaded, while an empty array means loaded
   * without entries.
   */
  friends: Pt_role_info_list[] | undefined;
  applications: Pt_apply_info_list[] | undefined;
  contacts: Pt_aontact_role_list[] | undefined;
  blackList: Pt_role_info_list[] | undefined;
  /**
   * Shared by the suggestions and the name search; the later reply replaces the earlier one.
   */
  found: FoundPlayer[] | undefined;
  conversation: Conversation | undefined;

  // ── Friends ──

  readonly requestFriendsView = async (): Promise<boolean> => {
    void m.YMain.showChangeWait();
    const reply = await ask(FriendMsg.list, {});
    // Comes before the check of the reply, so that a refused request removes the waiting display
    // too.
    m.YMain.hideChangeWait();
    if (!isFine(reply)) return false;
    this.friends = reply.friend_list_info;
    await showPage(socialViews.friends);
    return true;
  };

  /** Updates the list without covering or opening the page. */
  readonly refetchFriends = async (): Promise<void> => {
    const reply = await ask(FriendMsg.list, {});
    if (isFine(reply)) this.setFriends(reply.friend_list_info);
  };

  readonly reqAddFriend = async (role_id: Id): Promise<boolean> => {
    const reply = await askFor(FriendMsg.apply, { role_id });
    if (reply) showDone('好友申请成功');
    return reply !== undefined;
  };

  readonly reqDelFriend = async (role_id: Id): Promise<boolean> => {
    const reply = await askFor(FriendMsg.remove, { role_id });
    if (!reply) return false;
    // The friend is removed locally, without fetching the whole list again.
    this.delFriend(role_id);
    showDone('删除成功');
    return true;
  };

  /**
   * Tells whether the loaded friends are below the limit. With a limit of 50, 49 friends leave
   * room and 50 don't. An unloaded list counts as 0, and without a configured limit there is
   * always room.
   */
  private get hasRoom(): boolean {
    return (this.friends?.length ?? 0) < (m.st.generalCfg(GENERAL_FRIENDS) ?? Number.POSITIVE_INFINITY);
  }

  setFriends(friends: Pt_role_info_list[]): void {
    this.friends = friends;
    redraw(socialViews.friends);
  }

  /** Removes a friend from the list. */
  readonly delFriend = (roleId: Id): void => {
    // A list that isn't loaded stays undefined, so it isn't mistaken for an empty one.
    if (this.friends) this.setFriends(this.friends.filter(({ role_id }) => role_id !== roleId));
  };

  // ── Applications ──

  async fetchApplications(): Promise<boolean> {
    const reply = await askFor(FriendMsg.applications, {});
    if (!reply) return false;
    // The push of a new one may have been lost with the connection.
    const known = this.applications?.map(({ role_id }) => role_id) ?? [];
    // Must compare before setApplications overwrites the known ones. With 7 and 8 known, a reply
    // of 8 and 9 marks the requests as unread because of 9, while a reply of 8 alone doesn't. On
    // the first load every request counts as new.
    if (reply.apply_info_list.some(({ role_id }) => !known.includes(role_id))) m.social_m.setNoRead();
    this.setApplications(reply.apply_info_list);
    return true;
  }

  readonly reqApprove = async (flag: Answer, role_id: Id): Promise<boolean> => {
    const reply = await askFor(FriendMsg.answer, { flag, role_id });
    if (!reply) return false;
    // The request to drop is the one named in the reply, not the one passed in.
    this.setApplications(this.applications?.filter((other) => other.role_id !== reply.role_id) ?? []);
    return true;
  };

  readonly reqAllApprove = async (): Promise<boolean> => {
    const reply = await askFor(FriendMsg.acceptAll, {});
    if (!reply) return false;
    // The list in the reply replaces the whole list, so requests it still contains stay on the
    // page.
    this.setApplications(reply.role_info_list);
    // The flag doesn't tell whose list is full. If this player still has room, the message names
    // the other side. The result is true in either case, as the request itself succeeded.
    if (reply.flag === FRIENDS_FULL) showRefusal(this.hasRoom ? '对方好友已满' : '好友已满');
    return true;
  };

  readonly reqAllReject = async (): Promise<boolean> => {
    const reply = await askFor(FriendMsg.refuseAll, {});
    if (reply) this.setApplications([]);
    return reply !== undefined;
  };

  setApplications(applications: Pt_apply_info_list[]): void {
    this.applications = applications;
    redraw(socialViews.apply);
    refreshDots();
  }

  // ── Black list ──

  readonly reqBlackList = async (): Promise<boolean> => {
    const reply = await askFor(FriendMsg.blocked, {});
    if (!reply) return false;
    // Stored before the page opens, because the page takes its rows from here.
    this.blackList = reply.blsck_list_info;
    await showPage(socialViews.blackList);
    return true;
  };

  readonly reqPullBlack = async (role_id: Id): Promise<boolean> => {
    const reply = await askFor(FriendMsg.block, { role_id });
    if (!reply) return false;
    this.blackList = reply.blsck_list_info;
    // A blocked player also leaves the friend list, which redraws that page, and is then passed to
    // forgetSpeaker. None of this happens if the server refuses.
    this.delFriend(role_id);
    m.YMain.forgetSpeaker(role_id);
    showDone('拉黑成功');
    return true;
  };

  readonly reqDelBlack = async (role_id: Id): Promise<boolean> => {
    const reply = await askFor(FriendMsg.unblock, { role_id });
    // The reply is only used as a sign of success; the player is taken out of the local list by
    // id.
    if (reply) this.setBlackList(this.blackList?.filter((other) => other.role_id !== role_id) ?? []);
    return reply !== undefined;
  };

  readonly reqAllDelBlack = async (): Promise<boolean> => {
    const reply = await askFor(FriendMsg.unblockAll, {});
    if (reply) this.setBlackList([]);
    return reply !== undefined;
  };

  private setBlackList(players: Pt_role_info_list[]): void {
    this.blackList = players;
    redraw(socialViews.blackList);
  }

  // ── Private chats ──

  async fetchContacts(): Promise<boolean> {
    const reply = await askFor(FriendMsg.contacts, {});
    if (reply) this.setContacts(reply.aontact_list_info);
    return reply !== undefined;
  }

  readonly reqChatWin = async (role_id: Id): Promise<boolean> => {
    const reply = await askToOpen([socialViews.chat, role_id], askFor(FriendMsg.openChat, { role_id }));
    if (!reply) return false;
    // The window reads its title and messages from here, so this must be set before it is shown.
    // If the request fails, the previous conversation stays.
    this.conversation = reply;
    await m.uiMgr.showAndUpdateUI(socialViews.chat);
    return true;
  };

  /** Fetches the open conversation again, unless the player opens another one meanwhile. */
  async refetchChat(): Promise<void> {
    const { conversation } = this;
    const reply = conversation && (await askFor(FriendMsg.openChat, { role_id: conversation.role_id }));
    // Compares the objects, not the ids: reqChatWin stores a new object even for the same player,
    // so a late reply can't replace a newer conversation. Messages added meanwhile don't count as
    // a change, since they go into the same object.
    if (!reply || this.conversation !== conversation) return;
    this.conversation = reply;
    redraw(socialViews.chat);
  }

  readonly sendChatMsg = async (role_id: Id, msg: string): Promise<boolean> => {
    const reply = await askFor(FriendMsg.sendMessage, { role_id, msg });
    if (reply) showDone('发送成功');
    return reply !== undefined;
  };

  readonly delChat = async (role_id: Id): Promise<boolean> => {
    const reply = await askFor(FriendMsg.deleteContact, { role_id });
    // The reply brings the remaining contacts, so nothing is filtered here.
    if (reply) this.setContacts(reply.aontact_list_info);
    return reply !== undefined;
  };

  setContacts(contacts: Pt_aontact_role_list[]): void {
    this.contacts = contacts;
    redraw(socialViews.contacts);
    refreshDots();
  }

  /**
   * Adds a new message to the loaded conversation. Messages of other conversations are fetched when those are opened.
   */
  addMessage({ role_id, role_name, private_chat_txt }: Sc_10360014): void {
    // If no chat has been loaded yet, the message starts one with its sender's id and name as
    // given in the push.
    this.conversation ??= { role_id, role_name, private_chat_txt: [] };
    const [message] = private_chat_txt;
    if (!message || this.conversation.role_id !== role_id) return;
    this.conversation.private_chat_txt.push(message);
    // With the window hidden the message is kept, but nothing is drawn and the server isn't asked.
    if (!m.uiMgr.isShowing(socialViews.chat)) return;
    m.uiMgr.updateUI(socialViews.chat);
    // Opening the chat again marks the message as read on the server.
    if (message.role_id === role_id) void ask(FriendMsg.openChat, { role_id });
  }

  // ── Search ──

  /** Requests friend suggestions. */
  readonly reqSearchView = async (): Promise<boolean> => {
    const reply = await askToOpen(socialViews.search, askFor(FriendMsg.suggestions, {}));
    if (!reply) return false;
    this.found = reply.search_info_list;
    await m.uiMgr.showAndUpdateUI(socialViews.search);
    return true;
  };

  /** Searches for players whose name contains `key`, for the search window. */
  readonly reqSearch = async (key: string, limit: number): Promise<boolean> => {
    // Players of other servers can't become friends.
    const { data: players } = await askApi(SEARCH, { key, limit, node_server_id: m.YMain.curServer?.id ?? 0 });
    // Anything but an array counts as a failure and keeps the earlier results. An empty array is a
    // success and clears them.
    if (!Array.isArray(players)) return false;
    this.found = players;
    redraw(socialViews.search);
    return true;
  };
}
