/*
 * Finds out which windows disappear when time jumps 30 days ahead, then opens each of them in a
 * fresh client, makes the same jump while the window is on screen and inspects what is still
 * drawn. Problems are gathered in a set and compared at the end, so one failing run lists them
 * together.
 */
import { expect, test } from 'vitest';
import { Image } from '#engine';
import { passSecond } from '#server/game/moments';
import { openDevelopedClient, textsOf } from '#src/game/testClient';
import { drawn } from '#src/game/testControls';
import { Visitor } from '#src/game/testVisitor';
import { openableWindows } from '#src/game/testWindows';

const LONGER_THAN_ANY = 30 * 86_400_000;
/** Some pages stay at zero. */
const COUNTDOWN = /(?=.*[1-9]).*\d(天|:\d\d:\d).*/;

async function open() {
  const client = await openDevelopedClient();
  const visitor = new Visitor(client);
  const end = async (): Promise<void> => {
    client.server.clock.now += LONGER_THAN_ANY;
    passSecond(client.server.game);
    await visitor.settle();
  };
  return { visitor, end };
}

test('the open pages of a campaign show neither a countdown nor a dot once it has ended', async () => {
  const { end } = await open();
  const running = openableWindows();
  await end();
  const left = openableWindows().map(({ name }) => name);
  const campaigns = running.filter(({ name }) => !left.includes(name));
  // With nothing to compare, the loop below would check no window and the test would pass.
  expect(campaigns.length).toBeGreaterThan(3);

  const faults = new Set<string>();
  for (const { id, name } of campaigns) {
    const { visitor, end } = await open();
    const check = (page: string): void => {
      const texts = visitor.panels.flatMap(textsOf);
      const countdown = texts.find((text) => COUNTDOWN.test(text));
      // A page without texts would satisfy the countdown check by itself, so being closed counts
      // as a fault too.
      if (texts.length === 0) faults.add(`${page} has closed`);
      if (countdown) faults.add(`${page} still says ${countdown}`);
      const isDot = (node: unknown): boolean => node instanceof Image && node.skin.endsWith('/dot.png');
      if (visitor.panels.flatMap(drawn).some(isDot)) faults.add(`${page} still has a dot`);
    };
    // The window is looked up again by id, since the entries of `running` were listed for the
    // first client.
    await visitor.open(openableWindows().find((window) => window.id === id)!);
    const { shownType } = m.common_tab;
    // A gift pack of its own.
    if (!shownType) continue;
    await end();
    check(name);
    if (m.main_m.isBtnActive(m.st.getUIViewItem(id!)?.btnId ?? 0)) continue;
    for (const tab of openableWindows().filter((window) => window.name.startsWith(`${shownType}/`))) {
      await visitor.open(tab);
      check(tab.name);
    }
  }
  expect([...faults]).toEqual([]);
});
