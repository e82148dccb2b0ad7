import './globals';
import './publish';
import '#src/ui/scenes/bootBindings';
import { settings } from '#src/config/settings';
import { Env } from '#src/framework/env/NativeEnv';
import { AppLogin } from './AppLogin';
import { PageEnv } from './PageEnv';

const shell = globalThis.nativeShell;
if (shell) {
  globalThis.env ??= new Env(shell);
  history.replaceState(null, '', `?token=${settings.pageToken}`);
  await import('#src/framework/platform/channelSdk');
} else {
  globalThis.env ??= new PageEnv();
}

// On a phone there is no other way to the console.
if (!shell && new URLSearchParams(location.search).has('console')) (await import('eruda')).default.init();

await new AppLogin().startUp();
