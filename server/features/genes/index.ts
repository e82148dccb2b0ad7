/** The player's genes: in the bag, in the storage and in the heroes, who gain attributes and skills by them. */

import { giveItems } from '#server/features/bag/index';
import { addAttributes, addSkills } from '#server/features/heroes/attributes';
import { heroesOf } from '#server/features/heroes/Hero';
import { demandConsent, geneLosses, type Loss, missedIn } from '#server/features/losses';
import { handle } from '#server/game/handlers';
import { heroJoined, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { isStrengthened } from '#src/config/genes';
import { changeBag, demandRoom, type Gene, genesOf, inBag, place } from './Genes';
import { remainsOf } from './gains';
import { reasonAgainst } from './growing';
import { emptySlots, geneAttributes, geneSkills, heroGenesMessage } from './HeroGenes';
import './book';
import { GeneMsg } from '#src/proto';

// Both callbacks receive the hero first, while geneAttributes and geneSkills take the player
// first.
addAttributes((hero, player) => geneAttributes(player, hero));
addSkills((hero, player) => geneSkills(player, hero));

login.on((player) => {
  const { bag, storage, decomposesByItself } = genesOf(player);
  player.push(GeneMsg.ListenGeneBagInitProto, {
    bag_msg: bag,
    entrepot_msg: storage,
    if_atuo_resolve: decomposesByItself,
    type: 0,
  });
  player.push(GeneMsg.ListenRoleGeneProto, { hero_gene_list: heroesOf(player).map(heroGenesMessage) });
});

// Login sends this message for the whole team; here its list holds just the hero who joined.
heroJoined.on(({ player, hero }) =>
  player.push(GeneMsg.ListenRoleGeneProto, { hero_gene_list: [heroGenesMessage(hero)] }),
);

handle(GeneMsg.GenePushInStorageProto, (player, { id }) => {
  const { storage } = genesOf(player);
  const gene = inBag(player, id);
  // Room is demanded before the bag changes, so a refusal leaves the gene in the bag.
  demandRoom(player, storage);
  changeBag(player, [gene]);
  storage.push(gene);
  player.push(GeneMsg.ListenGeneBagOneItemProto, { location: place.storage, gene_msg: [gene] });
});

handle(GeneMsg.GenePullOutStorageProto, (player, { id: ids }) => {
  const genes = genesOf(player);
  const taken = genes.storage.filter(({ id }) => ids.includes(id));
  // The request succeeds or fails as a whole: an empty list or one unknown id refuses it. Repeated
  // ids count once, so [7, 7, 9] makes a set of two and needs two genes found.
  if (taken.length === 0 || taken.length !== new Set(ids).size) refuse(Code.noSuchItem);
  demandRoom(player, genes.bag, taken.length);
  // This replaces the array, so it must be assigned through `genes`; a destructured `storage`
  // would still point to the old one.
  genes.storage = genes.storage.filter((gene) => !taken.includes(gene));
  // The storage's push carries copies with num 0, so the gene objects that go on to the bag keep
  // their own count.
  player.push(GeneMsg.ListenGeneBagOneItemProto, {
    location: place.storage,
    gene_msg: taken.map((gene) => ({ ...gene, num: 0 })),
  });
  changeBag(player, [], taken);
});

/** Genes that a hero could absorb, while the bag has no others for that slot. */
function neededGenes(player: Player, chosen: readonly Gene[]): Loss[] {
  const left = genesOf(player).bag.filter((gene) => !chosen.includes(gene));
  // A hero is listed once per empty slot, so one with two empty slots can need two genes.
  const slots = heroesOf(player).flatMap((hero) => emptySlots(hero).map(() => hero));
  const missed = missedIn(
    slots,
    { chosen: chosen.filter((gene) => !isStrengthened(gene)), left },
    (gene, hero) => !reasonAgainst(player, hero, gene),
    ({ star_rank }) => star_rank,
  );
  return missed.map(({ base_id }) => [player.game.st.GetGeneItemData(base_id)?.name ?? '', ['还用得上']]);
}

handle(GeneMsg.GeneResolveProto, (player, { gene_id_list, agreed }) => {
  if (gene_id_list.length === 0) refuse(Code.noGeneChosen);
  // Dropping repeated ids keeps one gene from being counted twice in the gains.
  const genes = [...new Set(gene_id_list)].map((id) => inBag(player, id));
  // The star rank may be at most the configured need: with 0, star 0 passes and star 1 does not.
  // Without a configured need the limit is -1, which refuses star 0 too.
  const isLow = ({ base_id, star_rank }: (typeof genes)[number]) =>
    star_rank <= (player.game.st.GetGeneResolveNeed(base_id) ?? -1);
  if (!genes.every(isLow)) refuse(Code.badRequest);
  // Consent is demanded before anything is given or removed, so a refusal here leaves both the bag
  // and the genes as they were.
  demandConsent(agreed, [...geneLosses(player, genes), ...neededGenes(player, genes)]);
  const gains = remainsOf(player, genes);
  giveItems(player, gains);
  changeBag(player, genes);
  return { item_list: gains.map(([id, num]) => ({ id, num })) };
});

/** Nothing to do: every push already carries the bag's state. */
handle(GeneMsg.GeneBagFullProto, () => {});

handle(GeneMsg.GeneSetAutoResolveProto, (player, { if_atuo_resolve }) => {
  // The flag is stored as 1 or 0, the form in which login pushes it, and the reply reads the
  // stored value back.
  genesOf(player).decomposesByItself = if_atuo_resolve ? 1 : 0;
  return { if_atuo_resolve: genesOf(player).decomposesByItself };
});
