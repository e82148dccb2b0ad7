import { createHash } from 'node:crypto';
import { existsSync, readFileSync, realpathSync, rmSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/**
 * A local socket ends with its process, also after a power cut, while a process number may be in use again. On Linux it
 * needs no file, which another user or a service with temporary files of its own could neither see nor remove.
 */
function addressFor(folder: string): string {
  const name = `game-${createHash('sha1').update(realpathSync(folder)).digest('hex').slice(0, 16)}`;
  if (process.platform === 'linux') return `\0${name}`;
  return process.platform === 'win32' ? `\\\\.\\pipe\\${name}` : join(tmpdir(), `${name}.sock`);
}

const isInUse = (address: string): Promise<boolean> =>
  new Promise((done) => {
    const socket = connect(address);
    socket.once('connect', () => done(true)).once('error', () => done(false));
    socket.once('connect', () => socket.destroy());
  });

/** Resolves to a function that gives the folder back, or to undefined if another process has it. */
export async function lockFolder(folder: string): Promise<(() => void) | undefined> {
  const address = addressFor(folder);
  const server = createServer((socket) => socket.destroy());
  const listen = () =>
    new Promise<void>((done, failed) => {
      server.once('error', failed);
      server.listen(address, () => {
        server.off('error', failed);
        done();
      });
    });
  try {
    await listen();
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    if (address.startsWith('\0') || (await isInUse(address))) return undefined;
    // The file of a socket outlives a killed process.
    rmSync(address, { force: true });
    await listen();
  }
  server.unref();
  return () => void server.close();
}

function isRunning(pid: number): boolean {
  try {
    // Containers use the same numbers again, so a lock with this process's own one is left over.
    return pid > 0 && pid !== process.pid && process.kill(pid, 0);
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'EPERM';
  }
}

/** Throws an error if a server of an older version uses the folder. Those wrote their process number into a file. */
export function demandNoOlderServer(folder: string): void {
  const lock = join(folder, 'lock');
  if (!existsSync(lock)) return;
  const pid = Number(readFileSync(lock, 'utf8'));
  if (isRunning(pid)) {
    throw new Error(
      `An older version of the server (process ${pid}) uses ${folder}. Stop it first. If that process is no game server, delete ${lock}.`,
    );
  }
  rmSync(lock);
}
