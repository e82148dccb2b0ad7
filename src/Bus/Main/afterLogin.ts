import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';

/** At once, or when the login under way has ended. */
export function afterLogin(act: () => void): void {
  if (m.YMain.isLoginEnd) act();
  else m.gEventMgr.once(LOGIN_END_EVENT, act, act);
}
