import { Ease, Tween } from '#engine';
import type { RoleHUDViewUI } from '#src/ui/scenes/HudViews/RoleHUDViewUI';

const FADE_MS = 500;
/** Total vertical padding around the text. */
const MARGIN = 10;

/** A character's speech bubble. Each call of `say` shows the next text. */
export class SpeechBubble {
  private texts: readonly string[] = [];
  private index = 0;
  private seconds = 0;
  /** Called when the current text ends. */
  private onEnd: (() => void) | undefined;
  private readonly bottom: number;

  constructor(private readonly ui: RoleHUDViewUI) {
    this.bottom = ui.msgBox.y + ui.msgBox.height;
    ui.msgBox.visible = false;
  }

  /** `seconds` is how long each text is shown. */
  fill(texts?: readonly string[] | null, seconds = 0): void {
    this.texts = [...(texts ?? [])];
    this.seconds = seconds;
  }

  /** `onEnd` is also called if another text replaces this one. */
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

  /** Resets the bubble, so that the next character starts with its own first text. */
  clear(): void {
    Tween.clearAll(this.ui.msgBox);
    this.show(false);
    this.onEnd = undefined;
    this.texts = [];
    this.index = 0;
  }

  private show(isShown: boolean): void {
    const { msgBox, nameFocusImg, fName } = this.ui;
    msgBox.visible = isShown;
    msgBox.alpha = 1;
    nameFocusImg.visible = isShown && fName.visible;
  }
}
