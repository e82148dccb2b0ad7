import { type DisplayNode, NodeEvent, type Point, set, Tween } from '#engine';
import type { Pair } from '#src/config/rows/Row';
import { GRAND_SLOT } from '#src/config/treasures';
import { twoDigits } from '#src/framework/time/twoDigits';
import { childrenOf } from '#src/ui/children';
import { UEConst } from '#src/ui/effects/UEConst';
import type { TreasuresViewUI } from '#src/ui/scenes/Treasures/TreasuresViewUI';
import { drawItemLook } from './drawItemLook';

/** All cells have the same children as a slot's item, and a cover. */
type Cell = ReturnType<typeof childrenOf<TreasuresViewUI['puzzle']>>['cell0'];

const CELL_MIDDLE = { x: 51, y: 51 };
const BOARD_MIDDLE = { x: 350, y: 234 };
const PILE = { x: 299, y: 183 };
const [MOVE_MS, DELAY_MS] = [500, 100];

/** The cells of the treasure board, with their effects. */
export class PuzzleBoard {
  /** The cells ignore taps while this is true. */
  isShuffling = false;
  private readonly cells: readonly Cell[];
  private readonly homes: readonly Point[];

  constructor(
    puzzle: TreasuresViewUI['puzzle'],
    private readonly effectNode: DisplayNode,
    onTap: (index: number) => void,
  ) {
    this.cells = [...puzzle.children] as Cell[];
    this.homes = this.cells.map(({ x, y }) => ({ x, y }));
    for (const [index, cell] of this.cells.entries()) {
      childrenOf(cell).cover.skin = `uiRes/treasures/img_puzzle_${twoDigits(index + 1)}.png`;
      cell.on(NodeEvent.CLICK, this, () => this.isShuffling || onTap(index));
    }
  }

  /** Cells for which `prizeAt` returns nothing lie face down. */
  draw(prizeAt: (index: number) => Pair | undefined): void {
    for (const [index, cell] of this.cells.entries()) {
      const [item, count] = prizeAt(index) ?? [];
      drawItemLook(childrenOf(cell), item, count);
      childrenOf(cell).cover.visible = !item;
    }
  }

  /** Gathers the cells in the middle, calls `turnOver` and lays them out again. */
  shuffle(turnOver: () => void): void {
    const { effectNode, cells, homes } = this;
    this.isShuffling = true;
    effectNode.visible = true;
    m.ueMgr.show(UEConst.UE_TREASURE_REFRESH, effectNode, BOARD_MIDDLE, () => set(effectNode, { visible: false }));
    const moveAll = (to: (index: number) => Point, delay: number, done: () => void): void => {
      for (const [index, cell] of cells.entries()) {
        Tween.to(cell, { ...to(index) }, MOVE_MS, null, index === cells.length - 1 ? done : undefined, delay);
      }
    };
    moveAll(
      () => PILE,
      DELAY_MS,
      () => {
        turnOver();
        moveAll(
          (index) => homes[index]!,
          0,
          () => this.reset(),
        );
      },
    );
  }

  /** `slot` is the drawn prize's slot, or −1 for a fixed prize. */
  playDraw(index: number, slot: number, done: () => void): void {
    const cell = this.cells[index];
    if (!cell) return;
    const { UE_TREASURE_FIRE, UE_TREASURE_GOLD, UE_TREASURE_BLUE, UE_TREASURE_WHITE } = UEConst;
    const chosenShine = slot === GRAND_SLOT ? UE_TREASURE_GOLD : UE_TREASURE_BLUE;
    const shine = slot < 0 ? UE_TREASURE_WHITE : chosenShine;
    m.ueMgr.show(UE_TREASURE_FIRE, cell, CELL_MIDDLE, () => m.ueMgr.show(shine, cell, CELL_MIDDLE, done));
  }

  /** Ends a shuffle at once. */
  reset(): void {
    this.isShuffling = false;
    this.effectNode.visible = false;
    for (const [index, cell] of this.cells.entries()) {
      Tween.clearAll(cell);
      set(cell, this.homes[index]!);
    }
  }
}
