/** Returns how many milliseconds a time zone's clocks are ahead of UTC at some time. */
export type Zone = (time: number) => number;

/** The time zone of this machine. */
export const localZone: Zone = (time) => -60_000 * new Date(time).getTimezoneOffset();

/**
 * The name of this machine's time zone, such as "Asia/Shanghai", or its offset, such as "+08:00". Without zone data, as in
 * small containers, a machine knows only the offset, and takes the name of any other zone.
 */
export function localZoneName(): string {
  // Node has no name for an offset in `TZ`, such as "UTC-8".
  const name: string | undefined = Intl.DateTimeFormat().resolvedOptions().timeZone;
  const now = Date.now();
  const offset = localZone(now);
  if (name && namedZone(name)?.(now) === offset) return name;
  return `${offset < 0 ? '-' : '+'}${new Date(Math.abs(offset)).toISOString().slice(11, 16)}`;
}

/** Returns the time zone of that name or offset, or this machine's if the name is unknown here. */
export function zoneOf(name: string): Zone {
  if (!name || name === localZoneName()) return localZone;
  // Older browsers don't take an offset for a name.
  if (/^[+-]/.test(name)) return () => -Date.parse(`1970-01-01T00:00${name}`);
  return namedZone(name) ?? localZone;
}

function namedZone(name: string): Zone | undefined {
  try {
    const field = 'numeric';
    const fields = { year: field, month: field, day: field, hour: field, minute: field, second: field } as const;
    const clock = new Intl.DateTimeFormat('en-US', { ...fields, timeZone: name, hourCycle: 'h23' });
    return (time) => {
      const parts = new Map(clock.formatToParts(time).map(({ type, value }) => [type, Number(value)]));
      const [year = 0, month = 0, ...rest] = Object.keys(fields).map((type) => parts.get(type as keyof typeof fields));
      return Date.UTC(year, month - 1, ...(rest as number[])) - 1000 * Math.floor(time / 1000);
    };
  } catch {
    return undefined;
  }
}

/** Returns when a zone's clocks show a time, which is given as if they showed UTC. */
export const timeAt = (shown: number, zone: Zone): number => shown - zone(shown - zone(shown));
