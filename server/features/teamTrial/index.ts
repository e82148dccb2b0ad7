/** The team trial: layers of passes against the clock, alone or as a team. */
import { isBackInTime } from '#server/features/farewells';
import { isFunctionOpen } from '#server/features/functions';
import { guardMaps, splitMaps } from '#server/features/scene';
import { addTeamCopy } from '#server/features/teams/index';
import { handle, listen } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { login, logout, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';
import { allowsAutoManage, TRIAL_ENTER_TYPE } from '#src/config/teamTrial';
import { TrialMsg } from '#src/proto';
import { MonsterPass } from './Pass';
import { type Layer, Run } from './Run';
import {
  bestTimeOf,
  COPY,
  challenges,
  dismiss,
  expire,
  graduate,
  refundLostRun,
  seat,
  seatOf,
  seatsIn,
  turnBack,
} from './seats';

/** Row of cfg_functionopen. */
const FUNCTION = 381803;
/** Seconds after a ready check within which a member can follow the team. */
const CALL_LASTS = 30;

/**
 * Kept state, so the choice outlasts a restart. It is only a wish: entering still caps the number
 * by what the player may take at once and has left.
 */
const multipleOf = keptState('teamTrial.multiple', (_: Player) => ({ isOn: false }));
/** The run to which a passed ready check has called the player. */
const callsIn = stateOf((_: World) => new Map<Player, { readonly run: Run; readonly until: number }>());

const layersOf = ({ game }: World): Layer[] => [...game.tables.cfg_instanceBossTrials.rows.values()];
/**
 * A trial begins with the first row in table order; graduate then moves on by layer id + 1. An
 * empty table refuses the request instead of yielding undefined.
 */
const firstLayer = (world: World): Layer => layersOf(world)[0] ?? refuse(Code.notOpen);

/**
 * Returns the run only while the call lasts. A call made in second 100 holds through second 130
 * and gives undefined from 131 on.
 */
function calledRun(player: Player): Run | undefined {
  const call = callsIn(player.world).get(player);
  return call && call.until >= player.game.seconds ? call.run : undefined;
}

function requireOpen(player: Player): void {
  if (!isFunctionOpen(player, FUNCTION)) refuse(Code.notOpen);
}

// ── Challenges ──

const countsOf = (player: Player) => ({ ...challenges.counts(player), ...challenges.purchases(player) });

handle(TrialMsg.REQ_TRIAL_COUNT, (player) => ({
  ...countsOf(player),
  is_open_vip_challage: multipleOf(player).isOn && challenges.mostAtOnce(player) > 1,
}));

handle(TrialMsg.REQ_BUY_CHALLENGE_COUNT, (player) => {
  requireOpen(player);
  challenges.buy(player);
  return countsOf(player);
});

handle(TrialMsg.setMultiple, (player, { is_open_vip_challage }) => {
  // Turning the option off is always allowed; turning it on needs a limit of at least two
  // challenges at once.
  if (is_open_vip_challage && challenges.mostAtOnce(player) < 2) refuse(Code.notOpen);
  multipleOf(player).isOn = is_open_vip_challage;
});

// ── Entering and leaving ──

addTeamCopy(COPY, {
  opensWith: FUNCTION,
  // Called just for its refusal when there is no layer; void drops the result.
  admit: ({ world }) => void firstLayer(world),
  enter({ world, members }) {
    const bots = members.filter(({ isBot }) => isBot);
    // All called members share this one object, so whoever follows lands in the same run, with the
    // same bots and clock. Bots get no call, because the run itself leads them.
    const call = { run: new Run(world, firstLayer(world), bots), until: world.game.seconds + CALL_LASTS };
    for (const member of members) if (!member.isBot) callsIn(world).set(member, call);
  },
  // A member who was called but has not entered yet counts as inside. Otherwise a new ready check
  // could start between the end of the last one and the first entry.
  isInside: ({ members }) => members.some((member) => seatOf(member) ?? calledRun(member)),
});

/** A member of a team who has no challenge left enters as a helper. */
handle(TrialMsg.REQ_ENTER_TRIAL, (player, { enter_type }) => {
  const { world } = player;
  requireOpen(player);
  if (seatOf(player)) refuse(Code.inTrial);
  const isAlone = enter_type !== TRIAL_ENTER_TYPE.TEAM;
  // With the option on, a limit of 3 at once and 2 challenges left, this gives min(3, 2) = 2, and
  // the rewards are doubled. With none left it gives 0, which refuses a lone player but makes a
  // team member a helper.
  const times = Math.min(multipleOf(player).isOn ? challenges.mostAtOnce(player) : 1, challenges.left(player));
  if (isAlone && times === 0) refuse(Code.noTriesLeft);
  const run = isAlone ? new Run(world, firstLayer(world)) : (calledRun(player) ?? refuse(Code.expired));
  // Any entry uses up the call, even a lone one, so a player who leaves the trial cannot return to
  // the run through it.
  callsIn(world).delete(player);
  challenges.take(player, times);
  // Also records the stake that refundLostRun returns after a restart. The last argument marks the
  // seat as fresh, so leaving before the first start gives the challenges back.
  seat(player, run, times, true);
  return { layer_id: run.layer.id };
});

const isHall = ({ world }: Player, map: number): boolean =>
  layersOf(world).some(({ map_safety_id }) => map_safety_id === map);

guardMaps((player, map) => {
  if (isHall(player, map) && !seatOf(player)) refuse(Code.notOpen);
});
// Splits a hall by run, so that only players of one run meet there. Run brings its bots in under
// the same id.
splitMaps((player, map) => (isHall(player, map) ? seatOf(player)?.run.id : undefined));

/** Its reply has no result, so it cannot be refused. */
handle(TrialMsg.REQ_START_COPY, (player) => {
  const own = seatOf(player);
  if (!own) return { msgs: [], use_time: 0 };
  own.isListening = true;
  // From here on, leaving pays the layer's reward through dismiss instead of returning the
  // challenges.
  own.isFresh = false;
  // Only lifts a negative clock to 0, so a teammate who starts later does not reset the time.
  own.run.start();
  return own.run.progress;
});

handle(TrialMsg.REQ_EXIT_TRIAL, (player) => {
  const own = seatOf(player) ?? refuse(Code.expired);
  if (!own.isFresh) return { drop_item: dismiss(player, own) };
  turnBack(player, own);
  return { drop_item: [] };
});

// ── Passes ──

handle(TrialMsg.REQ_START_FIGHT, (player, { pass_id }) => {
  const run = seatOf(player)?.run;
  if (!run?.hasStarted || run.isOver) return refuse(Code.expired);
  const pass = run.passes.find(({ row }) => row.id === pass_id) ?? refuse(Code.badRequest);
  if (pass.isCleared) refuse(Code.passCleared);
  // Keeps a player in one pass at a time. It comes after the refusals, so a refused request leaves
  // the current fight as it was.
  run.leaveFight(player);
  return { bs: pass.enter(player) };
});

listen(TrialMsg.NOTIFY_KILL_MONSTER, (player, { pass_id, mid }) => {
  const pass = seatOf(player)?.run.passes.find(({ row }) => row.id === pass_id);
  if (pass instanceof MonsterPass) pass.reportKills(player, mid.length);
});

handle(TrialMsg.REQ_EXIT_FIGHT, (player) => seatOf(player)?.run.leaveFight(player));

// ── Auto-manage ──

/** The client lists them in reverse. */
handle(TrialMsg.REQ_ALL_LAYER_USE_TIME, (player) => ({
  use_times: layersOf(player.world)
    .map((layer) => ({ id: layer.id, use_time: bestTimeOf(player, layer) }))
    .reverse(),
}));

handle(TrialMsg.REQ_OPEN_AUTO_MANAGE, (player, { layer_id }) => {
  const layer = player.game.tables.cfg_instanceBossTrials.row(layer_id) ?? refuse(Code.badRequest);
  if (!allowsAutoManage(layer, bestTimeOf(player, layer))) refuse(Code.notOpen);
});

// ── Time and lost connections ──

second.on((world) => {
  // A copy, because graduate deletes seats and adds new ones. Iterating the live map would visit a
  // player again in his next layer within the same second.
  const seats = [...seatsIn(world)];
  const present = seats.filter(([player]) => player.isOnline);
  // The set makes a run shared by several members advance once per second, not once per member.
  for (const run of new Set(present.map(([, own]) => own.run))) run.passSecond();
  for (const [player, own] of seats) {
    if (own.isListening) player.push(TrialMsg.REQ_START_COPY, own.run.progress);
    // A client that is still loading gets the result once it has started the layer.
    const isLoading = !own.isListening && player.isOnline && own.run.isCleared;
    // A run that ended by time is settled even while a client is loading; only a cleared one
    // waits. Offline members are settled too and get their rewards by mail.
    if (own.run.isOver && !isLoading) graduate(player, own);
  }
});

// The seat stays, so the player can come back to it. Without isListening, a layer that ends
// meanwhile is paid by mail.
logout.on((player) => {
  const own = seatOf(player);
  if (!own) return;
  own.isListening = false;
  own.run.leaveFight(player);
});

login.on((player) => {
  refundLostRun(player);
  const own = seatOf(player);
  if (own?.run.isOver) graduate(player, own);
  // Read again, since graduate removes the old seat and may have put the player into the next
  // layer.
  const seat = seatOf(player);
  if (!seat) return;
  if (isBackInTime(player)) player.push(TrialMsg.ON_RECONECT, { layer_id: seat.run.layer.id });
  else expire(player, seat);
});
