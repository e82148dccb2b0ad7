/*
 * Checks in a real browser that the game's picture survives the loss of its WebGL context, that
 * touch works in a tall window, and that a browser without a context gets a message. setLost runs
 * inside the page and keeps the extension in the global card from the first loss on, which the
 * later restoration needs and a new page lacks.
 */
import { expect, test } from 'vitest';
import type { DisplayNode } from '#engine';
import { enterCity } from './enterCity';
import { openGame, openPage } from './game';
import { PATIENCE_MS } from './StageProbe';

declare global {
  /** In the page: takes the WebGL context away and gives it back. A lost context does not have it. */
  var card: WEBGL_lose_context;
}

/** Runs in the page. */
async function setLost(isLost: boolean): Promise<void> {
  const canvas = document.querySelector('canvas')!;
  globalThis.card ??= canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!;
  const event = isLost ? 'webglcontextlost' : 'webglcontextrestored';
  // Listens before the call that sets off the event, so that it cannot be missed.
  const isDone = new Promise((done) => canvas.addEventListener(event, done, { once: true }));
  if (isLost) card.loseContext();
  else card.restoreContext();
  await isDone;
}

/** Runs in the page. */
function showsModel(): boolean {
  const isShown = ({ content, children }: DisplayNode): boolean =>
    (content?.kind === 'texture3d' && Boolean(content.draw)) || children.some(isShown);
  return isShown(engine.stage);
}

test('the game is drawn again after the WebGL context was lost, and after a background has hidden it', async () => {
  const { page, stage } = await openGame({ fillsPixels: true });
  const { x, y } = await stage.find('btn_openLogin');
  // A strip around the button's centre: for a centre at 200, 300 it spans 160 to 240 across and
  // 290 to 310 down. Its screenshots are compared byte by byte, so nothing in it may move.
  const clip = { x: x - 40, y: y - 10, width: 80, height: 20 };
  const before = await page.screenshot({ clip });
  const looksAsBefore = async () => before.equals(await page.screenshot({ clip }));
  await page.evaluate(setLost, true);
  await page.evaluate(() => new Promise(requestAnimationFrame));
  await page.evaluate(setLost, false);
  await expect.poll(looksAsBefore, { timeout: PATIENCE_MS }).toBe(true);

  // This background has no picture, so it shows that nothing is drawn below it.
  await page.evaluate(() => {
    // Two steps up the prototype chain lead from the stage to the parent of its class, which makes
    // a plain node.
    const Node = Object.getPrototypeOf(Object.getPrototypeOf(engine.stage)).constructor as new () => DisplayNode;
    const background = engine.stage.addChild(new Node());
    background.name = 'background';
    background.hidesBelow = true;
  });
  await expect.poll(looksAsBefore, { timeout: PATIENCE_MS }).toBe(false);
  await page.evaluate(() => engine.stage.getChildByName('background')!.removeSelf());
  await expect.poll(looksAsBefore, { timeout: PATIENCE_MS }).toBe(true);
});

test('what opens while the WebGL context is lost is drawn once it is back, and one that is gone leads to a new page', async () => {
  const game = await openGame();
  const { page, stage } = game;
  await enterCity(game);
  await page.evaluate(setLost, true);
  await stage.click('text=角色');
  // The model has to be on the stage before the context returns, or the test would not cover
  // opening during the loss.
  await stage.until('the page has no model', () => page.evaluate(showsModel));
  await page.evaluate(setLost, false);
  // What cannot be drawn logs an error.
  await stage.click('closeBtn');

  // This time nothing restores the context, so the page has to offer a new start.
  await page.evaluate(setLost, true);
  await page.getByText('请重新载入').waitFor();
  await page.getByRole('button', { name: '重试' }).click();
  // Globals end with their page, so a missing card proves a new one, and a frame above 0 shows
  // that its stage runs.
  await page.waitForFunction('globalThis.engine?.stage.frame > 0 && !globalThis.card');
});

test('touch presses buttons in a window of another shape', async () => {
  const { page, stage } = await openGame({ touch: true, size: [400, 900] });
  const { x, y } = await stage.find('btn_openLogin');
  await page.touchscreen.tap(x, y);
  await stage.find('nameInput');
});

test('a browser that cannot draw the game says so at once, and what helps', async () => {
  const { page } = await openPage();
  // An init script takes effect only on the next load, hence the reload.
  await page.addInitScript(() => {
    HTMLCanvasElement.prototype.getContext = () => null;
  });
  await page.reload();
  await page.getByText('请更新浏览器').waitFor();
  await page.getByRole('button', { name: '重试' }).waitFor();
  if (process.env.SHOT) await page.screenshot({ path: process.env.SHOT });
});
