import { type DisplayNode, NodeEvent, stage, timer } from '#engine';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';

const LINE = 62;
const MARGIN = 8;
/** The tap that opens the menu must not close it. */
const ARMED_AFTER = 100;

/** A menu that opens below its button. The next tap anywhere closes it. */
export class ChoiceMenu {
  private choose: ((index: number) => void) | undefined;

  constructor(
    private readonly box: DisplayNode,
    private readonly list: CellList,
  ) {
    cellsOf(list, { tap: (_, index) => this.choose?.(index) });
  }

  open(button: DisplayNode, texts: readonly string[], choose: (index: number) => void): void {
    this.close();
    this.choose = choose;
    this.list.array = texts.map((label) => ({ label }));
    this.list.height = texts.length * LINE;
    this.box.height = this.list.height + 2 * MARGIN;
    this.box.pos(button.x, button.y + button.height);
    this.box.visible = true;
    timer.once(ARMED_AFTER, this, () => stage.once(NodeEvent.CLICK, this, this.close));
  }

  close(): void {
    timer.clearAll(this);
    stage.offAllCaller(this);
    this.box.visible = false;
  }
}
