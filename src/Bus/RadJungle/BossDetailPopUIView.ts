/*
 * Fills a popup with one boss's picture, name, radiation value, description and drops. afterInit
 * builds the scene and binds both closing areas, and onUpdateUI writes the given details into it.
 */
import type { Id } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BossRadDetailPopViewUI } from '#src/ui/scenes/BossCommon/BossRadDetailPopViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { initDrops, showDrops } from './jungleDrops';

declare global {
  interface Views {
    BossDetailPopUIView: BossDetailPopUIView;
  }
}

interface BossDetail {
  /** The copy id. */
  readonly id: number;
  readonly bossId: Id;
  readonly skin: string;
  readonly name: string;
  readonly rad_num: number | string;
}

/** Shows the details of a jungle boss. */
export class BossDetailPopUIView extends UIPanel<BossRadDetailPopViewUI> {
  static readonly _name = 'BossDetailPopUIView';
  static readonly ress = BossRadDetailPopViewUI.ress;
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new BossRadDetailPopViewUI();
    for (const node of [this.ui.close_sure, this.ui.black]) EngineUtil.bindClickEvent(node, this.onHide, this);
    initDrops(this.ui.itemDrop);
  }

  override onUpdateUI(detail?: BossDetail): void {
    // An update without details, or with copy id 0, leaves the content as it was.
    if (!detail?.id) return;
    const { b_skin, b_name, add_rad, desc, itemDrop } = this.ui;
    b_skin.skin = detail.skin;
    b_name.text = detail.name;
    add_rad.text = `辐射值：${detail.rad_num}`;
    // The `||` also replaces an empty description with the placeholder, not just a missing
    // monster.
    desc.text = m.st.getMonster(Number(detail.bossId))?.desc || '暂无描述';
    showDrops(itemDrop, detail.id, { perItem: 126, most: 581 });
  }
}
