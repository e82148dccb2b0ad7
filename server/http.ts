import type { IncomingMessage, ServerResponse } from 'node:http';
import { isIP } from 'node:net';
import type { Game } from './game/Game';

const BODY_LIMIT = 64 * 1024;
const LOOPBACK = ['localhost', '127.0.0.1', '[::1]'];

/** An HTTP request and its response. */
export class Exchange {
  constructor(
    readonly request: IncomingMessage,
    readonly response: ServerResponse,
    private readonly names: readonly string[],
  ) {}

  /**
   * The address under which the client reaches this server. Only the page's own tells whether a proxy adds https, or
   * replaces the name. A page on a developer's machine may come from another server.
   */
  get host(): URL {
    const { host, origin = '' } = this.request.headers;
    const page = parse(origin);
    const isOfServer = page?.protocol === 'https:' || !LOOPBACK.includes(page?.hostname ?? '');
    if (page && isOfServer && isOwnPage(this.request, this.names)) return page;
    return parse(`http://${host}`) ?? new URL('http://localhost');
  }

  async body(): Promise<string> {
    const parts: Buffer[] = [];
    let size = 0;
    for await (const part of this.request as AsyncIterable<Buffer>) {
      size += part.length;
      if (size > BODY_LIMIT) throw new HttpError(413, 'the request is too long');
      parts.push(part);
    }
    return Buffer.concat(parts).toString('utf8');
  }

  text(text: string, status = 200, type = 'text/plain'): void {
    this.response.writeHead(status, { 'content-type': `${type}; charset=utf-8`, 'cache-control': 'no-store' });
    this.response.end(text);
  }

  json(value: unknown, status = 200): void {
    this.text(JSON.stringify(value), status, 'application/json');
  }
}

/** Thrown by a route: the client gets the status and the text. */
export class HttpError extends Error {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message);
  }
}

export type Route = (exchange: Exchange) => void | Promise<void>;

/** The routes of the HTTP API below a prefix, by exact path. All take POST. */
export class Router {
  private readonly routes = new Map<string, Route>();

  /** `names` are those of this server, see `isOwnHost`. */
  constructor(
    private readonly prefix: string,
    private readonly names: readonly string[],
  ) {}

  post(path: string, route: Route): this {
    this.routes.set(this.prefix + path, route);
    return this;
  }

  /** Handles a request below the prefix. Returns false for any other. */
  async handle(request: IncomingMessage, response: ServerResponse): Promise<boolean> {
    const path = requestUrl(request)?.pathname;
    if (!path?.startsWith(this.prefix)) return false;
    const exchange = new Exchange(request, response, this.names);
    try {
      allowOrigin(request, response);
      if (request.method === 'OPTIONS') {
        response.writeHead(204).end();
        return true;
      }
      const route = request.method === 'POST' && this.routes.get(path);
      if (!route) throw new HttpError(404, 'no such route');
      await route(exchange);
    } catch (error) {
      if (!(error instanceof HttpError)) throw error;
      if (response.headersSent) response.end();
      else exchange.text(error.message, error.status);
    }
    return true;
  }
}

/**
 * Whether the request names this server by an address or by one of its names. Any other name may be a foreign site that
 * has pointed its DNS entry at this machine.
 */
export function isOwnHost({ headers }: IncomingMessage, names: readonly string[]): boolean {
  const name = parse(`http://${headers.host ?? ''}`)?.hostname;
  if (!name) return false;
  return name === 'localhost' || names.includes(name) || isIP(name.replace(/^\[|\]$/g, '')) !== 0;
}

/** Whether the request comes from a page of this server or of a developer's machine, or from no page at all. */
export function isOwnPage({ headers }: IncomingMessage, names: readonly string[] = []): boolean {
  if (!headers.origin) return true;
  const from = parse(headers.origin)?.hostname;
  if (from === undefined) return false;
  return LOOPBACK.includes(from) || names.includes(from) || from === parse(`http://${headers.host}`)?.hostname;
}

/** The client's network address. A proxy in front of the server has added it to the header, after what it was sent. */
export function clientAddress({ headers, socket }: IncomingMessage, isBehindProxy: boolean): string {
  const forwarded = isBehindProxy ? String(headers['x-forwarded-for'] ?? '') : '';
  return forwarded.split(',').at(-1)!.trim() || (socket.remoteAddress ?? '');
}

const MOST_REPORTED = 20;
const reported = new Set<string>();

/** Says in the log, once for each site, why its page can't play here. The player only reads of a network error. */
export function reportForeignPage({ headers: { origin = '' } }: IncomingMessage, log: Game['log']): void {
  if (reported.has(origin) || reported.size >= MOST_REPORTED) return;
  reported.add(origin);
  log(`refused a page of ${origin.slice(0, 200)}: only pages that this server serves may play here (--built DIR)`);
}

function allowOrigin(request: IncomingMessage, response: ServerResponse): void {
  const { origin } = request.headers;
  if (!origin || !isOwnPage(request)) return;
  response.setHeader('access-control-allow-origin', origin);
  response.setHeader('access-control-allow-credentials', 'true');
  response.setHeader('access-control-allow-headers', 'content-type');
  response.setHeader('vary', 'origin');
}

/** Returns the request's URL, or undefined if it is invalid. */
export const requestUrl = (request: IncomingMessage): URL | undefined => parse(request.url ?? '', 'http://localhost');

const parse = (address: string, base?: string): URL | undefined =>
  URL.canParse(address, base) ? new URL(address, base) : undefined;
