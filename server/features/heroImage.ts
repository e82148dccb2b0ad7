/** How heroes look to other players. */

import type { Player } from '#server/game/Player';
import { EquipPart } from '#src/config/itemKinds';
import type { Draft, Pt_HeroImage } from '#src/proto';
import { wornBy } from './equipment/worn';
import { mutationOf } from './genes/HeroGenes';
import { type Hero, heroesOf } from './heroes/Hero';
import { positionOf } from './heroes/lineUp';
import { addLooks } from './scene';
import { clothesOf } from './wardrobe';

/** Returns the item id of what the hero wears at the part, or 0. */
const wornAt = (player: Player, hero: Hero, part: number): number => wornBy(player, hero).get(part)?.kind ?? 0;

/** Returns a hero's appearance in fights. An assistant wears the gear of its position. */
export function heroImage(player: Player, fighter: Hero): Draft<Pt_HeroImage> {
  const hero = positionOf(player, fighter);
  return {
    wing_id: wornAt(player, hero, EquipPart.Mecha),
    gene_lv: mutationOf(player, hero)?.show ?? 0,
    ...clothesOf(player, hero),
  };
}

addLooks((player) => {
  const leader = heroesOf(player)[0]!;
  return {
    wing: wornAt(player, leader, EquipPart.Mecha),
    pet: wornAt(player, leader, EquipPart.Pet),
    gene_lv: mutationOf(player, leader)?.show ?? 0,
  };
});
