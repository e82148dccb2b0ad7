/*
 * Lays the part bag out as a row of list pages and keeps the swipes, the radio buttons and the
 * shown page in step. The constructor builds as many pages as the capacity needs, and `fill` then
 * only hands them new data. A tap on a part stores it as the selection before the owner's callback
 * runs.
 */
import { chunk, range } from 'es-toolkit';
import type { List } from '#engine';
import { drawBooster } from '#src/Bus/Common/drawBooster';
import { addPageLike, type PageArrows, SwipePages } from '#src/Bus/Common/SwipePages';
import { PART_BAG_CAPACITY } from '#src/config/boosterArmor';
import type { Pt_ArmorEquip } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { BoosterBagViewUI } from '#src/ui/scenes/BoosterArmor/BoosterBagViewUI';
import { partRow } from './BoosterArmorConst';

interface PagesOptions {
  /** Called after a part is tapped and has become the manager's selection. */
  readonly onChosen: () => void;
  readonly hasDot?: (part: Pt_ArmorEquip) => boolean;
  readonly arrows?: PageArrows;
}

const PAGE_GAP = 25;
const filler: Pt_ArmorEquip = { armor_id: 0, config_id: 0 };

/** The cells of the part bag, on pages that are turned by swipes and radio buttons. */
export class PartPages {
  readonly capacity = m.st.generalCfg(PART_BAG_CAPACITY) ?? 0;
  readonly pages: readonly List[];
  private readonly pageSize: number;
  private readonly swipes: SwipePages;
  private shown = 0;

  constructor(
    ui: Pick<BoosterBagViewUI, 'goodsList' | 'list_panel' | 'page_radio'>,
    { onChosen, hasDot, arrows }: PagesOptions,
  ) {
    const { goodsList, list_panel, page_radio } = ui;
    const pitch = goodsList.width + PAGE_GAP;
    this.pageSize = goodsList.repeatX * goodsList.repeatY;
    // The last page may be partly used: a capacity of 45 with 20 cells a page gives 3 pages. A
    // capacity of 0 gives none.
    this.pages = range(Math.ceil(this.capacity / this.pageSize)).map((page) => {
      const list = addPageLike(goodsList, list_panel, page, pitch);
      cellsOf(list, {
        draw: (cell, part: Pt_ArmorEquip) => {
          drawBooster(cell, partRow(part.config_id));
          cell.itemRedDot.visible = hasDot?.(part) ?? false;
        },
        tap: ({ armor_id, config_id }) => {
          // Free cells hold `filler`, whose `armor_id` is 0, so tapping them leaves the selection
          // as it was.
          if (!armor_id) return;
          m.boosterArmor_m.setCurSelectConfigId(config_id);
          m.boosterArmor_m.setCurSelectPartId(armor_id);
          onChosen();
        },
      });
      return list;
    });
    this.swipes = new SwipePages(list_panel, { pitch, count: () => this.pages.length, arrows }, (page) => {
      // Set before the radio, so that if the radio reports its new index, `turnTo` finds the page
      // already shown and stops.
      this.shown = page;
      page_radio.selectedIndex = page;
    });
    page_radio.labels = this.pages.map(() => ' ').join();
    page_radio.visible = this.pages.length > 1;
    page_radio.selectHandler = (page: number) => this.turnTo(page);
  }

  /** Shows the parts from the first page on, followed by the bag's free cells. */
  fill(parts: readonly Pt_ArmorEquip[]): void {
    // Counted from the whole bag and not from `parts`, which may be filtered. With a capacity of
    // 100, 30 parts in the bag and 5 given, 70 cells are free and 75 are filled.
    const free = Math.max(0, this.capacity - m.boosterArmor_m.getBagParts().length);
    const cells = chunk([...parts, ...range(free).map(() => filler)], this.pageSize);
    // Pages beyond the last chunk get an empty array, which clears what an earlier fill left
    // there.
    for (const [index, page] of this.pages.entries()) page.array = cells[index] ?? [];
    this.swipes.rewind();
  }

  private turnTo(page: number): void {
    if (page !== this.shown && this.pages[page]) this.swipes.turnTo(page);
  }
}
