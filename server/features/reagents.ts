/** Reagents make all heroes permanently stronger. The military rank limits how many can be used. */

import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { usesAt } from '#src/config/reagentLimits';
import type { Pair } from '#src/config/rows/Row';
import { ReagentMsg } from '#src/proto';
import { addNeed, takeItems } from './bag';
import { addAttributes, everybodyChanged } from './heroes/attributes';
import { militaryRank } from './military/rank';

/**
 * Maps a reagent's id to the number of uses. An id is missing until its first use, so readers fall
 * back to 0.
 */
const usedBy = keptState('reagents.used', (_: Player) => new Map<number, number>());

// Uses stack linearly: a row that gives 50 of an attribute adds 150 after three uses. An id
// without a row adds nothing.
addAttributes((_, player): Pair[] =>
  Array.from(usedBy(player)).flatMap(([id, count]) =>
    (player.game.tables.cfg_reagent.row(id)?.attribute ?? []).map(([attribute, value]) => [attribute, value * count]),
  ),
);

/** As many as the highest military rank allows. */
addNeed((player, { id }) => {
  // The last entry of `up_limit` holds the final cap. With a cap of 20 and 5 uses, 15 are still
  // needed. Items that aren't reagents yield undefined.
  const limit = player.game.tables.cfg_reagent.row(id)?.up_limit.at(-1)?.[1];
  return limit && limit - (usedBy(player).get(id) ?? 0);
});

handle(ReagentMsg.counts, (player) => ({
  reagent_msg: Array.from(usedBy(player), ([reagent_id, reagent_used_num]) => ({ reagent_id, reagent_used_num })),
}));

handle(ReagentMsg.use, (player, { reagent_id }) => {
  const reagent = player.game.tables.cfg_reagent.row(reagent_id) ?? refuse(Code.badRequest);
  const used = usedBy(player);
  const count = used.get(reagent_id) ?? 0;
  // Checked before the item is taken, so a refused use costs nothing. With a limit of 5, the fifth
  // use passes at count 4 and the sixth is refused.
  if (count >= usesAt(reagent.up_limit, militaryRank(player)).limit) refuse(Code.reagentLimit);
  takeItems(player, [[reagent_id, 1]]);
  used.set(reagent_id, count + 1);
  // Comes after the new count is stored, because the attribute source above reads it.
  everybodyChanged(player);
  did(player, Deed.reagent);
  return { reagent_id };
});
