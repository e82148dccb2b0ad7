import type { Id } from '#src/proto';
import { GENE_WINDOW, GenePage, genePages, registerPage } from './genePages';

/** Opens the gene screens. */
export class GeneWindow {
  /** The red dot check of each page, in window order. */
  readonly openList: (() => boolean)[] = [];
  /** Opens the first page that was found to have a red dot. */
  openView: (() => unknown) | undefined;
  /** The highest level of a gene. */
  maxGeneLv = 1;

  /** Called when a `cfg_uiview` function opens, which may be a gene page. */
  onOpened(viewId: ViewId): void {
    const page = genePages[viewId];
    if (!page) return;
    if (page.view === GenePage.strong) this.maxGeneLv = [...m.st.table.cfg_genelv.rows.values()].at(-1)?.lv ?? 1;
    registerPage(viewId, page);
    this.openList[m.st.getUIViewItem(viewId)?.order ?? 0] = page.hasRedDot;
  }

  // ── The button of the main screen ──

  readonly redot_all = (): boolean => {
    this.openView = undefined;
    // Pages that are still locked leave holes in the array.
    return this.openList.some((hasRedDot) => hasRedDot());
  };
  readonly show_main = (): unknown => (this.openView ?? this.showGeneInjection)();

  // ── Pages ──

  readonly showGeneInjection = () => openPage(GenePage.injection);
  readonly showGeneUnlock = () => openPage(GenePage.unlock);
  readonly showGeneStrong = () => openPage(GenePage.strong);
  readonly showGeneMerge = () => openPage(GenePage.merge);
  readonly showGeneAffinity = () => openPage(GenePage.affinity);
  readonly showGeneStore = () => openPage(GenePage.store);
  readonly showGeneBook = () => openPage(GenePage.book);

  /** Shows a hero's slots and plays the unlock animation of the new ones. */
  readonly showGeneAndShowUnlockAnim = async (unlockPos: readonly number[], unlockRole: Id): Promise<void> => {
    await openPage(GenePage.injection);
    m.uiMgr.updateUI(GenePage.injection, { unlockPos, unlockRole });
  };

  // ── Popups ──

  readonly showGeneDecompose = () => m.uiMgr.showUI('GeneLotResolveUIView');
  readonly showGeneStorage = () => m.uiMgr.showAndUpdateUI('GeneStorageUIView');
  /** Offers genes for a slot. */
  readonly showGeneReplace = (pos: number, hid: Id) => m.uiMgr.showAndUpdateUI('SelGeneUIView', [pos, hid]);
  /** Offers the genes of other kinds that a fusion consumes. */
  readonly showGeneSelectMerge = (baseId: number, star: number) =>
    m.uiMgr.showAndUpdateUI('SelGeneFuseUIView', [baseId, star]);
  /** Announces new slots. */
  readonly showGeneUnlockPopup = (pos: readonly number[], hid: Id) =>
    m.uiMgr.showAndUpdateUI('IfGoUnLockUIView', { pos, hid });
}

const openPage = (page: GenePage): Promise<void> => m.common_tab.showETabViewByType(GENE_WINDOW, page);
