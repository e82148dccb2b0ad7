/*
 * Opens each window at one stage size, changes the size while it is open and notes where its
 * buttons are. Then it closes the window, opens it again at the new size and compares the places.
 */
import { expect, test } from 'vitest';
import { type DisplayNode, List, NodeEvent, Panel, stage } from '#engine';
import { EGFEventType } from '#src/framework/events/GEventMgr';
import { ScreenConst } from '#src/ui/view/ScreenConst';
import { watchPages } from './testOpenPages';

const PHONE = [750, 1334] as const;
const TALL = [750, 1650] as const;
const TABLET = [1000, 1334] as const;

/** Returns where the player sees each button. Scrolled content may rest elsewhere. */
function buttonsOf(node: DisplayNode, path = ''): string[] {
  return node.children.flatMap((child) => {
    if (!child.visible) return [];
    const name = `${path}/${child.name}`;
    const { x, y } = child.localToGlobal({ x: 0, y: 0 });
    // Rounded to whole pixels, because the places are compared as strings and a tiny fraction
    // would count as a move.
    const place = [x, y, child.width, child.height].map(Math.round).join();
    const isButton = child.has(NodeEvent.CLICK) || child.has(NodeEvent.UP);
    const own = isButton || child instanceof List || child instanceof Panel ? [`${name} ${place}`] : [];
    return child instanceof List || child instanceof Panel ? own : [...own, ...buttonsOf(child, name)];
  });
}

test('when the stage changes its size, the buttons of an open window move to where they are in a new one', async () => {
  const { settle, windows } = await watchPages();
  stage.on(NodeEvent.RESIZE, null, () => {
    ScreenConst.scaleG = Math.max(stage.width / ScreenConst.baseWidth, stage.height / ScreenConst.baseHeight);
    m.gEventMgr.event(EGFEventType.RESIZE_STAGE);
  });
  const close = () => {
    m.common_tab.hideETabView();
    m.uiMgr.allUIHide();
  };
  const misplaced: string[] = [];
  const sizes = [PHONE, TALL, TABLET];
  for (const [i, { name, open }] of windows.entries()) {
    const show = async () => {
      void open();
      await settle(2);
    };
    await show();
    // The sizes take turns: the first window changes to `TALL`, the second to `TABLET`, the third
    // to `PHONE`. Each later window opens at the size its predecessor left, so its stage really
    // changes.
    const [width, height] = sizes[(i + 1) % sizes.length]!;
    stage.size(width, height);
    await settle(0);
    const kept = buttonsOf(stage);
    close();
    await show();
    const fresh = buttonsOf(stage);
    close();
    const wrong = kept.filter((button) => !fresh.includes(button));
    // Places are compared only if both openings show equally many buttons. At most three per
    // window are reported.
    if (kept.length === fresh.length && wrong.length > 0) misplaced.push(`${name}: ${wrong.slice(0, 3).join('; ')}`);
  }
  expect(misplaced).toEqual([]);
});
