import type { Box, Image, Label } from '#engine';
import { rareFrameSrc } from '#src/config/quality';
import { showRank } from './geneLook';

const pictures = ['itemQuality', 'itemIcon', 'skill_1', 'skill_2'] as const;

/** The children of the kit's `BoosterPartItem`. */
export type BoosterPartItem = Readonly<Record<(typeof pictures)[number], Image>> & {
  readonly part_name: Label;
  readonly stars: Box;
};

/** Draws a booster armour part, or an empty frame if there is none. */
export function drawBooster(cell: BoosterPartItem, part?: Tables['cfg_armorEquip'] | null): void {
  const item = part && m.st.GetItemData(part.id);
  const suits = part?.type?.map((type) => m.st.getArmorSuitByType(type, part.rank)?.icon);
  const skins = [rareFrameSrc[item?.rare ?? 1], item?.src, suits?.[0], suits?.[1]];
  pictures.forEach((name, index) => {
    cell[name].visible = Boolean(skins[index]);
    cell[name].skin = skins[index] ?? '';
  });
  cell.part_name.text = item?.name ?? '';
  showRank(cell.stars, part?.rank);
}
