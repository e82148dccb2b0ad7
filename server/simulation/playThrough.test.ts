/*
 * Plays whole careers against the real content to show that the game can be finished. The first
 * test follows the tasks day by day and collects mistakes along the way. The second takes a player
 * made by develop and tries the last stage's field waves and one move of each mode. Both compare
 * lists of names with an empty list, so a failure names the culprits.
 */
import { expect, test } from 'vitest';
import { develop } from '#server/features/gm/developed';
import { isPoolFull } from '#server/features/heroes/experience';
import { readContent } from '#server/game/content';
import { Career, HOUR, whereIs } from './Career';
import { dressAll, wronglyMelted } from './choices';
import { beats, winsLastSteps } from './lastSteps';
import { beatGuildBoss, beatJungleBoss, beatNeutralBoss, beatPersonalBoss, beatWorldBoss } from './moves/bosses';
import { breakBarrier, clearCave, climbLair, climbTower, runDungeon } from './moves/copies';
import { explore, takeTrial } from './moves/expeditions';
import { joinGuild } from './moves/social';
import { FIRST_SITTING, idleToHighestLevel, playAsMeant } from './styles';

const pack = readContent('public');

/**
 * Returns the names of the modes whose last step this player wins, or with false, those that are
 * still lost.
 */
const modesWith = (career: Career, isWon: boolean): string[] =>
  Object.entries(winsLastSteps(career.me)).flatMap(([mode, wins]) => (wins === isWon ? mode : []));

test('a player who follows the tasks reaches the last one, the highest level and the end of every mode', () => {
  const career = new Career(pack, 1);
  const mistakes: string[] = [];
  let stages = 0;
  career.afterSuccess = (me) => {
    // The hook may run after successes that win no stage, so the checks wait until the number of
    // stages has changed.
    if (career.stages === stages) return;
    stages = career.stages;
    mistakes.push(...dressAll(me), ...dressAll(me), ...wronglyMelted(me));
  };
  // This is the sitting that playAsMeant begins with, played here first so that the modes can be
  // checked before the later days.
  career.play(5 * HOUR, () => career.stages >= FIRST_SITTING);
  expect(modesWith(career, true), 'modes whose last step falls on the first day').toEqual([]);

  expect(playAsMeant(career), whereIs(career)).toBe(true);
  expect(mistakes, 'what the game chose to wear or to melt').toEqual([]);
  expect(idleToHighestLevel(career, 90), whereIs(career)).toBe(true);
  expect(modesWith(career, false), 'modes whose last step is out of reach').toEqual([]);
});

test('the developed player has room in the pool and wins in the field and in every mode', () => {
  const { me } = new Career(pack, 1);
  develop(me.player);
  expect(isPoolFull(me.player)).toBe(false);
  const { afk_monster = [], afk_elitemonster, afk_boss, map_afk } = me.rows('cfg_instanceplot').at(-1)!;
  // With a count of 3 and four heroes, the first wave below has 3 + 4 - 1 = 6 small monsters.
  const [monster, count] = afk_monster[0]!;
  // A wave has one more small monster for each further hero.
  for (const wave of [[monster, count + me.heroes.length - 1], afk_elitemonster!, afk_boss!]) {
    expect(beats(me, [wave], map_afk), `wave ${wave}`).toBe(true);
  }

  // beatGuildBoss is called without the joinGuild that the task table puts before it, so the
  // player has to join first.
  joinGuild(me);
  const modes = {
    climbTower,
    runDungeon,
    climbLair,
    clearCave,
    breakBarrier,
    takeTrial,
    explore,
    beatPersonalBoss,
    beatWorldBoss,
    beatJungleBoss,
    beatNeutralBoss,
    beatGuildBoss,
  };
  // The moves run in the order listed, all on the same player, so each starts from what the
  // earlier ones left.
  expect(Object.entries(modes).flatMap(([name, move]) => (move(me) ? [] : name))).toEqual([]);
});
