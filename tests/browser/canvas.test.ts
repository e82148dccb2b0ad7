import { expect, test } from 'vitest';
import { openGame, openPage } from './game';
import { PATIENCE_MS } from './StageProbe';

test('the game is drawn again after the WebGL context was lost', async () => {
  const { page, stage } = await openGame({ fillsPixels: true });
  const { x, y } = await stage.find('btn_openLogin');
  const clip = { x: x - 40, y: y - 10, width: 80, height: 20 };
  const before = await page.screenshot({ clip });
  await page.evaluate(async () => {
    const canvas = document.querySelector('canvas')!;
    const card = canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!;
    const isLost = new Promise((done) => canvas.addEventListener('webglcontextlost', done));
    card.loseContext();
    await isLost;
    await new Promise(requestAnimationFrame);
    card.restoreContext();
  });
  await expect.poll(async () => before.equals(await page.screenshot({ clip })), { timeout: PATIENCE_MS }).toBe(true);
});

test('touch presses buttons in a window of another shape', async () => {
  const { page, stage } = await openGame({ touch: true, size: [400, 900] });
  const { x, y } = await stage.find('btn_openLogin');
  await page.touchscreen.tap(x, y);
  await stage.find('nameInput');
});

test('a browser that cannot draw the game says so at once, and what helps', async () => {
  const { page } = await openPage();
  await page.addInitScript(() => {
    HTMLCanvasElement.prototype.getContext = () => null;
  });
  await page.reload();
  await page.getByText('请更新浏览器').waitFor();
  await page.getByRole('button', { name: '重试' }).waitFor();
  if (process.env.SHOT) await page.screenshot({ path: process.env.SHOT });
});
