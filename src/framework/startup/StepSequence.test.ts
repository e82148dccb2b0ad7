/*
 * Checks when StepSequence starts each step, using loaders that only record their start and finish
 * when the test calls the stored callback.
 */
import { expect, test, vi } from 'vitest';
import { type Step, StepSequence } from './StepSequence';

/** Creates steps that the test finishes manually. */
function sequence(...steps: Omit<Step, 'label'>[]) {
  const ends: (() => void)[] = [];
  const started: number[] = [];
  const load = (i: number) => (done: () => void) => {
    started.push(i);
    ends[i] = done;
  };
  // A typed step gets no loader here, so the sequence halts at it until `supply` is called.
  const labelled = steps.map((step, i) => ({ label: `${i}`, ...step, ...(!step.type && { load: load(i) }) }));
  const run = new StepSequence(labelled, vi.fn());
  run.run();
  return { run, ends, started, load };
}

test('a blocked step holds up the next one, and counts as done only once', () => {
  const { run, ends, started } = sequence({}, { blocked: true }, { blocked: true }, { blocked: true });
  expect(started).toEqual([0, 1]);
  ends[1]!();
  // The repeated call must neither start step 3 nor raise the count above 1 of 4.
  ends[1]!();
  expect(started).toEqual([0, 1, 2]);
  expect(run.progress).toBe(1 / 4);
  ends[0]!();
  expect([run.progress, run.label]).toEqual([2 / 4, '2']);
});

test('a typed step starts once its turn has come and its loader was supplied', () => {
  const { run, ends, started, load } = sequence({ type: 'config', blocked: true }, { type: 'server' }, {});
  run.supply('server', load(1));
  expect(started).toEqual([]);
  run.supply('config', load(0));
  expect(started).toEqual([0]);
  run.supply('config', load(0));
  expect(started).toEqual([0]);
  // Step 1 is not blocked, so finishing step 0 starts both 1 and 2.
  ends[0]!();
  expect(started).toEqual([0, 1, 2]);
});
