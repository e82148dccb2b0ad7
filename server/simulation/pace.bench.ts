import { groupBy, range, zip } from 'es-toolkit';
import { readContent } from '#server/game/content';
import type { BenchLine } from '#tools/bench/BenchLine';
import { Career, HOUR, MINUTE } from './Career';
import type { Journal, Mark } from './Journal';
import { fightInArena, fightInGroup } from './moves/duels';
import { exhaust } from './moves/Move';
import type { Match, SimulatedPlayer } from './SimulatedPlayer';
import { idleToHighestLevel, playAsMeant, playWithoutGrowing } from './styles';

/** Results are listed for each starting class, in this order. `PACE_CLASSES=2,5` measures only those. */
const CLASSES = process.env.PACE_CLASSES?.split(',').map(Number) ?? range(1, 9);
const LEVEL_BANDS = [10, 20, 30, 40, 50, 60];

type Range = readonly [least: number, most: number];

/** In minutes of play without a break. Luck moves stage 30 by up to eight minutes either way. */
const schedule: readonly (readonly [stage: number, minutes: Range])[] = [
  [10, [20, 32]],
  [18, [55, 80]],
  [26, [100, 145]],
  [30, [140, 215]],
];

const minutesOf = (mark: Mark | undefined): number => (mark?.played ?? Number.POSITIVE_INFINITY) / MINUTE;
const when = (mark: Mark | undefined): string => {
  if (!mark) return 'never';
  return mark.day > 1 ? `day ${mark.day}` : `${Math.round(minutesOf(mark))} min`;
};

function limited(name: string, values: readonly number[], [least, most]: Range, unit = ''): BenchLine {
  return {
    name,
    value: `${values.map((value) => Number(value.toFixed(1))).join(' ')}${unit}`,
    limit: least > 0 ? `${most}, at least ${least}` : `${most}`,
    ok: values.every((value) => value >= least && value <= most),
  };
}

/** Returns the longest time of the first hour, in minutes, in which no function opens and no hero joins. */
function longestLull({ functions, stages }: Journal): number {
  const recruits = [...stages.values()].filter((mark, index, all) => mark.heroes > (all[index - 1]?.heroes ?? 1));
  const times = [...functions.values(), ...recruits].map(({ played }) => played).filter((played) => played < HOUR);
  times.sort((a, b) => a - b);
  return Math.max(...zip(times, [...times.slice(1), HOUR]).map(([from, to]) => to - from)) / MINUTE;
}

const longestHoldUp = ({ holdUps }: Journal): number =>
  Math.max(0, ...holdUps.filter(({ from }) => from.played < HOUR).map(({ seconds }) => seconds)) / MINUTE;

/** Uses up the day's matches against other players. */
function fightOthers(me: SimulatedPlayer): void {
  exhaust(me, fightInArena);
  exhaust(me, fightInGroup);
}

const percentWon = (matches: readonly Match[]): number =>
  (100 * matches.filter(({ isWon }) => isWon).length) / matches.length;

/**
 * Whoever mostly loses takes the game for unfair, and whoever always wins gets bored. The matches earn something, so the
 * pace is measured without them.
 */
export async function benchMatches(): Promise<BenchLine[]> {
  const pack = readContent('public');
  const weeks = CLASSES.map((classId) => {
    const career = new Career(pack, classId);
    const { me } = career;
    career.atDayEnd = fightOthers;
    playAsMeant(career);
    // Some have won the last stage by now, but each day needs the matches of all.
    while (me.day <= 7) {
      fightOthers(me);
      career.comeBackTomorrow();
    }
    return me.matches.filter(({ day }) => day <= 7);
  });
  const inArena = weeks.map((week) => week.filter(({ mode }) => mode === 'arena'));
  const inGroup = weeks.flat().filter(({ mode }) => mode === 'group');
  const days = Object.values(groupBy(inArena.flat(), ({ day }) => day)).map(percentWon);
  return [
    limited('Arena matches won in the first week', inArena.map(percentWon), [50, 65], ' %'),
    // All classes together have 80 matches a day, so luck moves a day's result by 5 points.
    limited('Arena matches won on each of its days', days, [45, 70], ' %'),
    limited('Group matches won in the first week', [percentWon(inGroup)], [50, 65], ' %'),
  ];
}

export async function benchPace(): Promise<BenchLine[]> {
  const pack = readContent('public');
  const careers = CLASSES.map((classId) => new Career(pack, classId));
  for (const career of careers) playAsMeant(career);
  const each = <Value>(figure: (journal: Journal) => Value) => careers.map(({ journal }) => figure(journal));
  const listed = (name: string, markOf: (journal: Journal) => Mark | undefined): BenchLine => ({
    name,
    value: each((journal) => when(markOf(journal))).join(', '),
    ok: each(markOf).every(Boolean),
  });

  const { me, journal: first } = careers[0]!;
  const stages = me.rows('cfg_instanceplot');
  const functions = me
    .rows('cfg_functionopen')
    .sort((a, b) => minutesOf(first.functions.get(a.id)) - minutesOf(first.functions.get(b.id)));
  const chapterEnds = range(1, stages.length + 1).filter((won) => stages[won]?.chapter !== stages[won - 1]!.chapter);
  const lines = [
    ...functions.map(({ id, name }) => listed(`Function ${name}`, (journal) => journal.functions.get(id))),
    ...chapterEnds.map((won, index) => listed(`End of chapter ${index + 1}`, (journal) => journal.stages.get(won))),
    ...LEVEL_BANDS.map((level) => listed(`Level ${level}`, (journal) => journal.levels.get(level))),
    limited(
      'First stage won',
      each((journal) => minutesOf(journal.stages.get(1))),
      [0, 5],
      ' min',
    ),
    ...schedule.map(([stage, minutes]) =>
      limited(
        `Stage ${stage}`,
        each((journal) => minutesOf(journal.stages.get(stage))),
        minutes,
        ' min',
      ),
    ),
    limited(
      'Every function open',
      each((journal) => Math.max(...functions.map(({ id }) => minutesOf(journal.functions.get(id))))),
      [0, 200],
      ' min',
    ),
    limited('Longest time without anything new in the first hour', each(longestLull), [0, 10], ' min'),
    // Such a task follows the opening of a function, so a hold-up there means that the function came too early.
    limited(
      'Longest hold-up at a task other than a stage',
      careers.map(({ longestTaskHoldUp }) => longestTaskHoldUp / MINUTE),
      [0, 10],
      ' min',
    ),
    limited('Longest hold-up in the first hour', each(longestHoldUp), [0, 10], ' min'),
    limited(
      'Days of half an hour from stage 30 to the last stage',
      each((journal) => (journal.stages.get(stages.length)?.day ?? Number.POSITIVE_INFINITY) - 1),
      [5, 10],
    ),
    limited(
      'Stages won without growing',
      CLASSES.map((classId) => playWithoutGrowing(new Career(pack, classId))),
      [chapterEnds[0]!, chapterEnds[1]! - 1],
    ),
  ];
  idleToHighestLevel(careers[0]!, 90);
  const highest = first.levels.get(me.rows('cfg_herolvl').length);
  return [
    ...lines,
    limited(
      'Day of the highest level, by idle income alone (first class)',
      [highest?.day ?? Number.POSITIVE_INFINITY],
      [0, 75],
    ),
  ];
}
