/**
 * The fields as "name=value&…". Only what would break the form is encoded: every server reads that the same,
 * and all other text travels as it is.
 */
export function objToForm(fields: object): string {
  return Object.entries(fields)
    .map(([name, value]) => `${name}=${String(value).replace(/[%&=+]/g, encodeURIComponent)}`)
    .join('&');
}
