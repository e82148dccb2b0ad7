import type { GamePage } from './GamePage';

/** Waits for a node that moves or can't be tapped. */
export const sees = ({ stage }: GamePage, target: string) => stage.appears(target);
export const seesTip = (game: GamePage, text: string) => sees(game, `text=${text}`);

export async function typeAccount({ stage }: GamePage, name: string): Promise<void> {
  await stage.type('nameInput', name);
  await stage.click('btn_login');
}

/** Takes a new player, who is alone at first, to the city where all others are. */
export const meetOthers = ({ page }: GamePage): Promise<unknown> =>
  page.evaluate('m.maincity_m.destroyNewerScene(), m.maincity_m.show()');

/** Signs in as a new player and closes the notice. */
export async function signIn(game: GamePage, account = 'Player7'): Promise<void> {
  await game.stage.click('btn_openLogin');
  await typeAccount(game, account);
  await game.stage.find('txt_notice');
  await game.stage.click('closeBtn');
}
