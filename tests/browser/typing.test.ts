/*
 * Types into the game's text fields on a phone-sized touch page, then checks what is sent or what
 * stays in the field. The first test walks through a table whose rows share one page: each row
 * opens its window, types, sends, and is compared with the newest recorded request of its kind.
 * Recording starts once the city is entered and before the first row. The other two tests open a
 * game of their own and follow one field through a slow line, a dialog and a shrinking screen.
 */
import { expect, test } from 'vitest';
import { ChatMsg, GuildMsg, HeroMsg, type Requests } from '#src/proto';
import { enterCity } from './enterCity';
import type { GamePage } from './GamePage';
import { openGame } from './game';
import { ScreenKeyboard } from './ScreenKeyboard';
import { sees } from './steps';

/**
 * The last test cuts the height of 640 to 340 and later restores it, so its numbers depend on this
 * size.
 */
const phone = { size: [360, 640], touch: true } as const;

interface Typing {
  readonly kind: string;
  /** Opens the window with the field. */
  readonly open: string;
  readonly field: string;
  type(keyboard: ScreenKeyboard): Promise<void>;
  send(keyboard: ScreenKeyboard): Promise<void>;
  readonly message: keyof Requests;
  /**
   * Only these fields are compared; the request may hold more.
   */
  readonly sent: object;
}

const typings: readonly Typing[] = [
  {
    kind: 'a pasted code in place of the hint',
    open: `m.common_tab.showETabViewByType('Welfare', 'ActivaCodeUIView')`,
    field: 'input_code',
    // The inner line break is expected as a space and the one at the end not at all, so the code
    // goes out as "DAWN 7😀".
    type: (keyboard) => keyboard.write('DAWN\n7😀\n'),
    send: (keyboard) => keyboard.tap('btn_submit'),
    message: HeroMsg.redeemCode,
    sent: { redeem_code: 'DAWN 7😀' },
  },
  {
    kind: 'a text with an emoji that no longer fits, and a keyboard that does not name its keys',
    open: 'm.main_m.openChatView()',
    field: 'input',
    async type(keyboard) {
      await keyboard.compose('da jia hao');
      // The greeting has 4 characters and the repeated one adds 34. The family after these 38 is
      // one visible sign made of five code points, and it must vanish whole, with no single person
      // or joiner left behind.
      await keyboard.confirm(`大家好，${'哈'.repeat(34)}👨‍👩‍👧`);
    },
    send: (keyboard) => keyboard.enter({ isNamed: false }),
    message: ChatMsg.ChatProto,
    sent: { msg: `大家好，${'哈'.repeat(34)}` },
  },
  {
    kind: 'a number, sent after the Back key',
    open: 'm.guild_m.control.showGuildTip(4, { combat: 0, auto_examine: 0 })',
    field: 'text_power',
    async type(keyboard) {
      // The field keeps only the digits, so "a1b2" is sent as the number 12.
      await keyboard.compose('a1b2');
      await keyboard.close();
    },
    send: (keyboard) => keyboard.tap('btn_ok'),
    message: GuildMsg.CS_GUILD_APPLY_SET,
    sent: { need_combat: 12 },
  },
  {
    kind: 'several lines that the window joins, the last of them unconfirmed',
    open: `m.guild_m.control.showGuildTip(3, '')`,
    field: 'text_bulletin',
    async type(keyboard) {
      await keyboard.write('欢迎新人\n今晚');
      // These last two characters are still being composed when the button is tapped, yet they
      // must be sent. The line break before them is dropped without a space, unlike in the pasted
      // code.
      await keyboard.compose('集合');
    },
    send: (keyboard) => keyboard.tap('btn_ok'),
    message: GuildMsg.setBulletin,
    sent: { am_name: '欢迎新人今晚集合' },
  },
];

declare global {
  /** In the page: the requests of the game so far. */
  var requests: { readonly route: string; readonly data: object }[];
}

const record = ({ page }: GamePage) =>
  page.evaluate(`{
    globalThis.requests = [];
    m.netMgr.sent.add((request) => requests.push(request));
  }`);

test('what is sent is what the player has typed, in every kind of text field', async () => {
  const game = await openGame(phone);
  const { page, stage } = game;
  await enterCity(game);
  await record(game);
  const keyboard = await ScreenKeyboard.of(game);
  // Finds nothing until a request with this route has been recorded, so the wait goes on. Each row
  // uses another message; a second row with the same one could be satisfied by the older request.
  const sent = (message: number) =>
    stage.until(`${message} is not sent`, () =>
      page.evaluate((route) => requests.findLast((request) => request.route === route)?.data, String(message)),
    );
  for (const { kind, open, field, type, send, message, sent: expected } of typings) {
    // With `void` the evaluation yields nothing, so it does not wait for a promise that the call
    // may return.
    await page.evaluate(`void ${open}`);
    await keyboard.open(field);
    await type(keyboard);
    await send(keyboard);
    expect(await sent(message), kind).toMatchObject(expected);
  }
});

test('a message that is typed before the last one has arrived stays as it is, and no dialog shows through it', async () => {
  const game = await openGame(phone);
  const { page, stage } = game;
  await enterCity(game);
  const keyboard = await ScreenKeyboard.of(game);
  const field = page.locator('input');
  // The greeting in the chat is from a bot.
  await page.evaluate('m.social_m.reqChatWin(m.YMain.getChatTxtByType(1)[0].role_id)');
  // Slows the line only now, so that the first message is still under way while the second is
  // typed.
  await game.slowLine(1000);
  await keyboard.open('input');
  await keyboard.compose('在吗');
  await keyboard.enter();
  await keyboard.open('input');
  await keyboard.compose('今晚');
  await sees(game, 'text=发送成功');
  // The success of the first message must not clear the field, which already holds the second.
  expect(await field.inputValue()).toBe('今晚');

  await page.evaluate(`m.common_tips.showTipsDialog({ title: '提示', content: '', sureBtn: {} })`);
  await stage.find('btn_confirm');
  // The input is an element of the page, not part of the drawn stage, so it has to turn
  // transparent while a dialog is open.
  expect(await field.evaluate(({ style }) => style.opacity)).toBe('0');
  await keyboard.tap('btn_confirm');
  await stage.reads('input', '今晚');
});

test('a keyboard over a popup leaves its button in sight, and the tap that puts it away keeps the popup', async () => {
  const game = await openGame(phone);
  const { page, stage } = game;
  await enterCity(game);
  await page.evaluate('void m.guild_m.control.showGuildTip(1)');
  await stage.click('text_input');
  // Imitates a keyboard that takes 300 of the 640 pixels.
  await page.setViewportSize({ width: 360, height: 340 });
  // A button above 320 lies within the 340 pixels that are left.
  await stage.until('the keyboard covers the button', async () => (await stage.find('btn_ok')).y < 320);
  await page.keyboard.insertText('晨星');
  await page.touchscreen.tap(180, 10);
  await page.setViewportSize({ width: 360, height: 640 });
  await stage.reads('text_input', '晨星');
  // The same tap as before, but with no keyboard to put away it now closes the popup.
  await page.touchscreen.tap(180, 10);
  await stage.gone('text_input');
});
