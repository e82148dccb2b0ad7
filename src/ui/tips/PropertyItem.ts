import { Box, Image, Label, set } from '#engine';

/** A row that shows one attribute gain. */
export class PropertyItem extends Box {
  readonly mLabel = new Label();

  constructor() {
    super();
    // Set before the picture loads, since the list needs the size to place its rows.
    this.size(236, 34);
    const back = this.addChild(new Image());
    back.skin = 'uiRes/common2/lab_addition_01.png';
    set(back.addChild(this.mLabel), {
      x: 70,
      centerY: 1,
      fontSize: 20,
      font: 'Microsoft YaHei,sans-serif',
      color: '#e7c69b',
      stroke: 2,
      strokeColor: '#532a13',
    });
  }

  setStr(text: string): void {
    this.mLabel.text = text;
  }
}
