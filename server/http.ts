import type { IncomingMessage, ServerResponse } from 'node:http';

const BODY_LIMIT = 1 << 20;

/** One request with the means to answer it. */
export class Exchange {
  constructor(
    readonly request: IncomingMessage,
    readonly response: ServerResponse,
    readonly url: URL,
  ) {}

  get query(): URLSearchParams {
    return this.url.searchParams;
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

  /** The fields of a form or, without a body, of the query string. */
  async form(): Promise<URLSearchParams> {
    const body = await this.body();
    return body ? new URLSearchParams(body) : this.query;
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

/** The routes of the HTTP API, by method and exact path. */
export class Router {
  private readonly routes = new Map<string, Route>();

  get(path: string, route: Route): this {
    this.routes.set(`GET ${path}`, route);
    return this;
  }

  post(path: string, route: Route): this {
    this.routes.set(`POST ${path}`, route);
    return this;
  }

  /** Answers the request if a route is there for it. */
  async handle(request: IncomingMessage, response: ServerResponse): Promise<boolean> {
    const url = requestUrl(request);
    const route = url && this.routes.get(`${request.method} ${url.pathname}`);
    if (!url || !route) return false;
    const exchange = new Exchange(request, response, url);
    try {
      await route(exchange);
    } catch (error) {
      if (!(error instanceof HttpError)) console.error(request.method, url.pathname, error);
      if (response.headersSent) response.end();
      else if (error instanceof HttpError) exchange.text(error.message, error.status);
      else exchange.text('internal error', 500);
    }
    return true;
  }
}

/** The request's address, or nothing if it isn't one. */
export function requestUrl(request: IncomingMessage): URL | undefined {
  const [address, base] = [request.url ?? '', 'http://localhost'];
  return URL.canParse(address, base) ? new URL(address, base) : undefined;
}
