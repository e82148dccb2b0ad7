import { clamp } from 'es-toolkit';
import { Box, Label, type Point, set, stage } from '#engine';
import type { IPoolObj } from '#src/ui/pool/PoolMgr';
import { type FloatingLabel, LabelWeight, leaveRoom, takeRoom } from './labelRoom';
import type { NameArea } from './spreadNames';

export const FLOAT_LABEL = 'float-label';

const CHAR_SCALE = 0.4;
const NUMBER_SCALE = 0.5;
/** The share of a line's height that its glyphs fill. */
const INK = 0.75;
/** Offsets that a number tries when its position is taken: columns to the right, and rows further along its flight. */
const places = [
  [0, 0],
  [0, 1],
  [-1, 0],
  [-1, 1],
  [0, 2],
  [1, 0],
  [1, 1],
  [-1, 2],
] as const;
const [COLUMN, ROW] = [76, 28];
/** How far a number moves to the right while it fades. */
export const DRIFT = 60;

/** A number that floats over the fighters, with the word for a special hit before it. */
export class HitLabelBox extends Box implements IPoolObj, FloatingLabel {
  declare poolSign?: string;
  declare isInPool?: boolean;
  weight = LabelWeight.plainHit;
  onCovered: (() => void) | undefined;
  shift: Point = { x: 0, y: 0 };
  private rest: Point = { x: 0, y: 0 };
  private readonly half = { width: 0, height: 0 };
  private readonly char = this.addChild(new Label());
  private readonly number = this.addChild(new Label());

  constructor() {
    super();
    this.char.font = 'hit_char_bmf';
    this.char.scale(CHAR_SCALE);
    this.number.scale(NUMBER_SCALE);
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
    this.weight = word.visible && text ? LabelWeight.specialHit : LabelWeight.plainHit;
    this.alpha = 1;
    this.visible = true;
    this.onCovered = undefined;
  }

  /**
   * Centres the label on its flight path, or beside it if another label rests at `rest` or the screen ends there. A
   * negative `rise` is upwards.
   */
  findRoom(rest: Point, rise: number): void {
    this.rest = rest;
    set(this.half, { width: this.width / 2, height: (this.height * INK) / 2 });
    takeRoom(
      this,
      places.map(([column, row]) => ({ x: this.insideScreen(column * COLUMN), y: row * ROW * Math.sign(rise) })),
    );
    this.pivotX = this.width / 2 - this.shift.x;
    this.pivotY = this.height / 2 - this.shift.y;
  }

  /** Limits a sideways offset to the screen, unless the fighter is outside too. */
  private insideScreen(offset: number): number {
    const { rest, half } = this;
    if (rest.x < 0 || rest.x > stage.width + COLUMN) return offset;
    return clamp(offset, half.width - rest.x, stage.width - DRIFT - half.width - rest.x);
  }

  get restArea(): NameArea {
    return areaAround(this.rest, this.half);
  }

  get area(): NameArea {
    const { x, y, shift, half, scaleX } = this;
    const middle = { x: x + shift.x * scaleX, y: y + shift.y * scaleX };
    return areaAround(middle, { width: half.width * scaleX, height: half.height * scaleX });
  }

  get isFlying(): boolean {
    return this.alpha === 1 && this.y !== this.rest.y;
  }

  onFree(): void {
    leaveRoom(this);
    this.visible = false;
    this.char.visible = false;
    this.removeSelf();
  }

  onKill(): void {
    this.destroy();
  }
}

const areaAround = ({ x, y }: Point, { width, height }: { width: number; height: number }): NameArea => ({
  left: x - width,
  right: x + width,
  top: y - height,
  bottom: y + height,
});
