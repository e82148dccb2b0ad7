import type { DisplayNode, Label } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import { cellsOf, showRecords } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import { showRefusal } from '#src/ui/tips/refusals';
import type { ComboListRunTime } from './ComboListRunTime';

/** Requires this many heroes to have reached the level. */
type Condition = readonly [heroes: number, level: number];

interface LayerConditions {
  readonly open_lv?: Condition;
  readonly close_lv?: Condition;
}

export interface LayerEntry {
  readonly _id: string;
  readonly _layer: string;
  readonly _condition: string;
}

interface LayerCell {
  readonly chosen: DisplayNode;
  readonly lock: DisplayNode;
  readonly _condition: Label;
}

/** Number of layers shown above the player's own. */
const SHOWN_AHEAD = 2;
const REACHED = '#E5E5E5';
const TOO_HIGH = '#FD3F3F';

const isMet = (condition?: Condition): boolean => !!condition && m.role_m.lvLimit(condition[1], condition[0]);

/** Returns the layer that the player's heroes have unlocked and not yet outgrown. */
export const ownLayerOf = <Layer extends LayerConditions>(layers: readonly Layer[]): Layer | undefined =>
  layers.find(({ open_lv, close_lv }) => !isMet(close_lv) && isMet(open_lv));

/**
 * Lists the layers of a dungeon. The heroes' levels determine the player's layer, and the entry panel opens below it.
 */
export class LayerList {
  entries: readonly LayerEntry[] = [];
  /** Index of the player's own layer, or −1 if there is none. */
  current = -1;

  constructor(
    private readonly list: CellList<LayerCell> & ComboListRunTime,
    panel: DisplayNode,
  ) {
    cellsOf(list, { draw: (cell, entry: LayerEntry) => this.drawLayer(cell, this.entries.indexOf(entry)) });
    list.combox = panel;
    list.judgeFunc = (index) => this.refuse(index);
  }

  refresh(): void {
    showRecords(this.list, ['_condition'], this.entries.slice(0, this.current + 1 + SHOWN_AHEAD));
    this.list.forceSelect(this.current);
    // Selecting a row only scrolls to it if it is already visible.
    if (this.current >= 0) this.list.scrollTo(this.current);
  }

  private drawLayer(cell: LayerCell, index: number): void {
    cell.chosen.visible = index === this.current;
    cell.lock.visible = index > this.current;
    cell._condition.color = index > this.current ? TOO_HIGH : REACHED;
  }

  /** Taps cannot change the layer, because the heroes' levels determine it. */
  private refuse(index: number): false {
    const { DUN_TIP1, DUN_TIP2 } = LanguageId;
    if (index !== this.current) showRefusal(m.st.getLanguage(index > this.current ? DUN_TIP2 : DUN_TIP1));
    return false;
  }
}
