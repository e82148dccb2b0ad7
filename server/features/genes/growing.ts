/** Requests that equip and upgrade a hero's genes. */

import { canPay, demand, pay } from '#server/features/assets';
import { addNextCosts, bagOf, takeItems } from '#server/features/bag/index';
import { heroChanged } from '#server/features/heroes/attributes';
import { type Hero, heroesOf, heroOf } from '#server/features/heroes/Hero';
import { demandConsent, geneLosses } from '#server/features/losses';
import { standing } from '#server/features/tasks/standing';
import { handle } from '#server/game/handlers';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import { MOST_CLASS_GENES } from '#src/config/genes';
import type { Pair } from '#src/config/rows/Row';
import { GeneMsg, type Id } from '#src/proto';
import { changeBag, type Gene, genesOf, inBag } from './Genes';
import {
  absorbed,
  affinities,
  affinityAttributes,
  affinityRow,
  geneIn,
  heroGenesMessage,
  openSlot,
  slotOf,
  stageOf,
  stageRow,
} from './HeroGenes';

/**
 * Value of the request's flag that asks for several levels at once. QUICK_LEVELS is the most that
 * one such request adds, including the first level.
 */
const QUICK = 2;
const QUICK_LEVELS = 10;

// Counts the genes that sit in slots right now, so replacing one doesn't raise the number.
standing.set(Deed.absorb, (player) => heroesOf(player).flatMap(absorbed).length);

// A gene's next level is priced by the row of that level, but affinity by the row of the level it
// has now. Affinity items count once each, since a request feeds a single item.
addNextCosts((player) =>
  heroesOf(player).flatMap((hero) => [
    ...absorbed(hero).map(({ strg_rank }) => player.game.st.getGeneLvItem(strg_rank + 1)?.cost_item),
    ...affinities(hero).map(({ lv }) => affinityRow(player, hero, lv)?.item_need?.map(([item]) => [item, 1] as const)),
  ]),
);

handle(GeneMsg.GeneWearProto, (player, { hero_id, gene_id, pos_id }) => {
  const hero = heroOf(player, hero_id);
  const gene = inBag(player, gene_id);
  const slot = slotOf(hero, pos_id);
  const before = slot.gene;
  // Checked before anything changes, so a refusal leaves both the slot and the bag as they were.
  const reason = reasonAgainst(player, hero, gene, before);
  if (reason) refuse(...reason);
  slot.gene = gene;
  player.push(GeneMsg.ListenRoleGeneProto, { hero_gene_list: [heroGenesMessage(hero)] });
  // The same gene objects move between bag and slot. The replaced gene takes the place of the new
  // one, so the bag can't grow and needs no check for room.
  changeBag(player, [gene], before && [before]);
  heroChanged(player, hero);
  did(player, Deed.absorb);
  return { hero_gene: gene, hero_gene_aff: { pos_id, ...slot.affinity } };
});

/** Returns why the hero can't absorb a gene, as a replacement for `before`. */
export function reasonAgainst(
  { game }: Player,
  hero: Hero,
  gene: Gene,
  before?: Gene,
): Parameters<typeof refuse> | undefined {
  const needed = game.st.getGeneWearGrade(gene.strg_rank) ?? 0;
  if (hero.level < needed) return [Code.levelTooLow, needed];
  if (gene.limit_id && gene.limit_id !== hero.classId) return [Code.geneOfOtherClass];
  // The replaced gene is left out, so a gene may take the place of its own kind, and of a class
  // gene when the hero has the most allowed.
  const others = absorbed(hero).filter((other) => other !== before);
  if (others.some(({ base_id }) => base_id === gene.base_id)) return [Code.geneAbsorbed];
  // Only genes bound to a class count towards the limit; one without limit_id passes however many
  // class genes there are.
  const isOneTooMany = gene.limit_id && others.filter(({ limit_id }) => limit_id).length >= MOST_CLASS_GENES;
  return isOneTooMany ? [Code.tooManyClassGenes] : undefined;
}

handle(GeneMsg.GeneUnlockPosProto, (player, { id }) => {
  const hero = heroOf(player, id);
  const { cost_item, need_lv = 0 } = stageRow(player, hero) ?? {};
  // The row belongs to the number of slots open now. A missing row or one without a cost means
  // that no further slot can be opened.
  if (!cost_item) return refuse(Code.highestLevel);
  if (hero.level < need_lv) refuse(Code.levelTooLow, need_lv);
  // Comes before the slot is opened, so that a refusal here leaves the hero unchanged.
  takeItems(player, cost_item);
  const pos = openSlot(hero);
  heroChanged(player, hero);
  return { talent_lv: stageOf(hero), pos_id: [pos] };
});

handle(GeneMsg.GeneStrengProto, (player, { hero_id, gene_id, pos_id, flag }) => {
  const hero = heroOf(player, hero_id);
  const gene = geneIn(hero, pos_id, gene_id);
  const { st } = player.game;
  if (gene.star_rank < Number(st.GetGeneStrgNeeds(gene.base_id) ?? 0)) refuse(Code.notOpen);
  const rowOf = (level: number) => st.getGeneLvItem(level) ?? refuse(Code.highestLevel);

  // The first level refuses with a reason when it is out of reach, whereas the further ones in the
  // loop merely end it.
  const first = rowOf(gene.strg_rank + 1);
  if (hero.level < first.hero_lv) refuse(Code.levelTooLow, first.hero_lv);
  let price = first.cost_gold ?? [];
  let items = first.cost_item ?? [];
  let level = gene.strg_rank + 1;
  // Adds as many further levels as the player can afford.
  while (flag === QUICK && level < gene.strg_rank + QUICK_LEVELS) {
    const next = st.getGeneLvItem(level + 1);
    if (!next || hero.level < next.hero_lv) break;
    // Adds up the cost of all levels so far, because each one alone may be affordable when the sum
    // is not. With 200 gold and levels at 100 and 150, the total of 250 stops the loop after the
    // first.
    const morePrice = sumPairs([...price, ...(next.cost_gold ?? [])]);
    const moreItems = sumPairs([...items, ...(next.cost_item ?? [])]);
    if (!canPay(player, morePrice) || !bagOf(player).has(moreItems)) break;
    // All three change together and only after every check, so the price always matches the level.
    [price, items, level] = [morePrice, moreItems, level + 1];
  }

  // The loop never checked the first level's cost, so this does. Gold is demanded before the items
  // are taken and paid after, so a lack of either costs nothing.
  demand(player, price);
  takeItems(player, items);
  pay(player, price);
  gene.strg_rank = level;
  heroChanged(player, hero);
  did(player, Deed.strengthenGene);
  return { gene_msg: gene };
});

handle(GeneMsg.GeneFuseProto, (player, { hero_id, gene_id, pos_id, cost_gene_list, agreed }) => {
  const hero = heroOf(player, hero_id);
  const gene = geneIn(hero, pos_id, gene_id);
  const { st } = player.game;
  if (gene.star_rank < Number(st.GetGeneStarNeeds(gene.base_id) ?? 0)) refuse(Code.notOpen);
  const { cost_self_gene, cost_other_gene, cost_item = [], cost_gold = [] } = st.getGeneFuseItem(gene.star_rank) ?? {};
  // The current star's row holds the price, but there must also be a row for the star that the
  // gene would reach.
  if (!st.getGeneFuseItem(gene.star_rank + 1)) refuse(Code.highestLevel);

  // No gene can be in both lists, since the chosen ones must be of another kind. The gene being
  // fused sits in a slot, not in the bag, so it can't be used up either.
  const used = [
    ...ofItsKind(player, gene, cost_self_gene),
    ...chosenGenes(player, gene, cost_gene_list, cost_other_gene),
  ];
  // Asks for consent to the losses while nothing has been taken yet.
  demandConsent(agreed, geneLosses(player, used));
  demand(player, cost_gold);
  takeItems(player, cost_item);
  pay(player, cost_gold);
  gene.star_rank++;
  changeBag(player, used);
  heroChanged(player, hero);
  return { gene_msg: gene };
});

/** Returns the least upgraded genes of the same kind. */
function ofItsKind(player: Player, { base_id }: Gene, [star, count]: readonly [number, number] = [0, 0]): Gene[] {
  // With levels 3, 1 and 2 and a count of 2, levels 1 and 2 are used up. The filter makes a new
  // array, so sorting leaves the order of the bag alone.
  const genes = genesOf(player)
    .bag.filter((gene) => gene.base_id === base_id && gene.star_rank === star)
    .sort((a, b) => a.strg_rank - b.strg_rank)
    .slice(0, count);
  return genes.length === count ? genes : refuse(Code.notEnoughMaterial);
}

function chosenGenes(
  player: Player,
  { base_id }: Gene,
  ids: readonly Id[],
  [star, count]: readonly [number, number] = [0, 0],
): Gene[] {
  // Repeated ids count once, so naming one gene twice can't pay for two. Too many genes are
  // refused just like too few.
  const genes = [...new Set(ids)].map((id) => inBag(player, id));
  if (genes.length !== count) refuse(Code.notEnoughMaterial);
  if (genes.some((gene) => gene.base_id === base_id || gene.star_rank !== star)) refuse(Code.badRequest);
  return genes;
}

handle(GeneMsg.GeneAffineProto, (player, { id, pos_id, item_id }) => {
  const hero = heroOf(player, id);
  const { affinity } = slotOf(hero, pos_id);
  const { item_need } = affinityRow(player, hero, affinity.lv) ?? {};
  if (!item_need) return refuse(Code.highestLevel);
  const [, gain] = item_need.find(([kind]) => kind === item_id) ?? refuse(Code.badRequest);
  takeItems(player, [[item_id, 1]]);
  // Raises the exp of the slot itself, so it stays when the gene is replaced.
  affinity.exp += gain;
  const before = affinity.lv;
  // One item can raise several levels. If the levels need 20 and 30, 60 exp give two levels and
  // leave 10. At the last row the loop ends without subtracting, so the exp there keeps adding up.
  for (;;) {
    const { affinity_need = 0 } = affinityRow(player, hero, affinity.lv) ?? {};
    if (affinity.exp < affinity_need || !affinityRow(player, hero, affinity.lv + 1)) break;
    affinity.exp -= affinity_need;
    affinity.lv++;
  }
  // Attributes depend on the affinity's level and not on its exp, so exp alone changes nothing for
  // the hero.
  if (affinity.lv > before) heroChanged(player, hero);
  return { gene_aff_lv: affinity.lv, gene_aff_exp: affinity.exp };
});

handle(GeneMsg.GeneAffineAttrProto, (player, { id }) => {
  // Several slots can give the same attribute, so their values are added up.
  const attributes: readonly Pair[] = sumPairs(affinityAttributes(player, heroOf(player, id)));
  return { aff_att_list: attributes.map(([att_id, att_value]) => ({ att_id, att_value })) };
});
