/*
 * Plays one new role through the first chapter in a single loop: each look at the screen gives the
 * current task, the checks run on it, and the player then acts on that same look. Two collections
 * outlive the rounds, the looks spent on each task and the maps visited.
 */
import { expect, test } from 'vitest';
import { MAIN_CITY_MAP, NEWER_MAP_ID } from '#src/map/mapIds';
import { enterAgain } from './enterCity';
import { openGame } from './game';
import { Newcomer, TASK_BAR } from './Newcomer';
import { createRole } from './players';
import { describeScreen } from './probe';
import { signIn } from './steps';

/** A task that takes more looks is a dead end. Each look lets about half a second of the game pass. */
const MOST_LOOKS = 600;
/** The number of tasks after which the player reloads the page. */
const RELOADS_AFTER = 3;

test('a new player wins the first chapter, led only by the task bar and the guide', async () => {
  await createRole('FirstChapter', '初来乍到');
  const game = await openGame();
  await signIn(game, 'FirstChapter');
  await game.stage.click('btn_enter');
  await game.stage.find(TASK_BAR);

  const player = new Newcomer(game);
  await player.takeOverTime();
  const looks = new Map<number, number>();
  const maps = new Set<number>();
  for (let now = await player.look(); !now.isChapterOver; now = await player.look()) {
    const { task, goal, notices, map, isFirstFightWon } = now;
    if (map !== undefined) maps.add(map);
    if (!isFirstFightWon) expect(map, 'alone until the first fight is won').not.toBe(MAIN_CITY_MAP);
    // Holds once: on the first look at the fourth task, three are counted and this one is not.
    // Counting it below makes the size 4.
    if (looks.size === RELOADS_AFTER && !looks.has(task)) {
      expect(map).toBe(NEWER_MAP_ID);
      await enterAgain(game);
      await game.stage.find(TASK_BAR);
      await player.takeOverTime();
    }
    expect(notices.length, `${notices} at once, in "${goal}"`).toBeLessThan(2);
    looks.set(task, (looks.get(task) ?? 0) + 1);
    // The count is per task, so the 601st look at the same one throws.
    if (looks.get(task)! > MOST_LOOKS) {
      throw new Error(`the task "${goal}" does not end. On the screen: ${await game.page.evaluate(describeScreen)}`);
    }
    await player.act(now);
  }
  // A set keeps the order of first insertion, so this also checks that the newcomer's map came
  // before the city.
  expect([...maps]).toEqual([NEWER_MAP_ID, MAIN_CITY_MAP]);
});
