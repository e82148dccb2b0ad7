import { range } from 'es-toolkit';
import { type Hero, heroesOf } from '#server/features/heroes/Hero';
import { missedIn } from '#server/features/losses';
import type { Player } from '#server/game/Player';
import { Code } from '#server/game/Refusal';
import { HOLES, holeKind } from '#src/config/energyStones';
import { holesOf, wornStones } from './HeroStones';
import { type Stone, stoneBagOf, stoneRow } from './StoneBag';

type Kind = Pick<Stone, 'kind'>;

/** Returns why a stone can't go into the hole: it doesn't fit, or the hero has another of the same subclass. */
export function reasonAgainst(player: Player, hero: Hero, holeId: number, stone: Kind): Code | undefined {
  const { part, subclass } = stoneRow(player, stone);
  if (part !== holeKind(holeId)) return Code.badRequest;
  const others = wornStones(hero).filter((other) => other !== holesOf(hero).get(holeId)?.stone);
  return others.some((other) => stoneRow(player, other).subclass === subclass) ? Code.stoneWorn : undefined;
}

/** Stones that would improve a hero's hole, also one that is still closed, while the bag has none as good for it. */
export function neededStones(player: Player, chosen: readonly Kind[]): Kind[] {
  const holes = heroesOf(player).flatMap((hero) => range(1, HOLES + 1).map((id) => ({ hero, id })));
  const left = stoneBagOf(player).stones.filter((stone) => !chosen.includes(stone));
  const rankOf = (stone: Kind): number => stoneRow(player, stone).rare;
  return missedIn(
    holes,
    { chosen, left },
    (stone, { hero, id }) => {
      const worn = holesOf(hero).get(id)?.stone;
      return !reasonAgainst(player, hero, id, stone) && (!worn || rankOf(stone) > rankOf(worn));
    },
    rankOf,
  );
}
