/*
 * Checks the game on an emulated phone: its place on the screen, the keyboard, sound and the Back
 * key. What a desktop browser lacks is imitated, by changing the size of the window for a keyboard
 * or a turn, and by replacing browser functions in the page for late sizes and refused sound.
 * Steps that depend on a change mostly wait for it with `stage.until`, whose text tells what went
 * wrong.
 */
import { expect, test } from 'vitest';
import { ChatMsg } from '#src/proto';
import { enterCity } from './enterCity';
import { PHONE } from './GamePage';
import { openGame } from './game';
import { otherPlayer } from './players';
import { ScreenKeyboard } from './ScreenKeyboard';

const WIDTH = 360;
const HEIGHT = 640;
const KEYBOARD = 300;
const phone = { size: [WIDTH, HEIGHT], touch: true, userAgent: PHONE } as const;

test('the game keeps clear of notches, and an open keyboard neither shrinks it nor covers the text field', async () => {
  const { page, stage } = await openGame(phone);
  const place = () => page.evaluate('engine.stage.canvas') as Promise<{ y: number; height: number; scale: number }>;
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Emulation.setSafeAreaInsetsOverride' as never, { insets: { top: 40, bottom: 20 } } as never);
  // One pixel less makes the window change its size after the insets are set. The heights for the
  // upright phone below count from this one.
  await page.setViewportSize({ width: WIDTH, height: HEIGHT - 1 });
  await stage.until('the notch covers the game', async () => (await place()).y >= 40);
  const { y, height, scale } = await place();
  // The lower inset of 20 stays free as well: the game must end at 619 or above.
  expect(y + height).toBeLessThanOrEqual(HEIGHT - 1 - 20);

  await stage.click('btn_openLogin');
  await stage.click('nameInput');
  // The keyboard is imitated by a window that is lower by its height, 339 instead of 639, at the
  // same width.
  await page.setViewportSize({ width: WIDTH, height: HEIGHT - 1 - KEYBOARD });
  await stage.until('the keyboard covers the text field', async () => {
    const field = await page.locator('input').boundingBox();
    return field !== null && field.y + field.height <= HEIGHT - KEYBOARD;
  });
  // With the same width the scale must be exactly the old one, so the game may move but not
  // shrink.
  expect((await place()).scale).toBe(scale);

  // Now the width changes too, to 640 by 160, as on a turned phone with its keyboard open. This
  // time the scale has to follow.
  await page.setViewportSize({ width: HEIGHT, height: WIDTH - 200 });
  await stage.until('the game ignores that the phone is turned', async () => (await place()).scale < scale);
  await page.setViewportSize({ width: WIDTH, height: HEIGHT - 1 - KEYBOARD });
  await stage.until('the game does not come back in its size', async () => (await place()).scale === scale);

  // A tap beside the text field closes the keyboard before the finger is lifted.
  await page.keyboard.insertText('Tester1');
  // The button's place is taken while the keyboard is open. The window then grows between press
  // and release, and the login must still go through.
  const button = await stage.find('btn_login');
  await page.mouse.move(button.x, button.y);
  await page.mouse.down();
  await page.setViewportSize({ width: WIDTH, height: HEIGHT - 1 });
  await page.mouse.up();
  await stage.find('txt_notice');
});

test('a turned phone that reports its new size late still fills its window', async () => {
  const { page, stage } = await openGame(phone);
  const scale = () => page.evaluate(() => engine.stage.canvas.scale);
  const before = await scale();
  // Until 30 ms after the first resize event, the window keeps reporting its old width and height.
  // A game that measures only during that event would stay at its old size.
  await page.evaluate(() => {
    for (const side of ['innerWidth', 'innerHeight'] as const) {
      const own = Object.getOwnPropertyDescriptor(window, side)!;
      const old = window[side];
      // It must be configurable, or the browser's own property could not be put back later.
      Object.defineProperty(window, side, { configurable: true, get: () => old });
      const correct = () => setTimeout(() => Object.defineProperty(window, side, own), 30);
      addEventListener('resize', correct, { once: true });
    }
  });
  await page.setViewportSize({ width: HEIGHT, height: WIDTH });
  await stage.until('the game keeps its old size', async () => (await scale()) < before);
});

test('the first tap opens the audio device for good, also one of 48 kHz', async () => {
  const game = await openGame(phone);
  const { page, stage } = game;
  await page.addInitScript(() => {
    const devices: AudioContext[] = [];
    Object.assign(globalThis, { devices });
    // Each device that the page opens is recorded, and runs at 48 kHz whatever the machine has.
    // The base class is looked up before the assignment, so it is still the browser's own.
    globalThis.AudioContext = class extends AudioContext {
      constructor() {
        super({ sampleRate: 48_000 });
        devices.push(this);
      }
    };
  });
  await page.reload();
  await game.ready();
  await (await ScreenKeyboard.of(game)).tap('btn_openLogin');
  await stage.until('the music does not begin', () => page.evaluate('Howler._howls.some((howl) => howl.playing())'));
  // One entry means that no second device was opened on the way; 'running' means that the first
  // tap was enough to start it.
  expect(await page.evaluate('devices.map(({ state }) => state)')).toEqual(['running']);
});

test('a tap takes an account name that is not confirmed, and stays on its button when the page slides back', async () => {
  const game = await openGame(phone);
  const keyboard = await ScreenKeyboard.of(game);
  await keyboard.tap('btn_openLogin');
  await keyboard.open('nameInput');
  // The text is still being composed when the button is tapped, so the game has to take it without
  // a confirmation from the keyboard.
  await keyboard.compose('Tester2');
  await keyboard.tap('btn_login');
  await game.stage.find('txt_notice');
  expect(await game.page.evaluate('m.platform.data.openId')).toBe('Tester2');
});

test('a tap brings back the sound that the phone refused on return, unless it is switched off', async () => {
  const game = await openGame(phone);
  const { page, stage } = game;
  const device = () => page.evaluate('Howler.ctx?.state');
  // Makes `resume` fail as it does without a gesture, until the next press. The listener captures
  // on the window, so the real `resume` is back before the handlers of the elements below it see
  // that press.
  const leaveAndReturn = async () => {
    await page.evaluate(() => {
      const { prototype } = AudioContext;
      const { resume } = prototype;
      prototype.resume = () => Promise.reject(new DOMException('', 'NotAllowedError'));
      addEventListener('pointerdown', () => Object.assign(prototype, { resume }), { once: true, capture: true });
    });
    await game.lookAway(100);
    // Makes sure that the sound is really gone, or its return after the tap would prove nothing.
    expect(await device()).toBe('suspended');
  };
  const keyboard = await ScreenKeyboard.of(game);
  await keyboard.tap('btn_openLogin');
  await stage.until('the music does not begin', async () => (await device()) === 'running');
  await leaveAndReturn();
  await keyboard.tap('backBtn');
  await stage.until('the sound does not come back', async () => (await device()) === 'running');

  await page.evaluate('m.audioMgr.setSoundState(false)');
  await leaveAndReturn();
  await keyboard.tap('btn_openLogin');
  // This tap has restored `resume` too, so the device could start again. The setting alone has to
  // keep it silent.
  expect(await device()).toBe('suspended');
});

test('the Back key asks before it leaves, and Enter on the keyboard sends a chat message', async () => {
  const bob = await otherPlayer('PhoneFriend', '听众');
  const game = await openGame(phone);
  const { page, stage } = game;
  await enterCity(game);
  // Done twice, because a question that was cancelled must come up again at the next Back.
  await page.goBack();
  await stage.click('btn_cancel');
  await page.goBack();
  await stage.click('btn_cancel');

  await stage.click('common_chat_pannel');
  await stage.type('input', '大家好');
  await page.keyboard.press('Enter');
  // The message counts as sent when the other player has received it from the server.
  await bob.pushed(ChatMsg.ListenChatProto, ({ chat_txt }) => chat_txt?.msg_txt === '大家好');

  await page.goBack();
  // The page may be gone before the tap has reported back.
  await Promise.all([page.waitForURL('about:blank'), stage.click('btn_confirm').catch(() => {})]);
});
