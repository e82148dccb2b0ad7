/*
 * Opens detail panels and fills them with the tips of items, genes, skills, talents and the like.
 * This takes two steps: `showDetail` or `detailPanel` makes a panel current, then a builder looks
 * up its data and has a details function draw into that panel. A builder called while no panel is
 * current draws nothing. While the GM switch is on, no panel is opened, and the item, gene and
 * armour builders send a grant request instead. Panels also report back through this module when
 * they close, so that the stack can pool them.
 */
import type { Pair } from '#src/config/rows/Row';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { armourDetails } from './armourDetails';
import type { DetailsView } from './DetailsView';
import type { DetailPrefab, ExtraStep } from './detailTypes';
import { energyDetails } from './energyDetails';
import { GmGrant } from './GmGrant';
import { geneDetails } from './geneDetails';
import { bagStep, type ItemOptions, itemDetails, wornStep } from './itemDetails';
import { PanelStack } from './PanelStack';
import { sellOrSurTime, shopPrice } from './prices';
import { skillDetails } from './skillDetails';
import { talentDetails } from './talentDetails';
import { epithetDetails } from './titleDetails';

declare global {
  interface Modules {
    tip_m: TipModule;
  }
}

type Item = Tables['cfg_item'];
type Built = Promise<DetailsView | undefined>;

/** The shop whose goods can be bought in quantity. */
const COUNTED_SHOP = 1;

/**
 * Shows detail tips in a panel over the screen.
 *
 * ```ts
 * const panel = await (await m.tip_m.showDetail()).items(itemId);
 * panel?.comp_BtnArray([['使用', ({ count }) => use(itemId, count)]]);
 * ```
 */
@Injectable(moduleInjector)
export class TipModule extends Module {
  static override readonly _name = 'tip_m';

  readonly sellOrSurTime = sellOrSurTime;
  private readonly panels = new PanelStack();
  private readonly gm = new GmGrant();

  /** Opens a panel and returns the builders that fill it. */
  async showDetail(): Promise<DetailPrefab> {
    // The builders are returned in GM mode too, because the grant happens inside them.
    if (!this.gm.isOn) await this.panels.next();
    return this.detailPrefab;
  }

  /** Opens an empty panel for the caller to fill. */
  async detailPanel(): Promise<DetailsView | undefined> {
    return this.gm.isOn ? undefined : this.panels.open();
  }

  /** Closes one panel, or all. With `restorePrevious` the one that it had hidden comes back. */
  hideDetail(panel?: DetailsView | null, restorePrevious = false): void {
    if (panel) this.panels.hide(panel, restorePrevious);
    else this.panels.hideAll();
  }

  recoverPanel(panel: DetailsView): void {
    this.panels.recover(panel);
  }

  // ── Builders ──

  readonly detailPrefab: DetailPrefab = {
    items: (itemId, extraStep, showAccess, followUp) =>
      this.buildItem(itemId, () => ({ extraStep, showAccess, followUp })),

    bag: (itemId, instanceId) =>
      this.buildItem(itemId, (panel, item) => ({ extraStep: bagStep(panel, item, instanceId) })),

    equip: (itemId, heroId) => this.buildItem(itemId, (panel, item) => ({ extraStep: wornStep(panel, item, heroId) })),

    shop: async (shopType, goodsId, maxCount = 10) => {
      const goods = m.st.getShopTableByType(shopType, goodsId);
      // Unknown goods still go through `build`, whose empty result closes the opened panel and
      // restores the previous one.
      if (!goods) return this.build(() => undefined);
      // Goods with `counts` hold their price directly. Others list prices in `discount`, of which
      // the first is used; without one, currency and price are both 0.
      const [currency, price] = 'counts' in goods ? goods.price : (goods.discount?.[0] ?? [0, 0]);
      const [gene] = ('gene_commodity' in goods && goods.gene_commodity) || [];
      if (gene) {
        const [geneId, level] = gene;
        // Taken now, so that the price lands in the panel opened for these goods even if another
        // one becomes current before the step runs.
        const { current } = this.panels;
        const addPrice = (): void => {
          if (current) current.clipQueue(current.comp_RichText(shopPrice(currency, price))).x = 15;
        };
        return this.detailPrefab.gene([geneId, 0, level], addPrice);
      }
      const itemId = 'counts' in goods ? goods.counts[0] : (goods.item?.[0]?.[0] ?? 0);
      // A maximum of 1 makes `priceStep` leave out the quantity selector.
      const most = shopType === COUNTED_SHOP ? maxCount : 1;
      return this.buildItem(itemId, (panel) => ({ extraStep: priceStep(panel, [currency, price], most) }));
    },

    gene: async ([geneId, star, level], extraStep) => {
      const gene = m.st.GetGeneItemData(geneId);
      // After a grant the builder stops without touching a panel. An unknown gene is not granted
      // but reaches `build`, which closes the panel.
      if (gene && this.granted('get_gene', [geneId, star, level])) return undefined;
      return this.build((panel) => gene && geneDetails(panel, gene, star, level, extraStep));
    },

    epithet: (titleId) => this.build((panel) => epithetDetails(panel, titleId)),

    skill: (skillId, byLevel, context) => this.build((panel) => skillDetails(panel, skillId, byLevel, context)),

    energy: (itemId, strengthenLevel, ownedCount, followUp) => {
      const item = m.st.GetItemData(itemId);
      return this.build((panel) => item && energyDetails(panel, item, { strengthenLevel, ownedCount, followUp }));
    },

    talent: (talentId, tree) => {
      const talent = m.st.table.cfg_talent.row(talentId);
      return this.build((panel) => talent && talentDetails(panel, talent, tree));
    },

    armorEquip: async (partId) => {
      // Only a missing id is replaced by the current selection; an id of 0 is kept.
      const id = partId ?? m.boosterArmor_m.getCurSelectConfigId();
      if (this.granted('add_armor_equip', [id])) return undefined;
      return this.build((panel) => armourDetails(panel, id));
    },
  };

  /**
   * `options` is a function because steps such as `bagStep` need the panel, which is known only
   * once `build` runs.
   */
  private async buildItem(itemId: number, options: (panel: DetailsView, item: Item) => ItemOptions): Built {
    const item = m.st.GetItemData(itemId);
    if (item && this.granted('get_item', [itemId])) return undefined;
    return this.build((panel) => item && itemDetails(panel, item, options(panel, item)));
  }

  /** Fills the open panel. If there is nothing to show, it closes and the previous one is restored. */
  private async build(fill: (panel: DetailsView) => Built | undefined): Built {
    const { current } = this.panels;
    if (!current) return undefined;
    // Two quick taps fill the same panel.
    current.clearPanel();
    const built = await fill(current);
    // Closes the panel that was current at the start, even if another one has taken its place
    // while `fill` was pending.
    if (!built) this.hideDetail(current, true);
    return built;
  }

  /**
   * Returns whether the request was handled as a grant, in which case the caller must not build a
   * tip.
   */
  private granted(command: string, values: readonly (number | undefined)[]): boolean {
    if (this.gm.isOn) {
      this.gm.grant(command, values);
      return true;
    }
    // An ordinary tip ends a run of grants, so the next run starts with 2 ** 0 = 1 piece again.
    this.gm.count = 0;
    return false;
  }
}

/** Returns a step that adds a shop's price and the quantity selector. */
function priceStep(panel: DetailsView, [currency, price]: Pair, maxCount: number): ExtraStep {
  return () => {
    // Made first because `change` rewrites it, but queued last so that it stands below the
    // quantity selector. It starts with the price of one piece.
    const row = panel.comp_RichText(shopPrice(currency, price));
    if (maxCount > 1) {
      // The price is always worked out from the unit price: at 30 each, a count of 4 shows 120,
      // and going back to 3 shows 90.
      const change = (count: number): void => panel.changeText(row, shopPrice(currency, price * count));
      panel.compsQueue(panel.comp_Count(1, maxCount, change), undefined, true);
    }
    panel.compsQueue(row).x = 22;
  };
}
