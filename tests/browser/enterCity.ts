/** Used by tools/shot.ts too, so nothing here may import vitest. */
import { once } from 'node:events';
import { randomInt, sampleSize } from 'es-toolkit';
import type { GamePage } from './GamePage';
import { newPlayer } from './newPlayer';
import { signIn } from './steps';

const nickname = (): string => `旅人${sampleSize([...'甲乙丙丁戊己庚辛壬癸子丑寅卯辰巳午未申酉'], 2).join('')}`;

/** Creates a role and runs GM commands on it. Returns its account. */
export async function createAccount(game: GamePage, commands: readonly string[]): Promise<string> {
  const account = `Tester${randomInt(100_000, 1_000_000)}`;
  // Tests share their server, so a name may be taken already.
  const client = await newPlayer(game.page.url(), account, ...Array.from({ length: 10 }, nickname));
  for (const command of commands) await client.gm(command);
  client.socket.close();
  await once(client.socket, 'close');
  return account;
}

/** Creates a role, runs GM commands on it, logs it in and waits until the main screen is free. Returns its account. */
export async function enterCity(game: GamePage, commands: readonly string[] = ['develop']): Promise<string> {
  const account = await createAccount(game, commands);
  await signIn(game, account);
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
