/** Bosses that players train on together. Everybody gets drops, by their place in the damage list. */

import { giveItems, onItemUse } from '#server/features/bag/index';
import { buyInspire, mostAtOnce } from '#server/features/challenges';
import { isBackInTime, tellEnding } from '#server/features/farewells';
import { isFunctionOpen } from '#server/features/functions';
import { addToDeveloped } from '#server/features/gm/developed';
import { requireLevels } from '#server/features/heroes/Hero';
import { hasWonStage } from '#server/features/stageProgress';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { login, logout, second } from '#server/game/moments';
import { type Player, pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';
import { ItemType } from '#src/config/itemKinds';
import { NeutralBossMsg } from '#src/proto';
import { Hunters } from '../field/Hunters';
import { addEntries, buyEntry, COPY_TYPE, entryCounts, takeEntries } from './entries';
import { INSPIRE_ROW, type NeutralRow, type Stake, Yard } from './Yard';

/**
 * The feature id that admit() passes to isFunctionOpen. Copy type, ticket and boss ids are
 * separate numbers.
 */
const NEUTRAL_BOSSES = 381801;
const TICKET = 20064;
const BY_DIAMONDS = 1;
const TRAINEES = ['列兵小周', '三连神枪手', '不想跑操', '铁头班长', '白露', '炊事班老何', '满分学员', '风间'];

/**
 * Holds row ids of cfg_instanceBossDps, the same ids that clients send as `fuben_id`.
 */
const followedBy = keptState('bosses.neutral.followed', (_: Player) => new Set<number>());
/** The copy that the player fights in, or did when the connection ended. */
const visitOf = keptState('bosses.neutral.visit', (_: Player): { copyId?: number } => ({}));

/**
 * Each world gets one Yard per table row. The damage and the stakes are not held by the Yard
 * itself but in its kept lives, so a newly built Yard continues with the health that the boss had
 * left.
 */
const groundsOf = stateOf((world: World) => {
  const rows = [...world.game.tables.cfg_instanceBossDps.rows.values()];
  return {
    yards: new Map(rows.map((row) => [row.id, new Yard(world, row)])),
    hunters: new Hunters(world.game, TRAINEES),
  };
});

/**
 * An id that is not in the table ends the request here, so the handlers below can use the result
 * unchecked.
 */
const yardOf = ({ world }: Player, id: number): Yard => groundsOf(world).yards.get(id) ?? refuse(Code.badRequest);
const stakeOf = (player: Player, id: number): Stake => yardOf(player, id).stakes.get(player) ?? refuse(Code.badRequest);

/**
 * Checked before a player pays or begins to follow a boss. Somebody who already has a stake gets
 * back in without it. A row without a level limit or a stage skips that condition.
 */
function admit(player: Player, { lvl_limit, instanceplot }: NeutralRow): void {
  if (!isFunctionOpen(player, NEUTRAL_BOSSES)) refuse(Code.notOpen);
  if (lvl_limit) requireLevels(player, lvl_limit);
  if (instanceplot && !hasWonStage(player, instanceplot)) refuse(Code.notOpen);
}

/**
 * Yard.leave does nothing for a player who is not inside, so it can be called on every yard
 * without looking for the right one.
 */
function leaveAll(player: Player, except?: Yard): void {
  for (const yard of groundsOf(player.world).yards.values()) if (yard !== except) yard.leave(player);
}

handle(NeutralBossMsg.CS_NEUTRAL_COPY_LIST_INFO, (player) => ({
  ...entryCounts(player),
  boss_msg_list: Array.from(groundsOf(player.world).yards.values(), (yard) => ({
    ...yard.state,
    focus_falg: followedBy(player).has(yard.row.id) ? 1 : 0,
  })),
}));

// Set.delete tells whether the boss was followed, which makes this a toggle. Only following needs
// admission; a player can stop following at any time.
handle(NeutralBossMsg.CS_NEUTRAL_FOCUS_ON_BOSS, (player, { fuben_id }) => {
  const followed = followedBy(player);
  if (!followed.delete(fuben_id)) {
    admit(player, yardOf(player, fuben_id).row);
    followed.add(fuben_id);
  }
  return { focus_falg: followed.has(fuben_id) ? 1 : 0 };
});

handle(NeutralBossMsg.CS_NEUTRAL_CHALLENGE_BOSS, (player, { fuben_id, is_open_vip_challage }) => {
  // A stake marks the fight as paid, so a player who left and comes back to a living boss skips
  // admission and payment. On a first visit admit() has to run before takeEntries(), or a refused
  // player would lose challenges.
  const yard = yardOf(player, fuben_id);
  if (!yard.boss.isAlive) refuse(Code.bossDead);
  if (!yard.stakes.has(player)) {
    admit(player, yard.row);
    // Takes what is left if that is less than the most allowed: with 3 at once and 2 left, `times`
    // becomes 2 and the drops are doubled.
    const times = takeEntries(player, is_open_vip_challage ? mostAtOnce(player, COPY_TYPE) : 1);
    yard.stakes.set(player, { times, hurt: 0, inspires: 0 });
  }
  // Keeps the player in one yard at a time. The stake has to be set before yard.enter(), which
  // reads the earlier damage from it.
  leaveAll(player, yard);
  yard.enter(player);
  visitOf(player).copyId = fuben_id;
  return { role_info: yard.roles, sort_info: yard.damageList };
});

// Forgets the visit, so the next login does not put the player back inside. The stake stays, and
// the player is still paid when the boss dies.
handle(NeutralBossMsg.CS_NEUTRAL_BACK_MAINCITY, (player) => {
  leaveAll(player);
  visitOf(player).copyId = undefined;
});

/** Refused for a boss that the player has not paid for, so the client can tell which fights are free to rejoin. */
handle(NeutralBossMsg.CS_NEUTRAL_COPY_INSPIRE, (player, { fuben_id }) => ({
  inspire: stakeOf(player, fuben_id).inspires,
}));

handle(NeutralBossMsg.CS_NEUTRAL_CLICK_COPY_INSPIRE, (player, { fuben_id }) => {
  if (!yardOf(player, fuben_id).boss.isAlive) refuse(Code.bossDead);
  const stake = stakeOf(player, fuben_id);
  // The stake keeps only the diamond count, so the record that buyInspire expects is rebuilt from
  // it. The new count raises the attack from the next Yard.pass(), which works out the strength
  // anew every second.
  const bought = { diamond_inspire: stake.inspires, gold_inspire: 0, times: 1 };
  stake.inspires = buyInspire(player, INSPIRE_ROW, bought, BY_DIAMONDS).diamond_inspire;
  return { inspire: stake.inspires };
});

handle(NeutralBossMsg.CS_NEUTRAL_BUY_ENTER_NUM, (player) => {
  buyEntry(player);
  const { surplus_num, total_num, buy_num } = entryCounts(player);
  return { surplus_num, total_num, buy_num };
});

// Every ticket used is worth one challenge.
onItemUse(ItemType.NeutralTicket, (player, _, count) => addEntries(player, count));
addToDeveloped((player) => player.game.st.GetItemData(TICKET) && giveItems(player, [[TICKET, 20]]));

second.on((world) => {
  // The hunters act before the yards pass. Yard.pass() starts by announcing changes among the
  // teams, so players hear of whatever the hunters changed within the same second.
  const { yards, hunters } = groundsOf(world);
  const all = [...yards.values()];
  hunters.act(all, new Set(all.flatMap((yard) => yard.playerTeams)));
  for (const yard of all) {
    // Only the second in which a boss revives goes further, and only followers who are online are
    // told.
    if (!yard.pass().hasRevived) continue;
    const { id } = yard.row;
    const followers = world.online.filter((player) => followedBy(player).has(id));
    pushTo(followers, NeutralBossMsg.SC_NEUTRAL_BOSS_REBIRTH, { fuben_id: id, fuben_type: COPY_TYPE });
  }
});

// ── Lost connections ──

logout.on((player) => leaveAll(player));

// A stake exists only while its boss lives, because the death clears all stakes and a dead boss
// cannot be challenged. A missing stake therefore means that there is no fight to return to, and
// the visit is dropped silently. A player who has a stake but comes back too late is told that
// returning is free.
login.on((player) => {
  const visit = visitOf(player);
  const yard = groundsOf(player.world).yards.get(visit.copyId ?? 0);
  const stake = yard?.stakes.get(player);
  if (!yard || !stake || !isBackInTime(player)) {
    visit.copyId = undefined;
    if (stake) tellEnding(player, '你参加的战力训练还没有结束，可以免费返回战斗。');
    return;
  }
  // A request repeated after a reconnect gets its stored reply without running again, so the player has to be inside
  // already.
  yard.enter(player);
  // The flag is derived from the challenges paid: 1 gives false, 3 gives true.
  player.push(NeutralBossMsg.resumed, { fuben_id: yard.row.id, is_open_vip_challage: stake.times > 1 });
});
