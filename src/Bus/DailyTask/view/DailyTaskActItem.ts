import { set } from '#engine';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { DailyActiveItemUI } from '#src/ui/scenes/DailyTask/DailyActiveItemUI';

type Row = Tables['cfg_missionDailyactive'];

const LIGHT = { x: 6, y: 4 };
/** Overlap that closes the gaps between the bar's segments. */
const OVERLAP = 1;

/** The more chests there are, the smaller each is drawn. */
function scaleFor(count: number): number {
  if (count <= 5) return 1;
  return count === 6 ? 0.9 : 0.8;
}

/** A chest that opens with enough activity points. The next chest starts where this one's bar segment ends. */
export class DailyTaskActItem extends DailyActiveItemUI {
  private row!: Row;
  /** The server's id for the chest, starting at 1. */
  private boxId!: number;

  static create(): DailyTaskActItem {
    return new DailyTaskActItem();
  }

  update(row: Row, boxId: number, slotWidth: number, count: number): void {
    this.row = row;
    this.boxId = boxId;
    this.x = boxId * slotWidth - this.width / 2;
    const [item, amount] = row.active_award[0] ?? [0, 0];
    this.img_icon.skin = m.st.GetItemData(item)?.src ?? '';
    this.txt_vitality.text = String(row.vitality);
    this.txt_num.text = `x${FormatUtil.numTranfer(amount)}`;
    for (const node of [this.img_icon, this.img_get]) node.scale(scaleFor(count));
    set(this.img_pro, { x: this.width / 2 - slotWidth, width: slotWidth + OVERLAP, fill: 0 });
    this.img_get.visible = false;
    EngineUtil.bindClickEvent(this.img_icon, this.onClick, this, false, [], true);
  }

  /** Updates the progress towards this chest. */
  updatePro(): void {
    const { cache } = m.dailyTask_m;
    const { row, boxId, img_pro, img_icon, img_get } = this;
    const before = cache.cfgActive[boxId - 2]?.vitality ?? 0;
    img_pro.fill = Math.max(0, Math.min(1, (cache.totalActive - before) / (row.vitality - before)));
    img_get.visible = this.isReached && cache.hasGetActiveReward(boxId);
    if (this.canClaim) m.ueMgr.show(UEConst.UE_ROT_MC, img_icon, LIGHT);
    else m.ueMgr.hide(UEConst.UE_ROT_MC, img_icon);
  }

  private get isReached(): boolean {
    return m.dailyTask_m.cache.totalActive >= this.row.vitality;
  }

  private get canClaim(): boolean {
    return this.isReached && !this.img_get.visible;
  }

  private async onClick(): Promise<void> {
    if (this.canClaim) m.dailyTask_m.proxy.reqActiveAward(this.boxId);
    else (await m.tip_m.showDetail())?.items(this.row.active_award[0]?.[0] ?? 0);
  }
}
