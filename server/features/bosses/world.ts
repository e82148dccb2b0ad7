/** Bosses that all players of a world share. */

import { isBackInTime, tellEnding } from '#server/features/farewells';
import { isFunctionOpen } from '#server/features/functions';
import { guardMaps, placeOf } from '#server/features/scene';
import { entries } from '#server/features/tasks/entries';
import { dailyCount } from '#server/game/dailyCount';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login, logout, second } from '#server/game/moments';
import { type Player, pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';
import { WorldBossMsg } from '#src/proto';
import { dropsMessage } from './drops';
import { BossField, type FieldMode } from './field/BossField';
import type { FieldBossRow } from './field/Lair';
import { secondMessage } from './field/messages';
import { roleInfoOf } from './teams';

const WORLD_BOSSES = 380910;
const COPY_TYPE = 2;

/**
 * Counts today's drops, not entries: it grows in `drops` below, so entering and leaving again
 * costs nothing.
 */
const fatigueOf = dailyCount('bosses.world.fatigue');
/** Copies whose boss the player follows. */
const followedBy = keptState('bosses.world.followed', (_: Player) => new Set<number>());
/** The boss that the player is at, or visited last since entering the camp. */
const visitOf = keptState('bosses.world.visit', (_: Player): { copyId?: number } => ({}));

/**
 * What sets the world bosses apart from other modes of BossField. The field runs the fights and
 * calls `notify`, which turns its events into this mode's messages and keeps the fatigue.
 */
const mode: FieldMode = {
  copyType: COPY_TYPE,
  inspireType: 3,
  rows: ({ game }) => game.tables.cfg_instanceBossWorld.rows.values(),
  hunters: ['荒原之狼', '夜雨', '铁壳罐头', '阿九', '北极星', '拾荒老王', '双枪小满', '沉默的钟'],
  notify: {
    second: (stay) => stay.player.push(WorldBossMsg.WBWarAdProto, secondMessage(stay, roleInfoOf)),
    death: (player, over_num, kill_name) => player.push(WorldBossMsg.WBDeadProto, { over_num, kill_name }),
    putOut: ({ player, lair }) =>
      player.push(WorldBossMsg.movedToSafeZone, { ser_num: tierOf(lair.row), id: lair.row.id }),
    // Without a gift the fatigue stays as it is, but the deed still counts and the client is still
    // told that the boss died.
    drops(player, gift) {
      if (gift) fatigueOf(player).count++;
      did(player, Deed.worldBoss);
      player.push(WorldBossMsg.bossDied, dropsMessage(player, gift));
    },
    pk: (player, { id, nickname }, flag) =>
      player.push(WorldBossMsg.WBSufferPKOrEndProto, { play_id: id, nickname, flag }),
    // Only followers who are online hear of the revival.
    revival(world, { row: { id } }) {
      const followers = world.online.filter((player) => followedBy(player).has(id));
      pushTo(followers, WorldBossMsg.bossRevived, { fuben_id: id, fuben_type: COPY_TYPE });
    },
  },
};

const fieldOf = stateOf((world: World) => new BossField(world, mode));
const fieldFor = ({ world }: Player): BossField => fieldOf(world);

const campOf = (player: Player) => fieldFor(player).safeZone;

/** Tiers count from 1. */
const tierOf = ({ sort }: FieldBossRow): number => Number(sort);

/**
 * A limit that is missing or 0 means no limit. With a limit of 3, a player with 2 drops today gets
 * in and one with 3 does not.
 */
function admit(player: Player): void {
  if (!isFunctionOpen(player, WORLD_BOSSES)) refuse(Code.notOpen);
  const limit = player.game.st.getCopyTiredLimit(COPY_TYPE);
  if (limit && fatigueOf(player).count >= limit) refuse(Code.noTriesLeft);
}

// Held at 0 or above, because `drops` adds to the count without looking at the limit.
entries.set(COPY_TYPE, (player) => ({
  left: Math.max(0, (player.game.st.getCopyTiredLimit(COPY_TYPE) ?? 0) - fatigueOf(player).count),
}));

handle(WorldBossMsg.WorldBossInfo, (player) => ({
  fatigue_value: fatigueOf(player).count,
  boss_msg_list: Array.from(fieldFor(player).lairs.values(), (lair) => ({
    ...lair.state,
    ser_num: tierOf(lair.row),
    focus_falg: followedBy(player).has(lair.row.id) ? 1 : 0,
  })),
}));

handle(WorldBossMsg.WorldBossFocusOn, (player, { id }) => {
  // An unknown id is refused before it can get into the set. Unlike entering, following needs
  // neither the open feature nor fatigue to spare.
  if (!fieldFor(player).lairs.has(id)) refuse(Code.badRequest);
  const followed = followedBy(player);
  if (!followed.delete(id)) followed.add(id);
  return { focus_falg: followed.has(id) ? 1 : 0 };
});

handle(WorldBossMsg.WBInspireInfoProto, (player) => ({ inspire: fieldFor(player).inspirations(player) }));
handle(WorldBossMsg.WBInspireProto, (player) => ({ inspire: fieldFor(player).inspire(player) }));

// The visit is noted last, so a refused entry leaves the earlier one in place.
handle(WorldBossMsg.WdBEntryProto, (player, { id }) => {
  admit(player);
  fieldFor(player).enter(player, id);
  visitOf(player).copyId = id;
});

handle(WorldBossMsg.WBDoPKProto, (player, { pk_play_id }) => fieldFor(player).attack(player, pk_play_id));
// Leaves the boss but keeps the visit, whereas `leave` below also forgets it. A player who exits
// this way and then loses the connection can still be brought back.
handle(WorldBossMsg.WBExitProto, (player, { ser_num }) => {
  fieldFor(player).leave(player);
  return { ser_num };
});
handle(WorldBossMsg.leave, (player) => {
  fieldFor(player).leave(player);
  visitOf(player).copyId = undefined;
});
handle(WorldBossMsg.revive, (player, { relife_type }) => fieldFor(player).revive(player, relife_type));

// Forgets the visit of everybody who stands on a map other than the camp, so a later login does
// not take them back. Players without a place keep theirs. After that the field plays its second.
second.on((world) => {
  for (const player of world.online) {
    const place = placeOf(player);
    if (place && place.map !== campOf(player)) visitOf(player).copyId = undefined;
  }
  fieldOf(world).pass();
});

// ── Lost connections ──

guardMaps((player, map) => {
  // Other maps are none of this guard's business. The camp asks only for the open feature, so a
  // player whose fatigue is used up can still stand in it.
  if (map !== campOf(player)) return;
  if (!isFunctionOpen(player, WORLD_BOSSES)) refuse(Code.notOpen);
  // Whoever enters the camp without having visited a boss gets the first lair, since login resumes
  // only if a copy is noted. An earlier visit is kept.
  visitOf(player).copyId ??= fieldFor(player).lairs.keys().next().value;
});

// The visit is kept on purpose: login needs it to decide whether to resume.
logout.on((player) => fieldFor(player).leave(player));

login.on((player) => {
  const visit = visitOf(player);
  if (!visit.copyId) return;
  // The client is only told which copy to resume; unlike a request to enter, this does not put the
  // player into the field.
  if (isBackInTime(player)) {
    player.push(WorldBossMsg.resumed, { fuben_id: visit.copyId });
    return;
  }
  // Too late to resume, so the visit is dropped before anything else and the next login does not
  // repeat this.
  visit.copyId = undefined;
  // Whoever only stood in the camp misses nothing.
  if (!fieldFor(player).keepsInspires(player)) return;
  tellEnding(player, '新的一天开始了，你已从世界首领营地回到主城。购买过的鼓舞在下次挑战同一首领时仍然有效。');
});
