/*
 * Opens the client's windows one after another and taps their buttons twice, 200 ms apart, to see
 * whether the second tap spends something through a button that the first has put under the
 * finger. `explore` has `reach` build the window and its popups afresh for each button, then
 * compares the server's record of belongings before and after the second tap. `known`, `taps` and
 * `faults` are shared by all windows, so a kind of button met in one is not tried again in the
 * next. `opened` depends on `always`, which has to be taken again after a reload.
 */
import { expect, test, vi } from 'vitest';
import { type DisplayNode, stage } from '#engine';
import { bagOf } from '#server/features/bag/index';
import { keptStates } from '#server/game/keptState';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { frame } from '#src/ui/testUi';
import { openDevelopedClient, textsOf } from './testClient';
import { drawn, listens, placeOf, RISKY } from './testControls';
import { buttonAt, middleOf, tapAt } from './testFinger';
import { SUNDAY_NOON } from './testOpenPages';
import { openableWindows, type Window } from './testWindows';

const TAP_MS = 40;
/** From the first tap of a double tap to the second. */
const GAP_MS = 200;
/** Popups that lead to further popups are the same everywhere. */
const DEEPEST = 1;

/**
 * Digits are dropped, so a button that goes from '3/10' to '2/10' still reads alike: both give
 * '/'.
 */
const captionOf = (node: DisplayNode): string => textsOf(node).join(' ').replaceAll(/\d/g, '');
/** Cells of a list that read alike are pressed once. */
const kindOf = (node: DisplayNode): string => `${placeOf(node).replace(/\d+$/, '')} ${captionOf(node)}`;

test('the second tap of a double tap pays only for what the first has paid for', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: SUNDAY_NOON });
  const client = await openDevelopedClient();
  const { player, server, idle } = client;
  server.clock.now = SUNDAY_NOON;
  const settle = async (ms: number, times = 1): Promise<void> => {
    for (let i = 0; i < times; i++) {
      await idle();
      frame(ms);
    }
    await idle();
  };
  const start = async () => {
    m.gEventMgr.event(LOGIN_END_EVENT);
    await settle(300, 4);
    return panels();
  };
  const panels = (): DisplayNode[] =>
    stage.children.flatMap(({ children }) => children).filter(({ visible, numChildren }) => visible && numChildren > 0);
  let always = await start();
  const opened = () => panels().filter((panel) => !always.includes(panel));

  const closeAll = async (): Promise<void> => {
    m.common_tab.hideETabView();
    m.uiMgr.allUIHide();
    for (const panel of opened().reverse()) panel.uuipanel ? panel.uuipanel.onHide() : panel.removeSelf();
    await settle(400, 2);
    if (opened().length === 0) return;
    // Some button has led to a place, which never opens without its 3D scene.
    await client.reload();
    always = await start();
  };
  let taps = 0;
  const tap = (place: { x: number; y: number }, time: number): void => {
    taps++;
    tapAt(place, time);
  };
  const belongings = (): ReadonlyMap<number, number> => {
    const purse = keptStates.get(player)!.get('assets.purse') as ReadonlyMap<number, number>;
    // A copy, since the counts of the bag are added to it. Two stacks of 30 and 20 of one kind
    // come to 50.
    const owned = new Map(purse);
    for (const { kind, count } of bagOf(player).all) owned.set(kind, (owned.get(kind) ?? 0) + count);
    return owned;
  };

  const known = new Set<string>();
  const faults: string[] = [];
  const findButton = (roots: readonly DisplayNode[], isWanted: (kind: string) => boolean): DisplayNode | undefined =>
    roots.flatMap(drawn).find((node) => {
      if (!listens(node) || !isWanted(kindOf(node)) || RISKY.test(captionOf(node))) return false;
      // Something may lie over the button, and the tap would land on that. The node found there
      // has to be inside the button.
      const hit = buttonAt(middleOf(node));
      return hit !== null && node.contains(hit);
    });
  /** Opens a window, and the popups that the path's buttons open. Returns what is on top. */
  const reach = async ({ open }: Window, path: readonly string[]): Promise<DisplayNode[]> => {
    await closeAll();
    void open();
    await settle(300, 3);
    let top = opened();
    for (const kind of path) {
      const before = opened();
      const next = findButton(top, (one) => one === kind);
      // With an empty result, `explore` finds no button and gives up this path.
      if (!next) return [];
      tap(middleOf(next), Number.NaN);
      await settle(300, 2);
      top = opened().filter((panel) => !before.includes(panel));
    }
    return top;
  };
  const explore = async (window: Window, path: readonly string[]): Promise<void> => {
    for (;;) {
      const button = findButton(await reach(window, path), (kind) => !known.has(kind));
      if (!button) return;
      const kind = kindOf(button);
      // Marked before the taps, so the next turn looks for another kind and the loop comes to an
      // end.
      known.add(kind);
      const place = middleOf(button);
      const first = buttonAt(place)!;
      const caption = captionOf(first);
      const before = opened();
      // Ten seconds per tap so far keep the pairs apart: after a first pair at 0 and 200, the next
      // begins at 20,000 or later.
      const time = 10_000 * taps;
      tap(place, time);
      await settle(TAP_MS, 3);
      const second = buttonAt(place);
      const isSame = second === first && captionOf(first) === caption;
      // Taken after the first tap has settled, so its price does not count against the second.
      const owned = belongings();
      tap(place, time + GAP_MS);
      await settle(TAP_MS, 2);
      const now = belongings();
      // A kind that is gone counts as 0, so going from 3 to none is a payment. Gains are ignored.
      const hasPaid = [...owned].some(([item, count]) => (now.get(item) ?? 0) < count);
      if (hasPaid && !isSame && !first.getComponent(ButtonLongPress))
        faults.push(`${[window.name, ...path, kind].join(' > ')}: then ${second && kindOf(second)}`);
      if (path.length < DEEPEST && opened().some((panel) => !before.includes(panel)))
        await explore(window, [...path, kind]);
    }
  };
  for (const window of openableWindows()) await explore(window, []);
  expect(faults).toEqual([]);
  // Without this, windows that offer nothing to tap would let the test pass.
  expect(taps).toBeGreaterThan(1000);
});
