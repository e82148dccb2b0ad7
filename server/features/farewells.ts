/** How long a fight waits for a player who is away, and how he hears what became of it. */

import { keptState } from '#server/game/keptState';
import { login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { nextGameDay } from '#src/config/gameDay';
import { LoginMsg } from '#src/proto';
import { type Letter, sendMail } from './mails';

/** In seconds. */
const SHORT_ABSENCE = 600;

/** Returns at a login whether a fight that waits for the player goes on: until its day is over, or after a few minutes. */
export const isBackInTime = ({ game, leftAt }: Player): boolean =>
  game.seconds - leftAt <= SHORT_ABSENCE || game.now() < nextGameDay(1000 * leftAt);

const untoldOf = keptState('farewells.untold', (_: Player): { texts: string[] } => ({ texts: [] }));

/** Shows the text in a dialog, at the next login if the player is offline. */
export function tellEnding(player: Player, text: string): void {
  if (player.isBot) return;
  if (player.isOnline) player.push(LoginMsg.fightEnded, { text });
  else untoldOf(player).texts.push(text);
}

/** Mails what a fight has brought or given back, and tells the player so. */
export function mailEnding(player: Player, letter: Letter & { readonly content: readonly string[] }): void {
  sendMail(player, letter);
  tellEnding(player, letter.content.join('\n'));
}

login.on((player) => {
  for (const text of untoldOf(player).texts.splice(0)) player.push(LoginMsg.fightEnded, { text });
});
