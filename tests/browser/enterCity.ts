/** Used by tools/shot.ts too, so nothing here may import vitest. */
import { once } from 'node:events';
import { randomInt, sampleSize } from 'es-toolkit';
import { WebSocket } from 'ws';
import { TestClient } from '#server/TestClient';
import type { GamePage } from './GamePage';

const nickname = (): string => `旅人${sampleSize([...'甲乙丙丁戊己庚辛壬癸子丑寅卯辰巳午未申酉'], 2).join('')}`;

/** Creates a role and runs GM commands on it. Returns its account. */
export async function createAccount(game: GamePage, commands: readonly string[]): Promise<string> {
  const account = `Tester${randomInt(100_000, 1_000_000)}`;
  const socket = new WebSocket(game.page.url().replace('http', 'ws'));
  await once(socket, 'open');
  const client = new TestClient(socket);
  await client.login(account);
  // Tests share their server, so a name may be taken already.
  for (let tries = 0; tries < 10 && (await client.create(account, nickname())) !== 1; tries++);
  await client.login(account);
  for (const command of commands) await client.gm(command);
  socket.close();
  await once(socket, 'close');
  return account;
}

/** Creates a role, runs GM commands on it, logs it in and waits until the main screen is free. Returns its account. */
export async function enterCity(game: GamePage, commands: readonly string[] = ['develop']): Promise<string> {
  const account = await createAccount(game, commands);
  await game.stage.click('btn_openLogin');
  await game.stage.type('nameInput', account);
  await game.stage.click('btn_login');
  await game.stage.find('txt_notice');
  await game.stage.click('closeBtn');
  await enter(game);
  return account;
}

/** Reloads the page and logs in with the account that it remembers. */
export async function enterAgain(game: GamePage): Promise<void> {
  await signInAgain(game);
  await enter(game);
}

/** Reloads the page and goes as far as the login screen's last button. */
export async function signInAgain(game: GamePage): Promise<void> {
  await game.page.reload();
  await game.ready();
  await game.stage.click('btn_openLogin');
  await game.stage.click('btn_login');
  await game.stage.find('btn_enter');
}

async function enter({ stage, page }: GamePage): Promise<void> {
  await stage.click('btn_enter');
  await page.waitForFunction('m.YMain?.isLoginEnd');
  await page.evaluate(`(async () => {
    // The welcome items would be offered one after another, over the main screen's buttons.
    for (const [item] of m.bag_m.bagEasyList) m.bag_m.deleteEasyList(item);
    // A player who has opened the field starts there.
    if (m.battle_m.getCurBattleId() && !m.YMain.isReconnect) await m.maincity_m.show();
    if (m.uiMgr.isShowing('EasyUseUIView')) m.uiMgr.hideUI('EasyUseUIView');
  })()`);
}
