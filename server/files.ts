import { createReadStream, type Stats } from 'node:fs';
import { readFile, stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, resolve, sep } from 'node:path';
import { pipeline } from 'node:stream';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { requestUrl } from './http';
import type { Page } from './makeServer';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.txt': 'text/plain; charset=utf-8',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.svg': 'image/svg+xml',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
};
/** Pictures and sounds are compressed already. */
const PACKED = ['.png', '.jpg', '.webp', '.mp3', '.wav'];
/** The build puts files here whose names change with their content. */
const HASHED = `${sep}assets${sep}`;

/** In order of preference. Browsers accept Brotli only from localhost or over HTTPS. */
const encoders = {
  br: (bytes: Buffer) => promisify(brotliCompress)(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: (bytes: Buffer) => promisify(gzip)(bytes),
};
type Encoding = keyof typeof encoders;

const encodingFor = (file: string, { headers }: IncomingMessage): Encoding | undefined => {
  if (PACKED.includes(extname(file))) return undefined;
  const accepted = String(headers['accept-encoding'] ?? '').split(/\s*,\s*/);
  return (Object.keys(encoders) as Encoding[]).find((encoding) => accepted.includes(encoding));
};

const notFound: Page = (_, response) => void response.writeHead(404).end();

/** Serves the files of a folder and nothing outside it. Requests for missing files go to `otherwise`. */
export function serveFiles(folder: string, otherwise = notFound): Page {
  const root = resolve(folder);
  /** Cache by file and encoding, valid while the file is unchanged. */
  const compressed = new Map<string, { readonly tag: string; readonly bytes: Promise<Buffer> }>();

  const fileOf = (request: IncomingMessage): string | undefined => {
    try {
      const path = decodeURIComponent(requestUrl(request)?.pathname ?? '');
      const file = resolve(join(root, path.endsWith('/') ? `${path}index.html` : path));
      return file.startsWith(root + sep) && !file.includes('\0') ? file : undefined;
    } catch {
      return undefined;
    }
  };

  function compress(file: string, tag: string, encoding: Encoding): Promise<Buffer> {
    const key = `${encoding} ${file}`;
    const known = compressed.get(key);
    if (known?.tag === tag) return known.bytes;
    // A release has precompressed copies of its largest files, such as "game.js.br".
    const bytes = readFile(`${file}.${encoding}`).catch(() => readFile(file).then(encoders[encoding]));
    compressed.set(key, { tag, bytes });
    bytes.catch(() => compressed.delete(key));
    return bytes;
  }

  async function send(file: string, { size, ctimeMs }: Stats, request: IncomingMessage, response: ServerResponse) {
    // Builds of the same size may be unpacked with the same modification time, which the change time can't have.
    const tag = `W/"${size}-${ctimeMs}"`;
    response.setHeader('etag', tag);
    response.setHeader('vary', 'accept-encoding');
    const isHashed = file.startsWith(root + HASHED);
    response.setHeader('cache-control', isHashed ? 'max-age=31536000, immutable' : 'no-cache');
    if (request.headers['if-none-match'] === tag) {
      response.writeHead(304).end();
      return;
    }
    response.setHeader('content-type', TYPES[extname(file)] ?? 'application/octet-stream');
    const encoding = encodingFor(file, request);
    if (encoding) {
      const bytes = await compress(file, tag, encoding);
      response.writeHead(200, { 'content-encoding': encoding, 'content-length': bytes.length }).end(bytes);
      return;
    }
    response.writeHead(200, { 'content-length': size });
    // A read error aborts the response.
    pipeline(createReadStream(file), response, () => {});
  }

  return async (request, response) => {
    const file = fileOf(request);
    const info = file === undefined ? undefined : await stat(file).catch(() => undefined);
    if (file && info?.isFile()) await send(file, info, request, response).catch(() => response.destroy());
    else otherwise(request, response);
  };
}
