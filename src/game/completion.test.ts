/** Presses everything as a player who has everything. */
import { expect, test } from 'vitest';
import { type DisplayNode, Image, stage } from '#engine';
import { Code } from '#server/game/Refusal';
import { complete } from '#server/simulation/completion';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { openClient, override, press, textsOf } from './testClient';
import { drawn, familyOf, leadsAway, listens, placeOf } from './testControls';
import { Visitor } from './testVisitor';
import { openableWindows, type Window } from './testWindows';

const BROKEN = /undefined|NaN|Infinity|\$\{|\{\w+\}/;
const FULL = /满级|上限|最高/;
const REFUSED = /resCode=(\d+)/;
const MOST_CONTROLS = 60;
/**
 * The counts in `pressed` are shared by all windows, so this limit holds for the whole test, not
 * for one page.
 */
const MOST_ALIKE = 2;
/**
 * A control of the window itself gives a path of length 1, one in its popup 2, and one in a popup
 * of that popup 3. There `3 < 3` fails, and what opens next is not searched.
 */
const DEEPEST = 3;

const isEnabled = (node: DisplayNode | null): boolean =>
  node === null || (node.mouseEnabled !== false && !node.gray && isEnabled(node.parent));
const hasDot = (node: DisplayNode): boolean =>
  node.children.some((child) => child.visible && child instanceof Image && child.skin === 'uiRes/common1/dot.png');

test('who has everything is offered no further level, and no red dot leads to a refusal', async () => {
  const client = await openClient({}, {}, ['develop']);
  complete(client.player);
  await client.reload();
  override({ main_m: { noField: false } });
  m.gEventMgr.event(LOGIN_END_EVENT);

  const visitor = new Visitor(client);
  await visitor.settle();
  visitor.ignoreOpen();

  const faults = new Set<string>();
  const pressed = new Map<string, number>();
  const isNew = (node: DisplayNode): boolean =>
    !pressed.has(placeOf(node)) && (pressed.get(familyOf(placeOf(node))) ?? 0) < MOST_ALIKE;
  const pressAll = async (window: Window, roots: readonly DisplayNode[], path: readonly string[]): Promise<void> => {
    // The next control is looked up after each press, because the press may have rebuilt the page.
    // The loop ends early if nothing new is left or none of the roots is open any more.
    for (let count = 0; count < MOST_CONTROLS; count++) {
      const before = visitor.panels;
      const control = roots
        .flatMap(drawn)
        .find((node) => listens(node) && isEnabled(node) && isNew(node) && !leadsAway(node));
      if (!control || !roots.some((root) => before.includes(root))) return;
      const place = placeOf(control);
      for (const key of [place, familyOf(place)]) pressed.set(key, (pressed.get(key) ?? 0) + 1);
      const here = [...path, `${place.split('/').at(-1)} "${textsOf(control).join(' ')}"`];
      // Dot and label are read before the press, which may change both.
      const [isDotted, isFull] = [hasDot(control), FULL.test(textsOf(control).join())];
      client.tips();
      press(control);
      control.getComponent(ButtonLongPress)?.buttonUp();
      await visitor.settle();
      // A press without a tip like `resCode=12` counts as successful.
      const code = Number(REFUSED.exec(client.tips().join())?.[1] ?? Code.success);
      const isTooMuch = code === Code.highestLevel || code === Code.notNeeded;
      // Behind a red dot, any refusal is a fault. Without a dot, only "highest level" and "not
      // needed" are, and these are accepted if the label has already said so, as `满级` does.
      if (code !== Code.success && (isDotted || (isTooMuch && !isFull)))
        faults.add(`${window.name} > ${here.join(' > ')} invites, but is refused with ${code}`);
      const broken = textsOf(stage).find((text) => BROKEN.test(text));
      if (broken) faults.add(`${window.name} > ${here.join(' > ')} shows "${broken}"`);
      const popups = visitor.panels.filter((panel) => !before.includes(panel));
      if (popups.length > 0 && here.length < DEEPEST) await pressAll(window, popups, here);
      // If the press or the search of its popups has closed one of the earlier panels, the window
      // is opened anew. Otherwise it is enough to close the popups.
      if (!before.every((panel) => visitor.panels.includes(panel))) await visitor.open(window);
      else if (popups.length > 0) await visitor.closeAllBut(before);
    }
  };
  for (const window of openableWindows()) {
    await visitor.open(window);
    await pressAll(window, visitor.panels, []);
  }
  expect([...faults]).toEqual([]);
});
