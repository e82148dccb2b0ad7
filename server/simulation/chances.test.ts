/** Takes every chance thousands of times, and compares the outcomes with what the pages and texts announce. */
import { readFileSync } from 'node:fs';
import { sum, union } from 'es-toolkit';
import { expect, test } from 'vitest';
import { readContent } from '#server/game/content';
import type { Pair } from '#src/config/rows/Row';
import { filesBelow } from '#tools/content/output';
import { type Chance, chances, Gambler } from './chances';
import { runningLines } from './Witness';

const pack = readContent('public');
const DRAWS = 1000;
/** How far a count may be from the expected one, in standard deviations. The draws are the same in each run. */
const TOLERANCE = 4;
/** How many random numbers of each case are traced to their lines, which takes longer than most draws. */
const TRACED = 50;

/** Features that leave only the deeds of bots, or the choice of opponents, to chance. */
const ABOUT_OTHERS =
  /^(arena|duels|groupPvp|rankings|teams)\/|^bosses\/field\/Hunters|^cityBots|^guild\/(bots|settlements|BossRound)/;

/** Returns random numbers that are the same for a seed, and independent enough to be counted. */
function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** Returns what comes out more or less often than announced. */
function faultsOf({ announced, take }: Chance): string[] {
  const counts = new Map<string, number>();
  let draws = 0;
  while (draws < DRAWS) {
    for (const outcome of take().map(String)) {
      counts.set(outcome, (counts.get(outcome) ?? 0) + 1);
      draws++;
    }
  }
  const total = sum([...announced.values()].map((weight = 0) => weight));
  return union([...announced.keys()], [...counts.keys()]).flatMap((outcome) => {
    const count = counts.get(outcome) ?? 0;
    const weight = announced.get(outcome);
    if (!announced.has(outcome)) return `${outcome} is not announced, but comes out`;
    if (weight === undefined) return count > 0 ? [] : `${outcome} is announced, but never comes out`;
    const share = weight / total;
    const difference = Math.abs(count - share * draws);
    if (difference <= TOLERANCE * Math.sqrt(draws * share * (1 - share))) return [];
    return `${outcome} comes out ${count} times in ${draws}, and not about ${Math.round(share * draws)} times`;
  });
}

/** Declarations, bots' wishes and rivals, the box of a player who chose none, and a roll whose number is shown. */
const REST = /^ *random\(\)|\b(people|rivals|boxes)\[|\broll_num\b/;

const chanceLines = filesBelow('server/features')
  .filter((file) => !/\.test\.ts$|^gm\//.test(file) && !ABOUT_OTHERS.test(file))
  .flatMap((file) =>
    readFileSync(`server/features/${file}`, 'utf8')
      .split('\n')
      .flatMap((line, index) => (/\brandom\(\)/.test(line) && !REST.test(line) ? `features/${file}:${index + 1}` : [])),
  );

test('whatever is left to chance comes out as announced', () => {
  const luck = { next: seeded(1) };
  const me = new Gambler(pack, () => luck.next());
  const reached = new Set<string>();
  const faults = Object.entries(chances).flatMap(([name, chancesOf]) => {
    const next = seeded(1);
    let traced = 0;
    luck.next = () => {
      if (traced++ < TRACED) for (const line of runningLines()) reached.add(line);
      return next();
    };
    return [chancesOf(me)].flat().flatMap((chance) => faultsOf(chance).map((fault) => `${name}: ${fault}`));
  });
  expect(faults).toEqual([]);
  expect(
    chanceLines.filter((line) => !reached.has(line)),
    'lines that leave something to chance, but were never reached: add a case that does',
  ).toEqual([]);
});

test('the reward previews of copies show nothing that never comes', () => {
  const { cfg_instance, cfg_instanceBossTrials, cfg_instanceRougelikeChoice } = pack.tables;
  const trials = [...cfg_instanceBossTrials.rows.values()];
  const cards = [...cfg_instanceRougelikeChoice.rows.values()];
  const given: Readonly<Record<number, readonly Pair[]>> = {
    11: trials.flatMap(({ layer_award = [] }) => layer_award.flatMap((awards) => awards ?? [])),
    16: cards.flatMap(({ box_award = [], victory_award = [] }) => [...box_award, ...victory_award]),
  };
  const previews = [...cfg_instance.rows.values()].filter(({ award_preview }) => award_preview);
  for (const { instance_type, award_preview } of previews) {
    expect(given[instance_type]?.map(([item]) => item)).toEqual(expect.arrayContaining([...award_preview!]));
  }
});
