/** Guild missions: timed errands that guild mates can speed up. */
import { randomUUID } from 'node:crypto';
import { remove } from 'es-toolkit';
import { set } from '#engine';
import { amountOf, Currency, pay } from '#server/features/assets';
import { openDrops } from '#server/features/drops';
import { pick } from '#server/features/finds';
import { fightingHeroes } from '#server/features/heroes/lineUp';
import { vipOf } from '#server/features/vip/index';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { nextGameDay } from '#src/config/gameDay';
import { GuildMissionMsg } from '#src/proto';
import { type Guild, guildOf, guildsOf, membership, onMembership } from './Guild';
import { contribute } from './hall';

/** Mission states. `helped` means running, with guild mates asked for help. */
const State = { open: 1, running: 2, done: 5, helped: 6 } as const;
const Action = { accept: 1, abandon: 2, callHelp: 3 } as const;
/**
 * The `falg_id` of a refresh that uses up a free try. Other values pay.
 */
const FREE = 1;
/**
 * Accepted missions count towards this number when a new day's offers are dealt.
 */
const OFFERED = 6;

interface Mission {
  readonly uuid: string;
  /** Row of cfg_sectRewardMission. */
  readonly kind: number;
  /**
   * One of the State values. Time matters just while it is running or helped.
   */
  state: number;
  /** In seconds since 1970. */
  until: number;
  /**
   * A set, so each guild mate counts once. Its size is the number of times the mission was sped
   * up.
   */
  readonly helpers: Set<Player>;
}

/**
 * A player's missions and daily counts. Read them through `today` where they must be current,
 * since errandsOf alone neither starts a new day nor ends missions.
 */
interface Errands {
  missions: Mission[];
  /** End of the day that the counts belong to, in milliseconds. */
  until: number;
  freeRefreshes: number;
  /** Contribution earned by helping others. */
  earned: number;
}

/**
 * An `until` of 0 lies in the past, so the first call of `today` deals the offers.
 */
const errandsOf = keptState(
  'guild.errands',
  (_: Player): Errands => ({ missions: [], until: 0, freeRefreshes: 0, earned: 0 }),
);

const hallRow = (guild: Guild) => guild.world.game.st.getGuildReward(guild.level) ?? refuse(Code.notOpen);
const rowOf = ({ game }: Player, kind: number) => game.st.getGuildMission(kind) ?? refuse(Code.badRequest);

/**
 * `kinds` and `weights` run in parallel: `pick` chooses an index by weight. Draws are independent,
 * so a kind can come up twice. Without kinds the lookup finds nothing and the deal is refused.
 */
function deal({ game }: Player, count: number, kinds: readonly number[] = [], weights: readonly number[] = []) {
  return Array.from({ length: count }, (): Mission => {
    const kind = kinds[pick(weights, game.random())] ?? refuse(Code.notOpen);
    return { uuid: randomUUID(), kind, state: State.open, until: 0, helpers: new Set() };
  });
}

/** A new day replaces the offers. Accepted missions stay. */
function today(player: Player, guild: Guild): Errands {
  const errands = errandsOf(player);
  const now = player.game.now();
  if (now >= errands.until) {
    // The row and the new offers are obtained before anything is written, so a refusal leaves the
    // old day in place.
    const { auto_mission, auto_mission_rate, free_refresh = 0 } = hallRow(guild);
    // Includes finished missions whose reward is unclaimed. With 2 accepted missions, 6 - 2 = 4
    // new offers are dealt.
    const accepted = errands.missions.filter(({ state }) => state !== State.open);
    const offers = deal(player, OFFERED - accepted.length, auto_mission, auto_mission_rate);
    set(errands, { until: nextGameDay(now), freeRefreshes: free_refresh, earned: 0 });
    errands.missions = [...accepted, ...offers];
  }
  // Catches missions that ran out since the last tick, so callers see current states.
  endMissions(guild);
  return errands;
}

const isUnderWay = ({ state }: Mission): boolean => state === State.running || state === State.helped;
/**
 * The end is inclusive: a mission with `until` equal to the current second is over.
 */
const isOver = ({ game }: Player, mission: Mission): boolean => isUnderWay(mission) && mission.until <= game.seconds;
const secondsLeft = ({ game }: Player, mission: Mission): number =>
  isUnderWay(mission) ? Math.max(0, mission.until - game.seconds) : 0;

/**
 * Sends the time left, not the moment of the end. Open and finished missions have 0.
 */
const missionMessage = (player: Player, mission: Mission) => ({
  task_id: mission.kind,
  uuid: mission.uuid,
  task_state: mission.state,
  end_time: secondsLeft(player, mission),
  accelerate_times: mission.helpers.size,
});

const missionList = (player: Player, guild: Guild) =>
  today(player, guild).missions.map((mission) => missionMessage(player, mission));

/**
 * Finds only the player's own missions. A mission whose time is up is already marked done when it
 * is returned.
 */
const missionOf = (player: Player, guild: Guild, uuid: string): Mission =>
  today(player, guild).missions.find((mission) => mission.uuid === uuid) ?? refuse(Code.badRequest);

// ── The player's missions ──

handle(GuildMissionMsg.list, (player) => {
  const { guild } = membership(player);
  return {
    task_list: missionList(player, guild),
    hall_lv: guild.level,
    my_contribute: amountOf(player, Currency.contribution),
    remain_free_times: today(player, guild).freeRefreshes,
  };
});

handle(GuildMissionMsg.refresh, (player, { falg_id }) => {
  const { guild } = membership(player);
  const errands = today(player, guild);
  // Only open offers are exchanged. Accepted missions keep their state and helpers.
  const open = errands.missions.filter(({ state }) => state === State.open);
  if (open.length === 0) refuse(Code.noMissionLeft);
  const row = hallRow(guild);
  const isFree = falg_id === FREE;
  if (isFree && errands.freeRefreshes <= 0) refuse(Code.noFreeRefresh);
  // A paid refresh costs the row's price once per open offer: a price of 50 with 4 open offers
  // comes to 200.
  if (isFree) errands.freeRefreshes--;
  else
    pay(
      player,
      (row.gold_cost ?? []).map(([currency, amount]) => [currency, amount * open.length]),
    );
  const offers = isFree
    ? deal(player, open.length, row.free_mission_id, row.free_mission_rate)
    : deal(player, open.length, row.gold_mission_id, row.gold_mission_rate);
  errands.missions = [...errands.missions.filter((mission) => !open.includes(mission)), ...offers];
  return { task_list: missionList(player, guild) };
});

/**
 * Finished missions count against `reward_num` until they are claimed. With a `reward_num` of 1,
 * the reward must be claimed before another mission can start.
 */
function accept(player: Player, guild: Guild, mission: Mission): void {
  const accepted = today(player, guild).missions.filter(({ state }) => state !== State.open);
  if (mission.state !== State.open) refuse(Code.badRequest);
  if (accepted.length >= hallRow(guild).reward_num) refuse(Code.missionsFull);
  mission.state = State.running;
  mission.until = player.game.seconds + rowOf(player, mission.kind).time;
}

function abandon(_: Player, guild: Guild, mission: Mission): void {
  if (!isUnderWay(mission)) refuse(Code.badRequest);
  // Read before the state is overwritten, since guild mates need a new list only if the mission
  // was on it.
  const hadCalled = mission.state === State.helped;
  // Puts the mission back on offer with the same kind and uuid. The old `until` does no harm,
  // because it is ignored while open and set again on accepting.
  mission.state = State.open;
  mission.helpers.clear();
  if (hadCalled) pushCalls(guild);
}

/**
 * A second call is refused, because the state is then `helped` and no longer `running`.
 */
function callHelp(_: Player, guild: Guild, mission: Mission): void {
  if (mission.state !== State.running) refuse(Code.badRequest);
  mission.state = State.helped;
  pushCalls(guild);
}

const actions: Readonly<Record<number, typeof accept>> = {
  [Action.accept]: accept,
  [Action.abandon]: abandon,
  [Action.callHelp]: callHelp,
};

handle(GuildMissionMsg.takeOrAbandon, (player, { falg_id, uuid }) => {
  const { guild } = membership(player);
  const mission = missionOf(player, guild, uuid);
  // An unknown action has no entry and is refused.
  (actions[falg_id] ?? refuse(Code.badRequest))(player, guild, mission);
  // Here `falg_id` is the mission's new state, not the action that was requested.
  return { falg_id: mission.state, task_id: mission.kind, uuid, end_time: secondsLeft(player, mission) };
});

handle(GuildMissionMsg.claimReward, (player, { uuid }) => {
  const { guild } = membership(player);
  const mission = missionOf(player, guild, uuid);
  if (mission.state !== State.done) refuse(Code.taskNotDone);
  // Removed in place before the drops are opened, so the same mission can't be claimed again. Its
  // place stays empty until the next day's deal.
  remove(errandsOf(player).missions, (other) => other === mission);
  const { name, award_drop_id = [] } = rowOf(player, mission.kind);
  // Opens just the first drop id. A row without any opens nothing.
  openDrops(player, award_drop_id.slice(0, 1), '兵团任务奖励', `“${name}”的奖励随信寄上。`);
  return { task_list: missionList(player, guild), my_contribute: amountOf(player, Currency.contribution) };
});

/** Ends the missions whose time is up, and notifies their owners and those who could have sped them up. */
function endMissions(guild: Guild): void {
  // The states change before pushCalls runs. That push comes back here through callsMessage and
  // `today`, and the recursion ends because these missions are no longer under way.
  let hadCalled = false;
  for (const { player } of guild.members) {
    for (const mission of errandsOf(player).missions.filter((one) => isOver(player, one))) {
      hadCalled ||= mission.state === State.helped;
      mission.state = State.done;
      const { kind: task_id, uuid } = mission;
      player.push(GuildMissionMsg.takeOrAbandon, { falg_id: State.done, task_id, uuid, end_time: 0 });
    }
  }
  if (hadCalled) pushCalls(guild);
}

second.on((world) => {
  // Guilds with nobody online are skipped; their missions are ended by the next call of `today`.
  for (const guild of guildsOf(world)) if (guild.online.length > 0) endMissions(guild);
});

// ── Guild mates' missions ──

interface Call {
  readonly owner: Player;
  readonly mission: Mission;
}

/** Returns how often a mission can be sped up, which depends on its owner's VIP level. */
function mostHelpers(owner: Player, { kind }: Mission): number {
  // Entries are pairs of VIP level and limit, and must ascend by level because the last match
  // wins. With [[0, 2], [5, 3]], level 4 allows 2 helpers and level 5 allows 3. Without a match
  // the limit is 0.
  const grade = vipOf(owner);
  return rowOf(owner, kind).frequency?.findLast(([vip]) => vip <= grade)?.[1] ?? 0;
}

/** Missions that the player can speed up. */
const callsFor = (player: Player, guild: Guild): Call[] =>
  guild.members
    .filter(({ player: owner }) => owner !== player)
    .flatMap(({ player: owner }) => errandsOf(owner).missions.map((mission) => ({ owner, mission })))
    .filter(({ owner, mission }) => mission.state === State.helped && !isOver(owner, mission))
    .filter(({ owner, mission }) => !mission.helpers.has(player) && mission.helpers.size < mostHelpers(owner, mission));

const callList = (player: Player, guild: Guild) =>
  callsFor(player, guild).map(({ owner, mission }) => ({
    task_id: mission.kind,
    uuid: mission.uuid,
    accelerate_times: mission.helpers.size,
    accelerate_state: 0,
    hreo_id: fightingHeroes(owner)[0]?.classId ?? owner.headIcon,
    send_id: owner.id,
  }));

/**
 * Built per member: the calls leave out the viewer's own missions, and `earned` is the viewer's
 * count for the day.
 */
const callsMessage = (player: Player, guild: Guild) => ({
  accelerate_list: callList(player, guild),
  hall_lv: guild.level,
  reward_contribute: today(player, guild).earned,
});

/** Sends each member the missions that can be sped up, after one has appeared or gone. */
function pushCalls(guild: Guild): void {
  for (const player of guild.online) {
    player.push(GuildMissionMsg.matesMissions, callsMessage(player, guild));
  }
}

/** Members bring their calls for help along, and take them away when they leave. */
onMembership((player, left) => {
  // `left` is the guild that was left; on joining, the current guild is used. The missions stay
  // with the player either way.
  const guild = left ?? guildOf(player);
  const hasCalled = errandsOf(player).missions.some(({ state }) => state === State.helped);
  if (guild && hasCalled) pushCalls(guild);
});

/** Speeds up a mission. The helper's reward has a daily limit. */
function help(player: Player, guild: Guild, { owner, mission }: Call): void {
  // Recording the helper first keeps callsFor from offering this mission to the same player again.
  mission.helpers.add(player);
  // Must precede `today`, which then ends a mission whose time has run out. With 600 seconds and a
  // reduction of 500, one helper leaves 100 and a second finishes it at once.
  mission.until -= rowOf(owner, mission.kind).reduce_time ?? 0;
  const errands = today(player, guild);
  const { contribution_award: [[, award = 0] = []] = [], contribution_up_limit: [[, most = 0] = []] = [] } =
    hallRow(guild);
  // Cuts the award at the daily limit: with an award of 10 and a limit of 15, three helps earn 10,
  // 5 and 0. The lower bound covers a limit below what was already earned.
  const earned = Math.max(0, Math.min(award, most - errands.earned));
  errands.earned += earned;
  contribute(player, earned);
  owner.push(GuildMissionMsg.refresh, { task_list: [missionMessage(owner, mission)] });
  // At the limit the mission drops off everybody's list, so all need a new one.
  if (mission.helpers.size >= mostHelpers(owner, mission)) pushCalls(guild);
}

/** Lets a bot speed up every mission that it can. */
export function helpAll(player: Player): void {
  const guild = guildOf(player);
  if (guild) for (const call of callsFor(player, guild)) help(player, guild, call);
}

/** Lets a bot start a mission and ask its guild mates for help. */
export function setOut(player: Player): void {
  const guild = guildOf(player);
  if (!guild) return;
  const { missions } = today(player, guild);
  // Clears finished missions without opening their drops, which also frees the place that `accept`
  // counts.
  remove(missions, ({ state }) => state === State.done);
  const next = missions.find(({ state }) => state === State.open);
  // Keeps a bot to one mission at a time. Without an open offer it waits for the next deal.
  if (!next || missions.some(isUnderWay)) return;
  accept(player, guild, next);
  callHelp(player, guild, next);
}

handle(GuildMissionMsg.matesMissions, (player) => callsMessage(player, membership(player).guild));

handle(GuildMissionMsg.speedUp, (player, { uuid }) => {
  const { guild } = membership(player);
  // Searching callsFor applies all its conditions: one's own mission, one already helped and one
  // at its limit are refused alike.
  const call = callsFor(player, guild).find(({ mission }) => mission.uuid === uuid) ?? refuse(Code.notSpedUp);
  help(player, guild, call);
  return { task_id: call.mission.kind, uuid, my_contribute: today(player, guild).earned };
});

handle(GuildMissionMsg.speedUpAll, (player) => {
  const { guild } = membership(player);
  const calls = callsFor(player, guild);
  if (calls.length === 0) refuse(Code.notSpedUp);
  for (const call of calls) help(player, guild, call);
  // The list is computed again after helping. `my_contribute` is what helping earned today, not
  // the currency balance that claimReward sends.
  return { accelerate_list: callList(player, guild), my_contribute: today(player, guild).earned };
});
