/*
 * Turns item ids into what a reward cell shows, and fills the trial page's reward list with the
 * resulting cells.
 */
import { itemLook } from '#src/Bus/Common/itemLook';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { TeamTrialEnterViewUI } from '#src/ui/scenes/TeamTrialCopy/TeamTrialEnterViewUI';

export interface Award {
  readonly id: number;
  readonly icon: string;
  readonly rareFrame: string;
  /** The count as it is shown. */
  readonly num: string;
}

/** Returns an empty list for an item that the table lacks. */
export function getAwardItem(id: number, count?: number): Award[] {
  if (!m.st.GetItemData(id)) {
    ELog.e(`数据表没有这个道具:${id}`);
    return [];
  }
  const { icon, frame, num } = itemLook(id, count);
  return [{ id, icon, rareFrame: frame, num }];
}

export function showAwards(list: TeamTrialEnterViewUI['awardList'], awards: readonly Award[]): void {
  cellsOf(list, {
    draw: (cell, { rareFrame, icon, num }: Award) => {
      cell.frame.skin = rareFrame;
      cell.skin.skin = icon;
      // A num of "5" is drawn as "x5", while an empty one stays empty instead of leaving a lone
      // "x".
      cell.num.text = num && `x${num}`;
    },
    tap: ({ id }) => void GameUtil.openItemsTip(id),
  });
  list.array = awards;
  // The width follows the number of awards, so it has to be set again with each new array.
  EngineUtil.resetListWidth(awards.length, list);
}
