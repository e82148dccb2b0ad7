/**
 * Opens rows of cfg_drop. Nobody else can look into them, and what comes out is handed over at once: if a request could
 * still refuse what chance has drawn, players would repeat it until they like the outcome.
 */
import type { Player } from '#server/game/Player';
import { type Entry, type Gift, isGene, toGift, withCount } from './bag/gifts';
import { pick } from './finds';
import { heroesOf } from './heroes/Hero';
import { giveOrMail, type Letter, sendMail } from './mails';

/** Values of column `type` of cfg_dropPackage. Any other type gives the whole drop. */
const [DRAW_ONE, CHOOSE_ONE] = [2, 3];

const entriesOf = ({ game }: Player, drop: number): Entry[] => {
  const { items = [], genes = [] } = game.st.getGiftAllItemsAndGenes(drop);
  return [...items, ...genes];
};

/**
 * Returns the contents of `count` drops that don't depend on chance, and undefined for the others. Of some drops the
 * player chooses one item or gene.
 */
export function fixedContent(player: Player, drop: number, count: number, chosen = 0): Gift | undefined {
  const type = player.game.st.getGiftType(drop);
  if (type === DRAW_ONE) return undefined;
  const entries = entriesOf(player, drop).filter(([kind]) => type !== CHOOSE_ONE || kind === chosen);
  return toGift(entries.map((entry) => withCount(entry, entry.at(-1)! * count)));
}

/** Genes for classes that the player lacks are never drawn. */
function draw(player: Player, drop: number, count: number): Gift {
  const { st, random } = player.game;
  const entries = entriesOf(player, drop);
  const weights = st.getGiftWeights(drop);
  const classes = heroesOf(player).map(({ classId }) => classId);
  const isUseful = (entry: Entry): boolean => {
    const limit = isGene(entry) && st.GetGeneItemData(entry[0])?.role_limit;
    return !limit || classes.includes(limit);
  };
  const chances = entries.map((entry, i) => (isUseful(entry) ? (weights[i] ?? 0) : 0));
  return toGift(Array.from({ length: count }, () => entries[pick(chances, random())]!));
}

function open(player: Player, drops: readonly number[], count: number): Gift {
  const gifts = drops.map((drop) => fixedContent(player, drop, count) ?? draw(player, drop, count));
  return { items: gifts.flatMap(({ items }) => items), genes: gifts.flatMap(({ genes }) => genes) };
}

/**
 * Opens drops for the player, and returns what he got. Whatever doesn't fit in the bag comes in a mail with this title
 * and text. Bots only pretend, since they have no use for goods.
 */
export function openDrops(player: Player, drops: readonly number[], title: string, text: string, count = 1): Gift {
  const gift = open(player, drops, count);
  return player.isBot ? gift : giveOrMail(player, gift, title, text);
}

/** Opens drops for a player who is away, and mails the contents. */
export function mailDrops(player: Player, drops: readonly number[], letter: Letter, count = 1): Gift {
  const gift = open(player, drops, count);
  sendMail(player, { ...letter, ...gift });
  return gift;
}
