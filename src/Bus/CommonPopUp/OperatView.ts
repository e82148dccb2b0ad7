/*
 * Builds a column of buttons from a list of operations and places it near the last pointer
 * position. Each update destroys the old buttons and creates new ones, so none of them keeps an
 * outdated callback. A click on the surrounding area closes the view.
 */
import { Button, set, stage } from '#engine';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SocialOperatViewUI } from '#src/ui/scenes/Social/SocialOperatViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { buttonSkins, labelOnSkin } from './buttonSkins';
import type { Operation } from './popUpTypes';

const MOST = 8;
const ROW = 58;
const BUTTON = { width: 153, height: 50 };
const look = {
  ...BUTTON,
  stateNum: 1,
  sizeGrid: '0,34,0,34,0',
  labelFont: 'MicrosoftYaHei',
  labelSize: 22,
  labelColors: '#FFFFFF',
  labelOnSkin,
  labelStroke: 1,
  labelStrokeColor: '#000000',
};

/** A column of buttons where the screen was touched. */
export class OperatView extends UIPanel<SocialOperatViewUI> {
  static readonly _name = 'OperatView';
  static readonly ress = SocialOperatViewUI.ress;
  static instance: OperatView | undefined;
  override layerType = LayerType.TipsUILayer;

  override afterInit(): void {
    this.ui = new SocialOperatViewUI();
    OperatView.instance = this;
    EngineUtil.bindClickEvent(this.ui.social_operat, this.onHide, this);
  }

  override onUpdateUI(operations: readonly Operation[] = []): void {
    // Operations after the eighth are not shown.
    const shown = operations.slice(0, MOST);
    const { vbox, vbox_bg } = this.ui;
    // A row is a button of 50 plus a gap of 8. Three operations give a height of 174 and a
    // background of 180.
    const height = ROW * shown.length;
    // Destroying a button removes it from its parent, so the loop needs a copy of the children.
    for (const button of [...vbox.children]) button.destroy();
    vbox.height = height;
    vbox.space = ROW - BUTTON.height;
    for (const { title, skin, cb } of shown) {
      const button = set(new Button(), {
        ...look,
        label: title,
        skin: skin === 1 ? buttonSkins.yellow : buttonSkins.blue,
      });
      EngineUtil.bindClickEvent(button, cb);
      vbox.addChild(button);
    }
    const { mouseX, mouseY } = stage;
    vbox_bg.height = height + 6;
    // Near the right or bottom edge the column moves back towards the middle. A touch at x 700
    // puts it at 580. With a background of 180, a touch at y 1200 would reach 1380, so the column
    // starts at 958.
    vbox_bg.pos(mouseX > 630 ? mouseX - 120 : mouseX, mouseY + vbox_bg.height > 1334 ? mouseY - 242 : mouseY);
  }
}
