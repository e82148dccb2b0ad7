import { fillErrorText } from '#src/config/placeholders';
export type ErrorParams = readonly (string | number)[];

/** The configured text of a result code. "$1" in it is the first parameter. */
export function errorText(code: number | undefined, params: ErrorParams = []): string | undefined {
  if (!code) return undefined;
  const text = m.st?.table.cfg_error.row(code)?.errorMsg;
  return text && fillErrorText(text, params, '');
}

/** Prefixes the text with its route and result code, except in release builds. */
export function withOrigin(text: string, route: string | number = '', code: number | string = ''): string {
  return m.env.isRelease ? text : `route=${route},resCode=${code}::${text}`;
}
