/** Level rewards, available while the campaign runs and until their quota is used up. */

import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { World } from '#server/game/World';
import { LevelAwardType as state } from '#src/config/levelAwards';
import type { Pair } from '#src/config/rows/Row';
import { LevelAwardMsg, type stateData } from '#src/proto';
import { giveItems } from './bag';
import { addCampaign } from './campaigns';
import { hasLevels } from './heroes/Hero';
import { mailUnclaimed } from './mails';

type Row = Tables['cfg_levelAward'];

const { endOf, isOver } = addCampaign({ id: 11, opensWith: 400501, deed: Deed.levelAward, settle: mailReached });

/**
 * The quota is shared by a whole world, so claims are counted there by row id, while the set kept
 * for each player stops a second claim of the same row.
 */
const claimsOf = keptState('levelAwards.claims', (_: World) => new Map<number, number>());
const claimedBy = keptState('levelAwards.claimed', (_: Player) => new Set<number>());

/** Returns the number of claims left, or -1 if unlimited. */
const leftOf = (world: World, { id, quota = 0 }: Row): number =>
  quota < 0 ? -1 : Math.max(0, quota - (claimsOf(world).get(id) ?? 0));

/**
 * The order of the checks decides what a player sees. Whoever took the last reward still sees it
 * as claimed, and a player below the level is told so even when none is left. With a quota of 1
 * and one claim, `role_num` is 0 and only players who could otherwise claim get CAN_GET_NO_NUM.
 */
function stallMessage(player: Player, row: Row): stateData {
  const role_num = leftOf(player.world, row);
  const stateNow = (): number => {
    if (claimedBy(player).has(row.id)) return state.HAS_GET;
    if (!hasLevels(player, row.level)) return state.CAN_NOT_GET;
    return role_num === 0 ? state.CAN_GET_NO_NUM : state.CAN_GET;
  };
  return { stall_id: row.id, reward_state: stateNow(), role_num };
}

const stallsOf = ({ game }: Player): Row[] => [...game.tables.cfg_levelAward.rows.values()];
const awardsOf = ({ awards, money = [] }: Row): Pair[] => [...awards, ...money];

const stallsMessage = (player: Player) => ({
  time: endOf(player),
  state_info: stallsOf(player).map((row) => stallMessage(player, row)),
});

function pushStalls(player: Player): void {
  if (!isOver(player)) player.push(LevelAwardMsg.list, stallsMessage(player));
}

// A new level can bring a row within reach, so the list is sent again without being asked for.
deed.on(({ player, kind }) => {
  if (kind === Deed.levelUp) pushStalls(player);
});

/**
 * Records a claim without checking it, so callers must have seen CAN_GET first. An unlimited row
 * has -1 left and so never causes a push to the others.
 */
function noteClaim(player: Player, row: Row): void {
  const { world } = player;
  claimedBy(player).add(row.id);
  claimsOf(world).set(row.id, (claimsOf(world).get(row.id) ?? 0) + 1);
  did(player, Deed.levelAward);
  // Others must not be offered what is gone.
  if (leftOf(world, row) === 0) for (const other of world.online) if (other !== player) pushStalls(other);
}

/**
 * Claims for the player whatever was reached but not taken. Rows whose quota is used up are left
 * out. As the claims are noted before the mail is sent, a second call would find these rows
 * claimed and not mail them again.
 */
function mailReached(player: Player): void {
  const reached = stallsOf(player).filter((row) => stallMessage(player, row).reward_state === state.CAN_GET);
  for (const row of reached) noteClaim(player, row);
  mailUnclaimed(player, '等级', reached.flatMap(awardsOf));
}

handle(LevelAwardMsg.list, stallsMessage);

handle(LevelAwardMsg.claim, (player, { stall_id }) => {
  const row = player.game.tables.cfg_levelAward.row(stall_id) ?? refuse(Code.badRequest);
  if (isOver(player)) refuse(Code.campaignOver);
  const { reward_state } = stallMessage(player, row);
  if (reward_state === state.HAS_GET) refuse(Code.alreadyClaimed);
  if (reward_state === state.CAN_GET_NO_NUM) refuse(Code.noneLeft);
  // The refusal carries the level that the player lacks.
  if (reward_state !== state.CAN_GET) refuse(Code.levelTooLow, row.level[1]);
  // Giving comes first: if it throws, the claim is not noted and the player can try again.
  giveItems(player, awardsOf(row));
  noteClaim(player, row);
  return { stall_id, reward_state: state.HAS_GET };
});
