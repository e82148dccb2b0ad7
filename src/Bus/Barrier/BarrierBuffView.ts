import { Button, type DisplayNode, Image } from '#engine';
import { onCellButton, untypedCellsOf } from '#src/Bus/Common/listCells';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { ResConfig } from '#src/config/ResConfig';
import { showNode, showText } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { BarrierBuffUI } from '#src/ui/scenes/barrier/BarrierBuffUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { ATTRIBUTE_BUFF, BarrierText, buffPicture } from './barrierTypes';

const { common1, headicon } = ResConfig.engineUIRes.atlas;

interface BuffCell {
  readonly id: number;
  readonly icon: string;
  readonly name: string;
  readonly desc: string;
  readonly current: string;
  /** How many can be used; nothing for a buff that works by itself. */
  readonly num: string;
  readonly isUsed: boolean;
  readonly used: number;
  readonly limit: number;
}

/** What strengthens and heals the fighters. */
export class BarrierBuffView extends UIPanel<BarrierBuffUI> {
  static readonly _name = 'BarrierBuffView';
  static readonly ress = ['Scenes/barrier/BarrierBuff.scene', 'res/atlas/uiRes/barrier.atlas', common1, headicon];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new BarrierBuffUI();
    popUpOf(this.ui.popView, () => this.onHide());
    untypedCellsOf<BuffCell>(this.ui.list_buff, { draw: (cell, buff) => this.drawBuff(cell, buff) });
  }

  override afterShow(): void {
    this.refresh();
    m.barrier.proxy.buffItemReq(() => this.refresh());
  }

  private refresh(): void {
    this.ui.list_buff.array = m.barrier.cache.buffItemCfgs.map(buffCell);
  }

  private drawBuff(cell: DisplayNode, { id, isUsed, num, used, limit }: BuffCell): void {
    showNode(cell, 'btn_use', isUsed);
    showNode(cell, 'progress', !isUsed && limit > 0);
    const progress = cell.getChildByName('progress');
    if (progress) {
      const bar = progress.getChildByName('bar');
      if (bar instanceof Image) bar.fill = limit > 0 ? used / limit : 0;
      showText(progress, 'text', `${used}/${limit}`);
    }
    const button = cell.getChildByName('btn_use');
    if (!(button instanceof Button)) return;
    button.enabled = Number(num) > 0;
    onCellButton(cell, 'btn_use', () => this.use(id));
  }

  private use(id: number): void {
    m.barrier.proxy.buffItemUseReq(id, () => {
      this.refresh();
      m.barrier.updateHero();
    });
  }
}

function buffCell(row: Tables['cfg_instanceSingleAward']): BuffCell {
  const { id, buff_icon, buff_name = '', buff_type, attribute, percent = 0, num_limit = 0 } = row;
  const held = m.barrier.cache.getBuffItem(id);
  const used = held?.use_num ?? 0;
  const common = { id, icon: buffPicture(buff_icon), name: buff_name, used, limit: num_limit };
  if (buff_type !== ATTRIBUTE_BUFF) {
    const desc = m.st.getLanguage(BarrierText.heals, percent / 100);
    return { ...common, desc, current: '', num: String(held?.num ?? 0), isUsed: true };
  }
  const [attributeId, value] = attribute ?? [0, 0];
  const name = m.st.getAttrDataById(attributeId)?.display_name ?? '';
  return {
    ...common,
    num: '',
    isUsed: false,
    desc: m.st.getLanguage(BarrierText.raises, name, value / 100),
    current: m.st.getLanguage(BarrierText.raisedBy, (value / 100) * used),
  };
}
