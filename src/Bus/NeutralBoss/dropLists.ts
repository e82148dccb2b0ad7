import type { Box, Image } from '#engine';
import { drawGain, showGain } from '#src/Bus/CommonPopUp/gainList';
import { type GainEntry, knownGains, shortCount } from '#src/Bus/CommonPopUp/gains';
import type { Gains } from '#src/Bus/CommonPopUp/popUpTypes';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';

/** Fills a list with drops that open their tips when tapped, and fits its width to them, up to `columns`. */
export function showDrops(
  list: CellList<{ frame: Image; skin: Image; chip: Image; stars: Box }>,
  gains: Gains,
  columns: number,
): void {
  const entries = knownGains(gains, shortCount);
  cellsOf(list, {
    draw: (cell, entry: GainEntry) => {
      // The list fills only the direct children of a cell, and the small cells keep these in a scaled box.
      cell.frame.skin = entry.frame;
      cell.skin.skin = entry.skin;
      drawGain(cell, entry);
    },
    tap: showGain,
  });
  list.array = entries;
  EngineUtil.resetListWidth(entries.length, list, columns);
}

/** Returns the items that a copy can drop, without counts. */
export function possibleItems(copyId: number): Gains {
  const { item_show = [] } = m.st.getNeutralCopyItem(copyId) ?? {};
  return { goodsList: item_show.map(([base_id = 0]) => ({ base_id, num: 1 })) };
}

export function possibleGenes(copyId: number): Gains {
  const { gene_show = [] } = m.st.getNeutralCopyItem(copyId) ?? {};
  return {
    geneList: gene_show.map(([base_id = 0, star_rank = 1, strg_rank = 1]) => ({
      base_id,
      star_rank,
      strg_rank,
      limit_id: 0,
    })),
  };
}
