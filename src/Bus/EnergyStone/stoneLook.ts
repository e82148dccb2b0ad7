import type { DetailButton } from '#src/Bus/Tip/detailTypes';
import { rareFrameSrc } from '#src/config/quality';
import type { Id, Pt_energy_stone } from '#src/proto';
import { stoneRow } from './StoneRedDots';

/** Minimum number of cells in a popup's stone list. */
export const POPUP_CELLS = 90;

/** Data for a stone cell, which may be empty. */
export interface StoneEntry {
  readonly id: Id;
  readonly item_id: number;
  readonly frame: string;
  readonly icon: string;
}

const EMPTY: StoneEntry = { id: 0, item_id: 0, frame: '', icon: '' };

export const stoneIcon = (itemId: number) => ({
  frame: rareFrameSrc[stoneRow(itemId)?.rare ?? 0] ?? '',
  icon: m.st.GetItemData(itemId)?.src ?? '',
});

/** Returns the stones' entries, padded with empty ones up to `cells`. */
export const stoneEntries = (stones: readonly Pt_energy_stone[], cells: number): StoneEntry[] => [
  ...stones.map(({ id, item_id }) => ({ id, item_id, ...stoneIcon(item_id) })),
  ...Array.from({ length: Math.max(0, cells - stones.length) }, () => EMPTY),
];

interface Stone {
  readonly itemId: number;
  readonly level?: number;
  /** How many stones of its set the hero wears. */
  readonly ofSet?: number;
}

/** Shows a stone's details. Each button closes the tip before it acts. */
export async function openStone(
  { itemId, level, ofSet }: Stone,
  buttons: readonly (readonly [label: string, run: () => unknown, skin?: string])[] = [],
): Promise<void> {
  const panel = await (await m.tip_m.showDetail()).energy(itemId, level, ofSet);
  const closing = buttons.map(
    ([label, run, skin]): DetailButton => [
      label,
      () => {
        m.tip_m.hideDetail();
        run();
      },
      skin,
    ],
  );
  if (closing.length > 0) panel?.comp_BtnArray(closing);
}

export const attributeName = (id: number): string => m.st.getAttrDataById(id)?.display_name ?? '';
