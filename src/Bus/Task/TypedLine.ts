import { type Label, timer } from '#engine';

const CHARACTER_MS = 50;

/** Types a line into a label, one character after the other. */
export class TypedLine {
  private text = '';
  private length = 0;

  constructor(
    private readonly label: Label,
    /** Called when the whole line is shown. */
    private readonly onEnd?: () => void,
  ) {}

  get isTyping(): boolean {
    return this.length < this.text.length;
  }

  type(text: string): void {
    this.text = text;
    this.length = 0;
    this.next();
    if (this.isTyping) timer.loop(CHARACTER_MS, this, this.next);
  }

  /** Shows the whole line at once. */
  finish(): void {
    this.length = this.text.length;
    this.label.text = this.text;
    timer.clear(this, this.next);
    this.onEnd?.();
  }

  private readonly next = (): void => {
    this.length += timer.periods;
    if (!this.isTyping) this.finish();
    else this.label.text = this.text.slice(0, this.length);
  };
}
