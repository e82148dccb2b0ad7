/**
 * Takes pictures of 3D files of the pack, drawn by the engine in a browser:
 * `tsx --tsconfig tsconfig.tools.json tools/modelView.ts pictures.json`, a list of `{ file, size?, …Picture }`.
 */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { createServer } from 'vite';
import { launchBrowser } from '#tests/browser/browser';
import type { Picture } from './modelView/main';

type Order = Picture & { file: string; size?: [width: number, height: number] };

/**
 * Without an argument the list is read from standard input.
 */
const orders = JSON.parse(readFileSync(process.argv[2] ?? process.stdin.fd, 'utf8')) as Order[];
/**
 * Port 0 lets the system choose a free one, so the address is known only after `listen`, from
 * resolvedUrls.
 */
const server = await createServer({
  logLevel: 'error',
  cacheDir: '.cache/modelView',
  optimizeDeps: { entries: ['tools/modelView/main.ts'] },
  server: { port: 0, host: '127.0.0.1', hmr: false, watch: null },
});
await server.listen();
const browser = await launchBrowser();
try {
  const page = await browser.newPage();
  // Drops the browser's messages about the graphics driver and passes the others on.
  page.on('console', (message) => /GPU stall|GroupMarker/.test(message.text()) || console.log(message.text()));
  page.on('pageerror', (error) => console.error(error));
  const address = `${server.resolvedUrls?.local[0]}tools/modelView/`;
  for (const { file, size = [750, 1334], ...picture } of orders) {
    await page.setViewportSize({ width: size[0], height: size[1] });
    // The page is loaded anew for each order, so no scene or camera is left over from the picture
    // before.
    await page.goto(address);
    // The page defines takePicture last, after its engine has started and its shaders are loaded.
    // Its presence therefore means that the page is ready.
    await page.waitForFunction(() => 'takePicture' in globalThis);
    const data = await page.evaluate((order) => globalThis.takePicture(order), picture);
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, Buffer.from(data.split(',')[1] ?? '', 'base64'));
  }
} finally {
  await browser.close();
  await server.close();
}
process.exit(0);
