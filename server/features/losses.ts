/**
 * One judgement on what a player would miss, for every request that uses up goods. The request is refused until the
 * player has agreed to the loss.
 */
import { countBy } from 'es-toolkit';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { isStrengthened } from '#src/config/genes';
import type { Pair } from '#src/config/rows/Row';
import type { Id } from '#src/proto';
import { isSpare, isSpareForSteps } from './bag/needs';
import type { Stack } from './bag/Store';
import { canWear } from './equipment/better';
import { neededPieces, type Purpose, wantedPieces } from './equipment/needed';
import { isOver } from './equipment/pieces';
import { wearerOf } from './equipment/worn';
import type { Gene } from './genes/Genes';
import { heroesOf } from './heroes/Hero';

/** How many different goods the question names. */
const MOST_NAMED = 3;

/**
 * What the question says of a needed piece. It is silent about heroes who have yet to join: until the team is complete,
 * nearly every piece would do for them, and they soon find others.
 */
const purposes: Readonly<Record<Purpose, string | false>> = {
  wear: '比穿戴的更好',
  compose: '还能用来合成',
  newHero: false,
};

/** Goods by name, with the reasons to keep them. Goods without a reason are nothing to miss. */
export type Loss = readonly [name: string, reasons: readonly (string | false)[]];

export function demandConsent(agreed: boolean, losses: readonly Loss[]): void {
  const missed = losses.flatMap(([name, reasons]) => {
    const given = reasons.filter(Boolean);
    return given.length > 0 ? `${name}（${given.join('、')}）` : [];
  });
  if (agreed || missed.length === 0) return;
  const counts = Object.entries(countBy(missed, (loss) => loss));
  const named = counts.slice(0, MOST_NAMED).map(([loss, count]) => (count > 1 ? `${loss}×${count}` : loss));
  const more = counts.length > MOST_NAMED ? `等${missed.length}件` : '';
  refuse(Code.needsConsent, named.join('、') + more);
}

const nameOf = ({ game }: Player, { kind }: Pick<Stack, 'kind'>): string => game.st.GetItemData(kind)?.name ?? '';

/**
 * The losses when pieces and items go into a product. A piece that a hero would rather wear is no loss if somebody can
 * wear the product instead.
 */
export function composeLosses(
  player: Player,
  product: number,
  pieces: readonly Stack[],
  items: readonly Pair[],
): Loss[] {
  const canWearIt = heroesOf(player).some((hero) => canWear(player, hero, { id: 0, kind: product, count: 1 }));
  const wanted = pieces.length === 0 || canWearIt ? new Set<Id>() : wantedPieces(player);
  return [
    ...pieces.map(
      (piece): Loss => [
        nameOf(player, piece),
        [
          wearerOf(player, piece.id) !== undefined && '穿戴中',
          Boolean(piece.refined?.length) && '已精炼',
          wanted.has(piece.id) && purposes.wear,
        ],
      ],
    ),
    ...items.map(
      ([kind, count]): Loss => [nameOf(player, { kind }), [!isSpareForSteps(player, kind, count) && '还用得上']],
    ),
  ];
}

/** The losses when `count` pieces of each stack are sold or melted. */
export function saleLosses(player: Player, stacks: readonly Stack[], count = 1): Loss[] {
  const needed = neededPieces(player, stacks);
  return stacks.map((stack) => {
    const purpose = needed.get(stack.id);
    return [
      nameOf(player, stack),
      [
        Boolean(stack.refined?.length) && '已精炼',
        purpose !== undefined && purposes[purpose],
        !isOver(player.game, stack) && !isSpare(player, stack.kind, count) && '还用得上',
      ],
    ];
  });
}

/**
 * Returns those of the chosen goods that would improve a place, such as a hero's slot, for which nothing as good is
 * left.
 */
export function missedIn<Good, Place>(
  places: readonly Place[],
  { chosen, left }: Readonly<Record<'chosen' | 'left', readonly Good[]>>,
  improves: (good: Good, place: Place) => boolean,
  rankOf: (good: Good) => number,
): Good[] {
  return chosen.filter((good) =>
    places.some(
      (place) =>
        improves(good, place) && !left.some((other) => rankOf(other) >= rankOf(good) && improves(other, place)),
    ),
  );
}

export const geneLosses = ({ game }: Player, genes: readonly Gene[]): Loss[] =>
  genes.map((gene) => [
    game.st.GetGeneItemData(gene.base_id)?.name ?? '',
    [isStrengthened(gene) && `${gene.strg_rank}级`],
  ]);
