/** Names of the screens, by which requests open and redraw them. */
export const socialViews = {
  friends: 'SocialFriendsView',
  blackList: 'SocialBlackListView',
  contacts: 'SocialChatListView',
  apply: 'SocialApplyView',
  search: 'SocialSearchView',
  chat: 'SocialChatWinView',
} as const;

export const SOCIAL_ATLAS = 'res/atlas/uiRes/social.atlas';

export const redraw = (view: string): void => {
  if (m.uiMgr.isShowing(view)) m.uiMgr.updateUI(view);
};

/** Unless the player has turned to another page while the server answered. */
export function showPage(view: string): void {
  if (m.common_tab.etabView?.curUIKey === view) void m.uiMgr.showAndUpdateUI(view, undefined);
}
