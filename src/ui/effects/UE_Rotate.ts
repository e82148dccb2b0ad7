/*
 * Places a pooled image in the parent and turns it on each step until it is removed, as the
 * rotation has no end of its own.
 */
import { type DisplayNode, Image, type Point, set } from '#engine';
import { type EffectRow, type EffectUse, half, UIEffect } from './UIEffect';

/**
 * A full turn takes 360 / 0.5 = 720 ms.
 */
const DEGREES_PER_MS = 0.5;

/** Rotates a picture around its centre. The position is an offset from the parent's centre. */
export class UE_Rotate extends UIEffect<Image> {
  readonly ueName = 'ue_rotate';

  override create(row: EffectRow, parent: DisplayNode, offset?: Point | null): Image | undefined {
    const node = this.add(parent, { row, position: offset, done: null, time: 0 });
    if (!node) return undefined;
    node.skin = `uiRes/${row.ue_path}/${row.src}.png`;
    return node.pos(half(parent.width) + (offset?.x ?? 0), half(parent.height) + (offset?.y ?? 0));
  }

  protected override make(): Image {
    // The anchors make both position and rotation refer to the picture's centre.
    return set(new Image(), { anchorX: 0.5, anchorY: 0.5 });
  }

  protected override execute(node: Image, _use: EffectUse, ms: number): void {
    node.rotation += DEGREES_PER_MS * ms;
  }
}
