import { packRecolored } from '#src/engine/d3/format/index';
import type { Paint } from '../kit/Paints';
import type { Solid } from '../kit/Solid';
import { type Part, paintsOf } from '../kit/skinned';
import { fighter, type HumanLook, partsOf } from './humanModel';
import type { Temper } from './moves';

/** A playable hero. Outfits replace the clothes and keep everything else. */
export interface Hero {
  readonly look: Omit<HumanLook, 'body' | 'head'>;
  readonly skin: Paint;
  readonly hands: Paint;
  readonly clothes: readonly Part[];
  /** Weapons and other gear that stay with every outfit. */
  readonly carries: readonly Part[];
  /** True if something is worn on the back, which leaves no space for a cape. */
  readonly hasLoad?: boolean;
  /** Face and hair. */
  readonly head: readonly Solid[];
  readonly headwear?: readonly Solid[];
  readonly temper: Temper;
}

/** Replaces a hero's default clothes. */
export type Outfit = Pick<Hero, 'clothes' | 'headwear'>;

const lookOf = (hero: Hero, { clothes, headwear = [] }: Outfit): HumanLook => ({
  ...hero.look,
  body: [...clothes, ...hero.carries],
  head: [...hero.head, ...headwear],
});

export const heroModel =
  (hero: Hero, outfit: Outfit = hero) =>
  (name: string): string =>
    fighter(name, lookOf(hero, outfit), hero.temper);

/** Builds a file that reuses the model `like` with other colours. */
export function recolored(hero: Hero, outfit: Outfit, { name, like }: Record<'name' | 'like', string>): string {
  const paints = paintsOf(partsOf(lookOf(hero, outfit)));
  return packRecolored({ name, like: `d3Res/d3Models/${like}.lh`, pictures: [paints.colors(), paints.surfaces()] });
}
