import { heroes } from '#content/stories/cast';
import type { ShownGame } from './StageProbe';

/** Waits for a node that moves or can't be tapped. */
export const sees = ({ stage }: ShownGame, target: string) => stage.appears(target);
export const seesTip = (game: ShownGame, text: string) => sees(game, `text=${text}`);

export async function typeAccount({ stage }: ShownGame, name: string): Promise<void> {
  await stage.type('nameInput', name);
  await stage.click('btn_login');
}

/** Takes a new player, who is alone at first, to the city where all others are. */
export const meetOthers = ({ page }: ShownGame): Promise<unknown> =>
  page.evaluate('m.maincity_m.destroyNewerScene(), m.maincity_m.show()');

/** Signs in as a new player and closes the notice. */
export async function signIn(game: ShownGame, account = 'Player7'): Promise<void> {
  await game.stage.click('btn_openLogin');
  await typeAccount(game, account);
  await game.stage.find('txt_notice');
  await game.stage.click('closeBtn');
}

/** Signs in as a new player, chooses a hero and takes the name that the game suggests. Ends with the first task. */
export async function beginStory(
  game: ShownGame,
  account: string,
  /** Called on the login page. */
  onSignedIn?: () => Promise<void>,
): Promise<void> {
  const { stage } = game;
  const skip = () => stage.click('img_jump_01.png');
  await signIn(game, account);
  await onSignedIn?.();
  await stage.click('btn_enter');
  await skip();
  await stage.click(`${heroes.cike}`);
  await stage.click('btn_random');
  await stage.reads('name_input', (name) => name !== '');
  await stage.click('btn_sure');
  await stage.gone('btn_sure');
  await skip();
  await stage.find('mainTask');
}
