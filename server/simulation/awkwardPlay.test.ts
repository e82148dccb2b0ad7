/*
 * Plays one career with `playAwkwardly` and expects it to succeed, with no wait for task materials
 * reaching ten minutes and five heroes noted in the journal entry for strengthening.
 */
import { expect, test } from 'vitest';
import { func } from '#content/features/tasks/ids';
import { readContent } from '#server/game/content';
import { Career, whereIs } from './Career';
import { playAwkwardly } from './styles';

test('a player who wins stages and recruits first, and spends every reward at once, meets no dead end', () => {
  const career = new Career(readContent('public'), 6);
  expect(playAwkwardly(career, 12), whereIs(career)).toBe(true);
  expect(career.longestTaskHoldUp, 'seconds without the materials for a task').toBeLessThan(600);
  expect(career.journal.functions.get(func.strengthening)?.heroes, 'heroes held before the first tasks').toBe(5);
});
