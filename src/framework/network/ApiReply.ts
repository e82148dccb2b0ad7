/** A reply from the API server or the account service. The success code depends on the route. */
export interface ApiReply {
  readonly status?: { readonly code?: number; readonly msg?: string };
  readonly data?: unknown;
}

const isRecord = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null;

/** Returns a reply's fields, or an empty object if the reply is missing or just a string. */
export const fieldsOf = (value: unknown): Readonly<Record<string, unknown>> => (isRecord(value) ? value : {});

/** Sends an unsigned request to the API server. */
export const askApi = (route: string, body: object): Promise<ApiReply> =>
  new Promise((resolve) => m.netMgr.request(route, body, ({ data }) => resolve(readApiReply(data))));

export function readApiReply(value: unknown): ApiReply {
  const { status, data } = fieldsOf(value);
  if (!isRecord(status)) return { data };
  const { code, msg } = status;
  return {
    status: { ...(typeof code === 'number' && { code }), ...(typeof msg === 'string' && { msg }) },
    data,
  };
}
