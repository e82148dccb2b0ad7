/** Commands for testers. They work only on a server started with `--gm`, for clients that have its key. */

import { giveItems } from '#server/features/bag/index';
import { extendCard } from '#server/features/cards';
import { giveGenes } from '#server/features/genes/gains';
import { giveExperience } from '#server/features/heroes/experience';
import { currentTask, finishTasksThrough } from '#server/features/tasks/mainLine';
import { raiseVip } from '#server/features/vip/index';
import { handle, handleBeforeLogin } from '#server/game/handlers';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { GmMsg } from '#src/proto';
import { addCommand, runCommand, within } from './commands';
import { DEVELOPED_LEVEL, develop } from './developed';
import { raiseTeamTo, recruit, winStagesUpTo } from './progress';

const MOST = 1_000_000_000;
/**
 * Counts stacks of an item and copies of a gene, and also bounds a gene's level in get_gene.
 */
const MOST_PIECES = 200;
const MOST_STARS = 10;
const MOST_DAYS = 366;
const MINUTE_MS = 60_000;
const DAY_MINUTES = 1440;
/** Column `type` of cfg_item. */
const CURRENCY = 13;

/**
 * A player without a client is no tester, since the comparison demands exactly true.
 */
const isTester = ({ client }: Player): boolean => client?.isTester === true;

function demandTester(player: Player): void {
  if (!isTester(player)) refuse(Code.badCommand);
}

/**
 * Returns the level unchanged if the configuration has a row for it, so callers can pass the
 * result straight on.
 */
const knownLevel = ({ game }: Player, level: number): number =>
  game.st.GetRoleLvData(level) ? level : refuse(Code.badCommand);

// The reply has no result code, so even a client that is not logged in gets a plain "no".
handleBeforeLogin(GmMsg.GMTravel, ({ player }) => ({ res: player !== undefined && isTester(player) }));

handle(GmMsg.GMProto, (player, { mg_name, id, num, start_lv, lv }) => {
  demandTester(player);
  // A missing id or num becomes NaN here, which `within` refuses because it is not an integer.
  runCommand(player, { mg_name, id: Number(id), num: Number(num), start_lv, lv });
});

/** The server keeps no earlier copies of a player. */
handle(GmMsg.GMLoadInfo, (player) => {
  demandTester(player);
  return { info_list: [] };
});

addCommand('get_item', (player, { id, num }) => {
  const { type, overlay_num = 1 } = player.game.st.GetItemData(id) ?? refuse(Code.badCommand);
  // Currencies may reach MOST, other items 200 full stacks: an overlay_num of 500 allows 100,000,
  // and a missing one counts as 1.
  giveItems(player, [[id, within(num, 1, type === CURRENCY ? MOST : overlay_num * MOST_PIECES)]]);
});

addCommand('get_gene', (player, { id, num, start_lv, lv }) => {
  if (!player.game.st.GetGeneItemData(id)) refuse(Code.badCommand);
  // All three ranges are checked while the arguments are built, so one bad number means that no
  // gene is given.
  giveGenes(player, [[id, within(start_lv, 0, MOST_STARS), within(lv, 0, MOST_PIECES), within(num, 1, MOST_PIECES)]]);
});

// The amount arrives in `id`, the first parameter, as this command has nothing else to name.
addCommand('add_exp', (player, { id }) => giveExperience(player, within(id, 1, MOST)));
addCommand('add_vip_exp', (player, { id }) => raiseVip(player, within(id, 1, MOST)));
addCommand('add_card', (player, { id }) =>
  extendCard(player, player.game.tables.cfg_armamentsupply.row(id) ?? refuse(Code.badRequest)),
);
// Heroes already at or above the level are skipped, so this cannot lower anybody.
addCommand('set_level', (player, { id }) => raiseTeamTo(player, knownLevel(player, id)));

addCommand('add_hero', (player, { id }) => {
  // Only classes offered by the first creation row are accepted, however many heroes the team has.
  if (!player.game.st.getHeroCreateItem(1)?.create_id?.flat().includes(id)) refuse(Code.badCommand);
  recruit(player, id);
});

// The id is the total of stages to have won, not a number to add: with 8 won, 10 wins two more and
// 5 wins none.
addCommand('pass_stage', (player, { id }) =>
  winStagesUpTo(player, within(id, 1, player.game.st.getMainline_arr().length)),
);

addCommand('finish_task', (player, { id }) => {
  // An id of 0 means the current task, so it skips the lookup and is replaced in the next line.
  if (id !== 0 && !player.game.st.getMissonItem(id)) refuse(Code.badCommand);
  finishTasksThrough(player, id || currentTask(player));
});

/** Skips the main tasks up to the one that opens a row of cfg_functionopen. */
addCommand('open_function', (player, { id }) => {
  const { task_id = 0 } = player.game.tables.cfg_functionopen.row(id) ?? refuse(Code.badCommand);
  finishTasksThrough(player, task_id);
});

addCommand('pass_time', ({ game }, { id: days, num: minutes }) => {
  // Days and minutes are bounded separately and then added: 1 and 30 give 1470 minutes, which is
  // 88,200,000 ms.
  const total = within(days, 0, MOST_DAYS) * DAY_MINUTES + within(minutes, 0, MOST_DAYS * DAY_MINUTES);
  game.moveClock(total * MINUTE_MS);
});

// An id of 0 or NaN falls back to level 60; any other must be a known level.
addCommand('develop', (player, { id }) => develop(player, knownLevel(player, id || DEVELOPED_LEVEL)));
