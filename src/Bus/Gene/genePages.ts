import { TopCoinType } from '#src/config/currency';
import type { TabBtn } from '#src/ui/tab/tabTypes';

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
export type GenePage = (typeof GenePage)[keyof typeof GenePage];

interface Page extends Pick<TabBtn, 'coinTypes' | 'sortPriority'> {
  readonly uiKey: GenePage;
  readonly hasRedDot: () => boolean;
}

/** Pages by `cfg_uiview` id. */
export const genePages: Readonly<Record<number, Page>> = {
  390301: { uiKey: GenePage.injection, hasRedDot: () => m.gene_m.redot_gene_injection() },
  390302: { uiKey: GenePage.unlock, hasRedDot: () => m.gene_m.redot_gene_unlock() },
  390303: {
    uiKey: GenePage.strong,
    hasRedDot: () => m.gene_m.redot_gene_strong(),
    coinTypes: [TopCoinType.gold_coin, TopCoinType.diamond],
  },
  390304: { uiKey: GenePage.merge, hasRedDot: () => m.gene_m.redot_gene_merge() },
  390305: { uiKey: GenePage.affinity, hasRedDot: () => m.gene_m.redot_gene_affinity() },
  390306: { uiKey: GenePage.store, hasRedDot: () => m.gene_m.redot_gene_store(), sortPriority: 2 },
  390307: { uiKey: GenePage.book, hasRedDot: () => m.gene_m.redot_gene_book(), sortPriority: 1 },
};

/** Adds the button of a page to the window. */
export function registerPage(row: Tables['cfg_uiview'], { hasRedDot, ...page }: Page): void {
  const hide = (): void => m.uiMgr.hideUI(page.uiKey);
  const button: TabBtn = {
    ...page,
    type: GENE_WINDOW,
    viewId: row.id,
    showName: row.name,
    viewTitle: row.name,
    icon: row.btnpath,
    isShowDot: (show) => show(hasRedDot()),
    onSelect: () => m.uiMgr.showUI(page.uiKey),
    onUnSelect: hide,
    onClickBackBtn: hide,
  };
  if (!m.common_tab.hasRegiestBtn(button)) m.common_tab.registETabBtn(button);
}
