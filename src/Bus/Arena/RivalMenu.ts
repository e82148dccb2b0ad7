/*
 * Builds a popup menu of four player actions and places it at the pointer. `show` recreates the
 * buttons for the given player, while `hide` merely makes the covering node invisible, so the old
 * buttons stay until the next `show`.
 */
import { Button, type DisplayNode, set, stage } from '#engine';
import { buttonSkins, labelOnSkin } from '#src/Bus/CommonPopUp/buttonSkins';
import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import type { Id } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';

/**
 * The four buttons, 50 high each, take up 200 of this.
 */
const HEIGHT = 260;
const look = {
  width: 153,
  height: 50,
  x: 10,
  stateNum: 1,
  sizeGrid: '0,34,0,34,0',
  labelFont: 'Microsoft YaHei',
  labelSize: 24,
  labelColors: '#FFFFFF',
  labelOnSkin,
};

interface MenuNodes extends DisplayNode {
  /** Covers the page while the menu is open. */
  readonly member_operat: DisplayNode;
  readonly vbox_parent: DisplayNode;
  readonly vbox: DisplayNode;
}

/** The action menu for a player in a ranking. It opens where the list was tapped. */
export class RivalMenu {
  constructor(private readonly ui: MenuNodes) {
    EngineUtil.bindClickEvent(ui.member_operat, this.hide, this);
  }

  hide(): void {
    this.ui.member_operat.visible = false;
  }

  show(rivalId: Id): void {
    const { ui } = this;
    const { member_operat, vbox_parent, vbox } = ui;
    member_operat.visible = true;
    // The old buttons are bound to the previous player's id. The loop runs over a copy because
    // destroying a button may change `children`.
    for (const button of [...vbox.children]) button.destroy();
    vbox_parent.height = HEIGHT;
    vbox.height = HEIGHT;
    const { PlayerOpt_Other, PlayerOpt_Chat, PlayerOpt_AddFriend, PlayerOpt_PK } = PlayerOpt.all;
    for (const option of [PlayerOpt_Other, PlayerOpt_Chat, PlayerOpt_AddFriend, PlayerOpt_PK]) {
      const skin = option === PlayerOpt_PK ? buttonSkins.blue : buttonSkins.yellow;
      const button = set(new Button(), { ...look, label: option.type, skin });
      EngineUtil.bindClickEvent(button, () => {
        this.hide();
        option.opt(rivalId);
      });
      vbox.addChild(button);
    }
    const { x, y } = ui.globalToLocal({ x: stage.mouseX, y: stage.mouseY });
    const { width, height } = vbox_parent;
    // Flips the menu to the other side of the pointer if it would cross the edge. With a page 1000
    // high, a tap at y = 900 leaves 100 for a height of 260, so the menu starts at 640.
    vbox_parent.pos(width > ui.width - x ? x - width : x, height > ui.height - y ? y - height : y);
  }
}
