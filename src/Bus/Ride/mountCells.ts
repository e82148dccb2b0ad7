import type { Image, Label, List } from '#engine';
import { type CostCell, costCell, drawCount } from '#src/Bus/Common/costCells';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import { ColorConst } from '#src/ui/text/textColors';

// Helpers shared by the mount pages.

const TEAM = 5;

/** Returns the total gain of a full team. */
export function teamGain([id, value]: Pair): { readonly name: string; readonly add: string } {
  const row = m.st.getAttrDataById(id);
  return {
    name: m.st.getLanguage(LanguageId.RIDE_ALL_ROLE) + (row?.display_name ?? ''),
    add: `+${FormatUtil.returnValOfType(TEAM * value, row?.display_rule) ?? ''}`,
  };
}

export function bindCosts(list: CellList<{ rare: Image; icon: Image; num: Label }>): void {
  cellsOf(list, {
    draw: ({ rare, icon, num }, cost: CostCell) => {
      rare.skin = cost.frame;
      icon.skin = cost.icon;
      drawCount(num, cost, ColorConst.COLOR_GREEN, ColorConst.COLOR_RED);
    },
    tap: ({ id }) => void GameUtil.openItemsTip(id),
  });
}

export function showCosts(list: List, costs: readonly Pair[] = []): void {
  list.array = costs.map((cost) => costCell(cost));
}

/** Opens the tip of the first cost item, which shows where to get it. */
export const showMissing = ([cost]: readonly Pair[] = []): void => void (cost && GameUtil.openItemsTip(cost[0]));

export const rideFiles = ['common1', 'common2', 'headicon', 'ride'].map((name) => `res/atlas/uiRes/${name}.atlas`);
/** Rotation in degrees. Mounts are long, so a front view would show little of them. */
export const SIDE_VIEW = -50;
export const GARAGE = 'uiRes/ride/img_car_a.png';
