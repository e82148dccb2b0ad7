import type { Box, Image } from '#engine';
import { Ease, type List, Tween } from '#engine';
import { showStars } from '#src/Bus/Common/geneLook';
import type { GainEntry } from './gains';

interface GainCell {
  readonly frame: Image;
  readonly chip: Image;
  readonly stars: Box;
}

const MOST_COLUMNS = 5;
const SCROLLED_HEIGHT = 270;
/** Two rows fit into that height. */
export const VISIBLE_GAINS = 2 * MOST_COLUMNS;
/** The first card appears once the window has sprung open. */
const CARD = { time: 280, start: 180, delay: 70 };

/** Lays out up to five gains in a row; any more scroll. */
export function layOutGains(list: List, count: number): void {
  const columns = Math.min(count, MOST_COLUMNS);
  const scrolls = count > columns;
  list.repeatX = columns;
  list.repeatY = scrolls ? 1 + Math.floor(count / MOST_COLUMNS) : 1;
  list.vScrollBarSkin = scrolls ? '' : null;
  list.size(columns * (list.cellWidth + list.spaceX) - list.spaceX, scrolls ? SCROLLED_HEIGHT : list.cellHeight);
}

/** The cards in sight fly in one after the other and spring to their size. The rest is there when he scrolls. */
export function dealCards(list: List): void {
  if (list.scrollBar) list.scrollBar.value = 0;
  list.cells.forEach((cell, index) => {
    // An earlier animation may have been interrupted.
    Tween.clearAll(cell);
    cell.scale(1).alpha = 1;
    list.placeCell(cell, index);
    const { x, y, width, height } = cell;
    const small = { x: x + width / 2, y: y + height / 2 + 60, scaleX: 0, scaleY: 0, alpha: 0 };
    const delay = Math.min(index, VISIBLE_GAINS) * CARD.delay;
    Tween.from(cell, small, CARD.time, Ease.backOut, null, CARD.start + delay, true);
  });
}

export function drawGain(cell: GainCell, { kind, ifChip, star_rank }: GainEntry): void {
  cell.chip.visible = Boolean(ifChip);
  showStars(cell.stars, kind === 'gene' ? star_rank : 0);
  if (kind === 'item') cell.frame.size(102, 102).pos(4, 0);
  else cell.frame.size(92, 110).pos(9, -4);
}

/** The bag popup type that only shows an item's details. */
const DETAILS_POP = 3;

/** Shows the details of a gained item or gene. */
export async function showGain({ kind, tab_id, star_rank, strg_rank }: GainEntry): Promise<void> {
  if (kind === 'item' && m.bag_m.setCurBagPopData) {
    m.bag_m.setCurBagPopData(null, tab_id, DETAILS_POP, false);
    return;
  }
  const details = await m.tip_m.showDetail();
  if (kind === 'item') await details?.items(tab_id);
  else await details?.gene([tab_id, star_rank, strg_rank]);
}

export function showPart({ id }: Tables['cfg_armorEquip']): Promise<void> {
  m.boosterArmor_m.setCurSelectConfigId(id);
  m.boosterArmor_m.setCurSelectPartId(0);
  return m.boosterArmor_m.showPartTip();
}
