/** Parses a JSON object. Returns undefined for any other text. */
export function parseObject(text: string | null | undefined): object | undefined {
  if (!text) return undefined;
  try {
    const value: unknown = JSON.parse(text);
    return typeof value === 'object' && value !== null ? value : undefined;
  } catch {
    return undefined;
  }
}
