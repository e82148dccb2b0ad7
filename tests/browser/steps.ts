import { expect } from 'vitest';
import type { GamePage } from './GamePage';

const PATIENCE = { timeout: 20_000, interval: 100 };

/** For what moves or can't be touched. */
export const sees = ({ stage }: GamePage, target: string) =>
  expect.poll(() => stage.shows(target), PATIENCE).toBe(true);
export const seesTip = (game: GamePage, text: string) => sees(game, `text=${text}`);

export async function typeAccount({ stage }: GamePage, name: string): Promise<void> {
  await stage.type('nameInput', name);
  await stage.click('btn_login');
}

/** As a new player, with the news read. */
export async function signIn(game: GamePage, account = 'Player7'): Promise<void> {
  await game.stage.click('btn_openLogin');
  await typeAccount(game, account);
  await game.stage.find('txt_notice');
  await game.stage.click('closeBtn');
}
