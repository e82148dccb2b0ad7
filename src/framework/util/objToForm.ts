/**
 * Encodes fields as "name=value&…". Only characters that would break the form are escaped, in a way that every server
 * decodes alike; all other text is sent as it is.
 */
export function objToForm(fields: object): string {
  return Object.entries(fields)
    .map(([name, value]) => `${name}=${String(value).replace(/[%&=+]/g, encodeURIComponent)}`)
    .join('&');
}
