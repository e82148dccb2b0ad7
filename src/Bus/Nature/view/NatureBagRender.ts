import { rareFrameSrc } from '#src/config/quality';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { pt_talent_stone_info } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { NatureBagListRenderUI } from '#src/ui/scenes/Nature/NatureBagListRenderUI';

/** A bag slot, either empty or holding the stones of one kind. */
export interface StoneSlot {
  readonly stones: pt_talent_stone_info | undefined;
}

/** Shows a stone with its frame. Without one both are hidden. */
export function showStone(
  { img_icon, img_frame }: Pick<NatureBagListRenderUI, 'img_icon' | 'img_frame'>,
  kind: number | undefined,
): void {
  const item = kind ? m.st.GetItemData(kind) : undefined;
  img_icon.visible = img_frame.visible = Boolean(item);
  img_icon.skin = item?.src ?? '';
  img_frame.skin = rareFrameSrc[item?.rare ?? 0] ?? '';
}

/** A slot in the bag of talent stones. */
export class NatureBagRender extends NatureBagListRenderUI {
  private slot: StoneSlot | undefined;

  protected override createChildren(): void {
    super.createChildren();
    EngineUtil.bindClickEvent(this, () => {
      const { stones } = this.slot ?? {};
      if (stones) void GameUtil.openItemsTip(stones.base_id);
    });
  }

  update(slot: StoneSlot): void {
    this.slot = slot;
    showStone(this, slot.stones?.base_id);
    this.txt_num.text = slot.stones ? String(slot.stones.gemstone_id.length) : '';
  }
}
