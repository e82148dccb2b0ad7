import { orderBy, remove, sortBy } from 'es-toolkit';
import type { Id, Pt_GeneMsg, Pt_HeroGeneMsg, Pt_RoleGeneMsg, Sc_10100001, Sc_10100002, Sc_10100012 } from '#src/proto';
import { type DecomposeRule, decomposable, decomposeBy, filterGenes } from './geneFilters';

/** Where an unabsorbed gene is stored. */
export const GeneLocation = { bag: 1, storage: 2 } as const;

/** A slot with its gene. */
export interface FilledSlot extends Pt_RoleGeneMsg {
  gene_item: Pt_GeneMsg;
}

const isFilled = (slot: Pt_RoleGeneMsg): slot is FilledSlot => Boolean(slot.gene_item);

/** The slots of a hero that hold a gene. */
export const filledSlots = (record?: Pt_HeroGeneMsg): FilledSlot[] => (record?.hero_genes_info ?? []).filter(isFilled);

/** Sorts the best genes first. */
const inGeneOrder = (genes: readonly Pt_GeneMsg[]): Pt_GeneMsg[] =>
  orderBy([...genes], ['star_rank', 'strg_rank', 'base_id'], ['desc', 'desc', 'asc']);

/** The player's genes as sent by the server. */
export class GeneStore {
  readonly geneMap: { bag: Pt_GeneMsg[]; repository: Pt_GeneMsg[] } = { bag: [], repository: [] };
  /** Records by hero id. Undefined until the server sends them. */
  roleOwnGeneMap: Map<Id | string, Pt_HeroGeneMsg> | undefined;
  /** Whether the server decomposes unneeded genes automatically, as of login. */
  isAutoDecompose = false;

  // ── Server updates ──

  take({ bag_msg, entrepot_msg, if_atuo_resolve }: Sc_10100001): void {
    this.isAutoDecompose = if_atuo_resolve === 1;
    this.geneMap.bag = inGeneOrder(bag_msg);
    this.geneMap.repository = [...entrepot_msg];
  }

  change({ location, gene_msg }: Sc_10100002): void {
    const list = this.listOf(location);
    for (const gene of gene_msg) {
      if (gene.num > 0) list.push(gene);
      else remove(list, ({ id }) => id === gene.id);
    }
    this.gene_sort(list);
  }

  takeHeroes({ hero_gene_list }: Sc_10100012): void {
    this.roleOwnGeneMap ??= new Map();
    for (const record of hero_gene_list) {
      record.hero_genes_info = sortBy(record.hero_genes_info, ['pos_id']);
      this.roleOwnGeneMap.set(record.hid, record);
    }
  }

  // ── Genes of the heroes ──

  readonly getRoleGene = (hid: Id | string | undefined): Pt_HeroGeneMsg | undefined =>
    hid === undefined ? undefined : this.roleOwnGeneMap?.get(hid);

  readonly slotOf = (hid: Id, pos: number): Pt_RoleGeneMsg | undefined =>
    this.getRoleGene(hid)?.hero_genes_info.find(({ pos_id }) => pos_id === pos);

  readonly allInjectionGenes = (): FilledSlot[] => [...(this.roleOwnGeneMap?.values() ?? [])].flatMap(filledSlots);

  // ── Genes in the bag and in the storage ──

  readonly oneGeneByUid = (id: Id, location: number = GeneLocation.bag): Pt_GeneMsg | undefined =>
    this.listOf(location).find((gene) => gene.id === id);

  readonly findGene = (baseId: number, star: number, location: number = GeneLocation.bag): Pt_GeneMsg[] =>
    this.listOf(location).filter(({ base_id, star_rank }) => base_id === baseId && star_rank === star);

  /** Returns the genes with this star rank that are not of the kind `baseId`. */
  readonly findExcludeGene = (baseId: number, star: number, location: number = GeneLocation.bag): Pt_GeneMsg[] =>
    this.listOf(location).filter(({ base_id, star_rank }) => base_id !== baseId && star_rank === star);

  /** Returns the genes with a skill for a class. Class 0 returns those that any hero can absorb. */
  readonly allGeneByProfession = (
    limitId: number,
    location: number = GeneLocation.bag,
    excludeKinds: readonly number[] = [],
  ): Pt_GeneMsg[] =>
    this.listOf(location).filter(
      ({ limit_id, base_id }) => limit_id === limitId && m.st.GetGeneSkill(base_id) && !excludeKinds.includes(base_id),
    );

  /** The filters are menu indices; -1 matches all. */
  readonly gene_bag = (star = -1, level = -1): Pt_GeneMsg[] => filterGenes(star, level, this.geneMap.bag);
  readonly gene_repository = (star = -1, level = -1): Pt_GeneMsg[] => filterGenes(star, level, this.geneMap.repository);
  readonly gene_bag_num = (): number => this.geneMap.bag.length;
  readonly gene_repository_num = (): number => this.geneMap.repository.length;

  /** Returns the bag's genes that can be decomposed under the rule at `index`; -1 for all. */
  decompose_filter(index: number, rules: readonly DecomposeRule[]): Pt_GeneMsg[] {
    const candidates = this.geneMap.bag.filter(decomposable);
    const absorbed = this.allInjectionGenes().map(({ gene_item }) => gene_item.strg_rank);
    return index < 0 ? candidates : decomposeBy(rules[index], candidates, absorbed);
  }

  readonly gene_sort = (genes: Pt_GeneMsg[]): void => {
    genes.splice(0, genes.length, ...inGeneOrder(genes));
  };

  private listOf(location: number): Pt_GeneMsg[] {
    return location === GeneLocation.bag ? this.geneMap.bag : this.geneMap.repository;
  }
}
