import { GameUtil } from '#src/framework/game/GameUtil';
import type { Id } from '#src/proto';
import { showRefusal } from '#src/ui/tips/refusals';
import type { BagProxy } from './BagProxy';
import { BagPopType } from './bagTypes';
import type { funcBtn } from './funcBtn';

/** Purpose of the count dialog. */
export enum CountMode {
  use = 1,
  sell = 2,
}

export interface GoodsRef {
  readonly id?: Id;
  readonly tab_id?: number;
}

const showMissing = (): void => showRefusal('无此道具');

/** The item whose details were opened last, and the pending action on it. The item dialogs read it when they act. */
export class CurrentItem {
  cur_id: Id | undefined;
  cur_tabid: number | undefined;
  /** Quantity to sell or use. */
  cur_num = 0;
  /** The drop of the gift that is being used. */
  drop_id: number | undefined;
  func_type = CountMode.use;
  cur_bagPopType: BagPopType | undefined;
  hadShowOverTime = false;
  /** Buttons that the opener adds to the item's popup. */
  popBtns: readonly funcBtn[] = [];

  constructor(private readonly proxy: BagProxy) {}

  readonly setCurGoodId = (id: Id | undefined, itemId: number | undefined): void => {
    this.cur_id = id;
    this.cur_tabid = itemId;
  };
  readonly getCurGoodId = (): GoodsRef => ({ id: this.cur_id, tab_id: this.cur_tabid });

  // ── Dialogs ──

  readonly showsSelGoodsNumByType = (mode: CountMode) => {
    this.func_type = mode;
    return m.uiMgr.showUI('UseGoodsUIView');
  };
  readonly showNselOne = () => m.uiMgr.showUI('NSelOneGoodsUIView');
  readonly showBagPop = () => m.uiMgr.showUI('BagPopUIView');

  /** Opens an item's popup, either for the item type alone or with the actions available where it is stored. */
  readonly setCurBagPopData = async (
    id: Id | null | undefined,
    itemId: number,
    popType: BagPopType,
    hadShowOverTime = false,
    buttons: readonly funcBtn[] = [],
  ): Promise<void> => {
    if (popType === BagPopType.datailsPop) {
      await GameUtil.openItemsTip(itemId);
      return;
    }
    this.setCurGoodId(id ?? undefined, itemId);
    this.cur_bagPopType = popType;
    this.hadShowOverTime = hadShowOverTime;
    this.popBtns = buttons;
    await this.showBagPop();
  };

  // ── Requests ──

  readonly saleCurGoods = (): void => {
    if (this.cur_id && this.cur_num > 0) void this.proxy.saleGoodsProto(this.cur_id, this.cur_num);
    else showMissing();
  };

  readonly useCurGoods = (chosen?: number): void => {
    if (this.cur_id && this.cur_num > 0) void this.proxy.useGift(this.cur_id, this.cur_num, chosen);
    else showMissing();
  };

  readonly pushInStorage = (): void => {
    if (this.cur_id) void this.proxy.pushInStorageProto(this.cur_id);
    else showMissing();
  };

  readonly pullOutStorage = (): void => {
    if (this.cur_id) void this.proxy.pullOutStorageProto(this.cur_id);
    else showMissing();
  };

  readonly pullOutPrayStorage = (): void => {
    if (this.cur_id && this.cur_tabid) void m.pray_m.sendPrayStorageOne(this.cur_id, this.cur_tabid);
    else showMissing();
  };
}
