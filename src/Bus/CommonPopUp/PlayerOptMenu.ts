import { NodeEvent, type NodePointerEvent, stage, timer } from '#engine';
import { MultiPlayerShowScene } from '#src/ecs/MultiPlayerShowScene';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { catchSecondTap } from '#src/ui/layers/strayTaps';
import { PlayerOptMenuUI } from '#src/ui/scenes/CommonPopUp/PlayerOptMenuUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { PlayerOpt } from './PlayerOpt';
import type { PlayerAction, PlayerMenu } from './popUpTypes';

declare global {
  interface Views {
    PlayerOptMenu: PlayerOptMenu;
  }
}

const BUTTON_HEIGHT = 50;

/** The action menu for another player, shown next to the tap. */
export class PlayerOptMenu extends UIPanel<PlayerOptMenuUI> {
  static readonly _name = 'PlayerOptMenu';
  static readonly ress = PlayerOptMenuUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private roleId: Id = 0;

  override afterInit(): void {
    this.ui = new PlayerOptMenuUI();
    const { list_opt } = this.ui;
    cellsOf(list_opt, {
      draw: ({ btn }, { type, skin }: PlayerAction) => {
        btn.label = type;
        btn.skin = skin;
      },
    });
    list_opt.mouseHandler = ({ kind }: NodePointerEvent, index: number) => {
      if (kind === NodeEvent.DOWN) (list_opt.getItem(index) as PlayerAction | undefined)?.opt(this.roleId);
    };
  }

  override afterShow(): void {
    catchSecondTap();
    timer.frameOnce(1, this, this.listen);
    this.undoAtHide(() => timer.clear(this, this.listen));
  }

  override onUpdateUI({ roleId, opts, point }: PlayerMenu = { roleId: 0 }): void {
    this.roleId = roleId;
    const actions = opts ?? PlayerOpt.list_default;
    const { ui } = this;
    const { list_opt } = ui;
    list_opt.array = actions;
    list_opt.height = BUTTON_HEIGHT * actions.length + (actions.length - 1) * list_opt.spaceY;
    ui.height = 2 * list_opt.y + list_opt.height;
    const { x, y } = point ?? { x: stage.mouseX, y: stage.mouseY };
    ui.pos(within(x, stage.width - ui.width), within(y, stage.height - ui.height));
  }

  /** Closes the menu if it is for this player. */
  closeFor(roleId: Id): void {
    if (roleId === this.roleId) this.onHide();
  }

  /** The menu takes the size of its list instead of filling the screen. */
  override size(): void {}

  /** The press that opened the menu must not close it. */
  private listen(): void {
    stage.on(NodeEvent.DOWN, this, this.onPress);
    this.undoAtHide(() => stage.off(NodeEvent.DOWN, this, this.onPress));
    this.whileShown(MultiPlayerShowScene.onHideSignal, this.onHide);
  }

  /** The tap must not press what lies behind the menu or beside it, too. */
  private onPress({ touchId }: NodePointerEvent): void {
    stage.pointer.cancelClick(touchId);
    this.onHide();
  }
}

const within = (value: number, most: number): number => Math.max(0, Math.min(most, value));
