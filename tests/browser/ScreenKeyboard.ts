import type { CDPSession, Page } from 'playwright-core';
import type { GamePage, StageProbe } from './GamePage';

/** Only an enlarged page can be scrolled, as a keyboard does to show the text field. */
const ZOOM = 1.25;

/** The page takes this for a key that its keyboard doesn't name. */
const UNNAMED = { key: 'Unidentified', windowsVirtualKeyCode: 229 };
const ENTER = { key: 'Enter', windowsVirtualKeyCode: 13 };

/** A phone's on-screen keyboard: it shifts the page, composes words, and goes away when the player taps beside the field. */
export class ScreenKeyboard {
  private constructor(
    private readonly page: Page,
    private readonly stage: StageProbe,
    private readonly devtools: CDPSession,
  ) {}

  static async of({ page, stage }: GamePage): Promise<ScreenKeyboard> {
    const devtools = await page.context().newCDPSession(page);
    await devtools.send('Emulation.setPageScaleFactor', { pageScaleFactor: ZOOM });
    return new ScreenKeyboard(page, stage, devtools);
  }

  /** Taps a text field and lets the keyboard push the page up. */
  async open(field: string): Promise<void> {
    await this.tap(field);
    await this.page.locator('input, textarea').waitFor();
    await this.slidePage('end');
  }

  /** Writes a text that is underlined until the player or the page confirms it. */
  async compose(text: string): Promise<void> {
    await this.devtools.send('Input.imeSetComposition', {
      text,
      selectionStart: text.length,
      selectionEnd: text.length,
    });
  }

  /** Writes a text, in place of one that is being composed. */
  async write(text: string): Promise<void> {
    await this.devtools.send('Input.insertText', { text });
  }

  async enter(isNamed = true): Promise<void> {
    const key = isNamed ? ENTER : UNNAMED;
    await this.devtools.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...key });
    await this.devtools.send('Input.dispatchKeyEvent', { type: 'char', text: '\r', ...key });
    await this.devtools.send('Input.dispatchKeyEvent', { type: 'keyUp', ...key });
  }

  /** Closes the keyboard with the Back key, which leaves the text field open. */
  async back(): Promise<void> {
    await this.slidePage('start');
  }

  /** Taps a node. An open keyboard closes, and the page slides back before the finger is lifted. */
  async tap(target: string): Promise<void> {
    const node = await this.stage.find(target);
    const shift = (await this.page.evaluate('visualViewport.offsetTop')) as number;
    const touchPoints = [{ x: node.x, y: node.y - shift }];
    await this.devtools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
    await this.slidePage('start');
    await this.devtools.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints });
    await this.devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  }

  private async slidePage(block: 'start' | 'end'): Promise<void> {
    await this.page.evaluate((block) => document.body.scrollIntoView({ block }), block);
  }
}
