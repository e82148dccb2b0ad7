import { settings } from '#src/config/settings';
import { showRefusal } from '#src/ui/tips/refusals';
import { readApiReply } from './ApiReply';
import { FORM_TYPE, Http, type HttpHeaders } from './Http';
import type { RequestRecord } from './RequestRecord';
import { SUCCESS } from './replies';

/** Sends HTTP requests. Each calls back exactly once, even on failure, and is never retried. */
export class HttpRequests {
  private readonly http = new Http();

  constructor() {
    this.http.init(m.env.env.httpUrl || settings.defaultApiUrl, '', undefined, { 'Content-Type': FORM_TYPE });
  }

  send(record: RequestRecord, headers: HttpHeaders = {}): void {
    const finish = (data: unknown, event: Event): void => {
      record.cb?.({ isHttp: true, route: record.route, data }, getErr(record, data), event);
    };
    const fail = (_text: string, event: Event): void => finish(undefined, event);
    this.http.request(record.route, record.data, { headers, onLoad: finish, onError: fail, onAbort: fail });
  }
}

/** Returns a reply's error text, and shows it unless the request has `notShowErr`. */
export function getErr({ notShowErr }: RequestRecord, reply: unknown): string | undefined {
  const { status } = readApiReply(reply);
  if (status?.code === SUCCESS) return undefined;
  const text = status ? (status.msg ?? '') : '网络错误';
  if (!notShowErr) showRefusal(text);
  return text;
}
