/** Leaves every fight that costs something, and checks that a player who comes back has lost nothing. */
import { readFileSync } from 'node:fs';
import { range } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { type BossTeam, SharedBoss } from '#server/features/bosses/SharedBoss';
import { develop } from '#server/features/gm/developed';
import { entries } from '#server/features/tasks/entries';
import { finishTasksThrough, heldTask } from '#server/features/tasks/mainLine';
import { readContent } from '#server/game/content';
import { Game } from '#server/game/Game';
import { second } from '#server/game/moments';
import { restore, snapshot } from '#server/saves/snapshot';
import { Deed } from '#src/config/deeds';
import { nextGameDay } from '#src/config/gameDay';
import { ArenaMsg, GroupArenaMsg, LoginMsg, MailMsg, RatingMsg, type Replies, StageMsg, TaskMsg } from '#src/proto';
import { filesBelow } from '#tools/content/output';
import { type FightMode, fightModes } from './fightModes';
import { clearCave, climbLair } from './moves/copies';
import { SimulatedPlayer } from './SimulatedPlayer';
import { belongingsOf, runningLines } from './Witness';

const pack = readContent('public');
const MINUTE = 60;
const DAY = 86_400_000;
/** A Tuesday. The barrier, which is closed on Monday morning, comes first. */
const START = new Date(2026, 0, 6, 9).getTime();
/** The world goes on without the player, in this many steps. */
const STEPS = 60;

/** In seconds. The last absence begins two minutes before the new day. */
const absences = {
  '3 seconds': 3,
  '4 minutes': 4 * MINUTE,
  '11 minutes': 11 * MINUTE,
  '60 minutes': 60 * MINUTE,
  'a day': 24 * 60 * MINUTE,
};
const OVER_DAWN = 'over 05:00';

const RELEASE = 'a new release begins meanwhile';
const ways = ['the page is kept', 'the page is loaded anew', 'another device is used meanwhile', RELEASE] as const;

/** What tells the player how a fight has ended. */
const words: readonly (keyof Replies)[] = [LoginMsg.fightEnded, GroupArenaMsg.endedOffline];
const GIVEN_BACK = '返还';

/**
 * Any logged message throws, with the last logged value as its cause, so an error that would only
 * be reported elsewhere fails the test here. Random numbers and the time source are constant,
 * which keeps runs alike.
 */
const startGame = (random = () => 0.3): Game => {
  const log = (...text: unknown[]): never => {
    throw new Error(text.join(' '), { cause: text.at(-1) });
  };
  return new Game({ ...pack, log, now: () => START, random });
};

const startPlayer = (random?: () => number): SimulatedPlayer => new SimulatedPlayer(startGame(random), 1);

/** Restarts the server while the player is online. */
function restart(me: SimulatedPlayer): void {
  const game = startGame();
  restore(game, snapshot(me.game));
  // The account is read from the old player before the assignment replaces it. Callers keep the
  // same `me`, which now acts in the restored game.
  Object.assign(me, { game, player: game.worlds.get(1)!.playerOfAccount(me.player.account!) });
}

/** Returns how many of its tries, items and currencies the player has. */
function wealthOf({ player }: SimulatedPlayer): ReadonlyMap<unknown, number> {
  const tries = Array.from(entries, ([copy, entriesOf]) => [`tries of ${copy}`, entriesOf(player).left] as const);
  return new Map<unknown, number>([...belongingsOf(player), ...tries]);
}

/**
 * Compares only the kinds in `before`: 5 before and 3 after gives "2 of" that kind, while gains
 * and new kinds are ignored. With the arguments swapped, it tells what was gained.
 */
const missing = (before: ReadonlyMap<unknown, number>, after: ReadonlyMap<unknown, number>): string[] =>
  [...before].flatMap(([kind, count]) => {
    const left = after.get(kind) ?? 0;
    return left < count ? [`${count - left} of ${kind}`] : [];
  });

/**
 * The event `second` happens once a step, whatever the duration: 4 minutes are 60 steps of 4
 * seconds, and 3 seconds are 60 steps of 50 milliseconds.
 */
function letPass(me: SimulatedPlayer, duration: number): void {
  for (const _ of range(STEPS)) {
    me.game.moveClock((1000 * duration) / STEPS);
    second.happen(me.player.world);
  }
}

function takeMails(me: SimulatedPlayer): void {
  for (const { id: mail_id } of me.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {})?.mail_list ?? [])
    me.ask(MailMsg.CS_GET_EMAIL_EXTRA_GOODS, { mail_id });
}

/** Leaves each mode in the same way, and returns what was wrong. */
function leaveEveryMode(away: string, way: (typeof ways)[number]): string[] {
  // One player goes through all modes in turn, so each mode starts from what the earlier ones left
  // behind.
  const me = startPlayer();
  develop(me.player);
  const faults: string[] = [];
  for (const [name, mode] of Object.entries(fightModes)) {
    const endings = [...words, ...(mode.ended ? [mode.ended] : [])];
    // For the first mode, the next dawn after Tuesday 09:00 is Wednesday 05:00, so the fight
    // begins on Thursday at 09:00, or at 04:58 if the absence has to span the new day.
    const dawn = nextGameDay(me.game.now());
    // By then, tries that were given back are no longer kept.
    const begin = dawn + DAY + (away === OVER_DAWN ? -2 * MINUTE : 4 * 60 * MINUTE) * 1000;
    me.stayAway((begin - me.game.now()) / 1000);
    me.comeBack('first');
    // Taken before the fight is paid for, while `poor` is taken after. A refund is measured
    // against the first, a fight that goes on against the second.
    const rich = wealthOf(me);
    if (!mode.begin(me)) {
      faults.push(`${name} does not begin`);
      continue;
    }
    const poor = wealthOf(me);
    // OVER_DAWN is no key of `absences`, so it falls back to 4 minutes, which lasts from 04:58 to
    // 05:02.
    const duration = absences[away as keyof typeof absences] ?? 4 * MINUTE;
    // Takes out pushes that came before the absence. Otherwise an old one would later pass for
    // news about this fight.
    for (const id of [...endings, ...(mode.resumed ?? [])]) me.takePush(id);
    if (way === RELEASE) restart(me);
    else me.hangUp();
    if (way === 'another device is used meanwhile') {
      me.comeBack('second');
      letPass(me, duration);
      me.hangUp();
    } else letPass(me, duration);
    me.comeBack(way === 'the page is loaded anew' || way === RELEASE ? 'third' : 'first');
    const told = endings.map((id) => me.takePush(id)).find(Boolean);
    const isPlaying = way === 'the page is kept' && !mode.isLive;
    // If the page is kept, a mode that is not live counts as running without any message.
    // Otherwise one of its `resumed` pushes must have come. A mode without such a list needs an
    // ending push instead, and must still go on afterwards.
    const isBack = isPlaying || (mode.resumed?.some((id) => me.takePush(id)) ?? told);
    if (told && mode.resumed) {
      takeMails(me);
      // Only a message that speaks of a refund is held to it. The mails were emptied just before,
      // so goods returned by mail count too.
      const isGivenBack = 'text' in told && told.text.includes(GIVEN_BACK);
      const lost = isGivenBack ? missing(rich, wealthOf(me)) : [];
      if (lost.length > 0) faults.push(`${name} gives back too little: ${lost}`);
    } else if (!isBack) {
      faults.push(`${name} ends without a word`);
    } else {
      if (!mode.goOn(me)) faults.push(`${name} does not go on`);
      // Going on must be free: anything below the wealth held right after the start was charged a
      // second time.
      const paid = missing(poor, wealthOf(me));
      if (paid.length > 0) faults.push(`${name} costs once more: ${paid}`);
    }
    mode.leave?.(me);
  }
  return faults;
}

// Four ways times six absences make 24 cases, each with a new game.
test.each(ways.flatMap((way) => [...Object.keys(absences), OVER_DAWN].map((away) => [away, way] as const)))(
  'a player who is away for %s loses no fight and hears of its end, if %s',
  (away, way) => {
    expect(leaveEveryMode(away, way)).toEqual([]);
  },
);

// ── Leaving and falling ──

/** What ends a fight against a shared boss while the player and the boss go on. */
const exits: Readonly<Record<string, (me: SimulatedPlayer, mode: FightMode, team: BossTeam) => void>> = {
  'leaves the fight': (me, mode) => void mode.leave?.(me),
  // Leaves at most 1 health instead of 0, so that the fight itself brings the hero down. Heroes
  // who are already at 0 stay there.
  falls(_, __, { heroes }) {
    for (const hero of heroes) hero.hp = Math.min(hero.hp, 1);
  },
};

test.each(Object.entries(exits))(
  'a player who %s still has what he has paid for, or is paid once the boss dies',
  (_, exit) => {
    const me = startPlayer();
    develop(me.player);
    const teams: BossTeam[] = [];
    const { enter } = SharedBoss.prototype;
    // Notes the player's own team, which `falls` needs, and then enters as usual. It is a plain
    // function because an arrow function would not receive the boss as `this`.
    const spy = vi.spyOn(SharedBoss.prototype, 'enter').mockImplementation(function (this: SharedBoss, team) {
      if (team.id === me.player.id) teams.push(team);
      enter.call(this, team);
    });
    const faults = Object.entries(fightModes).flatMap(([name, mode]) => {
      // Emptied in place, since the spy keeps adding to this same array.
      teams.splice(0);
      me.stayAway(DAY / 1000);
      takeMails(me);
      const hears = () => [...words, mode.ended!].filter((id) => me.takePush(id)).length > 0;
      // Discards messages left over from the mode before.
      hears();
      mode.begin(me);
      const [team] = teams;
      // Modes that never enter a shared boss have no team here and are skipped.
      if (!team) return [];
      // Meanwhile bots join in, who fight on without the player.
      me.wait(3);
      if (hears()) return `${name} is over too soon`;
      const poor = wealthOf(me);
      exit(me, mode, team);
      takeMails(me);
      // The swapped arguments make this a search for gains since the fight was paid for.
      const isPaidAtOnce = missing(wealthOf(me), poor).length > 0;
      letPass(me, MINUTE);
      // Payment, a message or a fight that can go on is enough. Only if all three fail does the
      // player wait another 15 minutes for the end to be announced.
      if (isPaidAtOnce || hears() || mode.goOn(me)) return [];
      letPass(me, 15 * MINUTE);
      return hears() ? [] : `${name} ends without a word`;
    });
    spy.mockRestore();
    expect(faults).toEqual([]);
  },
);

// ── New modes ──

/** Fights that cost nothing, so that a player who was cut off simply begins them again. */
const free: readonly ((me: SimulatedPlayer) => unknown)[] = [
  function fightForTaskAndStage(me) {
    const tasks = me.rows('cfg_mission');
    const battle = tasks.findIndex(({ target1_type }) => target1_type === Deed.battle);
    // Finishes everything up to the task before the first battle task, so that the battle task is
    // the one held next.
    finishTasksThrough(me.player, tasks[battle - 1]!.mis_id);
    const [[, mis_instance_id] = []] = heldTask(me.player)?.target1_type_parameter ?? [];
    me.ask(TaskMsg.fight, { mis_instance_id });
    me.ask(StageMsg.StartBattleProto, { map_pos_index: 0 });
  },
  (me) => develop(me.player),
  climbLair,
  clearCave,
  function fightFriend(me) {
    const [{ role_id } = { role_id: 0 }] = me.ask(RatingMsg.list, {})?.rank_list ?? [];
    return me.ask(ArenaMsg.fightFriend, { friend_id: role_id });
  },
];

/**
 * The lookbehind rejects longer names and calls on other objects: `fight(` and `this.boss.enter(`
 * match, but `this.fight(` does not.
 */
const STARTS = /(?<![.\w])(fight|fightWithWounds|duel|(this\.|lair\.)?boss\.enter)\(/;
/** Bots fight too, and have nothing to lose. */
const BOTS = 'bosses/field/Hunters.ts';
const startingLines = filesBelow('server/features')
  .filter((file) => !file.endsWith('.test.ts') && file !== BOTS)
  .flatMap((file) =>
    readFileSync(`server/features/${file}`, 'utf8')
      .split('\n')
      .flatMap((line, index) =>
        STARTS.test(line) && !/^\s*(export |import |function |\/?\*|fight\(\))/.test(line)
          ? [`features/${file}:${index + 1}`]
          : [],
      ),
  );

test('every mode that costs something is among those that are left', () => {
  const reached = new Set<string>();
  // Called whenever a random number is drawn or a boss is entered, so a line that starts a fight
  // counts as reached if it is running at such a moment.
  const note = (): void => {
    for (const line of runningLines()) reached.add(line);
  };
  const { enter } = SharedBoss.prototype;
  vi.spyOn(SharedBoss.prototype, 'enter').mockImplementation(function (this: SharedBoss, team) {
    note();
    enter.call(this, team);
  });
  const me = startPlayer(() => {
    note();
    return 0.3;
  });
  // Order matters: the task fight needs a newcomer, and `develop` then raises the same player for
  // the moves and modes that follow.
  for (const move of free) move(me);
  for (const { begin } of Object.values(fightModes)) begin(me);
  expect(
    startingLines.filter((line) => !reached.has(line)),
    'lines that start a fight: add the mode to fightModes.ts, or to `free` if it costs nothing',
  ).toEqual([]);

  const copies = new Set(Object.values(fightModes).map(({ copy }) => copy));
  // A copy counts as costly if any of the three columns is set and not zero.
  const costly = me
    .rows('cfg_instance')
    .filter(({ challenge_num, tired_limit, item_cost }) => challenge_num || tired_limit || item_cost);
  expect(
    costly.filter(({ instance_type }) => !copies.has(instance_type)),
    'copies with limited entries: add them to fightModes.ts',
  ).toEqual([]);
});
