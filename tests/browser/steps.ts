import type { GamePage } from './GamePage';

/** For what moves or can't be touched. */
export const sees = ({ stage }: GamePage, target: string) => stage.appears(target);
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
