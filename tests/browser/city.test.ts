/*
 * Plays the city as a new player: walking, meeting a trader and opening maps. enterCity creates
 * the role before it signs in, and returns once the city shows. In the walking test a second
 * client enters the same city as a witness, and the moves pushed to it prove that the player's
 * steps reached the server.
 */
import { test } from 'vitest';
import type { TestClient } from '#server/testServer';
import { type Id, SceneMsg } from '#src/proto';
import type { GamePage, PageOptions } from './GamePage';
import { openGame } from './game';
import { createRole, otherPlayer } from './players';
import { meetOthers, sees, signIn } from './steps';

const CITY = 401001;
const TRADER = '补给商人 七喜';

/** Opens the game as a new player, who is alone in the city. */
async function enterCity(account: string, nickname: string, options?: PageOptions): Promise<GamePage> {
  await createRole(account, nickname);
  const game = await openGame(options);
  await signIn(game, account);
  await game.stage.click('btn_enter');
  await game.stage.find('maincity');
  return game;
}

/** Returns the cells on which the witness has seen the player. */
const stepsOf = (witness: TestClient, uid: Id) =>
  witness.received.flatMap(({ id, body }) => {
    // Bodies differ by message, so pos counts only if the id says that it is a move.
    const { pos } = body as { readonly pos?: { uid: Id; x: number; y: number } };
    return id === SceneMsg.move && pos?.uid === uid ? [pos] : [];
  });

/** Waits for the next step. Call it before the move, since the player soon stops at a wall. */
function nextStep(witness: TestClient, uid: Id): Promise<unknown> {
  // The count so far is the index of the next step: after 3 steps, index 3 stays undefined until a
  // fourth arrives.
  const { length } = stepsOf(witness, uid);
  return witness.until(() => stepsOf(witness, uid)[length]);
}

test('a player walks by joystick and by tap, is seen by another player and opens the menu of that one', async () => {
  const ann = await otherPlayer('CityAnn', '安安');
  await ann.ask(SceneMsg.enter, { map_id: CITY });
  const game = await enterCity('CityWalker', '行者');
  const { page, stage } = game;
  await page.waitForFunction('m.YMain.isLoginEnd');
  await meetOthers(game);
  const arrival = await ann.pushed(SceneMsg.move, ({ sence_role }) => sence_role?.role_info?.nickname === '行者');
  const { uid } = arrival.sence_role!;

  await page.mouse.move(100, 450);
  await page.mouse.down();
  const steered = nextStep(ann, uid);
  // Drags 50 pixels up from where the button went down, which steers the player until it is
  // released.
  await page.mouse.move(100, 400, { steps: 4 });
  await steered;
  await page.mouse.up();
  // Its last step must not count for the tap.
  await page.waitForFunction('!m.ecsCtrl.isInPlayerCtrl');

  const tapped = nextStep(ann, uid);
  await page.mouse.click(250, 450);
  await tapped;

  // ann moves to the player's last known cell, so that her name is near enough to be tapped.
  const { x, y } = stepsOf(ann, uid).at(-1)!;
  ann.send(SceneMsg.move, { x, y });
  await stage.click('text=安安');
  await stage.find('text=加为好友');
});

test('a trader speaks when the player taps him', async () => {
  const game = await enterCity('CityGuest', '访客', { fillsPixels: true });
  // Walks there the way a task would.
  await game.page.evaluate('new Promise((done) => m.ecsCtrl.gotoTarPos({ x: -16.5, y: 15.5 }, done))');
  await game.stage.click(`text=${TRADER}`);
  await sees(game, 'text=纯水、罐头、能量石，童叟无欺！');
});

test('a player opens the map of the chapter and the map of the world', async () => {
  const { stage } = await enterCity('CityMaps', '路人');
  await stage.click('text=地图');
  await stage.click('btn_world');
  await stage.click('text=曙光外环');
  await stage.find('btn_go');
  await stage.click('closeBtn');
  await stage.gone('btn_go');
  // btn_close is clicked twice, first for the map of the world. Finding btn_world uncovered shows
  // that the chapter's map is in front again before the second click.
  await stage.click('btn_close');
  await stage.find('btn_world');
  await stage.click('btn_close');
  await stage.gone('btn_world');
});
