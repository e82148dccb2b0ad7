/*
 * Shows where VIP experience comes from: cards in the bag, recharging and the guild chest.
 * `onUpdateUI` draws the progress and the cards of the player's level, and a change in the bag
 * redraws the cards while the popup is open. A press on a card goes through `use`, which sends the
 * request, while the two other buttons leave for another view.
 */
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import type { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { text } from '#src/Bus/Common/text';
import { drawItem } from '#src/Bus/Shop/itemCells';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { VipUpgradeTipUI } from '#src/ui/scenes/shop/VipUpgradeTipUI';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { showProgress } from './vipProgress';

declare global {
  interface Views {
    VipUpgradeTip: VipUpgradeTip;
  }
}

/** Whether one press uses a single card or all of them. */
enum UseKind {
  /**
   * The values 0 and 1 are sent with the request to use a card, so the order of the members must
   * stay.
   */
  SingleUse,
  AllUse,
}

/** Row of `cfg_general`: the VIP level from which all cards are used at once. */
const USE_ALL_GRADE = 23;

/** Lists the sources of VIP experience, always for the player's own level. */
export class VipUpgradeTip extends UIPanel<VipUpgradeTipUI> {
  static readonly _name = 'VipUpgradeTip';
  static readonly ress = VipUpgradeTipUI.ress;
  override layerType = LayerType.TipsUILayer;
  override labelType = LabelType.Dynamic;

  declare private frame: PopUpWindowComp;

  override afterInit(): void {
    this.ui = new VipUpgradeTipUI();
    const { popView, list_cards, btn_charge, btn_guild } = this.ui;
    this.frame = popUpOf(popView, () => this.onHide());
    cellsOf(list_cards, { draw: (cell, [itemId]: Pair) => drawCard(cell, itemId) });
    EngineUtil.bindClickEvent(btn_charge, () => {
      this.leave();
      m.shop.showReChargeView();
    });
    EngineUtil.bindClickEvent(btn_guild, () => this.openGuildChest());
  }

  override onLanguage(): void {
    this.frame.updateTitle(text(LanguageId.VIP_UPGRAD_TIP_HEAD));
    this.ui.btn_charge.label = text(LanguageId.VIP_UPGRAD_TIP_CHARGE_MODULE);
    this.ui.btn_guild.label = text(LanguageId.VIP_UPGRAD_TIP_SECT_MODULE);
  }

  override afterShow(): void {
    this.ui.btn_charge.visible = !m.env.isBanshu;
    // Using a card changes the bag, which brings the new count and button state into the list.
    this.whileShown(m.bag_m.item_num_change, this.showCards);
  }

  /**
   * The VIP page passes the level that it shows, which is ignored here because cards and progress
   * belong to the player's own level.
   */
  override onUpdateUI(_shownGrade?: number): void {
    showProgress(this.ui, LanguageId.VIP_UPGRADE_TIP_CHANRGE_INFO_3, LanguageId.VIP_UPGRADE_TIP_TITLE);
    this.showCards();
  }

  private showCards(): void {
    this.ui.list_cards.array = m.st.getVipLVData(m.vip.vipGrade)?.experience_item ?? [];
  }

  /**
   * Closes the tab window behind the popup too, so that the next view does not open over the VIP
   * page.
   */
  private leave(): void {
    this.onHide();
    m.common_tab.hideETabView();
  }

  private openGuildChest(): void {
    // Without a guild the popup stays open and only a toast appears.
    if (!m.guild_m.isGuild) {
      Toast.Show(text(LanguageId.VIP_UPGRADE_TIP_NO_GUILD));
      return;
    }
    this.leave();
    m.guild_m.showGuildBox();
  }
}

function drawCard(cell: CellOf<VipUpgradeTipUI['list_cards']>, itemId: number): void {
  const held = m.bag_m.getNumByTabId(itemId);
  // Example: with a configured level of 5, level 4 uses one card and level 5 uses all. If the row
  // is missing, the limit is 0 and everybody uses all.
  const kind = m.vip.vipGrade >= (m.st.generalCfg(USE_ALL_GRADE) ?? 0) ? UseKind.AllUse : UseKind.SingleUse;
  drawItem(cell, [itemId, 1]);
  cell.name.text = m.st.GetItemData(itemId)?.name ?? '';
  cell.held.text = `拥有：${held}`;
  const button = cell.btn_use;
  const label = kind === UseKind.AllUse ? LanguageId.VIP_UPGRADE_TIP_ONE_KEY_USE : LanguageId.VIP_UPGRADE_TIP_USE;
  button.label = text(label);
  // Grey only changes the look here. A press with no cards is answered by the toast in `use`.
  button.gray = held === 0;
  childrenOf(button).dot.visible = held > 0;
  button.getComponent(ButtonLongPress)?.holdTo(
    () => use(itemId, kind),
    () => itemId,
  );
}

function use(itemId: number, kind: UseKind): void {
  // Counts again at the press, since the bag may have changed after the cell was drawn.
  if (m.bag_m.getNumByTabId(itemId) > 0) void m.shop.model.requestUseeXPDan(kind, itemId);
  else Toast.Show(text(LanguageId.VIP_UPGRADE_TIP_NOT_ENOUGH_ITEM));
}
