/** Tells players what became of a fight that went on or ended without them. */

import { keptState } from '#server/game/keptState';
import { login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { LoginMsg } from '#src/proto';
import { type Letter, sendMail } from './mails';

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
