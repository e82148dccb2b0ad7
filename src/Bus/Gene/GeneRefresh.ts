/*
 * Recomputes the gene red dots when something they depend on changes. The bag and money handlers
 * first test whether a change can matter, then call allRelatedRedot, which defers one fetch of the
 * gene book. The fetched book goes into the shared GeneRedDots object, and the buttons are redrawn
 * after a short delay from what is stored there.
 */
import { timer } from '#engine';
import type { CurrencyItem } from '#src/Bus/Main/Purse';
import { MainButton } from '#src/config/buttonIds';
import { TopCoinType } from '#src/config/currency';
import type { GeneRedDots } from './GeneRedDots';
import type { GeneRequests } from './GeneRequests';
import { filledSlots, type GeneStore } from './GeneStore';
import { getGeneUnlockItem } from './geneKeys';

const DELAY = 100;

/**
 * Undefined when the config row or its cost is missing; such a cost never matches a change.
 */
type Costs = readonly (readonly [itemId: number, count: number])[] | undefined;

/** Keeps the red dots up to date. */
export class GeneRefresh {
  constructor(
    private readonly store: GeneStore,
    private readonly redDots: GeneRedDots,
    private readonly requests: GeneRequests,
  ) {}

  /** Refreshes all gene-related red dots, once for all changes that arrive together. */
  readonly allRelatedRedot = (): void => timer.callLater(this, this.fetchBook);

  private async fetchBook(): Promise<void> {
    // The second request waits for the first. If either gets no reply, the old book stays and
    // nothing is redrawn.
    const others = await this.requests.reqGeneBook(0);
    const own = others && (await this.requests.reqGeneBook(1));
    if (!own) return;
    this.redDots.book = { customs_id: others.customs_id, records: [...others.gene_list, ...own.gene_list] };
    timer.once(DELAY, this, this.redraw);
  }

  private redraw(): void {
    m.common_tab.refreshRoleList();
    m.common_tab.refreshETabViewBtns();
    m.main_m.updateBtnById(MainButton.genes);
  }

  /**
   * Unlock and fuse costs are matched by their first entry only, level costs by every entry. With
   * [[5, 1], [6, 2]], a change of item 6 counts for a level cost but not for the other two.
   */
  readonly onBagChange = ([itemIds]: readonly [itemIds: readonly number[]]): void => {
    const hasChanged = ([itemId]: readonly [number, ...unknown[]]): boolean => itemIds.includes(itemId);
    const matters = this.redDots.ergodicRoles((hid) => {
      const record = this.store.getRoleGene(hid);
      if (!record) return false;
      const first = (costs: Costs): boolean => Boolean(costs?.slice(0, 1).some(hasChanged));
      if (first(getGeneUnlockItem(record.hero_id, record.talent_lv)?.cost_item)) return true;
      return filledSlots(record).some(
        ({ pos_id, gene_item: { star_rank, strg_rank } }) =>
          this.redDots.affineMaterials(hid, pos_id)?.some(hasChanged) ||
          (star_rank > 0 &&
            (m.st.getGeneLvItem(strg_rank)?.cost_item?.some(hasChanged) ||
              first(m.st.getGeneFuseItem(star_rank)?.cost_item))),
      );
    });
    if (matters) this.allRelatedRedot();
  };

  readonly onMoneyChange = ({ type }: CurrencyItem): void => {
    if (type === TopCoinType.gold_coin) this.allRelatedRedot();
  };
}
