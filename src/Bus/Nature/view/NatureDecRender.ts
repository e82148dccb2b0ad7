import { NodeEvent, type NodePointerEvent, Signal } from '#engine';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { NatureDecRenderUI } from '#src/ui/scenes/Nature/NatureDecRenderUI';
import { type StoneSlot, showStone } from './NatureBagRender';

/** Returns how many stones can be decomposed. One of each kind is always kept. */
export const spare = ({ stones }: StoneSlot): number => Math.max(0, (stones?.gemstone_id.length ?? 0) - 1);

const colors = { normal: '#E5E5E5', all: '#62E643' };

/** A cell for selecting stones to decompose. Holding it down keeps counting. */
export class NatureDecRender extends NatureDecRenderUI {
  /** Emitted to select one more, or one fewer, stone of a kind. */
  static readonly addSingle = new Signal<[StoneSlot]>();
  static readonly delSingle = new Signal<[StoneSlot]>();

  private slot: StoneSlot | undefined;

  protected override createChildren(): void {
    super.createChildren();
    // Whatever listens to clicks can also be reached by a finger beside it.
    for (const kind of [NodeEvent.DOWN, NodeEvent.CLICK]) {
      this.btn_del.on(kind, this, (event: NodePointerEvent) => event.stopPropagation());
    }
    const presses = [
      [this.box_stone, NatureDecRender.addSingle],
      [this.btn_del, NatureDecRender.delSingle],
    ] as const;
    for (const [node, signal] of presses) {
      node.getComponent(ButtonLongPress)?.holdTo(
        () => this.slot && spare(this.slot) > 0 && signal.dispatch(this.slot),
        () => this.slot?.stones?.base_id,
      );
    }
  }

  update(slot: StoneSlot): void {
    this.slot = slot;
    const most = spare(slot);
    const chosen = m.nature_m.model.dec_map.get(slot.stones?.base_id ?? 0) ?? 0;
    showStone(this, slot.stones?.base_id);
    this.btn_del.visible = this.selectBox.visible = chosen > 0;
    this.txt_num.text = most > 0 ? `${chosen}/${most}` : '';
    this.txt_num.color = most > 0 && chosen === most ? colors.all : colors.normal;
  }
}
