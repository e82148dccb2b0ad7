/** A button of the confirm dialog: an optional label, and a callback that runs before the dialog closes. */
export interface TipsButton {
  readonly btnName?: string;
  readonly cb?: (() => void) | null;
}

/** Options of the confirm dialog. A button only shows if it is given; `{}` shows it with its default label. */
export interface TipsDialogConfig {
  /** Defaults to "提示". */
  readonly title?: string;
  /** Rich text and BBCode. Text that a player typed has to be escaped (`HtmlDivFont` does). */
  readonly content?: string;
  readonly sureBtn?: TipsButton;
  /** The dialog can only be dismissed without pressing a button if this is set. */
  readonly cancelBtn?: TipsButton;
  /** Keeps the dialog open after a button is pressed. */
  readonly unableAutoClose?: boolean;
  /** Hides the close button. */
  readonly unableClose?: boolean;
  readonly unableClickMaskClose?: boolean;
  /** The game cannot go on without an answer, so only the dialog's own buttons close it. */
  readonly needsAnswer?: boolean;
  /** Shown at once, even over a question that needs an answer. That one returns when this dialog closes. */
  readonly comesFirst?: boolean;
  readonly leading?: number;
  readonly letterSpacing?: number;
  /** Items that the action costs: id and count. */
  readonly materials?: readonly (readonly [itemId: number, count: number])[];
  /** Called once each time the dialog closes, however it is closed. */
  readonly onClose?: () => void;
}
