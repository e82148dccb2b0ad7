import type { DisplayNode } from '#engine';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import { Choice } from '#src/ui/choice';

/** A page-selector cell, created from its scene. */
export interface GiftPageCell<Entry> {
  setData(entry: Entry, index: number, selectedIndex: number): void;
  setSelectedIndex(index: number): void;
}

/** The row of cells that switches between the gifts of a window. */
export class GiftPages<Entry> {
  private readonly choice = new Choice<Entry>();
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
    return this.choice.key;
  }

  /** Is −1 if nothing is selected. */
  get selectedIndex(): number {
    return this.selected === undefined ? -1 : this.entries.indexOf(this.selected);
  }

  get count(): number {
    return this.entries.length;
  }

  /** Keeps the selected gift on screen. A window that has just opened shows the one at the index, if there is one. */
  show(entries: readonly Entry[], index: number): void {
    this.entries = entries;
    const selected = this.choice.keep(entries, entries[index]);
    this.list.array = entries;
    if (selected !== undefined) this.onSelect(selected, this.selectedIndex);
  }

  readonly select = (index: number): void => {
    const entry = this.entries[index];
    if (entry === undefined || index === this.selectedIndex) return;
    const before = this.selectedIndex;
    this.choice.choose(entry);
    for (const changed of [before, index]) this.toCell(this.list.getCell(changed))?.setSelectedIndex(index);
    this.onSelect(entry, index);
  };

  clear(): void {
    this.choice.reset();
    this.entries = [];
    this.list.array = [];
  }
}
