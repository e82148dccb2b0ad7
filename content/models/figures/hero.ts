import { packRecolored } from '#src/engine/d3/format/index';
import type { Paint } from '../kit/Paints';
import type { Solid } from '../kit/Solid';
import { type Part, paintsOf } from '../kit/skinned';
import { fighter, type HumanLook, partsOf } from './humanModel';
import type { Temper } from './moves';

/** One of the players' heroes. Clothes can change; the rest makes them who they are. */
export interface Hero {
  readonly look: Omit<HumanLook, 'body' | 'head'>;
  readonly skin: Paint;
  readonly hands: Paint;
  readonly clothes: readonly Part[];
  /** Weapons, and whatever else belongs to them. */
  readonly carries: readonly Part[];
  /** Something hangs on the back, so that no cape has room there. */
  readonly hasLoad?: boolean;
  /** Face and hair. */
  readonly head: readonly Solid[];
  readonly headwear?: readonly Solid[];
  readonly temper: Temper;
}

/** What a hero puts on in place of the own clothes. */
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

/** The figure of the file `like`, in other colours. */
export function recolored(hero: Hero, outfit: Outfit, { name, like }: Record<'name' | 'like', string>): string {
  const paints = paintsOf(partsOf(lookOf(hero, outfit)));
  return packRecolored({ name, like: `d3Res/d3Models/${like}.lh`, pictures: [paints.colors(), paints.surfaces()] });
}
