import { NodeEvent } from '../NodeEvent';
import { type EditableText, services } from '../services';
import { Label, ofField } from './Label';
import { drawPicture, readGrid, Skin } from './Skin';
import { setting } from './setting';

/** An editable text. Emits FOCUS, INPUT on every change, ENTER and BLUR. */
export class TextInput extends Label implements EditableText {
  /** Placeholder shown while the text is empty. */
  @ofField('prompt') accessor prompt!: string;
  @ofField('promptColor') accessor promptColor!: string;
  /** 0 for no limit. */
  maxChars = 0;
  /** Allowed characters, written as a character class: "0-9a-z". */
  restrict = '';
  editable = true;
  multiline = false;
  /** Nine-slice margins of the background picture. */
  @setting accessor sizeGrid = '';

  private readonly source = new Skin(() => this.drawSkin());
  private kind: 'text' | 'password' | 'number' | 'email' = 'text';

  constructor() {
    super();
    this.valign = 'middle';
    this.overflow = 'hidden';
    this.on(NodeEvent.CLICK, this, this.edit);
    this.on(NodeEvent.BLUR, this, this.onBlur);
  }

  override get text(): string {
    return super.text;
  }
  override set text(text: string) {
    super.text = text;
    if (this.focus) services.input.update();
  }

  /** A 'password' is shown as dots. */
  get type(): 'text' | 'password' | 'number' | 'email' {
    return this.kind;
  }
  set type(type: 'text' | 'password' | 'number' | 'email') {
    this.kind = type;
    this.textField.secret = type === 'password';
  }

  get skin(): string {
    return this.source.path;
  }
  set skin(path: string) {
    this.source.path = path;
  }

  /** Whether the player is editing this field. */
  get focus(): boolean {
    return services.input.field === this;
  }
  set focus(focus: boolean) {
    if (focus) this.edit();
    else if (this.focus) services.input.close();
  }

  protected override renewPictures(): void {
    this.source.renew();
  }

  protected override onSizeChange(): void {
    super.onSizeChange();
    this.drawSkin();
  }

  private drawSkin(): void {
    const { picture } = this.source ?? {};
    if (!picture) return;
    const grid = readGrid(this.sizeGrid);
    this.content = drawPicture(picture, { width: this.width, height: this.height, ...(grid && { grid }) });
  }

  private edit(): void {
    if (!this.editable || this.focus) return;
    services.input.open(this);
    this.textField.edited = this.focus;
    this.event(NodeEvent.FOCUS);
  }

  private onBlur(): void {
    this.textField.edited = false;
  }
}
