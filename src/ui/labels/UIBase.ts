import {
  ComboBox,
  type DisplayNode,
  type Label,
  type Rect,
  Script,
  set,
  type TextField,
  type TextInput,
} from '#engine';

export type TextNode = TextField | Label;

/** Horizontal alignment of a text in its control. 'stay' keeps the position at which the control would draw it. */
export type RelateAlign = 'left' | 'center' | 'right' | 'stay';

const share = { left: 0, center: 0.5, right: 1 } as const;

/** The interface of the label layer that draws a control's text. `UIParent` implements it. */
export abstract class LabelLayer extends Script {
  abstract readonly comps: Set<UIBase>;
  abstract readonly labelBox: DisplayNode;
  abstract addLabel(field: TextNode | string, comp?: UIBase): TextNode | null;
  abstract isCovered(area: Rect): boolean;
}

/** Moves its control's text into the label layer and keeps it aligned with the control. */
export class UIBase extends Script {
  relateAlign: RelateAlign = 'center';
  textField: TextNode | null = null;
  /** The label layer that holds the text. */
  compOnBox: LabelLayer | null = null;
  /** The text's original parent and its offset there, used when it is drawn outside the label layer. */
  private home: DisplayNode | null = null;
  private offset = { x: 0, y: 0 };

  get labelBox(): DisplayNode | null {
    return this.compOnBox?.owner ?? null;
  }

  /** Shows or hides the control and its text. */
  get active(): boolean {
    return this.owner.visible;
  }
  set active(active: boolean) {
    this.owner.visible = active;
    if (this.textField) this.textField.visible = active;
  }

  /** Adds a text, or the node that draws it, to the nearest label layer. */
  setLabel(field: TextNode | string, text?: string, align: RelateAlign = 'center'): void {
    this.relateAlign = align;
    this.compOnBox = nearestLayer(this.owner);
    if (!this.compOnBox) return;
    if (typeof field !== 'string') {
      this.home = field.parent;
      this.offset = { x: field.x, y: field.y };
    }
    this.textField = this.compOnBox.addLabel(field, this);
    if (text !== undefined) this.setLabelValue(text);
    this.alignPos();
  }

  setLabelValue(text: string): void {
    if (this.textField) this.textField.text = text;
  }

  /**
   * Matches the text to the control's position, rotation, scale, alpha and visibility. If something covers the control,
   * the text moves back into the control.
   */
  alignPos(): void {
    const { owner, textField, compOnBox } = this;
    const space = compOnBox?.labelBox.parent;
    if (!textField || !space) return;
    let point = this.place(textField);
    let [scaleX, scaleY, rotation, alpha, gray] = [1, 1, 0, 1, false];
    let node: DisplayNode | null = owner;
    for (; node && node !== space && node.visible; node = node.parent) {
      point = node.toParent(point);
      scaleX *= node.scaleX;
      scaleY *= node.scaleY;
      rotation += node.rotation;
      alpha *= node.alpha;
      gray ||= node.gray;
    }
    const isShown = node === space;
    const area = { ...point, width: textField.width * scaleX, height: textField.height * scaleY };
    if (isShown && this.home && compOnBox.isCovered(area)) {
      this.goHome();
      return;
    }
    if (textField.parent !== compOnBox.labelBox) compOnBox.labelBox.addChild(textField);
    textField.visible = isShown;
    if (!isShown) return;
    textField.pos(point.x, point.y).scale(scaleX, scaleY);
    textField.rotation = rotation;
    textField.alpha = alpha;
    textField.gray = gray;
  }

  /** The text is destroyed with its control. If only the script is removed, the text moves back into the control. */
  override onDestroy(): void {
    this.compOnBox?.comps.delete(this);
    if (this.owner.destroyed || !this.home) this.textField?.destroy();
    else this.goHome();
  }

  private goHome(): void {
    const { home, textField, offset } = this;
    if (!home || !textField || textField.parent === home) return;
    home.addChildAt(textField, 0).pos(offset.x, offset.y).scale(1);
    set(textField, { rotation: 0, alpha: 1, gray: false, visible: true });
  }

  private place(field: TextNode): { x: number; y: number } {
    if (this.relateAlign === 'stay') return this.offset;
    const { width, height } = this.owner;
    return { x: (width - field.width) * share[this.relateAlign], y: (height - field.height) / 2 };
  }
}

function nearestLayer(control: DisplayNode): LabelLayer | null {
  for (let node: DisplayNode | null = control; node; node = node.parent) {
    const layer = node.getComponent(LabelLayer);
    if (layer) return layer;
  }
  return null;
}

/** Moves a label's text into the label layer. */
export class UILabel extends UIBase {
  override onAwake(): void {
    this.setLabel((this.owner as Label).textField, undefined, 'stay');
  }
}

export class UIInput extends UILabel {
  get text(): string {
    return (this.owner as TextInput).text;
  }
  set text(text: string) {
    (this.owner as TextInput).text = text;
  }
}

/** Moves the text of a combo box's selection into the label layer. */
export class UICombox extends UIBase {
  override onAwake(): void {
    const caption = this.owner instanceof ComboBox ? this.owner.button.caption : undefined;
    if (caption) this.setLabel(caption.textField, undefined, 'stay');
  }
}

/** Buttons keep their own captions. This script only places a text that is passed to `setLabel`. */
export class UIButton extends UIBase {}
