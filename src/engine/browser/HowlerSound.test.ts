/*
 * Plays sounds through `HowlerSound` with a fake Howler that counts plays. The loading time comes
 * from the stubbed `fetch`, which waits on fake timers, so each test decides when a file arrives.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { HowlerSound } from './HowlerSound';
import { RequestOnFetch } from './testRequest';

/** Counts the plays of all files. */
const device = vi.hoisted(() => ({ plays: 0 }));

vi.mock('howler', () => ({
  Howler: { ctx: null, mute: () => {} },
  Howl: class {
    constructor({ onload }: { onload: () => void }) {
      // `onload` uses the constant that this instance is being assigned to, so calling it inside
      // the constructor would throw.
      queueMicrotask(onload);
    }
    play(): number {
      return ++device.plays;
    }
    volume(): void {}
    loop(): void {}
    stop(): void {}
    on(): void {}
    off(): void {}
  },
}));

const LOADING_MS = 1000;
let loadingMs: number;
let sound: HowlerSound;

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('addEventListener', () => {});
  vi.stubGlobal('XMLHttpRequest', RequestOnFetch);
  vi.stubGlobal('fetch', async () => {
    await new Promise((loaded) => setTimeout(loaded, loadingMs));
    return new Response('data');
  });
  loadingMs = LOADING_MS;
  device.plays = 0;
  // Comes after the stubs because the constructor calls `addEventListener`. A new instance also
  // starts with no cached sounds.
  sound = new HowlerSound();
});

afterAll(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('a sound that is requested many times while its file loads starts once', async () => {
  for (let tap = 0; tap < 5; tap++) sound.playSound('click.mp3');
  await vi.advanceTimersByTimeAsync(LOADING_MS);
  // Each tap stops the waiting channel of the one before, so only the fifth is left to start.
  expect(device.plays).toBe(1);
});

test('an effect that loads too late is left out, but is ready the next time', async () => {
  loadingMs = 5 * LOADING_MS;
  sound.playSound('victory.mp3');
  await vi.advanceTimersByTimeAsync(loadingMs);
  expect(device.plays).toBe(0);
  sound.playSound('victory.mp3');
  // The late file stayed cached, so only promises have to settle.
  await vi.advanceTimersByTimeAsync(0);
  expect(device.plays).toBe(1);
});

test('the effects of a hidden page do not start when the player returns', async () => {
  sound.playSound('victory.mp3');
  sound.pause();
  await vi.advanceTimersByTimeAsync(LOADING_MS);
  // Returns null while paused; the first request is dropped when its data arrives during the
  // pause.
  sound.playSound('victory.mp3');
  sound.resume();
  await vi.advanceTimersByTimeAsync(0);
  expect(device.plays).toBe(0);
});
