import { vi } from 'vitest';

/** A fake XMLHttpRequest. A test reads what was sent and supplies the server's reply. */
export class TestRequest {
  /** All requests in the order of sending. */
  static readonly all: TestRequest[] = [];

  static get last(): TestRequest {
    return TestRequest.all.at(-1)!;
  }

  /** The last request to a route. */
  static to(route: string): TestRequest {
    return TestRequest.all.findLast(({ url }) => url.endsWith(`/${route}`))!;
  }

  url = '';
  body = '';
  status = 200;
  statusText = '';
  responseURL = '';
  response: unknown;
  readonly headers: Record<string, string> = {};
  onload: ((event: object) => void) | null = null;
  onerror: ((event: object) => void) | null = null;
  private hasEnded = false;

  open(_method: string, url: string): void {
    this.url = url;
  }

  setRequestHeader(name: string, value: string): void {
    this.headers[name] = value;
  }

  send(body: string): void {
    this.body = body;
    TestRequest.all.push(this);
  }

  respond(reply: unknown, status = 200): void {
    this.end();
    this.status = status;
    this.response = typeof reply === 'string' ? reply : JSON.stringify(reply);
    this.onload?.({});
  }

  fail(): void {
    this.end();
    this.status = 0;
    this.onerror?.({});
  }

  /** Otherwise a test could answer an old request, where it expects the client to send another. */
  private end(): void {
    if (this.hasEnded) throw new Error(`${this.url} was answered before`);
    this.hasEnded = true;
  }
}

/** Replaces the global XMLHttpRequest with `TestRequest`. */
export function useTestRequests(): void {
  TestRequest.all.length = 0;
  vi.stubGlobal('XMLHttpRequest', TestRequest);
}
