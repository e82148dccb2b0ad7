/*
 * Lists the guild shop's goods and offers the unlocked ones for sale. `m.guild_m.state.shop` holds
 * the shop's level, the goods and the player's contribution; `refreshView` shows them, and
 * `drawGoods` joins each entry with its configuration. A tap runs `offer`, which opens the item
 * details with a buy button, and the purchase goes out through the guild model. `checkStoreDot`
 * needs no open view and fetches the shop data if there is none.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { MAIN_ACTION } from '#src/Bus/Tip/detailTypes';
import { LanguageId } from '#src/config/LanguageId';
import { QualityColor, rareFrameSrc } from '#src/config/quality';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { GuildShopMsg, type Pt_commodity_bug_info } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildStoreViewUI } from '#src/ui/scenes/Guild/GuildStoreViewUI';
import { ColorConst } from '#src/ui/text/textColors';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GuildConst, GuildPost, guildAtlas, guildFunctions } from './guildConst';
import { hasRight, holds, showGuildRules } from './guildTips';

type StoreCell = CellOf<GuildStoreViewUI['storeList']>;

/** The guild shop, which sells goods for contribution points. */
export class GuildStoreView extends UIPanel<GuildStoreViewUI> {
  static readonly _name = 'GuildStoreView';
  static readonly ress = [...GuildStoreViewUI.ress, guildAtlas, 'res/atlas/uiRes/common2.atlas'];
  override layerType = LayerType.TopUILayer;
  override labelType = LabelType.Dynamic;

  /** Returns whether the shop can be upgraded and the player has the right to do so. */
  static checkStoreDot(): boolean {
    const { guild_m, YMain } = m;
    if (!YMain.isOpen(guildFunctions.shop)) return false;
    const data = m.guild_m.state.shop;
    if (!data) {
      // The answer is false until the reply is here. It is stored first, because `showStoreDot`
      // repeats this check and would otherwise fetch again.
      guild_m.fetchForDot(GuildShopMsg.info, {}, (reply) => {
        m.guild_m.state.shop = reply;
        guild_m.systemPage?.showStoreDot();
      });
      return false;
    }
    // The row of the current level holds the requirements for leaving it. If they are guild level
    // 5 and 1000 funds, exactly 5 and 1000 are enough. A missing row or a zero requirement gives
    // no dot.
    const { sect_lvl_need, sect_money_cost } = m.st.getGuildShop(data.shop_lv) ?? {};
    const { faction_lv = 0, funds = 0 } = guild_m.guildSystemInfo ?? {};
    if (!sect_lvl_need || !sect_money_cost || !holds(GuildPost.deputy)) return false;
    return sect_lvl_need <= faction_lv && sect_money_cost <= funds;
  }

  override afterInit(): void {
    this.ui = new GuildStoreViewUI();
    const { popView, storeList, btn_up, help } = this.ui;
    popUpOf(popView, () => this.onHide());
    cellsOf(storeList, { draw: drawGoods, tap: (goods) => void this.offer(goods) });
    EngineUtil.bindClickEvent(btn_up, () => {
      // The upgrade box is drawn from the shop data, so the tip stays closed until that has
      // arrived.
      if (m.guild_m.state.shop && hasRight(GuildPost.deputy)) {
        void m.guild_m.control.showGuildTip(GuildConst.TIP_STORE_UP);
      }
    });
    EngineUtil.bindClickEvent(help, () => showGuildRules(LanguageId.GUILD_STORE_RULE));
  }

  override afterShow(): void {
    this.refreshView();
    // A view that is left open when a new day begins asks for the shop data again.
    this.whileShown(NEW_DAY_EVENT, m.guild_m.model.fetchGuildShop);
  }

  refreshView(): void {
    const data = m.guild_m.state.shop;
    if (!data) return;
    const { storeList, contribution_num, storeLv, up_dot } = this.ui;
    storeList.array = data.shop_list;
    contribution_num.text = FormatUtil.numTranfer(data.my_contribute);
    storeLv.text = `Lv.${data.shop_lv}`;
    up_dot.visible = GuildStoreView.checkStoreDot();
  }

  private async offer(goods: Pt_commodity_bug_info): Promise<void> {
    if (!isUnlocked(goods)) return;
    // Waits for the detail tip and then for its item panel. If no panel results, no buy button is
    // added.
    const panel = await (await m.tip_m.showDetail()).items(goods.shop_id, null, true, () => this.onHide());
    const press = (): void => {
      m.tip_m.hideDetail();
      void m.guild_m.model.requestGuildShopbuy(goods.shop_id);
    };
    panel?.comp_BtnArray([['购买', press, MAIN_ACTION]]);
  }
}

/**
 * Goods without a configuration row count as needing level 1.
 */
const neededLevel = ({ shop_id }: Pt_commodity_bug_info): number =>
  m.st.getGuildShopItemById(shop_id)?.sect_shop_lvl ?? 1;

/**
 * Missing shop data counts as level 0, below the default of 1, so such goods stay locked.
 */
const isUnlocked = (goods: Pt_commodity_bug_info): boolean =>
  (m.guild_m.state.shop?.shop_lv ?? 0) >= neededLevel(goods);

function drawGoods(cell: StoreCell, goods: Pt_commodity_bug_info): void {
  const { contribution_cost, limit_num = 0 } = m.st.getGuildShopItemById(goods.shop_id) ?? {};
  const item = m.st.GetItemData(goods.shop_id);
  const rare = item?.rare ?? 1;
  cell.item_frame.skin = rareFrameSrc[rare] ?? '';
  cell.item_icon.skin = item?.src ?? '';
  cell.item_name.text = item?.name ?? '';
  cell.item_num.text = `${goods.bug_sum}/${limit_num}`;
  cell.item_name.color = QualityColor[rare] ?? ColorConst.COLOR_WHITE;
  // The first number of the count decides the colour: `0/5` is red, `2/5` white.
  cell.item_num.color = goods.bug_sum <= 0 ? ColorConst.COLOR_RED : ColorConst.COLOR_WHITE;

  // Locked goods show the level they need in place of the price. In a level 3 shop, goods that
  // need level 4 hide the price and name level 4.
  const isSold = isUnlocked(goods);

  cell.price.visible = isSold;
  childrenOf(cell.price).price_num.text = String(contribution_cost?.[0]?.[1] ?? 0);

  cell.need_store.visible = !isSold;
  cell.need_store.text = `商店${neededLevel(goods)}级解锁`;
}
