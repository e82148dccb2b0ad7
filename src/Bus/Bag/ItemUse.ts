import { CreateRoleShowView } from '#src/Bus/Role/CreateRoleShowView';
import { LanguageId } from '#src/config/LanguageId';
import { managerOf, methodOf } from '#src/framework/app/managers';
import { isFine, showFailure } from '#src/framework/network/replies';
import type { Id } from '#src/proto';
import { showClosed, showRefusal } from '#src/ui/tips/refusals';
import type { BagProxy } from './BagProxy';
import { BAG_PAGE, BagItemType } from './bagTypes';
import { CountMode, type CurrentItem, type GoodsRef } from './CurrentItem';

/** Value of `type` in cfg_dropPackage for gifts where the player chooses one item. */
export const CHOOSE_ONE = 3;
export const NO_HERO = '未选择职业或当前无可选择职业';

interface Use {
  readonly id: Id;
  readonly item: Tables['cfg_item'];
  readonly heroId: Id;
  readonly done?: () => void;
}

/** Uses items according to their type. */
export class ItemUse {
  constructor(
    private readonly proxy: BagProxy,
    private readonly current: CurrentItem,
  ) {}

  /** Returns whether the player has the number of heroes at the level that the item requires. */
  readonly checkUseLevel = (itemId: number, showTips = true): boolean => {
    const [count, level] = m.st.GetItemData(itemId)?.userank ?? [0, 0];
    const missing =
      (m.role_m.getRolesNum() < count && '角色数量不够') || (!m.role_m.lvLimit(level, count) && '等级不够');
    if (missing && showTips) showRefusal(missing);
    return !missing;
  };

  /**
   * `done` is called once the server has used a direct-use item. Passing it uses one item without asking for a
   * quantity.
   */
  readonly useBagItem = (heroId: Id, goods: GoodsRef | null | undefined, done?: () => void): void => {
    m.tip_m.hideDetail();
    if (!goods?.tab_id) {
      showRefusal('没有使用道具ID');
      return;
    }
    const { id, tab_id } = goods;
    const item = m.st.GetItemData(tab_id);
    if (!item) {
      showRefusal(`找不到该道具: ${tab_id}`);
      return;
    }
    if (!this.checkUseLevel(tab_id)) return;
    if (item.buy_price && !m.YMain.isMoneyEnough(...item.buy_price, true, true)) return;
    if (item.type === BagItemType.equips) {
      if (heroId && id) void m.equip_m.wear(id, heroId);
      else showRefusal(heroId ? '无此装备' : NO_HERO);
    } else if (item.open_ui) {
      openScreen(item.open_ui, tab_id);
    } else if (id) {
      this.useStack({ id, item, heroId, done });
    } else {
      showRefusal(`找不到道具UID: ${id}`);
    }
  };

  /** Opens a gift, or lets the player choose from it first. */
  readonly useGift = ({ dropid }: Tables['cfg_item']): void => {
    if (dropid) this.current.drop_id = dropid;
    if (dropid && m.st.getGiftType(dropid) === CHOOSE_ONE) void this.current.showNselOne();
    else this.current.useCurGoods();
  };

  private useStack(use: Use): void {
    const { id, item } = use;
    this.current.setCurGoodId(id, item.id);
    const count = m.bag_m.getBagItemNumById(id);
    if (item.use_id && count > 1 && !use.done) {
      this.current.cur_num = count;
      void this.current.showsSelGoodsNumByType(CountMode.use);
      return;
    }
    const useKind = this.kinds[item.type] ?? this.useProp;
    useKind(use);
  }

  private readonly useProp = async ({ id, done }: Use): Promise<void> => {
    if (await this.proxy.usePropProto(id, 1)) done?.();
  };

  private readonly kinds: Readonly<Partial<Record<number, (use: Use) => void>>> = {
    [BagItemType.gifts]: ({ item }) => {
      this.current.cur_num = 1;
      this.useGift(item);
    },
    [BagItemType.rideCard]: async ({ id, item }) => {
      const reply = await this.proxy.useActivate(id, 1, item.id);
      if (!isFine(reply)) showFailure(reply);
    },
    [BagItemType.reagent]: ({ item }) =>
      m.reagent.send_UseReagent ? m.reagent.send_UseReagent(item.id) : showClosed(),
    [BagItemType.buff]: ({ id, item, heroId }) =>
      m.equip_m.model.useBuffsProto(id, item.state_id?.[0] === 0 ? 0 : heroOr(heroId)),
    [BagItemType.levelUp]: ({ id, heroId }) => this.proxy.useItemByRole(id, heroOr(heroId)),
    [BagItemType.roleCard]: (use) => {
      const join = async (): Promise<void> => {
        if (await this.proxy.usePropProto(use.id, 1)) presentHero(use);
      };
      if (m.role_m.getMinIndexByRoleId(use.item.get_heroid ?? 0)) askFirst(join);
      else void join();
    },
  };
}

const heroOr = (heroId: Id): Id => heroId || (m.role_m.getCurHid() ?? 0);

function presentHero({ item, done }: Use): void {
  if (item.get_heroid) void m.uiMgr.showAndUpdateUI(CreateRoleShowView, item.get_heroid);
  done?.();
}

function askFirst(run: () => void): void {
  const content = m.st.getLanguage(LanguageId.ROLE_CARD_TIPS);
  m.common_tips.showTipsDialog({ content, sureBtn: { btnName: '确定', cb: run }, cancelBtn: {} });
}

/** Closes the window of the bag, if it is open. */
export function hideBag(): void {
  if (!m.uiMgr.isShowing(BAG_PAGE)) return;
  m.uiMgr.hideUI(BAG_PAGE);
  m.common_tab.hideETabView();
}

/** Opens the screen in which an item is used. */
function openScreen(viewId: ViewId, itemId: number): void {
  hideBag();
  const row = m.st.getUIViewItem(viewId);
  if (!row) {
    showRefusal(`找不到界面ID: ${viewId}`);
    return;
  }
  const { module, openfunc, openParam, func_id } = row;
  if (!module || !openfunc) {
    showRefusal(`module ${module}, openfunc ${openfunc}`);
    return;
  }
  if (func_id && m.funcOpen.cache.notFuncOpen(func_id)) return;
  const open = methodOf(managerOf(module), openfunc);
  // An opener with parameters of its own would take the item's id for a page or an index.
  if (open) open(...(Array.isArray(openParam) ? openParam : [itemId]));
  else showClosed();
}
