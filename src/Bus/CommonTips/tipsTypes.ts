/** A button of the confirm dialog: its text, else the usual one, and what a press does before the dialog closes. */
export interface TipsButton {
  readonly btnName?: string;
  readonly cb?: (() => void) | null;
}

/** What the confirm dialog shows. A button shows only when it is given; `{}` shows it with its usual text. */
export interface TipsDialogConfig {
  /** "提示" unless given. */
  readonly title?: string;
  /** Rich text and BBCode. Text that a player typed has to be escaped (`HtmlDivFont` does). */
  readonly content?: string;
  readonly sureBtn?: TipsButton;
  /** Only with this one can the dialog be closed beside its buttons. */
  readonly cancelBtn?: TipsButton;
  /** A button leaves the dialog open. */
  readonly unableAutoClose?: boolean;
  /** Hides the close button. */
  readonly unableClose?: boolean;
  readonly unableClickMaskClose?: boolean;
  /** The game cannot go on without an answer, so only the dialog's own buttons close it. */
  readonly needsAnswer?: boolean;
  readonly leading?: number;
  readonly letterSpacing?: number;
  /** Items that the action costs: id and count. */
  readonly materials?: readonly (readonly [itemId: number, count: number])[];
  /** Once each time the dialog closes, by any road. */
  readonly onClose?: () => void;
}
