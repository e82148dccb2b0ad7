/** `npm start`: sets up what is missing and starts the game on this machine. Arguments go to the server. */
import { spawn } from 'node:child_process';
import { buildContent, fail, installPackages } from './steps.mjs';

try {
  await installPackages();
  await buildContent();
} catch (error) {
  fail(error);
}

const server = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts', ...process.argv.slice(2)], {
  env: { ...process.env, TSX_TSCONFIG_PATH: 'tsconfig.tools.json' },
  stdio: 'inherit',
});
// Ctrl+C reaches the server by itself; this process only waits for its end.
process.on('SIGINT', () => {});
process.on('SIGTERM', () => server.kill('SIGTERM'));
server.on('close', (code) => process.exit(code ?? 1));
