/*
 * Wraps XMLHttpRequest in a client with a base url, default headers and a response type, which
 * `init` sets and the options of a request can override. `request` opens the transfer, attaches
 * the listeners, encodes the body by its content type and sends it. When it finishes, the handler
 * registered for the response type extracts the value that goes to onLoad.
 */
import { withoutSecrets } from '../app/Log';
import { objToForm } from '../util/objToForm';

export enum HttpContentType {
  json = 'application/json',
  text = 'text/plain',
}

export const HttpResponesType = { TEXT: 'text', JSON: 'json', XML: 'xml', ARRAY_BUFFER: 'arraybuffer' } as const;
export type HttpResponesType = (typeof HttpResponesType)[keyof typeof HttpResponesType];

export const FORM_TYPE = 'application/x-www-form-urlencoded';

export type HttpHeaders = Readonly<Record<string, string>>;
/** Extracts the value from a finished request. */
export type ResHandler = (transfer: XMLHttpRequest) => unknown;

export interface HttpOptions {
  readonly method?: string;
  /** Overrides the client's base url. */
  readonly url?: string;
  readonly responseType?: HttpResponesType;
  /** Added to the client's default headers, overriding those of the same name. */
  readonly headers?: HttpHeaders;
  /** `reply` is undefined if the server returned an error status. */
  readonly onLoad?: (reply: unknown, event: Event) => void;
  readonly onError?: (text: string, event: Event) => void;
  readonly onAbort?: (text: string, event: Event) => void;
  /** `share` is the fraction received, from 0 to 1. */
  readonly onProgress?: (share: number, event: Event) => void;
}

/**
 * XMLHttpRequest reports status 0 for schemes without HTTP status codes, such as local files, so a
 * load event with 0 counts as a success.
 */
const fine = [200, 204, 0];

/** Parses the response as JSON, and returns the plain text if that fails. */
const textResHandler: ResHandler = ({ response }) => {
  if (typeof response !== 'string') {
    ELog.e(`解析JSON数据失败，返回数据类型：${typeof response}`);
    return undefined;
  }
  try {
    return JSON.parse(response);
  } catch {
    return response;
  }
};

/** Sends requests to one base url. */
export class Http {
  private url = '';
  private responseType: HttpResponesType = HttpResponesType.TEXT;
  private defaultHeader: HttpHeaders = {};
  private readonly resHandlerMap = new Map<string, ResHandler>();

  init(
    url: string,
    port?: number | string,
    responseType: HttpResponesType = HttpResponesType.TEXT,
    headers: HttpHeaders = { 'Content-Type': HttpContentType.text },
  ): void {
    // An empty or zero port is left out; "host" with port 80 becomes "host:80".
    this.url = port ? `${url}:${port}` : url;
    this.responseType = responseType;
    this.defaultHeader = { ...headers };
    this.registResHandler(HttpResponesType.JSON, ({ response }) => response);
    this.registResHandler(HttpResponesType.TEXT, textResHandler);
  }

  /**
   * The first handler of a type stays, and a later one is dropped with a warning. Handlers for XML
   * and array buffers have to be registered by the caller, as `init` adds only JSON and text.
   */
  registResHandler(type: string, handler: ResHandler): void {
    if (!type) ELog.w('type is null');
    else if (this.resHandlerMap.has(type)) ELog.w(`该类型的处理器已经注册：${type}`);
    else this.resHandlerMap.set(type, handler);
  }

  request(route: string, body: object | string, options: HttpOptions = {}): void {
    const { method = 'POST', url = this.url, responseType = this.responseType } = options;
    // Later entries win, but only if the name is spelled alike, including case. The choice of the
    // encoding below also looks for exactly 'Content-Type'.
    const headers = { ...this.defaultHeader, ...options.headers };
    const transfer = new XMLHttpRequest();
    // A route that is a full url ignores the base url. Opening has to come before the headers,
    // since setRequestHeader throws on an unopened request.
    transfer.open(method, /^https?:\/\//.test(route) ? route : `${url}/${route}`);
    transfer.withCredentials = true;
    for (const [name, value] of Object.entries(headers)) transfer.setRequestHeader(name, value);
    // XMLHttpRequest has no 'xml' type and calls a parsed XML response 'document'. The handler is
    // still looked up as 'xml'.
    transfer.responseType = responseType === HttpResponesType.XML ? 'document' : responseType;
    this.listen(transfer, responseType, options);
    // Only the logged copy goes through withoutSecrets; the body is sent as given.
    ELog.d('http req:', JSON.stringify(withoutSecrets(body)));
    transfer.send(headers['Content-Type'] === FORM_TYPE ? this.parseDataToForm(body) : toJson(body));
  }

  /** Encodes the body as "name=value&…". */
  parseDataToForm(body: unknown): string {
    // A string counts as already encoded and is sent unchanged.
    if (typeof body === 'string') return body;
    if (typeof body === 'object' && body !== null) return objToForm(body);
    ELog.e('data is not a support');
    return '';
  }

  private listen(transfer: XMLHttpRequest, responseType: string, options: HttpOptions): void {
    const { onLoad, onError, onAbort, onProgress } = options;
    transfer.onload = (event) => {
      const { status, statusText, responseURL } = transfer;
      const isFine = fine.includes(status);
      if (!isFine) ELog.e(`[${status}]${statusText}:${responseURL}`);
      // An error status such as 404 also ends here and not in onError, with undefined as the
      // reply. A response type without a handler gives undefined too.
      onLoad?.(isFine ? this.resHandlerMap.get(responseType)?.(transfer) : undefined, event);
    };
    // Runs when no response came through, for example if the connection failed.
    transfer.onerror = (event) => {
      const text = `Request failed Status:${transfer.status} text:${transfer.statusText}`;
      ELog.d('http error:', text);
      onError?.(text, event);
    };
    transfer.onabort = (event) => onAbort?.('Request was aborted by user', event);
    transfer.onprogress = (event) => {
      // Without a known total length there is no fraction to report. With it, 50 of 200 bytes give
      // 0.25.
      if (event.lengthComputable) onProgress?.(event.loaded / event.total, event);
    };
  }
}

/**
 * Quoting a string again would change it, so it is taken as finished text.
 */
const toJson = (body: object | string): string => (typeof body === 'string' ? body : JSON.stringify(body));
