import { getItem, removeItem, setItem } from '#src/framework/util/storage';
import { showRefusal } from '#src/ui/tips/refusals';
import { roleKey } from './roleKey';
import { showEnding } from './showEnding';

const key = (): string => roleKey('UNFINISHED_FIGHT');

const FIGHT_CUT = '连接曾中断，你已退出战斗，可再次挑战';

/** Explains why the player is no longer in a fight: it has ended with the connection. */
export const tellFightCut = (): void => showRefusal(FIGHT_CUT);

/**
 * Remembers until the returned function is called that the player is in a fight that costs nothing. The server knows nothing of such a fight, so
 * only the browser can tell a page that is loaded anew what became of it.
 */
export function rememberFight(): () => void {
  const name = key();
  setItem(name, 'true');
  return () => removeItem(name);
}

/** Called when a new page has shown its first scene. A fight that goes on needs no word. */
export function tellForgottenFight(): void {
  const name = key();
  if (getItem(name) === undefined) return;
  removeItem(name);
  if (!m.YMain.isReconnect) showEnding(FIGHT_CUT);
}
