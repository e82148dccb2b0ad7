import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';

/** Tells what became of a fight that ended while the player was away. At the first login it waits for the scene. */
export function showEnding(content: string): void {
  const show = (): void => void m.common_tips.showTipsDialog({ content, sureBtn: {}, needsAnswer: true });
  if (m.YMain.isLoginEnd) show();
  else m.gEventMgr.once(LOGIN_END_EVENT, show);
}
