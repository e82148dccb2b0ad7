import { cssColor, type EditableText, hitTest, type InputOverlay, NodeEvent, type Stage } from '#engine';
import { acceptedText } from './acceptedText';
import { baselineDrop, cssFont } from './measureText';

const PLAIN =
  'position:absolute;left:0;top:0;transform-origin:0 0;box-sizing:border-box;margin:0;padding:0;border:0;outline:0;' +
  'background:none;resize:none;overflow:hidden;user-select:text;-webkit-user-select:text;touch-action:auto';

type Field = HTMLInputElement | HTMLTextAreaElement;

/** The key code of all keys that only control the composing of a text, such as an Enter that confirms it. */
const COMPOSING_KEY = 229;

/** A DOM text field placed over the node that is being edited. Otherwise the text is drawn on the canvas. */
export class TextOverlay implements InputOverlay {
  field: EditableText | null = null;
  private readonly line = document.createElement('input');
  private readonly area = document.createElement('textarea');
  private element: Field = this.line;
  /** Whether the keyboard is still composing a part of the text: Pinyin, or on Android any word. */
  private isComposing = false;

  constructor(
    private readonly holder: HTMLElement,
    private readonly stage: Stage,
  ) {
    for (const element of [this.line, this.area]) {
      // A phone's keyboard would turn the account "anna" into "Anna".
      element.autocapitalize = 'none';
      element.setAttribute('autocorrect', 'off');
      element.autocomplete = 'off';
      element.spellcheck = false;
      element.addEventListener('input', (event) => this.take((event as InputEvent).isComposing));
      element.addEventListener('compositionend', () => this.take());
      element.addEventListener('keydown', (event) => this.onKey(event as KeyboardEvent));
      element.addEventListener('beforeinput', (event) => this.onBeforeInput(event as InputEvent));
      element.addEventListener('blur', () => this.close());
    }
  }

  open(field: EditableText): void {
    if (field === this.field || !field.displayedInStage) return;
    this.close();
    this.field = field;
    this.element = field.multiline ? this.area : this.line;
    this.line.type = field.type === 'password' ? 'password' : 'text';
    this.line.inputMode = field.type === 'number' || field.restrict === '0-9' ? 'numeric' : 'text';
    this.element.value = field.text;
    this.element.enterKeyHint = field.has(NodeEvent.ENTER) ? 'go' : 'done';
    this.setStyle(field);
    this.follow();
    this.holder.append(this.element);
    this.element.focus();
  }

  /** Shows a text that code has given to the open field. The caret keeps its distance from the end. */
  update(): void {
    const { field, element } = this;
    if (!field || field.text === element.value) return;
    const rest = element.value.length - element.selectionEnd!;
    this.isComposing = false;
    element.value = field.text;
    this.setCaret(element.value.length - rest);
  }

  close(): void {
    const { field, element } = this;
    if (!field) return;
    if (this.isComposing && !field.destroyed) this.take();
    // A listener may have closed the field already.
    if (this.field !== field) return;
    this.field = null;
    element.remove();
    if (!field.destroyed) field.event(NodeEvent.BLUR);
  }

  /** Keeps the DOM field on top of the node. Call once per frame. */
  follow(): void {
    const { field, stage } = this;
    if (!field) return;
    if (!field.displayedInStage || !field.editable) {
      this.close();
      return;
    }
    this.showText(!this.isCovered(field));
    const { scale } = stage.canvas;
    const { textField } = field;
    const origin = textField.localToGlobal({ x: 0, y: 0 });
    const right = textField.localToGlobal({ x: 1, y: 0 });
    const down = textField.localToGlobal({ x: 0, y: 1 });
    const matrix = [right.x - origin.x, right.y - origin.y, down.x - origin.x, down.y - origin.y, origin.x, origin.y];
    const { style } = this.element;
    style.transform = `matrix(${matrix.map((value) => value * scale)})`;
    style.width = `${textField.width}px`;
    style.height = `${textField.height}px`;
  }

  private setStyle(field: EditableText): void {
    const { style } = this.element;
    style.cssText = PLAIN;
    style.font = cssFont(field);
    style.color = cssColor(field.color);
    style.textAlign = field.align;
    style.paddingBottom = `${baselineDrop(field)}px`;
    if (field.multiline) style.lineHeight = `${field.fontSize * 1.1 + field.leading}px`;
  }

  /** Whether a dialog lies over the field, or it is scrolled out of sight. */
  private isCovered(field: EditableText): boolean {
    const { x, y } = field.localToGlobal({ x: field.width / 2, y: field.height / 2 });
    const hit = hitTest(this.stage, x, y);
    return !hit || !field.contains(hit);
  }

  /** Shows the text in the DOM field, which lies over the whole canvas, or else on the canvas. */
  private showText(inDom: boolean): void {
    this.field!.textField.edited = inDom;
    this.element.style.opacity = inDom ? '1' : '0';
    this.element.style.pointerEvents = inDom ? 'auto' : 'none';
  }

  /**
   * Gives the field the text that the player sees. Its listeners hear only of text that is no longer being composed,
   * and only that is corrected in the DOM field: the keyboard would write it a second time.
   */
  private take(isComposing = false): void {
    const { field, element } = this;
    if (!field) return;
    const caret = element.selectionEnd!;
    const { start, text } = acceptedText(field, element.value.slice(0, caret), element.value.slice(caret));
    const isNews = text !== field.text || this.isComposing;
    this.isComposing = isComposing;
    field.textField.text = text;
    if (isComposing) return;
    if (text !== element.value) {
      element.value = text;
      this.setCaret(start.length);
    }
    if (isNews) field.event(NodeEvent.INPUT);
  }

  private setCaret(at: number): void {
    const caret = Math.max(0, at);
    this.element.setSelectionRange(caret, caret);
  }

  private onKey(event: KeyboardEvent): void {
    if (event.key !== 'Enter') return;
    // Screens that listen for the key themselves would act on it a second time.
    event.stopPropagation();
    if (event.keyCode !== COMPOSING_KEY) this.enter();
  }

  /** Some phone keyboards report Enter as an unknown key, or write a line break. */
  private onBeforeInput({ inputType, data }: InputEvent): void {
    if (inputType === 'insertLineBreak' || data === '\n') this.enter();
  }

  private enter(): void {
    const { field } = this;
    if (!field || field.multiline) return;
    const isCovered = this.isCovered(field);
    this.close();
    // Like a button, the key does nothing below a dialog.
    if (!isCovered) field.event(NodeEvent.ENTER);
  }
}
