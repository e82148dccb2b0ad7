import { Box, Label } from '#engine';
import type { IPoolObj } from '#src/ui/pool/PoolMgr';

export const FLOAT_LABEL = 'float-label';

const CHAR_SCALE = 0.4;
const NUMBER_SCALE = 0.5;

/** A number that floats over the fighters, with the word for a special hit before it. */
export class HitLabelBox extends Box implements IPoolObj {
  declare poolSign?: string;
  declare isInPool?: boolean;
  private readonly char = this.addChild(new Label());
  private readonly number = this.addChild(new Label());

  constructor() {
    super();
    this.char.font = 'hit_char_bmf';
    this.char.scale(CHAR_SCALE);
    this.number.scale(NUMBER_SCALE);
    // It pops out of its middle.
    this.anchorX = 0.5;
    this.anchorY = 0.5;
  }

  /** `char` is the letter of a hit's effect. */
  onGet(text: string, font: string, char = ''): void {
    const { char: word, number } = this;
    word.visible = char.trim() !== '';
    word.text = char;
    number.font = font;
    number.text = text;
    if (word.visible) number.pos(word.width * CHAR_SCALE, word.height * CHAR_SCALE - number.height * NUMBER_SCALE);
    else number.pos(0, 0);
    this.alpha = 1;
    this.visible = true;
  }

  onFree(): void {
    this.visible = false;
    this.char.visible = false;
    this.removeSelf();
  }

  onKill(): void {
    this.destroy();
  }
}
