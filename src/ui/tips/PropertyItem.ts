import { Box, Image, Label, set } from '#engine';

/** One gained attribute. */
export class PropertyItem extends Box {
  readonly mLabel = new Label();

  constructor() {
    super();
    // Known before the picture is there, since the list places its rows by it.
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
