import { settings } from '#src/config/settings';
import { showRefusal } from '#src/ui/tips/refusals';
import { readApiReply } from './ApiReply';
import { SUCCESS } from './answers';
import { FORM_TYPE, Http, type HttpHeaders } from './Http';
import type { RequestRecord } from './RequestRecord';

/** Sends requests over HTTP. Each is answered once, also when it fails; none is sent again. */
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

/** The error text of an answer, which is also shown unless the request says otherwise. */
export function getErr({ notShowErr }: RequestRecord, reply: unknown): string | undefined {
  const { status } = readApiReply(reply);
  if (status?.code === SUCCESS) return undefined;
  const text = status ? (status.msg ?? '') : '网络错误';
  if (!notShowErr) showRefusal(text);
  return text;
}
