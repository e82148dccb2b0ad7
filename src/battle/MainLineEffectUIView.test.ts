import { expect, test } from 'vitest';
import { DisplayNode } from '#engine';
import { setManagers } from '#src/framework/testManagers';
import { UEConst } from '#src/ui/effects/UEConst';
import { frame, openUi } from '#src/ui/testUi';
import { MainLineEffectUIView } from './MainLineEffectUIView';

const { UE_SCREEN_BLOCK, UE_SCREEN_BLOCK_DROP } = UEConst;

test('the cracked screen covers the new scene until its falling pieces are loaded', async () => {
  openUi();
  const shown = new Map<DisplayNode, number>();
  let arrive = (): void => {};
  const loading = new Promise<void>((done) => {
    arrive = done;
  });
  // Files count as loaded at once, so `preload` finishes, while each `prepare` waits for `arrive`.
  setManagers({
    resMgr: { load: (_: unknown, done: () => void) => done() },
    ueMgr: {
      prepare: () => loading,
      // Leaves out the `done` argument, so the falling pieces stay for the last check.
      show(id: number, parent: DisplayNode) {
        const node = parent.addChild(new DisplayNode());
        shown.set(node, id);
        return node;
      },
      hideOne(_: number, node: DisplayNode) {
        node.removeSelf();
        shown.delete(node);
      },
    },
  });
  const overlay = new MainLineEffectUIView();
  await overlay.preload();
  overlay.showScreenBlock();
  // The block is already on screen, so this call only starts the drop, which then waits for the
  // load.
  overlay.showScreenBlock(undefined, true);
  frame();
  frame();
  expect([...shown.values()]).toEqual([UE_SCREEN_BLOCK]);

  arrive();
  await loading;
  await Promise.resolve();
  expect([...shown.values()], 'no frame without either').toEqual([UE_SCREEN_BLOCK, UE_SCREEN_BLOCK_DROP]);
  // The cracks go one frame after the pieces appear.
  frame();
  frame();
  expect([...shown.values()]).toEqual([UE_SCREEN_BLOCK_DROP]);
});
