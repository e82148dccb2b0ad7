import { beforeEach, expect, test, vi } from 'vitest';
import { DisplayNode } from '#engine';
import { openClient } from '#src/game/testClient';
import { LayerType } from '#src/ui/layers/LayerType';
import { BattleDataStat } from './BattleDataStat';
import { ResultPanel } from './ResultPanel';

const leaveFight = vi.fn();

class Result extends ResultPanel<DisplayNode> {
  static readonly _name = 'Result';
  static readonly ress: readonly string[] = [];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new DisplayNode();
  }
  override afterShow(): void {
    this.leave = leaveFight;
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
    await m.uiMgr.showUI(Result);
    hide();
    hide();
    expect(leaveFight).toHaveBeenCalledOnce();
  }
});

test('a player who reads the statistics leaves after them', async () => {
  (await m.uiMgr.showUI(Result))!.readStatistics();
  expect([m.uiMgr.isShowing(BattleDataStat), leaveFight.mock.calls.length]).toEqual([true, 0]);
  m.uiMgr.hideUI(BattleDataStat);
  expect(leaveFight).toHaveBeenCalledOnce();
});
