/** Bosses of the radiation jungle. Entries are counted per day, and radiation limits each stay. */

import { set } from '#engine';
import { takeItems } from '#server/features/bag/index';
import { isBackInTime, tellEnding } from '#server/features/farewells';
import { isFunctionOpen } from '#server/features/functions';
import { guardMaps, leaveMap, placeOf } from '#server/features/scene';
import { dailyCount } from '#server/game/dailyCount';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login, logout, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';
import { JungleMsg } from '#src/proto';
import { dropsMessage } from './drops';
import { BossField, type FieldMode } from './field/BossField';
import { secondMessage } from './field/messages';
import type { BossTeam } from './SharedBoss';
import { roleInfoOf, teamOf } from './teams';

const JUNGLE = 380911;
const COPY_TYPE = 7;

/**
 * Kept per player, so a visit outlives the connection. `radiation` keeps its last value after the
 * visit ends and is reset by the next counted entry.
 */
interface Visit {
  isInside: boolean;
  radiation: number;
}

const entriesOf = dailyCount('bosses.jungle.entries');
const visitOf = keptState('bosses.jungle.visit', (_: Player): Visit => ({ isInside: false, radiation: 0 }));

const mode: FieldMode = {
  copyType: COPY_TYPE,
  inspireType: 4,
  rows: ({ game }) => game.tables.cfg_instanceBossRadiation.rows.values(),
  hunters: ['防化兵小林', '绿眼睛', '盖革先生', '苔藓', '半块面包', '夜光怪人', '老药师', '哑铃'],
  notify: {
    // `player` is split off so that `recordOf` can compare ids. Each player sees only their own
    // radiation; other teams are shown with 0.
    second: ({ player, ...stay }) => {
      const recordOf = (team: BossTeam) => ({
        ...roleInfoOf(team),
        radiation: team.id === player.id ? visitOf(player).radiation : 0,
      });
      player.push(JungleMsg.fightState, secondMessage({ player, ...stay }, recordOf));
    },
    death: (player, over_num, kill_name) => player.push(JungleMsg.playerDied, { over_num, kill_name }),
    putOut: ({ player, lair }) => player.push(JungleMsg.movedToSafeZone, { fuben_id: lair.row.id }),
    // Runs for each player still at the boss when it dies, so the deed counts even without a gift.
    drops(player, gift) {
      did(player, Deed.jungle);
      player.push(JungleMsg.bossDied, dropsMessage(player, gift));
    },
    pk: (player, { id, nickname }, flag) => player.push(JungleMsg.duelChanged, { play_id: id, nickname, flag }),
  },
};

const fieldOf = stateOf((world: World) => new BossField(world, mode));
const fieldFor = ({ world }: Player): BossField => fieldOf(world);
/** All bosses share one safe zone. */
const clearingOf = (player: Player) => fieldFor(player).safeZone;
const copyRowOf = ({ game }: Player) => game.st.getCopyOneData(COPY_TYPE);

/** Coming back from a fight costs nothing. */
guardMaps((player, map) => {
  // `isInside` is what makes the return from a boss free: the guard stops here before it counts or
  // charges anything.
  const visit = visitOf(player);
  if (visit.isInside || map !== clearingOf(player)) return;
  if (!isFunctionOpen(player, JUNGLE)) refuse(Code.notOpen);
  const { challenge_num = 0, item_cost = [] } = copyRowOf(player) ?? {};
  const today = entriesOf(player);
  // Without a config row the limit is 0, so 0 >= 0 refuses even the first entry.
  if (today.count >= challenge_num) refuse(Code.noTriesLeft);
  // The first entry of a day is free, and the last cost repeats. With two costs, the second entry
  // takes `item_cost[1]`, and so does the third. An empty list gives index -1, hence no cost.
  const cost = item_cost[Math.min(today.count, item_cost.length - 1)];
  if (today.count > 0 && cost) takeItems(player, [cost]);
  // Counted only after the checks and the payment, so a refused entry uses up no try.
  today.count++;
  set(visit, { isInside: true, radiation: 0 });
});

/**
 * Ends the whole visit, so coming back counts as a new entry. `leaveFight` only ends the fight and
 * keeps `isInside`.
 */
function leaveJungle(player: Player): void {
  fieldFor(player).leave(player);
  visitOf(player).isInside = false;
}

handle(JungleMsg.bosses, (player) => ({
  challenge_num: entriesOf(player).count,
  boss_msg_list: Array.from(fieldFor(player).lairs.values(), ({ state }) => state),
}));
handle(JungleMsg.challenges, (player) => ({ challenge_num: entriesOf(player).count }));
handle(JungleMsg.inspireCount, (player) => ({ inspire: fieldFor(player).inspirations(player) }));
handle(JungleMsg.inspire, (player) => ({ inspire: fieldFor(player).inspire(player) }));
handle(JungleMsg.fight, (player, { fuben_id }) => {
  // Fights are open only to those whom the map guard has let in, otherwise the entry count could
  // be bypassed.
  if (!visitOf(player).isInside) refuse(Code.badRequest);
  fieldFor(player).enter(player, fuben_id);
});
handle(JungleMsg.attackPlayer, (player, { pk_play_id }) => fieldFor(player).attack(player, pk_play_id));
handle(JungleMsg.leaveFight, (player) => fieldFor(player).leave(player));
handle(JungleMsg.leave, leaveJungle);
handle(JungleMsg.revive, (player, { relife_type }) => fieldFor(player).revive(player, relife_type));

// ── Radiation ──

/** Adds one second of radiation. It rises faster in a boss fight than in the safe zone. */
function radiate(player: Player): void {
  const visit = visitOf(player);
  const stay = fieldFor(player).stayOf(player);
  const place = placeOf(player);
  // Someone who is on another map without fighting has walked out, which ends the visit. The next
  // line then sees `isInside` as false and adds nothing.
  if (!stay && place && place.map !== clearingOf(player)) leaveJungle(player);
  // With neither a fight nor a place, radiation stands still.
  if (!visit.isInside || !(stay || place)) return;
  const { row } = stay?.lair ?? {};
  // The safe zone has no row, so it adds 1, as does a row whose `radiation_add` is missing or 0.
  // At 8 with a rise of 3, the next second gives 11.
  visit.radiation += (row && 'radiation_add' in row && row.radiation_add) || 1;
  const limit = copyRowOf(player)?.radiation_limit ?? Number.POSITIVE_INFINITY;
  if (visit.radiation >= limit) {
    // `row` was read before the player is taken out, so the message can still name the boss; 0
    // means the safe zone.
    player.push(JungleMsg.radiationFull, { fuben_id: row?.id ?? 0 });
    leaveJungle(player);
    leaveMap(player);
  } else if (!stay) {
    // Sent only outside a fight, because `fightState` already carries the radiation of those at a
    // boss.
    player.push(JungleMsg.ownState, { role_info: { ...roleInfoOf(teamOf(player)), radiation: visit.radiation } });
  }
}

second.on((world) => {
  // Radiation goes before `pass`, so that the fight message of this second has the new value, and
  // whoever has reached the limit is already out of the fight.
  for (const player of world.online) if (visitOf(player).isInside) radiate(player);
  fieldOf(world).pass();
});

// ── Lost connections ──

logout.on((player) => fieldFor(player).leave(player));

/** A paid entry waits for the player until its day is over. Then the next one is free. */
login.on((player) => {
  const visit = visitOf(player);
  if (!visit.isInside) return;
  if (isBackInTime(player)) {
    // Logging out has ended the fight but not the visit, so the player always resumes in the safe
    // zone.
    player.push(JungleMsg.resumed, { in_safe_zone: true });
    return;
  }
  // Clearing this sends the next entry through the guard again, where the new day's count applies.
  visit.isInside = false;
  tellEnding(player, '新的一天开始了，昨天的辐射丛林之行已经结束。今天第一次进入免费。');
});
