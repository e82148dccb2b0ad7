import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { GeneEntry } from '#src/config/rows/Row';
import { GeneMsg, type Id, type Pt_GeneMsg } from '#src/proto';

export type Gene = Pt_GeneMsg;

/** The client's ids of the stores for genes that no hero has absorbed. */
export const place = { bag: 1, storage: 2 };
/** Row of cfg_general with the capacity of both stores. */
const CAPACITY = 3;

/** Enough genes to try absorbing, strengthening and fusing. */
const welcomeGenes: readonly GeneEntry[] = [
  [41002, 1, 1, 1],
  [41002, 0, 1, 1],
  [41003, 0, 1, 1],
  [41004, 0, 1, 1],
];

export function makeGenes({ game }: Player, [kind, star, level, count]: GeneEntry): Gene[] {
  const row = game.st.GetGeneItemData(kind);
  const make = (): Gene => ({
    id: game.nextId(),
    base_id: kind,
    star_rank: star,
    strg_rank: Math.max(1, level),
    limit_id: row?.role_limit ?? 0,
    num: 1,
  });
  return row ? Array.from({ length: count }, make) : [];
}

/** The player's genes that no hero has absorbed. */
export const genesOf = keptState('genes.genes', (player: Player) => ({
  bag: welcomeGenes.flatMap((entry) => makeGenes(player, entry)),
  storage: [] as Gene[],
  /** Flag: new genes of known kinds are decomposed automatically. */
  decomposesByItself: 0,
}));

export const inBag = (player: Player, id: Id): Gene =>
  genesOf(player).bag.find((gene) => gene.id === id) ?? refuse(Code.noSuchItem);

/** Returns how many more genes fit in the bag or the storage. */
export const roomFor = ({ game }: Player, genes: readonly Gene[]): number =>
  (game.st.generalCfg(CAPACITY) ?? 0) - genes.length;

export const demandRoom = (player: Player, genes: readonly Gene[], more = 1): void => {
  if (more > roomFor(player, genes)) refuse(genes === genesOf(player).storage ? Code.storageFull : Code.geneBagFull);
};

/** Takes genes out of the bag and puts others in. */
export function changeBag(player: Player, gone: readonly Gene[], come: readonly Gene[] = []): void {
  const genes = genesOf(player);
  genes.bag = [...genes.bag.filter((gene) => !gone.includes(gene)), ...come];
  const gene_msg = [...gone.map((gene) => ({ ...gene, num: 0 })), ...come];
  if (gene_msg.length > 0) player.push(GeneMsg.ListenGeneBagOneItemProto, { location: place.bag, gene_msg });
}
