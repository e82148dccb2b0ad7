type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/** Copies into the target what it has fields for. A list gets the source's length, its new records all fields. */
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
