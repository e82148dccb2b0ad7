/** View names, by which the requests open and redraw the screens. */
export const socialViews = {
  friends: 'SocialFriendsView',
  blackList: 'SocialBlackListView',
  contacts: 'SocialChatListView',
  apply: 'SocialApplyView',
  search: 'SocialSearchView',
  chat: 'SocialChatWinView',
} as const;
type SocialView = (typeof socialViews)[keyof typeof socialViews];

export const SOCIAL_ATLAS = 'res/atlas/uiRes/social.atlas';

export const redraw = (view: SocialView): void => {
  m.uiMgr.shownUI(view)?.onUpdateUI();
};

/** Shows a page, unless the player switched to another one while the request was in flight. */
export async function showPage(view: SocialView): Promise<void> {
  if (m.common_tab.etabView?.curUIKey === view) await m.uiMgr.showAndUpdateUI(view);
}
