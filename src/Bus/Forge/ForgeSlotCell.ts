import { type DisplayNode, Label, set } from '#engine';
import { rareFrameSrc } from '#src/config/quality';
import { showNode, showSkin, showText } from '#src/ui/children';
import type { StrongReply } from './EquipStrongModule';
import { strongRow } from './StrongParts';

const LACKING = '#ff0000';
const ENOUGH = '#ecca81';

/** A place on the page of strengthening: its piece, or the material for the next level. */
export class ForgeSlotCell {
  /** What shows, 0 for nothing. */
  itemId = 0;
  strongId = 0;

  constructor(readonly node: DisplayNode) {}

  reset(): void {
    this.itemId = 0;
    this.strongId = 0;
    showSkin(this.node, '_quality', rareFrameSrc[1]!);
    showSkin(this.node, '_icon', '');
    showText(this.node, '_num', '');
    showNode(this.node, 'hint', true);
    this.isSelect = false;
    this.displayRedDot = false;
  }

  updateSlot(itemId: number): void {
    const item = m.st.GetItemData(itemId);
    if (!item) return;
    this.itemId = itemId;
    showSkin(this.node, '_icon', item.src);
    showSkin(this.node, '_quality', rareFrameSrc[item.rare] ?? '');
    showNode(this.node, 'hint', false);
  }

  updateLevel(strongId: number): void {
    const row = strongRow(strongId);
    if (!this.itemId || !row) return;
    this.strongId = strongId;
    showText(this.node, '_num', row.lv ? `+ ${row.lv}` : '');
  }

  /** What the next level costs. Answers whether the player lacks it, and the hero's level that is needed. */
  viewMaterial(strongId: number): readonly [isLacking: boolean, level: number] | undefined {
    const row = strongRow(strongId);
    if (!row) return undefined;
    const [id, need] = row.item?.[0] ?? [0, 0];
    const have = m.bag_m.getBagNumByItemId(id);
    this.updateSlot(id);
    const label = this.node.getChildByName('_num');
    if (label instanceof Label) {
      set(label, { text: `${have}/${need}`, color: have < need ? LACKING : ENOUGH });
    }
    return [have < need, row.level_limit ?? 0];
  }

  /** Tells about attributes that a new level has raised besides. */
  checkActiveAdditionAttrPop(reply: StrongReply): void {
    const now = strongRow(reply.strong_id)?.addition;
    const before = strongRow(reply.strong_id - 1)?.addition;
    if (now?.some(([, value], place) => value > (before?.[place]?.[1] ?? Number.POSITIVE_INFINITY))) {
      void m.forge_m.showForActivePopView(reply);
    }
  }

  set displayRedDot(isShown: boolean) {
    showNode(this.node, '_reddot', isShown);
  }
  set isSelect(isSelected: boolean) {
    showNode(this.node, '_outlight', isSelected);
  }
  set visible(isVisible: boolean) {
    this.node.visible = isVisible;
  }
}
