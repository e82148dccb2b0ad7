import { type Callback, runCallback } from '../Handler';
import { NodeEvent } from '../NodeEvent';
import { defaultTextStyle } from '../text';
import { Label } from './Label';
import { lasting } from './lasting';
import { drawPicture, frameOf, readGrid, Skin } from './Skin';
import { Skinned } from './Skinned';
import { setting } from './setting';

const PRESSED_TINT = 0xc8c8c8;

/** Index of the skin frame and the caption colour for each state. */
const states = { up: 0, over: 1, down: 2 };
type State = keyof typeof states;

/** A clickable picture with a caption. The caption is the child "_txt", which the button or the scene creates. */
export class Button extends Skinned {
  /** Number of state frames stacked in the skin: 1 (darkened while pressed), 2 (up, down) or 3 (up, over, down). */
  @setting accessor stateNum = 1;
  /** Nine-slice margins "top,right,bottom,left". */
  @setting accessor sizeGrid = '';
  @setting accessor labelSize = 24;
  /** Colours for up, over, and down or selected. The last one is used for any that are missing. */
  @setting accessor labelColors = '#ffffff';
  @setting accessor labelFont = defaultTextStyle.font;
  /** Width of the caption's outline. */
  @setting accessor labelStroke = 0;
  @setting accessor labelStrokeColor = '#000000';
  @setting accessor labelBold = false;
  /** "word|word,colour": while the skin's path contains one of the words, the caption has that colour and no outline. */
  @setting accessor labelOnSkin = '';
  /** Caption offset as "top,right,bottom,left". */
  @setting accessor labelPadding = '';
  /** Space kept free on both sides of the caption, which shrinks for it. With 0 a long caption runs out of the button. */
  @setting accessor labelMargin = 0;

  protected state: State = 'up';
  private readonly selectedSource = new Skin(() => this.onSizeChange());
  private own: Label | undefined;
  private isSelected = false;
  private isOff = false;
  private onClick: Callback;

  constructor() {
    super();
    this.on(NodeEvent.DOWN, this, this.showState, ['down']);
    this.on(NodeEvent.UP, this, this.showState, ['up']);
    this.on(NodeEvent.OVER, this, this.showState, ['over']);
    this.on(NodeEvent.OUT, this, this.showState, ['up']);
    this.on(NodeEvent.CLICK, this, this.click);
  }

  /** Shown in place of the skin while the button is selected. */
  get selectedSkin(): string {
    return this.selectedSource.path;
  }
  set selectedSkin(path: string) {
    this.selectedSource.path = path ?? '';
  }

  get label(): string {
    return this.caption?.text ?? '';
  }
  set label(text: string) {
    const caption = this.caption ?? (text ? this.makeCaption() : undefined);
    if (!caption) return;
    caption.text = text;
    this.redraw();
  }

  get caption(): Label | undefined {
    const child = this.getChildByName('_txt');
    return child instanceof Label ? child : undefined;
  }

  get selected(): boolean {
    return this.isSelected;
  }
  set selected(selected: boolean) {
    if (selected === this.isSelected) return;
    this.isSelected = selected;
    this.redraw();
  }

  /** A disabled button is grey and ignores input. */
  get enabled(): boolean {
    return !this.isOff;
  }
  set enabled(enabled: boolean) {
    if (enabled === this.enabled) return;
    this.isOff = !enabled;
    this.gray = !enabled;
    this.mouseEnabled = enabled;
    this.showState('up');
  }

  get clickHandler(): Callback {
    return this.onClick;
  }
  set clickHandler(handler: Callback) {
    this.onClick = lasting(handler);
  }

  redraw(): void {
    const { source, selectedSource, isSelected } = this;
    const picture = (isSelected && selectedSource.picture) || source.picture;
    const state = isSelected && picture === source.picture ? 'down' : this.state;
    const frames = Math.max(1, this.stateNum);
    const index = Math.min(frames - 1, frames === 2 && state === 'over' ? 0 : states[state]);
    const grid = readGrid(this.sizeGrid);
    this.content = drawPicture(picture, {
      ...this.pictureSize,
      ...(grid && { grid }),
      ...(picture && frames > 1 && { part: frameOf(picture, 1, frames, index) }),
      ...(frames === 1 && this.state === 'down' && { tint: PRESSED_TINT }),
    });
    if (this.own) this.styleCaption(this.own, isSelected ? 'down' : state);
  }

  protected override renewPictures(): void {
    super.renewPictures();
    this.selectedSource.renew();
  }

  protected override onSizeChange(): void {
    this.redraw();
    super.onSizeChange();
  }

  protected get pictureSize(): { width: number; height: number } {
    return { width: this.width, height: this.height };
  }

  protected override measureWidth(): number {
    return this.source.picture?.width ?? 0;
  }

  protected override measureHeight(): number {
    return (this.source.picture?.height ?? 0) / Math.max(1, this.stateNum);
  }

  protected override showValue(value: string | number | boolean): void {
    this.label = String(value);
  }

  protected click(): void {
    runCallback(this.onClick);
  }

  /** Stretches the caption over the whole button and centres its text. */
  protected placeCaption(caption: Label): void {
    const [top = 0, right = 0, bottom = 0, left = 0] = this.labelPadding.split(',').map(Number);
    const margin = this.labelMargin;
    caption.pos(left - right + margin, top - bottom).size(this.width - 2 * margin, this.height);
    caption.overflow = margin > 0 ? 'shrink' : 'visible';
    caption.align = 'center';
    caption.valign = 'middle';
  }

  private makeCaption(): Label {
    this.own = new Label();
    this.own.name = '_txt';
    return this.addChild(this.own);
  }

  private styleCaption(caption: Label, state: State): void {
    const colors = this.labelColors.split(',');
    caption.font = this.labelFont;
    caption.fontSize = this.labelSize;
    const [words = '', colorOnSkin = ''] = this.labelOnSkin.split(',');
    const isOnSkin = words !== '' && words.split('|').some((word) => this.skin.includes(word));
    caption.color = isOnSkin ? colorOnSkin : (colors[states[state]] ?? colors.at(-1)!);
    caption.bold = this.labelBold;
    caption.stroke = isOnSkin ? 0 : this.labelStroke;
    caption.strokeColor = this.labelStrokeColor;
    this.placeCaption(caption);
  }

  private showState(state: State): void {
    if (state === this.state) return;
    this.state = state;
    this.redraw();
  }
}
