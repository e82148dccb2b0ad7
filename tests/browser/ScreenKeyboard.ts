import type { CDPSession, Page } from 'playwright-core';
import type { GamePage, StageProbe } from './GamePage';

/** Only an enlarged page can be shifted, as a phone does it to show the text field above its keyboard. */
const ZOOM = 1.25;

const ENTER = { key: 'Enter', windowsVirtualKeyCode: 13 };
/** What some phone keyboards report for every key. */
const UNNAMED = { key: 'Unidentified', windowsVirtualKeyCode: 229 };

/** A phone's on-screen keyboard. It shifts the page up, composes words, and closes when the player taps the game. */
export class ScreenKeyboard {
  private constructor(
    private readonly page: Page,
    private readonly stage: StageProbe,
    private readonly devtools: CDPSession,
  ) {}

  static async of({ page, stage }: GamePage): Promise<ScreenKeyboard> {
    return new ScreenKeyboard(page, stage, await page.context().newCDPSession(page));
  }

  /** Taps a text field, for which the keyboard opens. */
  async open(field: string): Promise<void> {
    await this.tap(field);
    await this.page.locator('input, textarea').waitFor();
    await this.enlarge(ZOOM);
    await this.shift('end');
  }

  /** Writes a text that stays underlined, and may still change. */
  async compose(text: string): Promise<void> {
    const end = text.length;
    await this.devtools.send('Input.imeSetComposition', { text, selectionStart: end, selectionEnd: end });
  }

  /** Writes a text, in place of one that is being composed. */
  async write(text: string): Promise<void> {
    await this.devtools.send('Input.insertText', { text });
  }

  /** Chooses a text for the one that is being composed by the Enter key of a computer. */
  async confirm(text: string): Promise<void> {
    await this.devtools.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...ENTER, windowsVirtualKeyCode: 229 });
    await this.write(text);
    await this.devtools.send('Input.dispatchKeyEvent', { type: 'keyUp', ...ENTER });
  }

  async enter({ isNamed = true } = {}): Promise<void> {
    const key = isNamed ? ENTER : UNNAMED;
    await this.devtools.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...key });
    await this.devtools.send('Input.dispatchKeyEvent', { type: 'char', text: '\r', ...key });
    await this.devtools.send('Input.dispatchKeyEvent', { type: 'keyUp', ...key });
    await this.close();
  }

  /** Like the phone's Back key, this leaves the text field open. */
  async close(): Promise<void> {
    await this.enlarge(1);
  }

  /** Taps a node. If the keyboard is open, the page slides back before the finger is lifted. */
  async tap(target: string): Promise<void> {
    const { x, y } = await this.stage.find(target);
    const isRight = x > this.page.viewportSize()!.width / 2;
    const { left, top } = await this.shift('end', isRight ? 'end' : 'start');
    const touchPoints = [{ x: x - left, y: y - top }];
    await this.devtools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
    await this.shift('start');
    await this.devtools.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints });
    await this.devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    await this.close();
  }

  private async enlarge(pageScaleFactor: number): Promise<void> {
    await this.devtools.send('Emulation.setPageScaleFactor', { pageScaleFactor });
  }

  /** Shifts an enlarged page to its top or bottom edge, and returns how far it is shifted. */
  private async shift(block: 'start' | 'end', inline: ScrollLogicalPosition = 'nearest') {
    return this.page.evaluate(
      (edges) => {
        document.body.scrollIntoView(edges);
        return { left: visualViewport!.offsetLeft, top: visualViewport!.offsetTop };
      },
      { block, inline },
    );
  }
}
