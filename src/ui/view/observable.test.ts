/*
 * Keeps one log through init, state changes and destruction, so the final comparison checks the
 * order of the runs as well as their number.
 */
import { expect, test } from 'vitest';
import { observable, observer, react, reactor, render, runInAction } from './observable';

class State {
  @observable accessor gold = 1;
  @observable accessor level = 1;
}

test('a view redraws itself from its first showing until it is destroyed', () => {
  const state = new State();
  const drawn: string[] = [];

  @observer()
  class GoldView {
    onInit(): void {
      drawn.push('init');
    }
    onDestroyUI(): void {}

    @render
    drawGold(): void {
      drawn.push(`gold ${state.gold}`);
    }

    @reactor
    onLevel(): () => void {
      return react(
        () => state.level,
        (level) => drawn.push(`level ${level}`),
      );
    }
  }

  /** The subclass overrides the render method. */
  class BigGoldView extends GoldView {
    /**
     * The decorator knows only GoldView, but drawGold is looked up on the instance, so this
     * unmarked override runs.
     */
    override drawGold(): void {
      super.drawGold();
      drawn.push('big');
    }
  }

  const view = new BigGoldView();
  view.onInit();
  runInAction(() => {
    state.gold = 2;
  });
  runInAction(() => {
    state.level = 5;
  });
  view.onDestroyUI();
  // Both reactions have ended by now, so no "gold 3" is logged.
  runInAction(() => {
    state.gold = 3;
  });
  expect(drawn).toEqual(['init', 'gold 1', 'big', 'level 1', 'gold 2', 'big', 'level 5']);
});
