/** Logging in, creating a role, the heartbeat and the clock. */

import type { Game } from '#server/game/Game';
import { handleBeforeLogin } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { login, second } from '#server/game/moments';
import { Pace } from '#server/game/Pace';
import { type Player, pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';
import { fitName } from '#server/game/words';
import type { Session } from '#server/net/Session';
import { localZoneName } from '#src/config/timeZone';
import { GmMsg, LoginMsg } from '#src/proto';
import { assetsOf } from './assets';
import { totalPower } from './heroes/attributes';
import { experienceOf } from './heroes/experience';
import { heroMessage } from './heroes/Hero';
import { ownedHeroes } from './heroes/lineUp';
import { addHero, checkClass } from './heroes/team';
import { militaryRank } from './military/rank';
import { firstChargeOf } from './payments/firstCharge';
import { frameOf } from './portraits';
import { vipStateOf } from './vip/grades';

const HEARTBEAT_SECONDS = 30;
const LONGEST_ACCOUNT = 64;
/** Others hear of each login. No page needs as many, however often it loses its connection. */
const logins = new Pace(500, 50);
/** One address gets as many new roles at once as a school class needs, and then one a minute. */
const MOST_NEW_ROLES = 100;
const ROLE_SECONDS = 60;

const roleInfo = (player: Player) => ({
  role_id: player.id,
  headicon_id: player.headIcon,
  nickname: player.nickname,
  vip_grade: vipStateOf(player).grade,
  vip_exp: vipStateOf(player).exp,
  exp_pool: experienceOf(player),
  fighting: totalPower(player),
  hero_list: ownedHeroes(player).map(heroMessage),
  asset: assetsOf(player),
  ...firstChargeOf(player),
  military_lv: militaryRank(player),
  frame_id: frameOf(player),
});

/**
 * Every other request needs the login, so this alone keeps a page from buying what has another price by now. Tools don't
 * connect from a page.
 */
function requireSameRelease({ game, page, release }: Session): void {
  if (game.release === undefined || page === undefined || release === game.release) return;
  // Pages from before this check name no release, and have no text for the other code.
  if (!release) refuse(Code.notLoggedIn);
  if (release !== game.servedRelease?.()) refuse(Code.otherRelease);
  game.log('refused a page of a newer release: restart the server to play it');
  refuse(Code.maintenance);
}

/** Counts how often another page has taken over, beginning with 1. */
const turnsOf = keptState('login.turns', (_: Player) => ({ count: 0 }));

/**
 * Returns the number of the page's turn. A page that another one has replaced is told before anything else, so that it
 * doesn't pay for, start or leave anything for what its player has tapped before.
 */
function takeTurn(session: Session, player: Player, turn: number): number {
  const turns = turnsOf(player);
  if (turn && turn === turns.count) return turn;
  if (turn) player.push(LoginMsg.pageReplaced, { answered: session.answered });
  return ++turns.count;
}

handleBeforeLogin(LoginMsg.LoginProto, (session, { account_id, node_server_id, turn: lastTurn }) => {
  requireSameRelease(session);
  const { game } = session;
  const world = game.worlds.get(node_server_id) ?? refuse(Code.maintenance);
  if (!account_id || account_id.length > LONGEST_ACCOUNT) refuse(Code.badRequest);
  session.account = { name: account_id, world };
  const player = world.playerOfAccount(account_id);
  if (!player) {
    session.leave();
    return refuse(Code.noRole);
  }
  if (!session.isTester && logins.isTooFast(player)) refuse(Code.busy);
  logins.count(player);
  session.enter(player);
  const turn = takeTurn(session, player, lastTurn);
  login.happen(player);
  return {
    turn,
    open_time: game.seconds - game.openedAt,
    time_zone: localZoneName(),
    role_info: roleInfo(player),
    create_time: player.createdAt,
    uplevel_time: player.levelledUpAt,
  };
});

/** For each address that has made roles, when it may make as many as any other again. */
const rolesUntil = stateOf((_: Game) => new Map<string, number>());

/** Refuses a connection whose address makes one role after another, since each is kept for ever. */
function countNewRole({ game, address, isTester }: Session): void {
  if (isTester || address === undefined) return;
  const times = rolesUntil(game);
  for (const [other, time] of times) if (time <= game.seconds) times.delete(other);
  const until = (times.get(address) ?? game.seconds) + ROLE_SECONDS;
  if (until > game.seconds + MOST_NEW_ROLES * ROLE_SECONDS) refuse(Code.busy);
  times.set(address, until);
}

/** This follows a login that found no role, so the server is already known. */
handleBeforeLogin(LoginMsg.CreateRoleProto, (session: Session, { account_id, nickname, hero_id }) => {
  const { name: account, world } = session.account ?? refuse(Code.notLoggedIn);
  if (account !== account_id) refuse(Code.notLoggedIn);
  const { st } = session.game;
  const name = fitName(st, nickname);
  const known = world.playerOfAccount(account);
  // A repeated request, whose first reply was lost.
  if (known?.nickname === name) return;
  if (known) refuse(Code.noMoreHeroes);
  if (world.isTaken(name)) refuse(Code.nameTaken);
  checkClass(st, [], hero_id);
  countNewRole(session);
  addHero(world.add({ account, nickname: name, headIcon: hero_id }), hero_id, name);
});

handleBeforeLogin(LoginMsg.HeartBeatProto, () => ({ interval: HEARTBEAT_SECONDS }));
handleBeforeLogin(GmMsg.serverTime, ({ game }) => ({ time: game.seconds }));

/** The seconds by which the clock may be off at a tick before pages are told, which count on by themselves. */
const JUMP = 3;
const lastTick = stateOf((_: World) => ({ at: 0 }));

second.on((world) => {
  const last = lastTick(world);
  const time = world.game.seconds;
  if (Math.abs(time - last.at) > JUMP) pushTo(world.online, GmMsg.serverTime, { time });
  last.at = time;
});
