import { Panel, Script, set } from '#engine';
import { CellAttrBoxUI } from '#src/ui/scenes/equipbuild/CellAttrBoxUI';
import { ColorConst } from '#src/ui/text/textColors';

export interface AttributeBlock {
  /** The title, then the lines below it. */
  readonly label: readonly string[];
  /** True if the player has unlocked the block's attributes. */
  readonly hasGet: boolean;
}

/** Fills the "vBox" in a box's "uiPanel" with blocks of attributes, which scroll without a scroll bar. */
export class ScrollPanelScript extends Script {
  override onEnable(): void {
    const panel = this.owner.getChildByName('uiPanel');
    if (panel instanceof Panel) panel.vScrollBarSkin = '';
  }

  override onDisable(): void {
    this.clear();
  }

  setData(blocks: readonly AttributeBlock[] | null | undefined): void {
    const { vBox } = this;
    if (!blocks?.length || !vBox) return;
    this.clear();
    for (const block of blocks) vBox.addChild(cellOf(block));
  }

  private clear(): void {
    for (const cell of [...(this.vBox?.children ?? [])]) cell.destroy();
  }

  private get vBox() {
    return this.owner.getChildByName('uiPanel')?.getChildByName('vBox');
  }
}

function cellOf({ label: [title = '', ...lines], hasGet }: AttributeBlock): CellAttrBoxUI {
  const cell = new CellAttrBoxUI();
  const color = hasGet ? ColorConst.COLOR_GREEN : ColorConst.COLOR_WHITE;
  set(cell.title, { text: title, color });
  set(cell.text, { text: lines.map((line) => `${line}\n`).join(''), color });
  // The list below stacks the blocks by their heights.
  cell.height = cell.title.height + cell.text.height;
  return cell;
}
