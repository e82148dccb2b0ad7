import type { DisplayNode } from '#engine';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';

/** A page-selector cell, created from its scene. */
export interface GiftPageCell<Entry> {
  setData(entry: Entry, index: number, selectedIndex: number): void;
  setSelectedIndex(index: number): void;
}

/** The row of cells that switches between the gifts of a window. */
export class GiftPages<Entry> {
  selectedIndex = -1;
  private entries: readonly Entry[] = [];

  constructor(
    private readonly list: CellList,
    private readonly toCell: (node: DisplayNode | null) => GiftPageCell<Entry> | undefined,
    private readonly onSelect: (entry: Entry, index: number) => void,
  ) {
    cellsOf(list, {
      draw: ({ node }, entry: Entry, index) => toCell(node)?.setData(entry, index, this.selectedIndex),
      tap: (_, index) => this.select(index),
    });
  }

  get selected(): Entry | undefined {
    return this.entries[this.selectedIndex];
  }

  get count(): number {
    return this.entries.length;
  }

  /** Shows the gift at the index, if there is one. */
  show(entries: readonly Entry[], index: number): void {
    this.entries = entries;
    this.selectedIndex = index;
    this.list.array = entries;
    if (this.selected !== undefined) this.onSelect(this.selected, index);
  }

  readonly select = (index: number): void => {
    const entry = this.entries[index];
    if (entry === undefined || index === this.selectedIndex) return;
    const before = this.selectedIndex;
    this.selectedIndex = index;
    for (const changed of [before, index]) this.toCell(this.list.getCell(changed))?.setSelectedIndex(index);
    this.onSelect(entry, index);
  };

  clear(): void {
    this.entries = [];
    this.list.array = [];
  }
}
