import type { Image } from '#engine';
import { lineItemUI } from '#src/ui/scenes/Nature/lineItemUI';
import { putAt } from './NatureItem';

/** Up, down, left and right. */
export type Direction = 'u' | 'd' | 'l' | 'r';
/** A connector's corner: the horizontal direction first, then the vertical one. */
export type Bend = 'lu' | 'ld' | 'ru' | 'rd';

const UNLIT = 0.4;

/** The connector segments in one grid cell. Connectors may share a segment; it is lit if any of them is. */
export class NatureLineItem extends lineItemUI {
  m_x = 0;
  m_y = 0;

  setPos(column: number, row: number): void {
    putAt(this, column, row);
  }

  updateData(): void {
    this.hideAll();
  }

  hideAll(): void {
    const { _u, _d, _l, _r, _lu, _ld, _ru, _rd, ctx, cty } = this;
    for (const piece of [_u, _d, _l, _r, _lu, _ld, _ru, _rd, ctx, cty]) {
      piece.visible = false;
      light(piece, false);
    }
  }

  runto(direction: Direction, isLit: boolean): void {
    show(this[`_${direction}`], isLit);
  }

  ricle(bend: Bend, isLit: boolean): void {
    show(this[`_${bend}`], isLit);
  }

  showX(isLit: boolean): void {
    show(this.ctx, isLit);
  }

  showY(isLit: boolean): void {
    show(this.cty, isLit);
  }
}

function show(piece: Image, isLit: boolean): void {
  piece.visible = true;
  if (isLit) light(piece, true);
}

function light(piece: Image, isLit: boolean): void {
  piece.gray = !isLit;
  piece.alpha = isLit ? 1 : UNLIT;
}
