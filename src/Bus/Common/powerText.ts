const LARGEST_WHOLE = 1_000_000;

/** Formats combat power. Above a million it is shown in units of 10,000 ("w"). */
export const powerText = (power: number): string =>
  power > LARGEST_WHOLE ? `${Math.floor(power / 10_000)}w` : String(power);
