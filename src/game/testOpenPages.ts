import { vi } from 'vitest';
import { type DisplayNode, Image, stage } from '#engine';
import { guildsOf, join } from '#server/features/guild/Guild';
import { GuildConst } from '#src/Bus/Guild/guildConst';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { frame } from '#src/ui/testUi';
import { openDevelopedClient, textsOf } from './testClient';
import { openableWindows, type Window } from './testWindows';

export type Page = Pick<Window, 'name' | 'open'>;

/** By then floating texts are gone, and pages that poll have asked again. */
export const CALM_SECONDS = 5;
const MOST_TRIES = 10;
/** Soon after the opening of the test server, while its campaigns run. */
export const SUNDAY_NOON = new Date(2023, 10, 19, 12).getTime();

/** Windows that may differ when they are opened again, by their row of `cfg_uiview`. */
export const varying: Readonly<Record<number, string>> = {
  390701: 'closes when another window opens',
  390912: 'proposes another name each time',
  392002: 'shows the hero who has most to do',
  392901: 'opens with the choice of fighters once a new event has begun',
};

const dotsOf = (node: DisplayNode): number => {
  if (!node.visible) return 0;
  const own = node instanceof Image && node.skin === 'uiRes/common1/dot.png';
  return node.children.reduce((sum, child) => sum + dotsOf(child), Number(own));
};

/** Opens a client that compares each window which has stayed open with the same one opened again. */
export async function watchPages() {
  vi.useFakeTimers({ toFake: ['Date'], now: SUNDAY_NOON });
  // Questions that the login asks belong to no window.
  const client = await openDevelopedClient({}, { common_tips: { showTipsDialog: async () => {} } });
  const { server, world, player, idle } = client;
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

  /**
   * Opens a window, lets something happen, and returns how it then differs from the same window opened again. Rows that
   * keep their places may be in another order then.
   */
  const compare = async ({ name, open }: Page, happen: () => unknown, isOrdered = true): Promise<string[]> => {
    const show = async () => {
      let isOpen = false;
      void Promise.resolve(open()).then(() => {
        isOpen = true;
      });
      // Places never open without their 3D scene.
      for (let tries = 0; tries < MOST_TRIES && !isOpen; tries++) await settle();
      await settle();
    };
    const look = () => ({ texts: isOrdered ? textsOf(stage) : textsOf(stage).sort(), dots: dotsOf(stage) });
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
  return { ...client, settle, moveTo, compare, dotted, windows };
}

/** Windows of the guild that open by taps on its map. */
export function guildDialogs(): Page[] {
  const { model, control, showGuildHall, showGuildSkill, showGuildStore, showGuildBox, showGuildMission } = m.guild_m;
  return [
    ...Object.entries({ showGuildHall, showGuildSkill, showGuildStore, showGuildBox, showGuildMission }).map(
      ([name, show]) => ({ name, open: async () => show() }),
    ),
    { name: 'applications', open: model.requestApplyList },
    {
      name: 'application settings',
      open: async () => {
        await model.requestApplyList();
        await control.showGuildTip(GuildConst.TIP_APPLY_SET, control.ApplyData);
      },
    },
  ];
}

/** If the state is a daily count, changes it. */
export function use(kept: unknown, count: number, until: number): void {
  const day = kept as { state?: { count?: number }; until?: number };
  if (day.state?.count === undefined) return;
  day.state.count = count;
  day.until = until;
}
