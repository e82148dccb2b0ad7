import type { DisplayNode } from '../DisplayNode';
import { type Callback, runCallback } from '../Handler';
import { NodeEvent } from '../NodeEvent';
import { set } from '../set';
import { Box } from './Box';
import { Button } from './Button';
import { Radio } from './CheckBox';
import { lasting } from './lasting';
import { setting } from './setting';

/** Settings that the group copies to each button it creates. */
const shared = [
  'skin',
  'selectedSkin',
  'sizeGrid',
  'stateNum',
  'labelSize',
  'labelColors',
  'labelFont',
  'labelStroke',
  'labelStrokeColor',
  'labelBold',
  'labelPadding',
] as const;

/**
 * A group of buttons with one selected. The buttons come from the scene, or are created from the comma-separated
 * `labels`. Emits CHANGE and calls `selectHandler` with the index.
 */
abstract class ButtonGroup extends Box {
  @setting accessor skin = '';
  @setting accessor selectedSkin = '';
  @setting accessor sizeGrid = '';
  @setting accessor stateNum = 1;
  @setting accessor labelSize = 24;
  /** Colours for up, over and selected. */
  @setting accessor labelColors = '#ffffff';
  @setting accessor labelFont = '';
  @setting accessor labelStroke = 0;
  @setting accessor labelStrokeColor = '#000000';
  @setting accessor labelBold = false;
  @setting accessor labelPadding = '';
  /** Size of each button that the group creates; 0 uses the skin's size. */
  @setting accessor itemWidth = 0;
  @setting accessor itemHeight = 0;
  /** Gap between two buttons. */
  @setting accessor space = 0;
  @setting accessor direction: 'horizontal' | 'vertical' = 'horizontal';

  private captions: string | undefined;
  private made: Button[] = [];
  private selection = -1;
  private onSelect: Callback;

  get labels(): string {
    return this.captions ?? '';
  }
  set labels(labels: string) {
    if (labels === this.captions) return;
    this.captions = labels;
    const texts = labels === '' ? [] : labels.split(',');
    while (this.made.length > texts.length) this.made.pop()!.destroy();
    while (this.made.length < texts.length) this.made.push(this.addChild(this.makeButton()));
    this.made.forEach((button, i) => {
      button.label = texts[i]!;
    });
    this.redraw();
    this.showSelection();
  }

  get items(): readonly Button[] {
    return this.children.filter((child): child is Button => child instanceof Button);
  }

  /** −1 if nothing is selected. */
  get selectedIndex(): number {
    return this.selection;
  }
  set selectedIndex(index: number) {
    if (index === this.selection) return;
    this.selection = index;
    this.showSelection();
    this.event(NodeEvent.CHANGE, index);
    runCallback(this.onSelect, index);
  }

  get selectHandler(): Callback {
    return this.onSelect;
  }
  set selectHandler(handler: Callback) {
    this.onSelect = lasting(handler);
  }

  redraw(): void {
    for (const button of this.made) {
      for (const name of shared) if (this[name]) set(button, { [name]: this[name] });
      button.size(this.itemWidth || Number.NaN, this.itemHeight || Number.NaN);
    }
    this.arrange();
  }

  override addChild<T extends DisplayNode>(child: T): T {
    if (child instanceof Button) child.on(NodeEvent.CLICK, this, this.choose, [child]);
    return super.addChild(child);
  }

  protected abstract makeButton(): Button;

  protected override childChanged(): void {
    this.arrange();
    super.childChanged();
    this.showSelection();
  }

  protected override showValue(value: string | number | boolean): void {
    if (typeof value === 'string') this.labels = value;
    else this.selectedIndex = Number(value);
  }

  private arrange(): void {
    let at = 0;
    const across = this.direction === 'horizontal';
    for (const button of this.made) {
      button.pos(across ? at : 0, across ? 0 : at);
      at += (across ? button.width : button.height) + this.space;
    }
  }

  private choose(button: Button): void {
    this.selectedIndex = this.items.indexOf(button);
    // A clicked radio has already selected itself; clicking the selected one changes nothing.
    this.showSelection();
  }

  private showSelection(): void {
    this.items.forEach((button, i) => {
      button.selected = i === this.selection;
    });
  }
}

/** A row of plain buttons, such as a window's page tabs. */
export class Tab extends ButtonGroup {
  protected makeButton(): Button {
    return new Button();
  }
}

export class RadioGroup extends ButtonGroup {
  protected makeButton(): Button {
    return new Radio();
  }
}
