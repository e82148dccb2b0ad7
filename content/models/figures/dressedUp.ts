import { type Dye, fashions } from '#content/features/wardrobe';
import { type Hero, heroModel, recolored } from './hero';
import { heroes } from './heroes';
import { outfitOf } from './outfits';

/** Model files of a hero in a fashion. The first dye's file has the whole model, the others only their colours. */
const filesOf = (fashion: number, dyes: readonly Dye[], [name, hero]: [string, Hero]) => {
  const first = `${name}_${fashion}_1`;
  return dyes.map((dye, place): [string, (file: string) => string] => [
    `${name}_${fashion}_${place + 1}`,
    (file) => {
      const outfit = outfitOf(fashion, dye, hero);
      return place === 0 ? heroModel(hero, outfit)(file) : recolored(hero, outfit, { name: file, like: first });
    },
  ]);
};

/** Every hero in every fashion, by file name. */
export const dressedUp = Object.fromEntries(
  fashions.flatMap(({ id, dyes }) => Object.entries(heroes).flatMap((hero) => filesOf(id, dyes, hero))),
);
