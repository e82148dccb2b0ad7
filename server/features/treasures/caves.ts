/** The treasure caves. The server fights a floor when it begins, and pays when the player has seen the victory. */

import { openDrops } from '#server/features/drops';
import { fight, isWon } from '#server/fights/fight';
import { monsterFighters, oneByOne, playerFighters } from '#server/fights/fighters';
import { handle } from '#server/game/handlers';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import { TreasureMsg } from '#src/proto';
import { demandOpen, huntOf } from './hunt';

type Cave = Tables['cfg_treasurecaves'];

/** The cave that the player has won but not been rewarded for yet. */
const beaten = stateOf((_: Player): { cave?: Cave | undefined } => ({}));

/**
 * Row order is the order of the caves, since `clearedCaves` serves as an index into this list.
 */
const cavesOf = ({ game }: Player): Cave[] => [...game.tables.cfg_treasurecaves.rows.values()];

/** Returns 0 once the last cave is cleared. */
export const currentCaveId = (player: Player): number => cavesOf(player)[huntOf(player).clearedCaves]?.id ?? 0;

/**
 * Only the next cave can be fought: with 2 cleared, index 2 is the third row, and the id of
 * another cave is refused. Past the last row the answer is that the caves are cleared.
 */
function caveToFight(player: Player, id: number): Cave {
  demandOpen(player);
  const cave = cavesOf(player)[huntOf(player).clearedCaves] ?? refuse(Code.cavesCleared);
  return cave.id === id ? cave : refuse(Code.badRequest);
}

// Entering only checks the request; `void` drops the cave so that it does not become the reply.
handle(TreasureMsg.enterCave, (player, { instance_id }) => void caveToFight(player, instance_id));

handle(TreasureMsg.fight, (player, { instance_id }) => {
  const { game } = player;
  const cave = caveToFight(player, instance_id);
  const report = fight({
    game,
    mapId: cave.scene ?? 0,
    heroes: [...playerFighters(player), ...monsterFighters(game, oneByOne(cave.boss_id))],
    maxSeconds: cave.challenge_time,
  });
  // A defeat also erases an earlier victory that was not claimed. Progress is not touched until
  // `claimRewards`.
  beaten(player).cave = isWon(report) ? cave : undefined;
  return { war_command: report };
});

handle(TreasureMsg.claimRewards, (player, { instance_id }) => {
  const { cave } = beaten(player);
  // Without a victory `cave` is undefined, so its id matches no requested number and the claim is
  // refused.
  if (cave?.id !== instance_id) refuse(Code.badRequest);
  // Forgetting the victory before paying makes a repeated claim fail. The counter then moves on,
  // so the reply already names the next cave, or 0 after the last.
  beaten(player).cave = undefined;
  huntOf(player).clearedCaves++;
  const text = `第${cave.lv}层的奖励随信寄上。`;
  // Only the first entry of the award is opened, and a cave without an award opens nothing.
  const { items } = openDrops(player, (cave.award ?? []).slice(0, 1), '猎荒战役', text);
  did(player, Deed.treasureCave);
  return { total_award: items.map(([base_id, num]) => ({ base_id, num })), instance_id: currentCaveId(player) };
});
