/*
 * Ties each page of the gene window to its `cfg_uiview` id, its red dot check and the coins it
 * shows. registerPage takes one entry of the table and passes it on to addPage together with the
 * window's name.
 */
import { TopCoinType } from '#src/config/currency';
import { addPage } from '#src/ui/tab/addPage';

/** The window that holds the pages of the genes. */
export const GENE_WINDOW = 'GeneView';

/** View names of the pages. */
export const GenePage = {
  injection: 'GeneUIView',
  unlock: 'GeneUnlockUIView',
  strong: 'GeneStrongUIView',
  merge: 'GeneFuseUIView',
  affinity: 'GeneAffineUIView',
  store: 'GeneBagUIView',
  book: 'GeneBookView',
} as const;
/**
 * Has the same name as the constant, so one import gives both the object and the union of its view
 * names.
 */
export type GenePage = (typeof GenePage)[keyof typeof GenePage];

interface Page {
  readonly view: GenePage;
  /**
   * A function, so that `m.gene_m` is looked up when the dot is checked and not while the table is
   * built.
   */
  readonly hasRedDot: () => boolean;
  readonly coins?: readonly number[];
}

/** Pages by `cfg_uiview` id. */
export const genePages: Readonly<Record<number, Page>> = {
  390301: { view: GenePage.injection, hasRedDot: () => m.gene_m.redot_gene_injection() },
  390302: { view: GenePage.unlock, hasRedDot: () => m.gene_m.redot_gene_unlock() },
  390303: {
    view: GenePage.strong,
    hasRedDot: () => m.gene_m.redot_gene_strong(),
    coins: [TopCoinType.diamond, TopCoinType.gold_coin],
  },
  390304: { view: GenePage.merge, hasRedDot: () => m.gene_m.redot_gene_merge() },
  390305: { view: GenePage.affinity, hasRedDot: () => m.gene_m.redot_gene_affinity() },
  390306: { view: GenePage.store, hasRedDot: () => m.gene_m.redot_gene_store() },
  390307: { view: GenePage.book, hasRedDot: () => m.gene_m.redot_gene_book() },
};

/** Adds a page to the window. */
export function registerPage(viewId: ViewId, { view, hasRedDot, coins = [] }: Page): void {
  addPage(view, viewId, { window: GENE_WINDOW, coins, dot: hasRedDot });
}
