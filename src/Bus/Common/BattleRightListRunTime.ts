import { type DisplayNode, List, NodeEvent } from '#engine';
import { showSkin, showText } from '#src/ui/children';

/** A button at the side of a fight's screen. */
export interface BattleButton {
  readonly icon: string;
  readonly title: string;
  readonly cb: () => void;
}

/** The column of buttons that fights against bosses show. */
export class BattleRightListRunTime extends List<BattleButton> {
  constructor() {
    super();
    this.renderHandler = (cell: DisplayNode, index: number) => this.draw(cell, this.getItem(index)!);
  }

  setBtnList(buttons: readonly BattleButton[]): void {
    this.array = [...buttons];
  }

  private draw(cell: DisplayNode, { icon, title, cb }: BattleButton): void {
    const button = cell.getChildByName('click');
    if (!button) return;
    showSkin(button, 'icon', icon);
    showText(button, 'title', title);
    button.offAll(NodeEvent.CLICK);
    button.on(NodeEvent.CLICK, this, cb);
  }
}
