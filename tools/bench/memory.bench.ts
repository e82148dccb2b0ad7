import { readFileSync } from 'node:fs';
import { setTimeout } from 'node:timers/promises';
import type { Browser, Page } from 'playwright-core';
import views from '#content/tables/cfg_uiview';
import { LayerType } from '#src/ui/layers/LayerType';
import { fightModes } from '#tests/browser/fights/modes';
import { FightPlayer } from '#tests/browser/fights/playFight';
import { GamePage, PHONE } from '#tests/browser/GamePage';
import type { BenchLine } from './BenchLine';
import { onRelease } from './onRelease';

const FIGHTS = [
  'personalBoss',
  'lair',
  'arena',
  'rating',
  'neutralBoss',
  'cave',
  'exploration',
  'groupPvp',
  'barrier',
  'tower',
];
/** Those that the same player can enter again in the same way. */
const REPEATABLE = ['lair', 'arena', 'rating', 'cave'];
/** All fights have the same player, as another one would begin on a new page. */
const { player: PLAYER } = fightModes.tower!;
const TOTAL_LIMIT_MB = 800;
const GROWTH_LIMIT_MB = 40;
/** After this time, everything that is kept for a quick return has been let go. */
const REST_MS = 150_000;
const CLOSED_LAYERS = [
  LayerType.UseCommonTabViewLayer,
  LayerType.CommonTabLayer,
  LayerType.TopUILayer,
  LayerType.PopUpUILayer,
  LayerType.TipsUILayer,
];

/** What a phone's page takes after a tour of all windows and ten fights, and what the same again adds. */
export async function benchMemory(): Promise<BenchLine[]> {
  if (process.platform !== 'linux') {
    console.log('- memory: not measured, since only Linux tells what a process takes');
    return [];
  }
  return onRelease(async (browser, address) => {
    const query = { antialias: 'off', resolution: '1' };
    const player = new FightPlayer(async () => {
      const game = await GamePage.open(browser, address, {
        size: [390, 844],
        query,
        userAgent: PHONE,
        framesPerSecond: 10,
      });
      await stopRecording(game.page);
      return game;
    });
    const tour = async (fights: readonly string[]): Promise<number> => {
      for (const name of fights) await player.play({ ...fightModes[name]!, player: PLAYER });
      await openWindows(player.game!);
      return restingMegabytes(browser, player.game!);
    };
    const first = await tour(FIGHTS);
    const more = (await tour(REPEATABLE)) - first;
    return [
      line('Memory after all windows and ten fights', first, TOTAL_LIMIT_MB),
      line('Memory that a second tour adds', more, GROWTH_LIMIT_MB),
    ];
  });
}

const line = (name: string, megabytes: number, limit: number): BenchLine => ({
  name,
  value: `${megabytes.toFixed(0)} MB`,
  limit: `${limit} MB`,
  ok: megabytes <= limit,
});

/**
 * Playwright has the browser record up to 100 MB of downloads in the page's own process, which no player's browser does.
 * Only Playwright's own session can limit that, and its public interface has nothing for it.
 */
async function stopRecording(page: Page): Promise<void> {
  const { delegate } = Reflect.get(page, '_connection').toImpl(page);
  const limits = { maxTotalBufferSize: 0, maxResourceBufferSize: 0 };
  await delegate._mainFrameSession._client.send('Network.enable', limits);
}

/** Opens one screen after the other, as links do, closes what lies over the city and returns there. */
async function openWindows({ page }: GamePage): Promise<void> {
  for (const { id } of views) {
    await page.evaluate((id) => void m.main_m.openViewById(id, null, false), id);
    await setTimeout(1500);
    await page.evaluate((layers) => {
      for (const layer of layers) {
        for (const { uuipanel } of [...m.gLayerMgr.layerMap.get(layer)!.children]) uuipanel?.onHide();
      }
    }, CLOSED_LAYERS);
  }
  // Some of the links have led out into the field.
  await page.evaluate('m.maincity_m.show().then(() => {})');
  await page.evaluate(releaseUnusedEffects);
}

/**
 * Runs in the page. Before each wave the field asks for all effects, and then they stay until their next use ends. Whether
 * the last wave has used them before the player went home is left to chance, and makes a difference of up to 100 MB.
 */
function releaseUnusedEffects(): void {
  for (const url of engine.loader.paths.filter((path) => path.startsWith('d3Res/d3Effects/'))) {
    m.resMgr.retainRes(url);
    m.resMgr.releaseRes(url);
  }
}

/** Adds up the page's own process and that of the graphics card, which holds its textures. */
async function restingMegabytes(browser: Browser, game: GamePage): Promise<number> {
  await setTimeout(REST_MS);
  // The graphics process keeps deleted textures until the next draw call.
  await game.fillPixels();
  await setTimeout(5000);
  const ofPage = await game.page.context().newCDPSession(game.page);
  await ofPage.send('HeapProfiler.collectGarbage');
  const devtools = await browser.newBrowserCDPSession();
  const { processInfo } = await devtools.send('SystemInfo.getProcessInfo');
  const kilobytes = processInfo
    .filter(({ type }) => type === 'renderer' || type === 'GPU')
    .map(({ id }) => Number(/^Pss:\s+(\d+)/m.exec(readFileSync(`/proc/${id}/smaps_rollup`, 'utf8'))![1]));
  return kilobytes.reduce((sum, size) => sum + size, 0) / 1024;
}
