/*
 * Checks that the callback given to `showResult` runs once when a shown result closes, whichever
 * way that happens. A minimal panel takes the place of the real result screens. The tests share
 * one mock callback, which is cleared before each test, and the last test replaces the loader to
 * decide itself how loading ends.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { DisplayNode, runCallback } from '#engine';
import { openClient } from '#src/game/testClient';
import { LayerType } from '#src/ui/layers/LayerType';
import { BattleDataStat } from './BattleDataStat';
import { ResultPanel, showResult } from './ResultPanel';

const leaveFight = vi.fn();

class Result extends ResultPanel<DisplayNode> {
  static readonly _name = 'Result';
  static readonly ress = ['result.scene'];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new DisplayNode();
  }
  readStatistics = (): void => this.showStatistics();
}

beforeEach(async () => {
  await openClient();
  leaveFight.mockClear();
});

test('the player leaves the fight once, whatever hides its result', async () => {
  for (const hide of [() => m.uiMgr.hideUI(Result), () => m.uiMgr.hideLayers(LayerType.PopUpUILayer)]) {
    leaveFight.mockClear();
    await showResult(Result, leaveFight);
    hide();
    // The second call finds the popup already hidden and must not run the callback again.
    hide();
    expect(leaveFight).toHaveBeenCalledOnce();
  }
});

test('a player who reads the statistics leaves after them', async () => {
  await showResult(Result, leaveFight);
  m.uiMgr.getUI(Result)!.readStatistics();
  expect([m.uiMgr.isShowing(BattleDataStat), leaveFight.mock.calls.length]).toEqual([true, 0]);
  m.uiMgr.hideUI(BattleDataStat);
  expect(leaveFight).toHaveBeenCalledOnce();
});

test('the player leaves at once if the result cannot be loaded, but not if another fight has replaced it', async () => {
  m.uiMgr.destroyUI(Result, true);
  let end = { load: () => {}, fail: () => {} };
  vi.spyOn(m.resMgr, 'loadWithShowV2').mockImplementation((_files, load, _progress, fail) => {
    end = { load: () => runCallback(load), fail: () => runCallback(fail) };
  });
  // Hiding the panel while it loads gives `showResult` no panel but no load error either, so the
  // callback stays unused.
  const replaced = showResult(Result, leaveFight);
  m.uiMgr.hideUI(Result);
  end.load();
  await replaced;
  expect(leaveFight).not.toHaveBeenCalled();

  m.uiMgr.destroyUIRes('Result');
  const lost = showResult(Result, leaveFight);
  end.fail();
  // Completion that is reported after a failure must not make the player leave a second time.
  end.load();
  await lost;
  expect(leaveFight).toHaveBeenCalledOnce();
});
