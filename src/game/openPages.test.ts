/** Checks that every window which stays open shows what it would show if it were opened again. */
import { expect, test } from 'vitest';
import { giveItems } from '#server/features/bag/index';
import { guildOf } from '#server/features/guild/Guild';
import { keptStates } from '#server/game/keptState';
import { BarrierSecView } from '#src/Bus/Barrier/BarrierSecView';
import { BarrierView } from '#src/Bus/Barrier/BarrierView';
import { nextGameDay } from '#src/config/gameDay';
import { ask } from '#src/framework/network/replies';
import { AssistMsg, GuildBoxMsg, type Id, ShopMsg } from '#src/proto';
import { press } from './testClient';
import { CALM_SECONDS, SUNDAY_NOON, use, watchPages } from './testOpenPages';

const DAY = 86_400_000;
/** Prefix of the views whose season is a month. */
const MONTHLY = 'GroupPVP';
/** Red dots that the first visit puts out for as long as the page stays loaded. */
const firstVisits: readonly number[] = [391004, 392012, 392601, 393001, 393103, 400501];

test('items that arrive are counted, and most red dots that a visit has put out return the next day', async () => {
  const { player, settle, moveTo, compare, dotted, windows } = await watchPages();
  const items = [...m.st.table.cfg_item.rows.values()].filter(({ overlay_num = 1 }) => overlay_num > 1);
  const before = await dotted();
  const outdated: string[] = [];
  for (const window of windows) {
    const give = async () => {
      giveItems(
        player,
        items.map(({ id }) => [id, 1]),
      );
      await settle(CALM_SECONDS);
      m.uiMgr.hideUI('PrayGetAwardTip');
    };
    outdated.push(...(await compare(window, give)));
  }
  // A soft check lets the test go on to the red dots even when some windows are outdated.
  expect.soft(outdated).toEqual([]);
  await moveTo(nextGameDay(SUNDAY_NOON) + 1000);
  // The dots of first visits are added by hand because they are not expected back. Dots that are
  // new on the second day do no harm, since the list only has to contain the earlier ones.
  expect([...(await dotted()), ...firstVisits]).toEqual(expect.arrayContaining(before));
});

test('a new day, week and month begin on open pages', async () => {
  const { player, moveTo, compare, windows } = await watchPages();
  const outdated: string[] = [];
  let noon = SUNDAY_NOON;
  for (const window of windows) {
    // True when the next day is the first of a month: from Sunday 31 December, one day more gives
    // 1 January. The monthly views skip week by week to such a Sunday, so that their new day also
    // begins a new month. The other windows move on by exactly one week.
    const isSeasonOver = () => new Date(noon + DAY).getDate() === 1;
    do noon += 7 * DAY;
    while (window.view?.startsWith(MONTHLY) && !isSeasonOver());
    await moveTo(noon);
    for (const state of keptStates.get(player)!.values()) use(state, 1, nextGameDay(noon));
    outdated.push(...(await compare(window, () => moveTo(nextGameDay(noon) + 1000))));
  }
  expect(outdated).toEqual([]);
});

test('limits and points that end at midnight begin anew on open pages', async () => {
  const { player, settle, moveTo, compare, windows } = await watchPages();
  // Buying one piece should leave the limit partly used. A row with a weekly limit of 2 and no
  // daily one adds up to 2 and is kept; a row with just a daily limit of 1 is left out.
  const limited = [...m.st.table.cfg_marketItemgene.rows.values()].filter(
    ({ daily_purchase = 0, weekly_purchase = 0 }) => daily_purchase + weekly_purchase > 1,
  );
  const shops = windows.filter(({ view }) => view === 'PropShopView' || view === 'GeneShopView');
  const points = keptStates.get(guildOf(player)!)!.get('guild.store') as { score: number };
  const outdated: string[] = [];
  // Hour 24 of the Sunday is the midnight that ends it. The purchases happen two seconds before,
  // the comparison moves two seconds past it, and the next shop gets the same midnight a week
  // later.
  let midnight = new Date(SUNDAY_NOON).setHours(24);
  for (const shop of shops) {
    await moveTo(midnight - 2000);
    for (const { id } of limited) await ask(ShopMsg.CS_SHOP_BUY_CARGO, { id, value: 1 });
    await settle();
    m.uiMgr.allUIHide();
    // The score must be above 0 before midnight, or the check for 0 below would pass without any
    // reset.
    points.score = 7;
    m.guild_m.state.achieData = await ask(GuildBoxMsg.points, {});
    outdated.push(...(await compare(shop, () => moveTo(midnight + 2000))));
    expect(m.guild_m.state.achieData?.treasure_integral).toBe(0);
    midnight += 7 * DAY;
  }
  // The number of shops is checked too, because a filter that finds none would skip the loop and
  // leave `outdated` empty.
  expect([shops.length, outdated]).toEqual([2, []]);
});

test('who waits on the page of the barrier can enter the next event', async () => {
  const { settle, moveTo } = await watchPages();
  const hid = [...m.role_m.getAllHeroids()];
  await ask(AssistMsg.chooseBarrierHeroes, { hid });
  await m.barrier.showView();
  await settle();
  // This `ui` is kept to the end, so all later checks read the page that was left open and not a
  // reopened one.
  const { ui } = m.uiMgr.getUI(BarrierView)!;
  const fighters = () => ui.list_hero.array.flatMap((cell) => (cell as { hid?: Id }).hid ?? []);
  expect(fighters()).toEqual(hid);

  await moveTo(nextGameDay(SUNDAY_NOON) + 1000);
  expect(fighters()).toEqual([]);
  press(ui.btn_enter);
  await settle();
  m.barrier.cache.hids = hid;
  press(m.uiMgr.getUI(BarrierSecView)!.ui.btn_ok);
  await settle();
  expect(fighters()).toEqual(hid);
});
