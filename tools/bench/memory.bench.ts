import { readFileSync } from 'node:fs';
import { setTimeout } from 'node:timers/promises';
import type { Browser, Page } from 'playwright-core';
import views from '#content/tables/cfg_uiview';
import { GuildMsg } from '#src/proto';
import { LayerType } from '#src/ui/layers/LayerType';
import { fightModes } from '#tests/browser/fights/modes';
import { FightPlayer } from '#tests/browser/fights/playFight';
import { GamePage, PHONE } from '#tests/browser/GamePage';
import { type BenchLine, growthLine } from './BenchLine';
import { countOnCard, emptyPools } from './counts';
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
/** What a second tour may add. Some slack, since people come and go in the city. */
const GROWTH_LIMITS = { megabytes: 40, textures: 5, geometries: 50 };
/** After this time, everything that is kept for a quick return has been let go. */
const REST_MS = 150_000;
const CLOSED_LAYERS = [
  LayerType.OverPageUILayer,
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
    const tour = async (fights: readonly string[]) => {
      for (const name of fights) await player.play({ ...fightModes[name]!, player: PLAYER });
      // Only its members see the windows of a guild. On the second tour this is refused.
      await player.game!.ask(GuildMsg.CS_GUILD_CREATE, { faction_name: '拾荒者' });
      await openWindows(player.game!);
      return restingMegabytes(browser, player.game!);
    };
    const first = await tour(FIGHTS);
    const { page } = player.game!;
    await page.evaluate(emptyPools);
    await page.evaluate(countOnCard);
    const second = await tour(REPEATABLE);
    await page.evaluate(emptyPools);
    // The graphics process keeps several times as much as the page has on the card, and how much is left to chance.
    const added = { megabytes: second.ofPages - first.ofPages, ...(await page.evaluate(() => onCard)) };
    return [
      {
        name: 'Memory after all windows and ten fights',
        value: `${first.total.toFixed(0)} MB`,
        limit: `${TOTAL_LIMIT_MB} MB`,
        ok: first.total <= TOTAL_LIMIT_MB,
      },
      ...(Object.keys(GROWTH_LIMITS) as (keyof typeof GROWTH_LIMITS)[]).map((kind) =>
        growthLine(`${kind} after a second tour`, added[kind], GROWTH_LIMITS[kind]),
      ),
    ];
  });
}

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
}

/**
 * Adds up the pages' processes and that of the graphics card, which holds their textures. `ofPages` leaves out the card and
 * the browser's program files, whose share depends on the browsers that run beside this one.
 */
async function restingMegabytes(browser: Browser, game: GamePage) {
  await setTimeout(REST_MS);
  // The graphics process keeps deleted textures until the next draw call.
  await game.fillPixels();
  await setTimeout(5000);
  const ofPage = await game.page.context().newCDPSession(game.page);
  await ofPage.send('HeapProfiler.collectGarbage');
  const devtools = await browser.newBrowserCDPSession();
  const { processInfo } = await devtools.send('SystemInfo.getProcessInfo');
  let [total, ofPages] = [0, 0];
  for (const { type, id } of processInfo) {
    if (type !== 'renderer' && type !== 'GPU') continue;
    const rollup = readFileSync(`/proc/${id}/smaps_rollup`, 'utf8');
    const megabytes = (kind: string) => Number(new RegExp(`^${kind}: +(\\d+)`, 'm').exec(rollup)![1]) / 1024;
    total += megabytes('Pss');
    if (type === 'renderer') ofPages += megabytes('Pss_Anon');
  }
  return { total, ofPages };
}
