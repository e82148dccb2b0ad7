import { Box, type DisplayNode, hitTest, Image, NodeEvent, type Rect, stage } from '#engine';

const DARK = '#000000';
const STRENGTH = 0.4;

/** Returns a node's bounds in stage coordinates. */
export function placeOnStage(node: DisplayNode): Rect {
  const from = node.localToGlobal({ x: 0, y: 0 });
  const to = node.localToGlobal({ x: node.width, y: node.height });
  return { x: from.x, y: from.y, width: to.x - from.x, height: to.y - from.y };
}

/** Darkens the stage around one area and blocks all taps outside it. */
export class Shade extends Box {
  /** The dark sheets above, below, left and right of the area. */
  private readonly sheets = [0, 1, 2, 3].map(() => this.addChild(new Box()));
  /** Fills the area's corners around a round focus. */
  private readonly corners = this.addChild(new Image());

  constructor(cornersSkin: string, onTap: () => void) {
    super();
    this.mouseThrough = true;
    this.corners.skin = cornersSkin;
    for (const sheet of this.sheets) {
      sheet.alpha = STRENGTH;
      sheet.on(NodeEvent.CLICK, this, onTap);
    }
  }

  open({ x, y, width, height }: Rect, isRound: boolean): void {
    const [right, bottom] = [x + width, y + height];
    const areas = [
      [0, 0, stage.width, y],
      [0, bottom, stage.width, stage.height - bottom],
      [0, y, x, height],
      [right, y, stage.width - right, height],
    ];
    for (const [i, sheet] of this.sheets.entries()) {
      const [left, top, across, down] = areas[i]!.map((value) => Math.max(0, value));
      sheet.pos(left!, top!).size(across!, down!);
      sheet.visible = across! > 0 && down! > 0;
      sheet.graphics.clear().drawRect(0, 0, across!, down!, DARK);
    }
    this.corners.visible = isRound;
    this.corners.pos(x, y).size(width, height);
    this.visible = true;
  }
}

/** Returns whether a tap on the node's centre would reach it: it is visible and nothing covers it. */
export function isReachable(node: DisplayNode): boolean {
  if (!node.wasDrawn) return false;
  const { x, y } = node.localToGlobal({ x: node.width / 2, y: node.height / 2 });
  const hit = hitTest(stage, x, y);
  return !hit || node.contains(hit) || hit.contains(node);
}
