type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/**
 * Copies the source's fields that also exist in the target. An array takes the source's length, and its new records get
 * all fields.
 */
export function reflect(target: object | null | undefined, source: object | null | undefined): void {
  if (!target || !source) return;
  const from = source as Fields;
  const to = target as Fields;
  for (const [key, old] of Object.entries(to)) {
    const value = from[key];
    if (Array.isArray(old)) reflectList(old, value);
    else if (typeof old === 'object') reflect(old, isRecord(value) ? value : undefined);
    else if (Object.hasOwn(from, key)) to[key] = value;
  }
}

function reflectList(target: unknown[], source: unknown): void {
  if (!Array.isArray(source)) return;
  for (const [i, value] of source.entries()) {
    const old = target[i];
    if (isRecord(old) && isRecord(value)) reflect(old, value);
    else target[i] = isRecord(value) ? { ...value } : value;
  }
  target.length = source.length;
}
