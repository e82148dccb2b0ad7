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
const registration = keptState('fatigue.registration', ({ game }: Player) => ({
  isDone: false,
  countedAt: game.seconds,
}));

function sendOff(player: Player): void {
  secondsOf(player).count = END_AT - RESPITE;
  player.push(IdentityMsg.forcedOffline, { res: { result: Code.playTimeOver } });
  if (player.client instanceof Session) player.client.close();
}

const steps: readonly [at: number, take: (player: Player) => void][] = [
  [ALERT_AT, (player) => player.push(IdentityMsg.playedLong, {})],
  [DEMAND_AT, (player) => player.push(IdentityMsg.required, {})],
  [END_AT, sendOff],
];

/** Call it after the clock was moved forward: the skipped time is no play time. */
export function skipPlayTime(player: Player): void {
  registration(player).countedAt = player.game.seconds;
}

login.on((player) => {
  const state = registration(player);
  state.countedAt = player.game.seconds;
  if (!state.isDone && secondsOf(player).count >= ALERT_AT) player.push(IdentityMsg.playedLong, {});
});

second.on(({ game, online }) => {
  for (const player of [...online]) {
    const state = registration(player);
    if (state.isDone) continue;
    const today = secondsOf(player);
    const before = today.count;
    const after = before + game.seconds - state.countedAt;
    today.count = after;
    state.countedAt = game.seconds;
    for (const [at, take] of steps) if (before < at && after >= at) take(player);
  }
});

/** There is no identity service here, so only the format is checked. */
handle(IdentityMsg.register, (player, { name, card }) => {
  if (name.trim().length < 2 || !/^[1-9]\d{16}[\dXx]$/.test(card.trim())) refuse(Code.identityUnfit);
  registration(player).isDone = true;
});
