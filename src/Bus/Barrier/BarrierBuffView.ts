/*
 * Lists the barrier's buffs with the player's progress in each, and lets the player use healing
 * items. Rows come from the configuration, and buffCell joins each with the counts in the barrier
 * cache. Whatever changes the cache must be followed by refresh, since the cells are copies and do
 * not follow it.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { text } from '#src/Bus/Common/text';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { cellsOf } from '#src/ui/cells';
import type { CellOf, RecordOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { BarrierBuffUI } from '#src/ui/scenes/barrier/BarrierBuffUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { ATTRIBUTE_BUFF, BarrierText, buffPicture } from './barrierTypes';

type BuffBox = CellOf<BarrierBuffUI['list_buff']>;

interface BuffCell extends RecordOf<BarrierBuffUI['list_buff'], 'icon' | 'name' | 'desc' | 'current'> {
  readonly id: number;
  /** Usable count; empty for a passive buff. */
  readonly num: string;
  /**
   * True for a healing item, which gets a use button; false for a passive buff, which gets a
   * progress bar if it has a limit.
   */
  readonly isUsed: boolean;
  readonly used: number;
  readonly limit: number;
}

/** Lists the fighters' buffs and healing items. */
export class BarrierBuffView extends UIPanel<BarrierBuffUI> {
  static readonly _name = 'BarrierBuffView';
  static readonly ress = [...BarrierBuffUI.ress, 'res/atlas/uiRes/barrier.atlas'];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new BarrierBuffUI();
    popUpOf(this.ui.popView, () => this.onHide());
    cellsOf(this.ui.list_buff, {
      draw: (cell, buff: BuffCell) => this.drawBuff(cell, buff),
      buttons: { btn_use: ({ id }) => this.use(id) },
    });
  }

  override async afterShow(): Promise<void> {
    // Draws the cached counts at once; the list is drawn again when the server has answered, and
    // keeps these counts if the request fails.
    this.refresh();
    this.whileShown(NEW_DAY_EVENT, this.afterShow);
    if (await m.barrier.proxy.buffItemReq()) this.refresh();
  }

  private refresh(): void {
    this.ui.list_buff.array = m.barrier.cache.buffItemCfgs.map(buffCell);
  }

  private drawBuff(cell: BuffBox, { isUsed, num, used, limit }: BuffCell): void {
    cell.btn_use.visible = isUsed;
    cell.progress.visible = !isUsed && limit > 0;

    // A limit of 0 would divide by zero, so the bar is then empty. With 3 of 5 used it is filled
    // to 0.6.
    cell.bar.fill = limit > 0 ? used / limit : 0;
    cell.text.text = `${used}/${limit}`;

    // The empty text of a passive buff converts to 0, so its hidden button is disabled too.
    cell.btn_use.enabled = Number(num) > 0;
  }

  private async use(id: number): Promise<void> {
    // A failed request leaves the list and the page behind it as they were.
    if (!(await m.barrier.proxy.buffItemUseReq(id))) return;
    this.refresh();
    m.barrier.updateHero();
  }
}

function buffCell(row: Tables['cfg_instanceSingleAward']): BuffCell {
  const { id, buff_icon, buff_name = '', buff_type, attribute, percent = 0, num_limit = 0 } = row;
  // An item the server has not listed counts as 0 held and 0 used.
  const held = m.barrier.cache.getBuffItem(id);
  const used = held?.use_num ?? 0;
  const common = { id, icon: buffPicture(buff_icon), name: buff_name, used, limit: num_limit };
  if (buff_type !== ATTRIBUTE_BUFF) {
    // The table stores hundredths of a percent: 2500 is shown as 25.
    const desc = text(BarrierText.heals, percent / 100);
    return { ...common, desc, current: '', num: String(held?.num ?? 0), isUsed: true };
  }
  // A row without an attribute falls back to id 0 and value 0 instead of failing.
  const [attributeId, value] = attribute ?? [0, 0];
  const name = m.st.getAttrDataById(attributeId)?.display_name ?? '';
  // The description gives the gain of one use and the current text the total so far. A value of
  // 500 used 3 times gives 5 and 15.
  return {
    ...common,
    num: '',
    isUsed: false,
    desc: text(BarrierText.raises, name, value / 100),
    current: text(BarrierText.raisedBy, (value / 100) * used),
  };
}
