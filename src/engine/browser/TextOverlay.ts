import { cssColor, type EditableText, type InputOverlay, NodeEvent, type Stage } from '#engine';
import { baselineDrop, cssFont } from './measureText';

const PLAIN =
  'position:absolute;left:0;top:0;transform-origin:0 0;box-sizing:border-box;margin:0;padding:0;border:0;outline:0;' +
  'background:none;resize:none;overflow:hidden;user-select:text;-webkit-user-select:text;touch-action:auto';

type Field = HTMLInputElement | HTMLTextAreaElement;

/** A DOM text field placed over the node that is being edited. Otherwise the text is drawn on the canvas. */
export class TextOverlay implements InputOverlay {
  field: EditableText | null = null;
  private readonly line = document.createElement('input');
  private readonly area = document.createElement('textarea');
  private element: Field = this.line;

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
      element.addEventListener('input', (event) => this.onInput(event as InputEvent));
      element.addEventListener('compositionend', () => this.take());
      element.addEventListener('keydown', (event) => this.onKey(event as KeyboardEvent));
      element.addEventListener('blur', () => this.close());
    }
  }

  open(field: EditableText): void {
    if (field === this.field) return;
    this.close();
    this.field = field;
    this.element = field.multiline ? this.area : this.line;
    this.line.type = field.type === 'password' ? 'password' : 'text';
    this.line.inputMode = field.type === 'number' ? 'numeric' : 'text';
    if (field.maxChars > 0) this.element.maxLength = field.maxChars;
    else this.element.removeAttribute('maxlength');
    this.element.value = field.text;
    this.element.enterKeyHint = field.has(NodeEvent.ENTER) ? 'go' : 'done';
    this.setStyle(field);
    this.follow();
    this.holder.append(this.element);
    this.element.focus();
  }

  close(): void {
    const { field, element } = this;
    if (!field) return;
    this.field = null;
    element.remove();
    if (!field.destroyed) field.event(NodeEvent.BLUR);
  }

  /** Keeps the DOM field on top of the node. Call once per frame. */
  follow(): void {
    const { field, stage } = this;
    if (!field) return;
    if (!field.displayedInStage) {
      this.close();
      return;
    }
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

  private onInput(event: InputEvent): void {
    // Ignore text that the IME is still composing.
    if (!event.isComposing) this.take();
  }

  private take(): void {
    const { field, element } = this;
    if (!field) return;
    const text = allowed(element.value, field.restrict);
    if (text !== element.value) element.value = text;
    if (text === field.text) return;
    field.text = text;
    field.event(NodeEvent.INPUT);
  }

  private onKey(event: KeyboardEvent): void {
    if (event.key !== 'Enter' || event.isComposing || !this.field || this.field.multiline) return;
    const { field } = this;
    this.close();
    field.event(NodeEvent.ENTER);
  }
}

/** Keeps only the characters that match a character class such as "0-9a-z" or "^ ". */
function allowed(text: string, restrict: string): string {
  if (!restrict) return text;
  const set = new RegExp(`[${restrict.replace(/[\\\]]/g, '\\$&')}]`, 'u');
  return [...text].filter((character) => set.test(character)).join('');
}
