import { List } from '#engine';
import { cellsOf } from '#src/ui/cells';
import type { Hosts } from '#src/ui/scenes/shapes';

/** A button at the side of a fight's screen. */
export interface BattleButton {
  readonly icon: string;
  readonly title: string;
  readonly cb: () => void;
}

/** The row or column of side buttons in boss fights. */
export class BattleRightListRunTime extends List<BattleButton> {
  declare readonly $cell: Hosts['Bus/Common/BattleRightListRunTime']['$cell'];

  constructor() {
    super();
    cellsOf(this, {
      draw: (cell, { icon, title }: BattleButton) => {
        cell.icon.skin = icon;
        cell.title.text = title;
      },
      buttons: { click: ({ cb }) => cb() },
    });
  }

  setBtnList(buttons: readonly BattleButton[]): void {
    this.array = [...buttons];
  }
}
