/*
 * Draws a strip of classes and the goods for the chosen one, and hands taps on goods to showOffer.
 * The constructor registers the view with m.shop, which from then on follows each successful
 * refresh with updateData and then upView. Purchases and finished countdowns therefore only ask
 * for a refresh, and the new goods come back by that route. The methods share the stored goods,
 * the chosen index and the position of the strip; upView draws from them and does nothing while
 * the view is hidden.
 */
import { type Image, timer } from '#engine';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { showRules } from '#src/Bus/Common/showRules';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneShopViewUI } from '#src/ui/scenes/shop/GeneShopViewUI';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { colorCaption } from '#src/ui/text/skinWithCaption';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { drawGoods } from './goodsCells';
import { type GoodsEntry, isKnown } from './goodsList';
import { buyGoods, ShopKind, showOffer } from './purchase';

declare global {
  interface Views {
    GeneShopView: GeneShopView;
  }
}

const { atlas } = ResConfig.engineUIRes;
/** Row of `cfg_market` that names the view where genes are earned. */
const GENE_SHOP = 3;
/** Fewer goods than this fit on the page without scrolling. */
const SCROLLED = 9;
/** Number of classes visible at once. */
const PAGE = 5;
const arrow = { on: 'uiRes/common2/ty_btn_arrow_01.png', off: 'uiRes/common2/ty_btn_arrow_02.png' };

/** Sells genes for one class at a time. */
export class GeneShopView extends UIPanel<GeneShopViewUI> {
  static readonly _name = 'GeneShopView';
  static readonly ress = [...GeneShopViewUI.ress, atlas.gene];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Goods for all classes; showGoods picks out those of the chosen one.
   */
  private entries: readonly GoodsEntry[] = [];
  /**
   * Counts in the order of getHeroData, where the player's own heroes come first, so it is not a
   * class id.
   */
  private index = 0;
  /** Index of the first visible class. */
  private position = 0;

  constructor() {
    super();
    // This also requests the goods. If the reply comes before the view is shown, it is only
    // stored, and afterShow draws it.
    m.shop.registGeneView(this);
  }

  override afterInit(): void {
    this.ui = new GeneShopViewUI();
    const { jobList, geneList, left_move, right_move, rule_tips, clickEnter } = this.ui;
    cellsOf(jobList, {
      draw: (cell, classId: number) => this.drawJob(cell, classId),
      tap: (_, i) => this.choose(i),
    });
    cellsOf(geneList, {
      draw: (cell, entry: GoodsEntry) => drawGoods(cell, entry, false),
      tap: (entry) => this.offer(entry),
    });
    EngineUtil.bindClickEvent(left_move, () => this.turn(-PAGE));
    EngineUtil.bindClickEvent(right_move, () => this.turn(PAGE));
    EngineUtil.bindClickEvent(rule_tips, () => showRules(LanguageId.GENE_RULE, LanguageId.SHOP_GENE_RULES));
    EngineUtil.bindClickEvent(clickEnter, openSource);
  }

  override onLanguage(): void {
    const { gene_ness_tips, txt_iconHead, clickEnter } = this.ui;
    gene_ness_tips.text = m.st.getLanguage(LanguageId.SHOP_GENE_INNER);
    txt_iconHead.text = m.st.getLanguage(LanguageId.SHOP_GENE_PRESEND_INFO);
    clickEnter.text = m.st.getLanguage(LanguageId.SHOP_GENE_CONTINUE);
  }

  override afterShow(): void {
    void m.common_tab.showETabViewByType(TabViewType.Shop, GeneShopView._name);
    this.upView();
    // A turn by 0 keeps the position but sets both arrows, which otherwise change only on a click.
    this.turn(0);
    this.whileShown(m.YMain.coinItemChange, this.refreshPrices);
  }

  /**
   * Stores the goods without drawing them; the caller follows with upView.
   */
  updateData(entries: readonly GoodsEntry[]): void {
    this.entries = entries;
  }

  /** Redraws the classes and goods. */
  upView(): void {
    if (!this.isShow()) return;
    this.ui.jobList.array = m.shop.getHeroData();
    this.showGoods();
  }

  // ── Classes ──

  private get classId(): number {
    return m.shop.getHeroData()[this.index] ?? 0;
  }

  private drawJob(cell: CellOf<GeneShopViewUI['jobList']>, classId: number): void {
    const isChosen = classId === this.classId;
    cell.seclect.visible = isChosen;
    colorCaption(cell.name, isChosen);
    cell.bg.visible = !isChosen;
    // The dots are worked out only for heroes in the line-up, so a class without a result shows
    // none.
    cell.dot.visible = m.shop.getGeneJobRed(classId);
    cell.name.text = m.st.GetHeroData(classId)?.name ?? '';
  }

  private choose(index: number): void {
    this.index = index;
    // Draws the new class from the goods already stored, so that the player needn't wait for the
    // reply to the refresh below.
    this.upView();
    void m.shop.refreshGeneShopList();
  }

  /** Scrolls the class strip. */
  private turn(by: number): void {
    const { jobList, left_move, right_move } = this.ui;
    // The last position that still fills the page. With 12 classes it is 7, so a turn by 5 from
    // position 5 stops at 7 and the right arrow goes off. With 5 classes or fewer it is 0, and
    // both arrows are off.
    const last = Math.max(0, m.shop.getHeroData().length - PAGE);
    this.position = Math.min(last, Math.max(0, this.position + by));
    jobList.scrollTo(this.position);
    showArrow(left_move, this.position > 0);
    showArrow(right_move, this.position < last);
  }

  // ── Goods ──

  private showGoods(): void {
    const { geneList, gene_ness_tips } = this.ui;
    const { classId } = this;
    // Goods without hero_id appear for no class. The stage that a gene requires is checked at each
    // redraw, so a newly cleared one counts without new goods.
    const goods = this.entries.filter(({ data }) => data.hero_id?.includes(classId) && isKnown(data));
    // Ends the loop of the class shown before, which would otherwise run on when the new one has
    // nothing sold out.
    timer.clear(this, this.tick);
    if (goods.some(({ bSoldOut }) => bSoldOut)) this.loopWhileShown(1000, this.tick);
    if (geneList.scrollBar) geneList.scrollBar.touchScrollEnable = goods.length >= SCROLLED;
    geneList.array = goods;
    gene_ness_tips.visible = goods.length === 0;
  }

  /**
   * Draws the cells again, price colours included, without filtering the goods or restarting the
   * countdown loop.
   */
  private refreshPrices(): void {
    this.ui.geneList.refresh();
  }

  private tick(): void {
    const { geneList } = this.ui;
    geneList.refresh();
    // Goods that can be bought have no nReSetTime, so only a countdown that has reached 0 matches.
    if (!(geneList.array as readonly GoodsEntry[]).some(({ nReSetTime }) => nReSetTime === 0)) return;
    // Stops before the request, or the same 0 would send another one each second until the reply.
    // When the new goods arrive, showGoods starts the loop again if some are still sold out.
    timer.clear(this, this.tick);
    void m.shop.refreshGeneShopList();
  }

  private offer(entry: GoodsEntry): void {
    const { id, hero_id = [] } = entry.data;
    // Sold out goods open the same offer, but without a label or a way to buy.
    if (entry.bSoldOut) {
      void showOffer({ kind: ShopKind.gene, id });
      return;
    }
    const buy = async (count: number): Promise<void> => {
      // One hero of any listed class is enough. The check comes before buyGoods, so without such a
      // hero nothing is requested.
      if (!hero_id.some(GameUtil.checkHasHeroJob)) {
        Toast.Show(m.st.getLanguage(LanguageId.SHOP_NOT_HAD_POINTER_CAREER));
      } else if (await buyGoods(entry, count)) {
        void m.shop.refreshGeneShopList();
      }
    };
    void showOffer({ kind: ShopKind.gene, id, label: m.st.getLanguage(LanguageId.SHOP_BUY), buy });
  }
}

function showArrow(image: Image, isOn: boolean): void {
  image.skin = isOn ? arrow.on : arrow.off;
  image.mouseEnabled = isOn;
}

/** Opens the view where genes are earned. */
function openSource(): void {
  const viewId = m.st.getMarketData(GENE_SHOP)?.uiview;
  // Without a row or a uiview nothing opens. The check that may explain itself comes last, so it
  // isn't reached when isHeldByCopy has already ruled the view out.
  if (viewId && !isHeldByCopy() && m.funcOpen.isOpenOrExplain(viewId)) GameUtil.openView(viewId);
}
