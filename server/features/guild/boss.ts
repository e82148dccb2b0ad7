/** Bosses that all guilds of a world fight at once. They compete by the damage of their members. */

import { buyInspire } from '#server/features/challenges';
import { mailDrops, openDrops } from '#server/features/drops';
import { isBackInTime, tellEnding } from '#server/features/farewells';
import { isFunctionOpen } from '#server/features/functions';
import { fightingHeroes, positionOf } from '#server/features/heroes/lineUp';
import { giveOrMail } from '#server/features/mails';
import { militaryRank } from '#server/features/military/rank';
import { looksOf } from '#server/features/scene';
import { clothesOf } from '#server/features/wardrobe';
import { dailyState } from '#server/game/dailyCount';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login, second } from '#server/game/moments';
import { type Player, pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import { sumPairs } from '#server/game/sumPairs';
import type { World } from '#server/game/World';
import type { Pair } from '#src/config/rows/Row';
import { type Draft, GuildBossMsg, type Pt_FactionBossRoleInfo } from '#src/proto';
import { BossRound, CHEERS, cheersOf, type Effort, type Fighter, rankMessage } from './BossRound';
import { type Guild, guildOf, guildsOf, membership, onMembership } from './Guild';
import { contribute, pushHall } from './hall';

/** Row of `cfg_functionopen`. */
const GUILD_BOSS = 381708;
/** The kind of a cheer request that buys one, and the kind of payment that it uses. */
const [BUY, DIAMONDS] = [2, 1];
const CONTRIBUTION = 50;
/** Bots that a guild sends. A player's guild gets more of them, but later, so it starts behind and can overtake. */
const BOTS = { mates: 4, rivals: 3 };
const SECONDS_BETWEEN_MATES = 4;
/** Only the oldest bot guilds compete. However many more are founded, a player's guild can then be among the first. */
const MOST_RIVALS = 5;

const roundsOf = stateOf((world: World) =>
  Array.from(world.game.tables.cfg_instanceBossSect.rows.values(), (row) => new BossRound(world, row)),
);
/** Ids of the bosses whose rewards the player has had today. */
const paidToday = dailyState('guild.bossRewards', () => ({ kills: new Set<number>(), lastHits: new Set<number>() }));

/** The boss that the player fights, and how many cheers he has bought for each. After a restart the bosses begin anew. */
const stakeOf = keptState('guild.boss.stake', (_: Player) => ({
  bossId: 0,
  cheers: new Map<number, number>(),
}));

const roundById = ({ world }: Player, id: number): BossRound =>
  roundsOf(world).find(({ row }) => row.id === id) ?? refuse(Code.badRequest);
const roundOf = (player: Player): BossRound | undefined =>
  roundsOf(player.world).find(({ fighters }) => fighters.has(player));

function roleMessage(player: Player): Draft<Pt_FactionBossRoleInfo> {
  const [leader] = fightingHeroes(player);
  const grown = positionOf(player, leader);
  return {
    play_id: player.id,
    nickname: player.nickname,
    guild: guildOf(player)?.id,
    title: looksOf(player).title_id,
    hero_id: leader.classId,
    hero_grade: grown.level,
    military_lv: militaryRank(player),
    hero_image: clothesOf(player, grown),
  };
}

// ── Entering and leaving ──

function enter(round: BossRound, player: Player, guild: Guild): void {
  if (round.fighters.has(player)) return;
  leave(player);
  pushTo(round.players, GuildBossMsg.join, { role_info: [roleMessage(player)] });
  round.enter(player, guild);
  if (player.isBot) return;
  const stake = stakeOf(player);
  stake.bossId = round.row.id;
  const cheers = stake.cheers.get(round.row.id);
  if (cheers) round.efforts.get(guild)?.cheers.set(player, cheers);
}

function leave(player: Player): void {
  if (!player.isBot) stakeOf(player).bossId = 0;
  const round = roundOf(player);
  if (!round) return;
  round.leave(player);
  pushTo(round.players, GuildBossMsg.leave, { player_id: player.id });
}

/** Each guild sends one more of its bots until it has enough there. */
function reinforce(round: BossRound): void {
  const { world, players } = round;
  if (players.every(({ isBot }) => isBot)) return;
  const rivals = guildsOf(world)
    .filter(({ master }) => master.player.isBot)
    .slice(0, MOST_RIVALS);
  for (const guild of guildsOf(world)) {
    const there = players.filter((player) => guildOf(player) === guild);
    const bots = there.filter(({ isBot }) => isBot).length;
    const hasPlayers = there.length > bots;
    const isDue = hasPlayers ? world.game.seconds % SECONDS_BETWEEN_MATES === 0 : rivals.includes(guild);
    if (!isDue || bots >= (hasPlayers ? BOTS.mates : BOTS.rivals)) continue;
    const next = guild.members.find(({ player }) => player.isBot && !roundOf(player));
    if (next) enter(round, next.player, guild);
  }
}

handle(GuildBossMsg.list, ({ world }, { boss_id }) => ({
  list: roundsOf(world).flatMap((round) => (!boss_id || round.row.id === boss_id ? round.message : [])),
}));

handle(GuildBossMsg.join, (player, { id }) => {
  const { guild } = membership(player);
  const round = roundById(player, id);
  if (!isFunctionOpen(player, GUILD_BOSS) || !round.isInWindow) refuse(Code.notOpen);
  if (!round.boss.isAlive) refuse(Code.bossDead);
  enter(round, player, guild);
  // The client shows only the first few, so real players come before bots.
  const others = round.players.filter((other) => other !== player).sort((a, b) => Number(a.isBot) - Number(b.isBot));
  return { role_info: others.map(roleMessage) };
});

handle(GuildBossMsg.leave, (player) => {
  leave(player);
  return { player_id: player.id };
});

onMembership((player) => {
  leave(player);
  // They stay with the guild.
  if (!player.isBot) stakeOf(player).cheers.clear();
});

/** Brings a player back whose fight has ended with the server's last process. */
function enterAgain(player: Player): void {
  const { bossId, cheers } = stakeOf(player);
  const guild = guildOf(player);
  if (!bossId || !guild || roundOf(player)) return;
  const round = roundsOf(player.world).find(({ row }) => row.id === bossId);
  if (round?.isInWindow && round.boss.isAlive && isBackInTime(player)) {
    enter(round, player, guild);
    return;
  }
  leave(player);
  const kept = cheers.has(bossId) ? '购买过的鼓舞在下次挑战同一首领时仍然有效。' : '';
  tellEnding(player, `你参加的兵团首领战已经结束。${kept}`);
}

// A player keeps the place in a fight while offline, but deals no damage.
login.on((player) => {
  enterAgain(player);
  const round = roundOf(player);
  if (!round) return;
  const faction_name = guildOf(player)?.name;
  player.push(GuildBossMsg.resumed, { self: roleMessage(player), boss: round.message, faction_name });
});

handle(GuildBossMsg.cheer, (player, { id, boss_id }) => {
  const { effort } = roundById(player, boss_id).fighters.get(player) ?? refuse(Code.bossDead);
  const bought = { diamond_inspire: effort.cheers.get(player) ?? 0, gold_inspire: 0, times: 1 };
  if (id === BUY) {
    const { limit = 0, award = [] } = player.game.st.getInspireData(CHEERS) ?? {};
    if (cheersOf(effort) >= limit) refuse(Code.noTriesLeft);
    buyInspire(player, CHEERS, bought, DIAMONDS);
    effort.cheers.set(player, bought.diamond_inspire);
    stakeOf(player).cheers.set(boss_id, bought.diamond_inspire);
    giveOrMail(player, { items: award }, '兵团首领鼓舞', '鼓舞的奖励随信寄上。');
  }
  return { boss_id, all_times: cheersOf(effort), times: bought.diamond_inspire };
});

// ── The end ──

const goodsOf = (items: readonly Pair[]) => sumPairs(items).map(([base_id, num]) => ({ base_id, num }));

const TITLE = '兵团首领奖励';

/** Returns the items of the drops. Whoever is away gets them by mail, with a text that tells of the fight's end. */
function give(player: Player, name: string, drops: readonly number[], ending?: string): readonly Pair[] {
  const gift = ending
    ? mailDrops(player, drops, { title: [TITLE], content: [`${ending}奖励随信寄上。`] })
    : openDrops(player, drops, TITLE, `${name}的掉落随信寄上。`);
  return gift.items;
}

/** Pays once a day for each boss, and returns what the player got. */
function reward({ row }: BossRound, player: Player, rank: number, ending?: string) {
  did(player, Deed.guildBoss);
  const { kills } = paidToday(player);
  if (kills.has(row.id)) return {};
  kills.add(row.id);
  const rankDrops = row.rank_award.flatMap(([place, drop]) => (place === rank ? drop : []));
  const items = give(player, row.boss_name ?? '', [...rankDrops, ...row.join_award], ending);
  const { guild } = membership(player);
  contribute(player, CONTRIBUTION);
  guild.funds += row.sect_money;
  pushHall(guild);
  return { self_goods: goodsOf(items), contribution: CONTRIBUTION, faction_gold: row.sect_money };
}

function rewardLastHit({ row }: BossRound, player: Player): readonly Pair[] {
  if (!player.isBot) {
    const { lastHits } = paidToday(player);
    if (lastHits.has(row.id)) return [];
    lastHits.add(row.id);
  }
  return give(player, row.boss_name ?? '', row.kill_award);
}

/** Returns the players who have hurt the boss or paid for cheers, and left it, but not their guild. */
const leaversOf = ({ fighters }: BossRound, { guild, strikers, cheers }: Effort): Player[] =>
  [...new Set([...strikers, ...cheers.keys()])].filter(
    (player) => !player.isBot && !fighters.has(player) && guildOf(player) === guild,
  );

/** Rewards a player by mail who has left or is offline, and tells him how the fight has ended. */
function rewardAway(round: BossRound, player: Player, effort: Effort, { hasLeft }: { hasLeft: boolean }): void {
  const rank = round.ranking.indexOf(effort) + 1;
  const ending = `${round.row.boss_name}在你${hasLeft ? '离开后' : '离线时'}被击败，你的兵团排在第${rank}名。`;
  const { self_goods } = reward(round, player, rank, ending);
  if (self_goods) tellEnding(player, `${ending}奖励请查收邮件。`);
  else if (!hasLeft) tellEnding(player, ending);
}

function settle(round: BossRound, killer: Fighter): void {
  const { ranking } = round;
  const fighters = [...round.fighters.values()];
  for (const effort of ranking) {
    for (const player of leaversOf(round, effort)) rewardAway(round, player, effort, { hasLeft: true });
  }
  for (const { player } of fighters) round.leave(player);
  for (const { cheers } of ranking) for (const player of cheers.keys()) stakeOf(player).cheers.delete(round.row.id);
  const lastHit = {
    faction_name: killer.effort.guild.name,
    role_name: killer.player.nickname,
    killer_goods: goodsOf(rewardLastHit(round, killer.player)),
  };
  for (const { player, effort } of fighters) {
    if (player.isBot) continue;
    stakeOf(player).bossId = 0;
    if (!player.isOnline) {
      rewardAway(round, player, effort, { hasLeft: false });
      continue;
    }
    const rank = ranking.indexOf(effort) + 1;
    player.push(GuildBossMsg.bossDied, { ...lastHit, ...reward(round, player, rank), self: rankMessage(effort), rank });
  }
}

second.on((world) => {
  for (const round of roundsOf(world)) {
    const pushRound = (players: Player[]) => pushTo(players, GuildBossMsg.list, { list: [round.message] });
    if (!round.boss.isAlive) {
      if (!round.tryRevival()) continue;
      const isInvited = (player: Player): boolean =>
        guildOf(player) !== undefined &&
        isFunctionOpen(player, GUILD_BOSS) &&
        !paidToday(player).kills.has(round.row.id);
      pushRound(world.online.filter(isInvited));
    } else if (round.fighters.size > 0) {
      reinforce(round);
      const killer = round.fight();
      pushRound(round.players);
      if (killer) settle(round, killer);
    }
  }
});
