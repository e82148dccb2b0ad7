import { sumBy } from 'es-toolkit';
import { giveAssets } from '#server/features/assets';
import { knownGoods } from '#server/features/knownGoods';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import { ItemType } from '#src/config/itemKinds';
import type { GeneEntry, Pair } from '#src/config/rows/Row';
import { type Entry, type Gift, isGene, toGift, withCount } from './gifts';
import { bagOf } from './stores';

/** A separate bag for genes or for a type of items. */
interface Keeper<Kept extends Entry> {
  /** Returns how many more pieces fit, and is left out if there is no limit. */
  room?(player: Player): number;
  /** The refusal when it is full. */
  readonly full?: Code;
  /** Adds goods for which there is room. */
  add(player: Player, goods: readonly Kept[]): void;
  /** Returns what arrives of an entry if the player has some kinds decomposed automatically. */
  sift?(player: Player, entry: Kept): readonly Entry[];
}

export const GENES = 'genes';
/** By column `type` of cfg_item. */
const keepers = new Map<number | typeof GENES, Keeper<Entry>>();

/** Registers a separate bag for genes, or for an item type (column `type` of cfg_item). */
export function keepApart(type: typeof GENES, keeper: Keeper<GeneEntry>): void;
export function keepApart(type: number, keeper: Keeper<Pair>): void;
export function keepApart(type: number | typeof GENES, keeper: Keeper<GeneEntry> | Keeper<Pair>): void {
  keepers.set(type, keeper as Keeper<Entry>);
}

// Currencies are items, too, wherever they are given.
keepApart(ItemType.Currency, { add: giveAssets });

const typeOf = ({ game }: Player, entry: Entry): number | typeof GENES =>
  isGene(entry) ? GENES : (game.st.GetItemData(entry[0])?.type ?? 0);

const countOf = (entry: Entry): number => entry.at(-1)!;

/** Goods on their way to a player. It tells what arrives of them and whether it fits, and then hands them over. */
export class Delivery {
  /** What the player gets: genes and stones that are decomposed automatically turn into shards. */
  readonly arrival: Gift;

  /** `leaving` is the number of bag slots that will be free once something else has been taken. */
  constructor(
    private readonly player: Player,
    { items = [], genes = [] }: Partial<Gift>,
    private readonly leaving = 0,
  ) {
    const known = [...knownGoods(player, 'cfg_item', items), ...knownGoods(player, 'cfg_gene', genes)];
    const sifted = toGift(
      known.flatMap((entry) => keepers.get(typeOf(player, entry))?.sift?.(player, entry) ?? [entry]),
    );
    this.arrival = { ...sifted, items: sumPairs(sifted.items) };
  }

  /** Why it doesn't fit as a whole, and undefined if it does. */
  get full(): Code | undefined {
    return this.fullFor(entriesOf(this.arrival));
  }

  /** Refuses unless all of it fits. */
  demandRoom(): this {
    const { full } = this;
    return full ? refuse(full) : this;
  }

  /** Gives all of it, or refuses and gives nothing. Returns what the player got. */
  give(): Gift {
    this.demandRoom().add(entriesOf(this.arrival));
    return this.arrival;
  }

  /** Gives as many pieces as fit, and returns the rest. */
  giveWhatFits(): Gift {
    const given: Entry[] = [];
    const rest: Entry[] = [];
    for (const entry of entriesOf(this.arrival)) {
      const count = countOf(entry);
      const some = largest(count, (pieces) => !this.fullFor([...given, withCount(entry, pieces)]));
      if (some > 0) given.push(withCount(entry, some));
      if (some < count) rest.push(withCount(entry, count - some));
    }
    this.add(given);
    return toGift(rest);
  }

  private fullFor(entries: readonly Entry[]): Code | undefined {
    const { player, leaving } = this;
    for (const [{ room, full }, goods] of this.apart(entries)) {
      if (room && sumBy(goods, countOf) > room(player)) return full;
    }
    return bagOf(player).hasRoomFor(this.usual(entries), leaving) ? undefined : Code.bagFull;
  }

  private add(entries: readonly Entry[]): void {
    bagOf(this.player).add(this.usual(entries));
    for (const [keeper, goods] of this.apart(entries)) keeper.add(this.player, goods);
  }

  private usual(entries: readonly Entry[]): readonly Pair[] {
    return toGift(entries.filter((entry) => !keepers.has(typeOf(this.player, entry)))).items;
  }

  private apart(entries: readonly Entry[]): (readonly [Keeper<Entry>, readonly Entry[]])[] {
    return [...keepers].flatMap(([type, keeper]) => {
      const goods = entries.filter((entry) => typeOf(this.player, entry) === type);
      return goods.length > 0 ? [[keeper, goods] as const] : [];
    });
  }
}

const entriesOf = ({ items, genes }: Gift): Entry[] => [...items, ...genes];

/** Returns the largest number up to `most` that passes. All numbers below it must pass too. */
function largest(most: number, passes: (count: number) => boolean): number {
  if (passes(most)) return most;
  let [least, limit] = [0, most - 1];
  while (least < limit) {
    const middle = Math.ceil((least + limit) / 2);
    if (passes(middle)) least = middle;
    else limit = middle - 1;
  }
  return least;
}

/** Gives items and currencies. Refuses and gives nothing unless all of them fit. */
export const giveItems = (player: Player, items: readonly Pair[]): void => void new Delivery(player, { items }).give();
