/// <reference types="vite/client" />
import './globals';
import './publish';
import '#src/ui/scenes/bootBindings';
import { set } from '#engine';
import { settings } from '#src/config/settings';
import type { EnvRecord } from '#src/framework/env/Env';
import { Env } from '#src/framework/env/NativeEnv';
import { AppLogin } from './AppLogin';
import { catchBackKey } from './backKey';
import { buildValues } from './buildValues';
import { PageEnv } from './PageEnv';

const shell = globalThis.nativeShell;
/**
 * In a shell, a production build without a channel of its own gets the shell's default channel, so
 * this has to know where it runs.
 */
const build = buildValues(import.meta.env, Boolean(shell));
if (shell) {
  // An environment that is already set wins; then no new one is made and `build` is not applied.
  globalThis.env ??= new Env(shell, build);
  // Replaces the current history entry instead of adding one, so Back gets no extra step.
  history.replaceState(null, '', `?token=${settings.pageToken}`);
  await import('#src/framework/platform/channelSdk');
} else {
  // Unset build values are missing from `build`, so the defaults of `PageEnv` stay, such as
  // channel 1.
  globalThis.env ??= set<EnvRecord>(new PageEnv(), build);
  catchBackKey();
}

// Phones have no developer tools, so "?console" opens an in-page console.
if (!shell && new URLSearchParams(location.search).has('console')) (await import('eruda')).default.init();

await new AppLogin().startUp();
