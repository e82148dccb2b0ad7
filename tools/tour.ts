/** Opens every screen of `cfg_uiview` as a developed player, takes its picture and taps its way back to the city. */
import { parseArgs } from 'node:util';
import views from '#content/tables/cfg_uiview';
import type { DisplayNode } from '#engine';
import { FIELD_VIEW_ID, MAIN_CITY_VIEW_ID } from '#src/config/viewIds';
import type {} from '#src/engine/browser';
import { launchBrowser } from '#tests/browser/browser';
import { enterAgain, enterCity } from '#tests/browser/enterCity';
import { GamePage } from '#tests/browser/GamePage';
import { startServer } from '#tests/browser/server';

const PLACEHOLDER = /\$\d|\{\d\}|undefined|NaN|\[object /;
const CLOSE_BUTTONS = ['closeBtn', 'btn_close', 'goback', 'btn_back'];
/** A place beside every popup, in stage points. */
const BLANK = [20, 1180] as const;
const SETTLE_MS = 1200;

const { values: options, positionals: ids } = parseArgs({
  allowPositionals: true,
  options: { out: { type: 'string' }, size: { type: 'string', default: '750x1334' }, built: { type: 'string' } },
});

/** Runs in the page. */
function shownTexts(): string[] {
  const below = (node: DisplayNode & { readonly text?: unknown; readonly innerHTML?: unknown }): string[] =>
    node.wasDrawn ? [String(node.text || node.innerHTML || ''), ...node.children.flatMap(below)] : [];
  return below(globalThis.engine!.stage);
}

async function isInCity(): Promise<boolean> {
  return game.stage.isFree('moreBtn');
}

async function goBack(): Promise<boolean> {
  for (let taps = 0; taps < 5 && !(await isInCity()); taps++) {
    const free = await Promise.all(CLOSE_BUTTONS.map((name) => game.stage.isFree(name)));
    const button = CLOSE_BUTTONS[free.indexOf(true)];
    await (button ? game.stage.click(button) : game.page.mouse.click(...BLANK));
    await game.page.waitForTimeout(SETTLE_MS / 2);
  }
  return isInCity();
}

/** Returns what is wrong with the screen. */
async function visit(id: number): Promise<string[]> {
  await game.page.evaluate(`void m.main_m.openViewById(${id})`);
  await game.page.waitForTimeout(SETTLE_MS);
  await game.page.waitForLoadState('networkidle');
  const faults = (await game.page.evaluate(shownTexts)).filter((text) => PLACEHOLDER.test(text));
  if (await isInCity()) faults.push('nothing opened');
  else if (options.out) await game.shot(`${options.out}/${id}.png`);
  if (!(await goBack())) {
    faults.push('no way back');
    await enterAgain(game);
  }
  return [...faults, ...game.errors.splice(0)];
}

process.env.DRAW ??= 'shots';
const server = await startServer(options.built ? ['--built', options.built] : []);
const browser = await launchBrowser();
const [width = 750, height = 1334] = options.size.split('x').map(Number);
const game = await GamePage.open(browser, server.address, { size: [width, height], framesPerSecond: 10 });
await enterCity(await game.ready());

for (const row of views) {
  const isPlace = row.id === MAIN_CITY_VIEW_ID || row.id === FIELD_VIEW_ID;
  if (ids.length > 0 ? !ids.includes(String(row.id)) : isPlace || !('openfunc' in row)) continue;
  const faults = await visit(row.id).catch((error) => [String(error)]);
  console.log(`${faults.length > 0 ? '✗' : '✓'} ${row.id} ${row.name} ${faults.join(' | ')}`);
}
await browser.close();
server.end();
