import type { Paint } from '#content/models/kit/Paints';
import type { Part } from '#content/models/kit/skinned';

/** How a creature differs from the rest of its species. */
export interface Variant {
  /** Colours of the body, of its second material and of whatever glows. */
  readonly colors?: readonly [main: number, trim: number, glow: number];
  readonly parts?: readonly Part[];
}

/** Returns a species' three paints in the colours of a variant. */
export function tinted({ colors }: Variant, ...paints: [Paint, Paint, Paint]): [Paint, Paint, Paint] {
  const tint = (index: 0 | 1 | 2): Paint => ({ ...paints[index], color: colors?.[index] ?? paints[index].color });
  return [tint(0), tint(1), tint(2)];
}
