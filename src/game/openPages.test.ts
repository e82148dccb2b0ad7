/** Checks that every window which stays open shows what it would show if it were opened again. */
import { expect, test, vi } from 'vitest';
import { type DisplayNode, Image, stage } from '#engine';
import { giveItems } from '#server/features/bag/index';
import { guildsOf, join } from '#server/features/guild/Guild';
import { keptStates } from '#server/game/keptState';
import { BarrierSecView } from '#src/Bus/Barrier/BarrierSecView';
import { BarrierView } from '#src/Bus/Barrier/BarrierView';
import { nextGameDay } from '#src/config/gameDay';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { ask } from '#src/framework/network/replies';
import { AssistMsg, type Id } from '#src/proto';
import { frame } from '#src/ui/testUi';
import { openDevelopedClient, press, textsOf } from './testClient';
import { openableWindows, type Window } from './testWindows';

const DAY = 86_400_000;
/** By then floating texts are gone, and pages that poll have asked again. */
const CALM_SECONDS = 5;
const MOST_TRIES = 10;
/** Soon after the opening of the test server, while its campaigns run. */
const SUNDAY_NOON = new Date(2023, 10, 19, 12).getTime();
/** Prefix of the views whose season is a month. */
const MONTHLY = 'GroupPVP';

/** Windows that may differ when they are opened again, by their row of `cfg_uiview`. */
const varying: Readonly<Record<number, string>> = {
  390701: 'closes when another window opens',
  390912: 'proposes another name each time',
  392002: 'shows the hero who has most to do',
  392901: 'opens with the choice of fighters once a new event has begun',
};
/** Red dots that announce something once, and not daily. */
const announcements: readonly number[] = [392012, 393001, 400501];

const dotsOf = (node: DisplayNode): number => {
  if (!node.visible) return 0;
  const own = node instanceof Image && node.skin === 'uiRes/common1/dot.png';
  return node.children.reduce((sum, child) => sum + dotsOf(child), Number(own));
};

async function start() {
  vi.useFakeTimers({ toFake: ['Date'], now: SUNDAY_NOON });
  // Questions that the login asks belong to no window.
  const { server, world, player, idle } = await openDevelopedClient(
    {},
    { common_tips: { showTipsDialog: async () => {} } },
  );
  join(guildsOf(world)[1]!, player);
  await m.guild_m.requestGuildState();

  /** Waits for replies and what they lead to. Only the engine's time passes: a countdown that follows it differs. */
  const settle = async (seconds = 1): Promise<void> => {
    for (let second = 0; second <= seconds; second++) {
      await idle();
      frame(second ? 1000 : 40);
    }
    await idle();
  };
  const moveTo = async (now: number): Promise<void> => {
    server.clock.now = now;
    vi.setSystemTime(now);
    await settle(CALM_SECONDS);
  };
  await moveTo(SUNDAY_NOON);
  m.gEventMgr.event(LOGIN_END_EVENT);
  await settle();

  const windows = openableWindows().filter(({ id }) => !(id && varying[id]));

  /** Opens a window, lets something happen, and returns how it then differs from the same window opened again. */
  const compare = async ({ name, open }: Window, happen: () => unknown): Promise<string[]> => {
    const show = async () => {
      let isOpen = false;
      void Promise.resolve(open()).then(() => {
        isOpen = true;
      });
      // Places never open without their 3D scene.
      for (let tries = 0; tries < MOST_TRIES && !isOpen; tries++) await settle();
      await settle();
    };
    const look = () => ({ texts: textsOf(stage), dots: dotsOf(stage) });
    const close = async () => {
      m.common_tab.hideETabView();
      m.uiMgr.allUIHide();
      await idle();
    };
    await show();
    await happen();
    const kept = look();
    await close();
    await show();
    const fresh = look();
    await close();
    // A popup that closes by itself, or opens late, shows nothing that could be old.
    const isEmpty = kept.texts.length === 0 || fresh.texts.length === 0;
    const isSame = isEmpty || (kept.texts.join('\n') === fresh.texts.join('\n') && kept.dots >= fresh.dots);
    const only = (some: string[], others: string[]) => some.filter((text) => !others.includes(text)).join();
    const [old, current] = [only(kept.texts, fresh.texts), only(fresh.texts, kept.texts)];
    return isSame ? [] : [`${name}: "${old}" (${kept.dots} red dots) instead of "${current}" (${fresh.dots})`];
  };
  const dotted = async () => {
    const rows = [...m.st.table.cfg_uiview.rows.values()].filter(({ id }) => m.YMain.get_is_open(id));
    const lit = () => rows.filter(({ id }) => m.main_m.getViewRedDotById(id)).map(({ id }) => id);
    lit();
    await settle();
    return lit();
  };
  return { player, settle, moveTo, compare, dotted, windows };
}

test('items that arrive are counted, and red dots that a visit has put out return the next day', async () => {
  const { player, settle, moveTo, compare, dotted, windows } = await start();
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
  expect.soft(outdated).toEqual([]);
  await moveTo(nextGameDay(SUNDAY_NOON) + 1000);
  expect([...(await dotted()), ...announcements]).toEqual(expect.arrayContaining(before));
}, 60_000);

test('a new day, week and month begin on open pages', async () => {
  const { player, moveTo, compare, windows } = await start();
  const outdated: string[] = [];
  let noon = SUNDAY_NOON;
  for (const window of windows) {
    const isSeasonOver = () => new Date(noon + DAY).getDate() === 1;
    do noon += 7 * DAY;
    while (window.view?.startsWith(MONTHLY) && !isSeasonOver());
    await moveTo(noon);
    for (const state of keptStates.get(player)!.values()) useOnce(state, noon);
    outdated.push(...(await compare(window, () => moveTo(nextGameDay(noon) + 1000))));
  }
  expect(outdated).toEqual([]);
}, 60_000);

test('who waits on the page of the barrier can enter the next event', async () => {
  const { settle, moveTo } = await start();
  const hid = [...m.role_m.getAllHeroids()];
  await ask(AssistMsg.chooseBarrierHeroes, { hid });
  await m.barrier.showView();
  await settle();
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

/** If the state is a daily count, sets it to 1. */
function useOnce(kept: unknown, now: number): void {
  const day = kept as { state?: { count?: number }; until?: number };
  if (day.state?.count === undefined) return;
  day.state.count = 1;
  day.until = nextGameDay(now);
}
