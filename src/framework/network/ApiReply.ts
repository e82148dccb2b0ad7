/** What the API server and the account service answer. Which code means success depends on the route. */
export interface ApiReply {
  readonly status?: { readonly code?: number; readonly msg?: string };
  readonly data?: unknown;
}

const isRecord = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null;

/** The fields of an answer, or none: it may be missing or a mere text. */
export const fieldsOf = (value: unknown): Readonly<Record<string, unknown>> => (isRecord(value) ? value : {});

export function readApiReply(value: unknown): ApiReply {
  const { status, data } = fieldsOf(value);
  if (!isRecord(status)) return { data };
  const { code, msg } = status;
  return {
    status: { ...(typeof code === 'number' && { code }), ...(typeof msg === 'string' && { msg }) },
    data,
  };
}
