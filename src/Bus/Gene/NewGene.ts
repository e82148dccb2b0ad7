import { MainViewState } from '#src/Bus/MainView/mainTypes';
import type { Pt_GeneMsg } from '#src/proto';

/**
 * Row of `cfg_general`: the hero level up to which every new gene is shown, and the level up to which starred genes
 * are.
 */
const LEVELS = 33;
const POPUP = 'GenePopup';

/** Shows newly gained genes once the player is in the city or the field. */
export class NewGene {
  storePopupGene: Pt_GeneMsg | undefined;

  readonly showNewGene = async (gene: Pt_GeneMsg | undefined = this.storePopupGene): Promise<void> => {
    if (!gene || gene.num <= 0 || !isWorthShowing(gene)) return;
    const place = m.main_m.curViewState;
    if (place !== MainViewState.MAIN_CITY && place !== MainViewState.FIELD) {
      this.storePopupGene = gene;
      return;
    }
    this.storePopupGene = undefined;
    await m.uiMgr.showAndUpdateUI(POPUP, gene);
  };
}

function isWorthShowing({ star_rank }: Pt_GeneMsg): boolean {
  const [levels] = m.st.generalCfgItem(LEVELS)?.value2 ?? [];
  const [all = 0, withStars = 0] = Array.isArray(levels) ? levels.map(Number) : [];
  const { tallestLevel } = m.role_m;
  return tallestLevel <= all || (tallestLevel <= withStars && star_rank >= 1);
}
