import type { Id, Pt_GeneMsg, Pt_HeroGeneMsg } from '#src/proto';
import { filledSlots, type GeneStore } from './GeneStore';
import type { GeneWindow } from './GeneWindow';
import { getGeneAffineID, getGeneUnlockItem } from './geneKeys';

/** Row of `cfg_general`: how many genes the bag holds. */
const CAPACITY = 3;
/** Maximum number of heroes in the strip. */
const SHOWN_HEROES = 5;
/** Maximum number of class-specific genes per hero. */
const MOST_OF_CLASS = 3;

type HeroTest = (hid: Id) => boolean;

/** Red dot checks for the gene pages, heroes and slots. */
export class GeneRedDots {
  /** Gene book data: the player's stage progress and the discovered genes. */
  book: { customs_id: number; records: readonly { hero_id: number; yes_genes: number[] }[] } = {
    customs_id: 0,
    records: [],
  };

  constructor(
    private readonly store: GeneStore,
    private readonly window: GeneWindow,
  ) {}

  /** Returns whether any hero in the strip passes the test, checking them in order. */
  readonly ergodicRoles = (test: HeroTest): boolean =>
    m.role_m
      .getRolesArr()
      .slice(0, SHOWN_HEROES)
      .some(({ h_id }) => test(h_id));

  // ── Pages. Without a hero id, all heroes are checked ──

  readonly redot_gene_injection = (hid?: Id): boolean =>
    this.checkPage(this.window.showGeneInjection, hid, (hero) => {
      const record = this.store.getRoleGene(hero);
      return Boolean(
        record?.hero_genes_info.some(({ gene_item }) => this.isBetterGene(hero, gene_item, record.hero_id)),
      );
    });

  readonly redot_gene_unlock = (hid?: Id): boolean =>
    this.checkPage(this.window.showGeneUnlock, hid, (hero) => {
      const record = this.store.getRoleGene(hero);
      if (!record) return true;
      const { cost_item, need_lv = 0 } = getGeneUnlockItem(record.hero_id, record.talent_lv) ?? {};
      return Boolean(cost_item?.[0]) && levelOf(hero) >= need_lv && hasItem(cost_item![0]!);
    });

  readonly redot_gene_strong = (hid?: Id): boolean =>
    this.checkPage(this.window.showGeneStrong, hid, (hero) =>
      this.starGenes(hero).some(({ strg_rank }) => this.redot_slot_strong(hero, strg_rank)),
    );

  readonly redot_gene_merge = (hid?: Id): boolean =>
    this.checkPage(this.window.showGeneMerge, hid, (hero) => this.starGenes(hero).some(this.redot_slot_merge));

  readonly redot_gene_affinity = (hid?: Id): boolean =>
    this.checkPage(this.window.showGeneAffinity, hid, (hero) =>
      filledSlots(this.store.getRoleGene(hero)).some(({ pos_id }) => this.redot_slot_affine(hero, pos_id)),
    );

  /** Returns whether the gene bag is full. */
  readonly redot_gene_store = (): boolean =>
    this.note(this.window.showGeneStore, this.store.gene_bag_num() >= (m.st.generalCfg(CAPACITY) ?? Infinity));

  /** Returns whether a gene can be added to the book. */
  readonly redot_gene_book = (): boolean => {
    const { customs_id, records } = this.book;
    const isNew = ({ id, instanceplot, role_limit = 0 }: Tables['cfg_gene']): boolean =>
      Boolean(instanceplot) &&
      instanceplot! < customs_id &&
      records.some(({ hero_id, yes_genes }) => hero_id === role_limit && !yes_genes.includes(id));
    return this.note(this.window.showGeneBook, [...m.st.table.cfg_gene.rows.values()].some(isNew));
  };

  // ── Slots ──

  readonly redot_slot_strong = (hid: Id, level: number): boolean => {
    const next = m.st.getGeneLvItem(level + 1);
    if (!next || levelOf(hid) < next.hero_lv) return false;
    const [currency, amount] = next.cost_gold?.[0] ?? [];
    return (next.cost_item ?? []).every(hasItem) && (!currency || (m.YMain.getCoinById(currency) ?? 0) >= amount!);
  };

  /** A star rank that costs no other genes never shows a red dot. */
  readonly redot_slot_merge = ({ base_id, star_rank }: Pt_GeneMsg): boolean => {
    const { cost_self_gene, cost_other_gene, cost_item } = m.st.getGeneFuseItem(star_rank) ?? {};
    if (cost_self_gene && this.store.findGene(base_id, cost_self_gene[0]).length < cost_self_gene[1]) return false;
    if (!cost_other_gene) return false;
    if (this.store.findExcludeGene(base_id, cost_other_gene[0]).length < cost_other_gene[1]) return false;
    return !cost_item?.[0] || hasItem(cost_item[0]);
  };

  /** Returns the items that raise the slot's affinity at its current level, with the gain of each. */
  readonly affineMaterials = (hid: Id, pos: number): Tables['cfg_geneaffinity']['item_need'] => {
    const record = this.store.getRoleGene(hid);
    const level = record?.hero_genes_aff.find(({ pos_id }) => pos_id === pos)?.lv ?? 0;
    return record && m.st.table.cfg_geneaffinity.row(getGeneAffineID(record.hero_id, level))?.item_need;
  };

  readonly redot_slot_affine = (hid: Id, pos: number): boolean =>
    this.affineMaterials(hid, pos)?.some(([itemId]) => hasItem([itemId, 1])) ?? false;

  /** Returns whether the bag has a better gene for a slot, which may be empty. */
  readonly isBetterGene = (hid: Id, slotGene: Pt_GeneMsg | null | undefined, classId: number): boolean => {
    const record = this.store.getRoleGene(hid);
    if (!record) return false;
    const slot = { gene: slotGene ?? undefined, classId, record };
    const level = levelOf(hid);
    return this.store.geneMap.bag.some((gene) => {
      const neededLevel = m.st.getGeneWearGrade(gene.strg_rank);
      return (
        neededLevel !== undefined &&
        level >= neededLevel &&
        Boolean(m.st.GetGeneItemData(gene.base_id)?.skill_id) &&
        mayEnter(gene, slot) &&
        isStronger(gene, slot)
      );
    });
  };

  private starGenes(hid: Id): Pt_GeneMsg[] {
    const genes = filledSlots(this.store.getRoleGene(hid)).map(({ gene_item }) => gene_item);
    return genes.filter(({ star_rank }) => star_rank > 0);
  }

  private checkPage(open: () => unknown, hid: Id | undefined, test: HeroTest): boolean {
    return this.note(open, hid === undefined ? this.ergodicRoles(test) : test(hid));
  }

  /** Remembers the first page with a red dot, which the main screen button then opens. */
  private note(open: () => unknown, hasRedDot: boolean): boolean {
    if (hasRedDot) this.window.openView ??= open;
    return hasRedDot;
  }
}

interface Slot {
  readonly gene: Pt_GeneMsg | undefined;
  readonly classId: number;
  readonly record: Pt_HeroGeneMsg;
}

const levelOf = (hid: Id): number => m.role_m.getRoleById(hid)?.grade ?? 0;

const hasItem = ([itemId, count]: readonly [number, number]): boolean => m.bag_m.getBagNumByItemId(itemId) >= count;

/** The number of class-specific genes is limited. */
function mayEnter({ limit_id, base_id }: Pt_GeneMsg, { gene, classId, record }: Slot): boolean {
  if (!limit_id) return true;
  if (limit_id !== classId) return false;
  const count = filledSlots(record).filter(({ gene_item }) => gene_item.limit_id === classId).length;
  const addsOne = !gene || (gene.base_id !== base_id && !gene.limit_id);
  return !addsOne || count < MOST_OF_CLASS;
}

/** A gene with stars can only be replaced by one of the same kind. */
function isStronger(gene: Pt_GeneMsg, { gene: held, record }: Slot): boolean {
  const isKnown = filledSlots(record).some(({ gene_item }) => gene_item.base_id === gene.base_id);
  if (!held) return !isKnown;
  const moreStars = gene.star_rank > held.star_rank;
  if (gene.base_id !== held.base_id) return held.star_rank === 0 && moreStars && !isKnown;
  return moreStars || (gene.star_rank === held.star_rank && gene.strg_rank > held.strg_rank);
}
