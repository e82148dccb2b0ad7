import { ChatView } from '#src/Bus/Chat/ChatView';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { MainButton } from '#src/config/buttonIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { onPush } from '#src/framework/network/onPush';
import { FriendMsg } from '#src/proto';
import { addPage, systemIcon } from '#src/ui/tab/addPage';
import { SocialApplyView } from './SocialApplyView';
import { SocialBlackListView } from './SocialBlackListView';
import { SocialChatListView } from './SocialChatListView';
import { SocialChatWinView } from './SocialChatWinView';
import { SocialFriendsView } from './SocialFriendsView';
import { SocialModel } from './SocialModel';
import { SocialSearchView } from './SocialSearchView';
import { showPage, socialViews } from './socialViews';

declare global {
  interface Modules {
    social_m: SocialModule;
  }
}

const views = [
  ChatView,
  SocialFriendsView,
  SocialBlackListView,
  SocialChatListView,
  SocialApplyView,
  SocialSearchView,
  SocialChatWinView,
];

/** Key of the friends window. The spelling matters: "Social" is the mail window. */
export const ETabSocialType = 'Socail';
const VIEW_ID: ViewId = 392006;
const MOST_FOUND = 10;

/** Friends, private chats and the black list. */
@Injectable(moduleInjector)
export class SocialModule extends Module {
  static override readonly _name = 'social_m';

  readonly model = new SocialModel();
  /** Whether the friend requests have been viewed since the last one arrived. */
  isRead = false;

  override afterStart(): void {
    for (const view of views) m.uiMgr.registUI(view);
    this.addPages();
    // The chat channels lead to private chats before the friends function opens.
    onPush(FriendMsg.openChat, (message) => this.model.addMessage(message));
    onceOpened(VIEW_ID, this.onSocialOpen, this);
  }

  onSocialOpen(): void {
    keepFresh(this.reqApply1);
    keepFresh(this.reqChatList1);
    this.listen();
  }

  // ── Screens ──

  readonly showFriendsView = (): Promise<void> => m.common_tab.showETabViewByType(ETabSocialType, socialViews.friends);

  readonly reqApply = async (): Promise<void> => {
    if (await this.model.fetchApplications()) await showPage(socialViews.apply);
  };
  readonly reqApply1 = async (): Promise<void> => void (await this.model.fetchApplications());
  readonly reqChatList = async (): Promise<void> => {
    if (await this.model.fetchContacts()) await showPage(socialViews.contacts);
  };
  readonly reqChatList1 = async (): Promise<void> => void (await this.model.fetchContacts());

  // ── Other players ──

  readonly reqAddFriend = this.model.reqAddFriend;
  readonly reqDelFriend = this.model.reqDelFriend;
  readonly reqPullBlack = this.model.reqPullBlack;
  readonly reqDelBlack = this.model.reqDelBlack;
  /** Opens a private chat. */
  readonly reqChatWin = this.model.reqChatWin;
  readonly delChat = this.model.delChat;
  readonly socialSearch = (key: string): Promise<boolean> => this.model.reqSearch(key, MOST_FOUND);

  // ── Red dots ──

  readonly showRedDot = (): boolean => this.applyRedDot() || this.chatRedDot();
  readonly applyRedDot = (): boolean => !this.isRead && Boolean(this.model.applications?.length);
  readonly chatRedDot = (): boolean => this.model.contacts?.some(({ red_dot }) => red_dot === 0) ?? false;

  setNoRead(): void {
    if (!m.uiMgr.isShowing(socialViews.apply)) this.isRead = false;
  }
  setIsRead(): void {
    this.isRead = true;
  }
  /** Redraws the friends button on the main screen. */
  updateButton(): void {
    m.main_m.updateBtnById(MainButton.friends);
  }

  private listen(): void {
    const { model } = this;
    onPush(FriendMsg.applications, ({ apply_info_list }) => {
      // A shorter list has lost an application and brings no new one.
      if (apply_info_list.length >= (model.applications?.length ?? 0)) this.setNoRead();
      model.setApplications(apply_info_list);
    });
    onPush(FriendMsg.contacts, ({ aontact_list_info }) => model.setContacts(aontact_list_info));
    onPush(FriendMsg.list, ({ friend_list_info }) => model.setFriends(friend_list_info));
    onPush(FriendMsg.remove, ({ role_id }) => model.delFriend(role_id));
  }

  private addPages(): void {
    const { friends, blackList, contacts, apply } = socialViews;
    const page = (title: string, icon: string) => ({
      title,
      icon: systemIcon(icon),
      window: ETabSocialType,
      coins: [],
    });
    addPage(friends, { ...page('好友', 'haoyouliebiao'), onSelect: this.model.requestFriendsView });
    addPage(blackList, { ...page('黑名单', 'heimigndan'), onSelect: this.model.reqBlackList });
    addPage(contacts, { ...page('联系人', 'lianxirenliebiao'), dot: this.chatRedDot, onSelect: this.reqChatList });
    addPage(apply, { ...page('申请列表', 'shenqingliebiao'), dot: this.applyRedDot, onSelect: this.reqApply });
  }
}
