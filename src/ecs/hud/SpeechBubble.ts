import { Ease, Tween } from '#engine';
import type { RoleHUDViewUI } from '#src/ui/scenes/HudViews/RoleHUDViewUI';

const FADE_MS = 500;
/** Above and below the text together. */
const MARGIN = 10;

/** What a figure says: its texts in turn, one at each call. */
export class SpeechBubble {
  private texts: readonly string[] = [];
  private index = 0;
  private seconds = 0;
  /** Waits for the end of the text that shows. */
  private onEnd: (() => void) | undefined;
  private readonly bottom: number;

  constructor(private readonly ui: RoleHUDViewUI) {
    this.bottom = ui.msgBox.y + ui.msgBox.height;
    ui.msgBox.visible = false;
  }

  /** `seconds`: how long a text stays. */
  fill(texts?: readonly string[] | null, seconds = 0): void {
    this.texts = [...(texts ?? [])];
    this.seconds = seconds;
  }

  /** A text that another one replaces has ended, too. */
  say(onEnd?: () => void): void {
    const text = this.texts[this.index % this.texts.length];
    if (!text) {
      onEnd?.();
      return;
    }
    const replaced = this.onEnd;
    this.onEnd = onEnd;
    this.index++;
    const { msgBox, msgLabel, dialogBg } = this.ui;
    msgLabel.text = text;
    dialogBg.height = msgLabel.textHeight + MARGIN;
    msgBox.height = dialogBg.height;
    msgBox.y = this.bottom - msgBox.height;
    this.show(true);
    Tween.clearAll(msgBox);
    const end = (): void => {
      this.show(false);
      this.onEnd = undefined;
      onEnd?.();
    };
    const wait = Math.max(0, 1000 * this.seconds - FADE_MS);
    Tween.to(msgBox, { alpha: 0 }, FADE_MS, Ease.backOut, end, wait);
    replaced?.();
  }

  /** The next figure begins with its own first text. */
  clear(): void {
    Tween.clearAll(this.ui.msgBox);
    this.show(false);
    this.onEnd = undefined;
    this.texts = [];
    this.index = 0;
  }

  private show(isShown: boolean): void {
    const { msgBox, nameFocusImg } = this.ui;
    msgBox.visible = isShown;
    msgBox.alpha = 1;
    nameFocusImg.visible = isShown;
  }
}
