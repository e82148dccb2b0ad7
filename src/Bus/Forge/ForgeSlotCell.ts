import type { Image } from '#engine';
import { type DisplayNode, type Label, set } from '#engine';
import { rareFrameSrc } from '#src/config/quality';
import type { NodeWith } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import type { StrongReply } from './EquipStrongModule';
import { strongRow } from './StrongParts';

interface SlotParts {
  readonly _quality: Image;
  readonly _icon: Image;
  readonly _num: Label;
  readonly hint: DisplayNode;
  readonly _reddot: DisplayNode;
  readonly _outlight: DisplayNode;
}

const LACKING = '#ff0000';
const ENOUGH = '#ecca81';

/** A slot on the strengthening page. Shows its piece or the material for the next level. */
export class ForgeSlotCell {
  /** Id of the displayed item, or 0. */
  itemId = 0;
  strongId = 0;

  private readonly parts: SlotParts;

  constructor(readonly node: NodeWith<SlotParts>) {
    this.parts = childrenOf(node);
  }

  reset(): void {
    this.itemId = 0;
    this.strongId = 0;
    this.parts._quality.skin = rareFrameSrc[1]!;
    this.parts._icon.skin = '';
    this.parts._num.text = '';
    this.parts.hint.visible = true;
    this.isSelect = false;
    this.displayRedDot = false;
  }

  updateSlot(itemId: number): void {
    const item = m.st.GetItemData(itemId);
    if (!item) return;
    this.itemId = itemId;
    this.parts._icon.skin = item.src;
    this.parts._quality.skin = rareFrameSrc[item.rare] ?? '';
    this.parts.hint.visible = false;
  }

  updateLevel(strongId: number): void {
    const row = strongRow(strongId);
    if (!this.itemId || !row) return;
    this.strongId = strongId;
    this.parts._num.text = row.lv ? `+ ${row.lv}` : '';
  }

  /** Shows the cost of the next level. Returns whether the player lacks it, and the required hero level. */
  viewMaterial(strongId: number): readonly [isLacking: boolean, level: number] | undefined {
    const row = strongRow(strongId);
    if (!row) return undefined;
    const [id, need] = row.item?.[0] ?? [0, 0];
    const have = m.bag_m.getBagNumByItemId(id);
    this.updateSlot(id);
    set(this.parts._num, { text: `${have}/${need}`, color: have < need ? LACKING : ENOUGH });
    return [have < need, row.level_limit ?? 0];
  }

  /** Shows a popup if the new level has raised any extra attributes. */
  checkActiveAdditionAttrPop(reply: StrongReply): void {
    const now = strongRow(reply.strong_id)?.addition;
    const before = strongRow(reply.strong_id - 1)?.addition;
    if (now?.some(([, value], place) => value > (before?.[place]?.[1] ?? Number.POSITIVE_INFINITY))) {
      void m.forge_m.showForActivePopView(reply);
    }
  }

  set displayRedDot(isShown: boolean) {
    this.parts._reddot.visible = isShown;
  }
  set isSelect(isSelected: boolean) {
    this.parts._outlight.visible = isSelected;
  }
  set visible(isVisible: boolean) {
    this.node.visible = isVisible;
  }
}
