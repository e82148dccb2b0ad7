/** Play-time limit: an unregistered player is reminded, then asked to register, then logged out for the day. */
import { dailyCount } from '#server/game/dailyCount';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { Session } from '#server/net/Session';
import { IdentityMsg } from '#src/proto';

const HOUR = 3600;
const ALERT_AT = HOUR;
const DEMAND_AT = 2 * HOUR;
const END_AT = 3 * HOUR;
/** Seconds granted after a forced logout, so that the player can come back and register. */
const RESPITE = 300;

const secondsOf = dailyCount('fatigue.seconds');
/** The name and id number are validated but never stored. */
const registration = keptState('fatigue.registration', (_: Player) => ({ isDone: false }));

function sendOff(player: Player): void {
  secondsOf(player).count = END_AT - RESPITE;
  player.push(IdentityMsg.forcedOffline, { res: { result: Code.playTimeOver } });
  if (player.client instanceof Session) player.client.close();
}

const steps = new Map<number, (player: Player) => void>([
  [ALERT_AT, (player) => player.push(IdentityMsg.playedLong, {})],
  [DEMAND_AT, (player) => player.push(IdentityMsg.required, {})],
  [END_AT, sendOff],
]);

login.on((player) => {
  if (!registration(player).isDone && secondsOf(player).count >= ALERT_AT) player.push(IdentityMsg.playedLong, {});
});

// The clock also moves while the computer sleeps, so the ticks are counted.
second.on(({ online }) => {
  for (const player of online) if (!registration(player).isDone) steps.get(++secondsOf(player).count)?.(player);
});

/** There is no identity service here, so only the format is checked. */
handle(IdentityMsg.register, (player, { name, card }) => {
  if (name.trim().length < 2 || !/^[1-9]\d{16}[\dXx]$/.test(card.trim())) refuse(Code.identityUnfit);
  registration(player).isDone = true;
});
