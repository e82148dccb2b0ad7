import { getItem, removeItem, setItem } from '#src/framework/util/storage';
import { showRefusal } from '#src/ui/tips/refusals';
import { roleKey } from './roleKey';
import { showEnding } from './showEnding';

const key = (): string => roleKey('UNFINISHED_FIGHT');

const FIGHT_CUT = '连接曾中断，你已退出战斗，可再次挑战';

/** Explains why the player is no longer in a fight: it has ended with the connection. */
export const tellFightCut = (): void => showRefusal(FIGHT_CUT);

/**
 * Remembers until `forgetFight` that the player is in a fight that costs nothing. The server knows nothing of such a
 * fight, so only the browser can tell a page that is loaded anew what became of it.
 */
export const rememberFight = (): void => setItem(key(), 'true');

/** Call it when the fight's result is shown, since many players leave the game there, and when its overlay closes. */
export const forgetFight = (): void => removeItem(key());

export const isUnfinished = (): boolean => getItem(key()) !== undefined;

/** Called when a new page has shown its first scene. A fight that goes on needs no word. */
export function tellForgottenFight(): void {
  if (!isUnfinished()) return;
  forgetFight();
  if (!m.YMain.isReconnect) showEnding(FIGHT_CUT);
}
