import { spawn } from 'node:child_process';

export interface RunningServer {
  /** Carries the key for GM commands. */
  readonly address: string;
  /** The lines that the server has logged: failed handlers, and requests without one. */
  readonly complaints: string[];
  end(): void;
}

/** Starts a separate game server on a free port, with GM commands allowed. */
export async function startServer(options: readonly string[] = []): Promise<RunningServer> {
  const program = ['--import', 'tsx', '--import', './tests/browser/serverClock.ts', 'server/main.ts'];
  const args = [...program, '--port', '0', '--still', '--memory', '--gm', ...options];
  const server = spawn(process.execPath, args, {
    env: { ...process.env, TSX_TSCONFIG_PATH: 'tsconfig.tools.json' },
    stdio: ['ignore', 'pipe', 'pipe'],
  });
  const complaints: string[] = [];
  server.stderr.setEncoding('utf8').on('data', (text: string) => {
    process.stderr.write(text);
    complaints.push(...text.split('\n').filter((line) => line.startsWith('[server]')));
  });
  const end = () => void server.kill();
  process.once('exit', end);

  const address = await new Promise<string>((found, failed) => {
    let output = '';
    server.stdout.setEncoding('utf8').on('data', (text: string) => {
      output += text;
      const [url] = /http:\S+/.exec(output) ?? [];
      if (url) found(url);
    });
    server.once('close', (code) => failed(new Error(`the server ended with ${code}\n${output}`)));
  });
  return { address, complaints, end };
}
