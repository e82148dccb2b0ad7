import { createHash } from 'node:crypto';
import { type Exchange, HttpError, type Route } from '#server/http';
import { settings } from '#src/config/settings';

/** Some routes use a different success code; the clients know which. */
export const ApiCode = { success: 1, accountSuccess: 10200, badSignature: 3, badToken: 4 } as const;

export const apiReply = (code: number, data?: unknown, msg = '') => ({ status: { code, msg }, data });

const kinds = { text: 'string', number: 'number', record: 'object' } as const;
interface Values {
  text: string;
  number: number;
  record: Readonly<Record<string, unknown>>;
}

/** A request's JSON body. A missing or mistyped field fails the request. */
export class Fields {
  private constructor(private readonly values: Values['record']) {}

  static parse(json: string): Fields {
    try {
      const values: unknown = JSON.parse(json);
      if (typeof values === 'object' && values && !Array.isArray(values)) return new Fields(values as Values['record']);
    } catch {
      // Falls through to the error below.
    }
    throw new HttpError(400, 'the body is no JSON record');
  }

  get<Kind extends keyof Values>(kind: Kind, name: string): Values[Kind] {
    const value = Object.hasOwn(this.values, name) ? this.values[name] : undefined;
    if (value === null || typeof value !== kinds[kind]) throw new HttpError(400, `"${name}" is no ${kind}`);
    return value as Values[Kind];
  }
}

const digest = (text: string): string => createHash('md5').update(text).digest('hex');

/** Makes a route for signed JSON. The request's content type is ignored. */
export const signed =
  (respond: (fields: Fields, exchange: Exchange) => unknown): Route =>
  async (exchange) => {
    const fields = Fields.parse(await exchange.body());
    const expected = digest(digest(fields.get('number', 'time') + settings.signingKey));
    const isSigned = fields.get('text', 'token') === expected;
    exchange.json(isSigned ? await respond(fields, exchange) : apiReply(ApiCode.badSignature, undefined, '签名错误'));
  };
