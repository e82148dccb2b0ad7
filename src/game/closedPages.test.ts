/**
 * Closes every window while its data is fetched again, because the connection was lost or a day has begun. The replies
 * must not open it, or anything else.
 */
import { expect, test, vi } from 'vitest';
import { type DisplayNode, stage } from '#engine';
import { nextGameDay } from '#src/config/gameDay';
import { MIDNIGHT_EVENT, NEW_DAY_EVENT, RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { LayerType } from '#src/ui/layers/LayerType';
import { press } from './testClient';
import { drawn, familyOf, leadsAway, listens, placeOf } from './testControls';
import { withCuts } from './testCuts';
import { guildDialogs, type Page, SUNDAY_NOON, watchPages } from './testOpenPages';

/** These tell what has arrived, whatever is open. */
const announcements: readonly string[] = ['uieffect_getgoods', 'EasyUseUIView'];
/**
 * While one of these is sent, the spy below runs its listeners inside `line.holdThose`, so that
 * what they request stays open until `line.release()`. Other events are sent as usual.
 */
const refreshes: readonly string[] = [RECONNECTED_EVENT, NEW_DAY_EVENT, MIDNIGHT_EVENT];

/** What is open, except for effects, which come and go by themselves. */
function panels(): DisplayNode[] {
  // Effects are left out by their layer. In the other layers, a panel counts as open while it is
  // visible and has children, so a hidden or emptied one is closed.
  const effects = m.gLayerMgr.getLayerByType(LayerType.EffectLayer);
  const layers = stage.children.filter((layer) => layer !== effects);
  return layers.flatMap(({ children }) => children).filter(({ visible, numChildren }) => visible && numChildren > 0);
}
const nameOf = ({ uuipanel, name }: DisplayNode): string => uuipanel?.name || name;

// Each page is opened, refreshed and closed while the replies are held back, and then they are let
// in. A panel that appears after that is a fault. The popups found on a page go through the same
// check.
test('no window comes back that was closed while it was refreshed', async () => {
  const client = await watchPages();
  const { server, world, line, idle, settle, moveTo, windows } = client;
  const connection = await withCuts(client);
  await server.enter('bob', '贝贝');
  const bob = world.playerOfAccount('bob')!;
  const { gEventMgr } = m;
  // Taken before the spy replaces it, since `send` would otherwise call the mock again without
  // end.
  const { event } = gEventMgr;
  vi.spyOn(gEventMgr, 'event').mockImplementation((...args) => {
    const send = (): boolean => Reflect.apply(event, gEventMgr, args);
    return refreshes.includes(args[0]) ? line.holdThose(send) : send();
  });
  let noon = SUNDAY_NOON;
  const refresh = async (): Promise<void> => {
    await connection.cut();
    await connection.reconnect();
    // `setHours(24)` is the coming midnight: noon on Sunday gives Monday, 0:00, and the clock goes
    // one second past it. The second move passes the start of the next game day. `noon` stays
    // there, so the next check begins on a later day.
    await moveTo(new Date(noon).setHours(24) + 1000);
    noon = nextGameDay(noon);
    await moveTo(noon + 1000);
  };

  const close = async (): Promise<void> => {
    m.common_tab.hideETabView();
    m.uiMgr.allUIHide();
    await idle();
  };
  const faults: string[] = [];
  const check = async ({ name, open }: Page): Promise<void> => {
    void open();
    await settle(2);
    await refresh();
    await close();
    // What closing leaves behind is no fault; the nodes themselves are compared, not their names.
    const left = panels();
    await line.release();
    await settle(2);
    const opened = panels()
      .filter((panel) => !left.includes(panel))
      .map(nameOf)
      .filter((panel) => !announcements.includes(panel));
    if (opened.length > 0) faults.push(`${name}: ${opened}`);
    await close();
  };

  const kindOf = (node: DisplayNode): string => familyOf(placeOf(node));
  const pressed = new Set<string>();
  const known = new Set(windows.map(({ view }) => view));
  const pages = known.size;
  /** Presses everything once, and returns the popups that this has opened for the first time. */
  const findPopups = async ({ name, open }: Page): Promise<Page[]> => {
    void open();
    await settle(2);
    const before = panels();
    const found: Page[] = [];
    for (const button of drawn(stage).filter((node) => listens(node) && !leadsAway(node))) {
      const kind = kindOf(button);
      // If a press has closed the page, its other buttons are skipped without being marked, so
      // that another page with the same kind can still press them.
      if (pressed.has(kind) || !before.every((panel) => panels().includes(panel))) continue;
      pressed.add(kind);
      press(button);
      await settle();
      const popups = panels().filter((panel) => !before.includes(panel));
      const names = popups.map(nameOf).filter((popup) => !known.has(popup));
      for (const popup of popups.reverse()) popup.uuipanel?.onHide();
      if (names.length === 0) continue;
      for (const popup of names) known.add(popup);
      const openPopup = async (): Promise<void> => {
        void open();
        await settle(2);
        // The button pressed first may be gone with the old page, so one of its kind is looked up.
        // If there is none, the check covers the page alone.
        const again = drawn(stage).find((node) => listens(node) && kindOf(node) === kind);
        if (again) press(again);
      };
      found.push({ name: `${name} > ${names}`, open: openPopup });
    }
    await close();
    return found;
  };

  const chat: Page = { name: 'private chat', open: () => m.social_m.reqChatWin(bob.id) };
  for (const page of [...windows, ...guildDialogs(), chat]) {
    await check(page);
    for (const popup of await findPopups(page)) await check(popup);
  }
  expect(faults).toEqual([]);
  // Without this, the test would also pass if the presses opened nothing.
  expect(known.size - pages, 'popups').toBeGreaterThan(20);
});
