import { createReadStream } from 'node:fs';
import { stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, resolve, sep } from 'node:path';
import { pipeline } from 'node:stream';
import { requestUrl } from './http';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.svg': 'image/svg+xml',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
};

/** Serves the files of a folder and nothing outside it. */
export function serveFiles(folder: string): (request: IncomingMessage, response: ServerResponse) => Promise<void> {
  const root = resolve(folder);

  const fileOf = (request: IncomingMessage): string | undefined => {
    try {
      const path = decodeURIComponent(requestUrl(request)?.pathname ?? '');
      const file = resolve(join(root, path.endsWith('/') ? `${path}index.html` : path));
      return file.startsWith(root + sep) && !file.includes('\0') ? file : undefined;
    } catch {
      return undefined;
    }
  };

  return async (request, response) => {
    const file = fileOf(request);
    const info = file === undefined ? undefined : await stat(file).catch(() => undefined);
    if (!file || !info?.isFile()) {
      response.writeHead(404).end();
      return;
    }
    response.writeHead(200, {
      'content-type': TYPES[extname(file)] ?? 'application/octet-stream',
      'content-length': info.size,
      'cache-control': 'no-cache',
    });
    if (request.method === 'HEAD') response.end();
    // A file that can't be read to its end cuts the answer off.
    else pipeline(createReadStream(file), response, () => {});
  };
}
