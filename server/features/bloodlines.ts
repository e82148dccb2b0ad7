/** Bloodlines make all heroes of a player stronger, step by step. */

import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { BloodlineMsg } from '#src/proto';
import { addSteps, takeItems } from './bag';
import { addAttributes, addSkills, everybodyChanged } from './heroes/attributes';

/**
 * One row of the table is one step of a bloodline; rows with the same `blood_id` belong together.
 */
type Step = Tables['cfg_bloodstrengthen'];

const stepsOf = ({ game }: Player): readonly Step[] => [...game.tables.cfg_bloodstrengthen.rows.values()];

/** The row reached in each bloodline. */
const reachedBy = keptState('bloodlines.reached', (player: Player) => {
  // A player starts on the first row of each `blood_id` in table order, before paying for
  // anything.
  const first = new Map<number, Step>();
  for (const step of stepsOf(player)) if (!first.has(step.blood_id)) first.set(step.blood_id, step);
  return first;
});

const reached = (player: Player): Step[] => [...reachedBy(player).values()];

addAttributes((_, player): Pair[] => reached(player).flatMap(({ attributes = [] }) => attributes));
// A row without `skill_lv` falls back to [0, 0], and level 0 yields no skill.
addSkills((_, player) =>
  reached(player).flatMap(({ skill_lv: [cfg_skill_id, lvl] = [0, 0] }) => (lvl ? { cfg_skill_id, lvl } : [])),
);

// A row's cost pays for the move to row id + 1, so the last row of a bloodline shows none. A
// player on row 3 has done the rows of that bloodline below 3, but not row 3 itself.
addSteps((player) => {
  const { cfg_bloodstrengthen } = player.game.tables;
  return stepsOf(player).map(({ id, blood_id, cost }) => ({
    cost: cfg_bloodstrengthen.row(id + 1)?.blood_id === blood_id ? cost : undefined,
    isDone: id < (reachedBy(player).get(blood_id)?.id ?? 0),
  }));
});

handle(BloodlineMsg.REQ_BLOODS, (player) => ({ blood_list: reached(player).map(({ id }) => id) }));

handle(BloodlineMsg.REQ_UP, (player, { id }) => {
  // The request names the row to upgrade from. After a success that row is no longer a reached
  // one, so a repeated request is refused instead of paying twice.
  const step = reached(player).find((one) => one.id === id) ?? refuse(Code.badRequest);
  const next = player.game.tables.cfg_bloodstrengthen.row(id + 1);
  // A missing next row, or one of another bloodline, means that the top is reached.
  if (!step.cost?.length || next?.blood_id !== step.blood_id) return refuse(Code.highestLevel);
  takeItems(player, step.cost);
  reachedBy(player).set(next.blood_id, next);
  everybodyChanged(player);
  did(player, Deed.bloodline);
  return { id: next.id };
});
