/*
 * Draws one VIP level at a time, with its privileges and gift, below the player's own progress.
 * Showing the page picks a level, the arrows change it through `turnTo`, and `showGrade` redraws
 * what depends on it. `refreshVipViewData` redraws the page without choosing a level again, so
 * data that arrives later leaves the player where he is. Changes of the player's holdings redraw
 * only the gift box or the progress.
 */
import { HtmlText } from '#engine';
import { text } from '#src/Bus/Common/text';
import { drawNamedItem, showCentred } from '#src/Bus/Shop/itemCells';
import { showPrice } from '#src/Bus/Shop/payment';
import { LanguageId } from '#src/config/LanguageId';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { VipUIViewUI } from '#src/ui/scenes/shop/VipUIViewUI';
import { VipUpgradeTipUI } from '#src/ui/scenes/shop/VipUpgradeTipUI';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { ON_AMBER, SHORT_ON_AMBER, TextColor } from '#src/ui/text/textColors';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { VipUpgradeTip } from './VipUpgradeTip';
import { showProgress, topGrade } from './vipProgress';

declare global {
  interface Views {
    VipUIView: VipUIView;
  }
}

const DIAMOND = 1;
const LINE_GAP = 10;
/** Number of levels above the player's own that can be previewed. */
const PREVIEW = 3;

/** Shows the player's VIP level, and each level's privileges and gift. */
export class VipUIView extends UIPanel<VipUIViewUI> {
  static readonly _name = 'VipUIView';
  static readonly ress = [...VipUIViewUI.ress, ...VipUpgradeTipUI.ress];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /** The VIP level that the page shows. */
  private grade = 1;

  /**
   * The shop module receives the instance once. The public refresh methods return at once while
   * the page is hidden, so a call at that time does no drawing.
   */
  constructor() {
    super();
    m.shop.registVipUIView(this);
  }

  override afterInit(): void {
    this.ui = new VipUIViewUI();
    const { btn_left, btn_right, btn_buy, btn_add, list_gift } = this.ui;
    cellsOf(list_gift, { draw: drawNamedItem });
    EngineUtil.bindClickEvent(btn_left, () => this.turnTo(this.grade - 1));
    EngineUtil.bindClickEvent(btn_right, () => this.turnTo(this.grade + 1));
    EngineUtil.bindClickEvent(btn_buy, () => this.buyGift());
    EngineUtil.bindClickEvent(btn_add, () => void m.uiMgr.showAndUpdateUI(VipUpgradeTip, this.grade));
  }

  override afterShow(): void {
    // Chosen before the first drawing, and again at every show, so the level from the last visit
    // is not kept.
    this.grade = gradeToShow();
    this.refreshVipViewData();
    this.ui.panel_lines.scrollTo(0, 0);
    void m.common_tab.showETabViewByType(TabViewType.Vip, VipUIView._name);
    this.whileShown(m.YMain.coinItemChange, this.updateGiftBox);
    this.whileShown(m.bag_m.item_num_change, this.updateExpProgress);
  }

  override afterHide(): void {
    // Checks for the VIP tab first, so that hiding this page does not close a tab window that
    // shows something else.
    if (m.common_tab.isShowETabViewByType(TabViewType.Vip)) m.common_tab.hideETabView();
  }

  override onUpdateUI(): void {
    this.refreshVipViewData();
  }

  refreshVipViewData(): void {
    if (!this.isShow()) return;
    this.updateExpProgress();
    this.showGrade();
  }

  updateExpProgress(): void {
    if (!this.isShow()) return;
    showProgress(this.ui, LanguageId.SHOP_CHARGE_TO_DO, LanguageId.SHOP_MAX_VIP_LV);
    childrenOf(this.ui.btn_add).dot.visible = m.vip.checkHasExpDan();
  }

  // ── The shown grade ──

  private turnTo(grade: number): void {
    // Example: with the player at level 2 and a top level of 15, the last level is 5. A press on
    // the right arrow there hides the arrow and keeps level 5, and the next `showGrade` decides
    // its visibility anew.
    const last = Math.min(topGrade(), m.vip.vipGrade + PREVIEW);
    if (grade < 1) return;
    if (grade > last) {
      this.ui.btn_right.visible = false;
      return;
    }
    this.grade = grade;
    this.showGrade();
    this.ui.panel_lines.scrollTo(0, 0);
  }

  private showGrade(): void {
    const { grade } = this;
    const { txt_giftTitle, txt_privilege, txt_title1, txt_title2, btn_left, btn_right } = this.ui;
    const titled = (id: number): string => `${text(LanguageId.SHOP_VIP_GIFT_HEAD_1)}${grade}${text(id)}`;
    txt_giftTitle.text = titled(LanguageId.SHOP_VIP_GIFT_HEAD_2);
    txt_privilege.text = titled(LanguageId.SHOP_VIP_GIFT_HEAD_3);
    // Privilege rows have the id 100 * level + index. Row 300 thus gives level 3 its headline and
    // is also the first line in `showPrivileges`.
    const headline = m.st.getVipPrivilege(100 * grade);
    txt_title1.text = headline?.title1 ?? '';
    txt_title2.text = headline?.title2 ?? '';
    btn_left.visible = grade > 1;
    btn_right.visible = grade < topGrade();
    // The dots on the arrows look one level to each side. `checkLvDot` refuses levels above the
    // player's own, so a previewed level shows none.
    childrenOf(btn_left).dot.visible = m.vip.checkLvDot(grade - 1);
    childrenOf(btn_right).dot.visible = m.vip.checkLvDot(grade + 1);
    this.showPrivileges();
    this.updateGiftBox();
    m.vip.upDateVipRedDot();
  }

  private showPrivileges(): void {
    const { box_lines } = this.ui;
    const isReached = this.grade <= m.vip.vipGrade;
    // Loops over a copy, since destroying a line can change the list of children during the loop.
    for (const line of [...box_lines.children]) line.destroy();
    let y = 0;
    // Stops at the first id without a row, so the ids of a level must follow each other: for level
    // 2, a missing 202 would hide 203 as well.
    for (let k = 0; ; k++) {
      const row = m.st.getVipPrivilege(100 * this.grade + k);
      if (!row) break;
      const line = box_lines.addChild(new HtmlText());
      const color = isReached ? TextColor.WHITE_BRIGHT : TextColor.GRAY_LIGHT;
      RichTextUtil.setStyle(line, { width: 520, height: 0, fontSize: 22, leading: 3, color });
      line.innerHTML = `${k + 1}. ${RichTextUtil.parseBBCode(row.describe)}`;
      line.y = y;
      // The height depends on the text, so the text and style have to be set before the next line
      // is placed.
      y += line.contextHeight + LINE_GAP;
    }
    box_lines.height = y;
    box_lines.gray = !isReached;
  }

  // ── The gift ──

  updateGiftBox(): void {
    if (!this.isShow()) return;
    const { list_gift, btn_buy, box_price, txt_price, box_cost } = this.ui;
    const { gift_item, cost } = m.st.getVipLVData(this.grade) ?? {};
    const isBought = m.vip.hasGifts.includes(this.grade);
    box_price.visible = !isBought;
    box_cost.visible = !isBought;
    btn_buy.label = isBought ? '已售罄' : '';
    btn_buy.gray = isBought;
    btn_buy.mouseEnabled = !isBought;
    childrenOf(btn_buy).dot.visible = m.vip.checkLvDot(this.grade);
    if (!gift_item) return;
    // The gift is a triple whose third entry is the price in diamonds. The second is not needed
    // here.
    const [item, , price] = gift_item;
    txt_price.text = FormatUtil.numTranfer(price);
    txt_price.color = m.YMain.Diamond >= price ? ON_AMBER : SHORT_ON_AMBER;
    if (!isBought) showPrice(box_cost, cost === undefined ? undefined : [DIAMOND, cost]);
    // The gift item is a package, and the list shows what its drop id leads to. Without a drop id
    // the list is empty.
    const dropId = m.st.GetItemData(item)?.dropid;
    showCentred(list_gift, (dropId && m.st.getGiftAllItemsAndGenes(dropId).items) || []);
  }

  private buyGift(): void {
    const { grade } = this;
    // The level is checked before the price, so a player who only previews a level is not sent to
    // recharge for it.
    if (grade > m.vip.vipGrade) {
      Toast.Show(text(LanguageId.SHOP_VIP_LV_NOT_ENOUGH));
      return;
    }
    const price = m.st.getVipLVData(grade)?.gift_item?.[2] ?? 0;
    // Having exactly the price is enough, as in `checkLvDot`, so the dot and the purchase agree.
    if (price <= m.YMain.Diamond) {
      void m.shop.model.requestVipGift(grade);
      return;
    }
    const recharge = (): void => {
      // The page closes before the recharge view opens.
      this.onHide();
      m.shop.showReChargeView();
    };
    m.common_tips.showTipsDialog({
      title: '提 示',
      content: '钻石不足,是否前往充值',
      sureBtn: { btnName: '确定', cb: recharge },
      cancelBtn: {},
    });
  }
}

/** Returns the lowest VIP level with a red dot, or else the player's own. */
function gradeToShow(): number {
  const { vipGrade } = m.vip;
  // Level 0 has no page of its own, so level 1 stands in for it. At the top level the search for
  // dots is skipped.
  if (vipGrade === 0 || vipGrade >= topGrade()) return Math.max(1, vipGrade);
  // Example: at level 5 with dots on 3 and 4, the page opens at 3. The loop can stop below the own
  // level because that is the fallback anyway.
  for (let grade = 1; grade < vipGrade; grade++) if (m.vip.checkLvDot(grade)) return grade;
  return vipGrade;
}
