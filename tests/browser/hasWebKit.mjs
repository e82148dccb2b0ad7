import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** The programs that drive WebKit, the engine of Safari, without a screen. */
const programs = ['WebKitWebDriver', 'Xvfb'];

const isInstalled = (name) =>
  (process.env.PATH ?? '').split(delimiter).some((folder) => existsSync(join(folder, name)));

export const hasWebKit = () => programs.every(isInstalled);
