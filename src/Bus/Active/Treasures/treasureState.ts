import { MAIN_ACTION } from '#src/Bus/Tip/detailTypes';
import { DateUtil } from '#src/framework/time/DateUtil';
import { twoDigits } from '#src/framework/time/twoDigits';
import type { Pt_location } from '#src/proto';

/** Emitted when the server pushes the treasure state or a purchase changes it. */
export const TREASURES_CHANGED_EVENT = 'treasuresChanged';

declare global {
  interface GameEvents {
    [TREASURES_CHANGED_EVENT]: [];
  }
}

/** Returns the chosen prizes or the draws of a layer. */
export const locationsOf = (list: 'top_prize' | 'extract', layer: number): readonly Pt_location[] =>
  m.active_m.treasuresData?.[list].filter((entry) => entry.layer === layer).at(-1)?.location_list ?? [];

export function isPrizeDrawn(layer: number, slot: number): boolean {
  const prize = locationsOf('top_prize', layer).find(({ place }) => place === slot);
  return locationsOf('extract', layer).some(({ type_id }) => type_id === prize?.type_id);
}

export const currentCave = (): Tables['cfg_treasurecaves'] | undefined =>
  m.st.table.cfg_treasurecaves.row(m.active_m.treasuresData?.instance_id ?? 0);

/** Formats the remaining time as "02天03时04分05秒". */
export function timeLeftText(): string {
  const seconds = m.active_m.treasuresSecondsLeft;
  const { SECOND_PER_DAY } = DateUtil;
  return `${twoDigits(Math.floor(seconds / SECOND_PER_DAY))}天${DateUtil.format_9((seconds % SECOND_PER_DAY) * 1000)}`;
}

/** Opens an item's tip with one more button, which closes the tip before it acts. */
export async function showTipWithButton(itemId: number, caption: string, act: () => void): Promise<void> {
  const panel = await (await m.tip_m.showDetail()).items(itemId);
  const press = (): void => {
    m.tip_m.hideDetail();
    act();
  };
  panel?.comp_BtnArray([[caption, press, MAIN_ACTION]]);
}
