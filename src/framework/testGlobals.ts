import './registry';
import { vi } from 'vitest';
import { stage, Timer, timer } from '#engine';
import { LOG_LEVEL, Log } from './app/Log';
import { restoreAll } from './testRestore';
import { unsaved } from './util/storage';

// Earlier files of the same process may have left their stand-ins. Their managers stay, as late replies still need them.
restoreAll();
stage.offAll();
stage.pointer.lastTap = undefined;
unsaved.clear();
Object.assign(timer, new Timer());

globalThis.ELog = new Log({ ...console });
ELog.logLv = LOG_LEVEL.NOLOG;

/** Only a failing test waits that long. The default of a second is too short on a busy machine. */
const PATIENCE_MS = 20_000;
const { waitFor, waitUntil } = vi;
vi.waitFor = (callback, options) =>
  waitFor(callback, typeof options === 'number' ? options : { timeout: PATIENCE_MS, ...options });
vi.waitUntil = (callback, options) =>
  waitUntil(callback, typeof options === 'number' ? options : { timeout: PATIENCE_MS, ...options });
