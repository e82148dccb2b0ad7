import { Ease, type Image, stage, Tween } from '#engine';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import type { StageRow } from './stages';

/** Offset from a stage to the marker's top left corner, on landing and at rest. */
const place = { x: 50.5, landing: 100, rest: 150 };
const BOB = { ms: 300, distance: 30 };

/** Puts a node at a position and bobs it up and down. */
export function bob(node: Image, x: number, y: number): void {
  Tween.clearAll(node);
  node.pos(x, y);
  D2TweenEffectUtil.FlyObjEffect(node, BOB.ms, BOB.distance);
}

export function restMarker(marker: Image, { pos: [x, y] = [0, 0] }: StageRow): void {
  bob(marker, x - place.x, y - place.rest);
}

/** Flies the marker off the screen and drops it on the next stage. */
export async function dropMarker(marker: Image, { pos: [x, y] = [0, 0] }: StageRow): Promise<void> {
  Tween.clearAll(marker);
  await TweenUtil.to(marker, { y: -stage.height }, 720, null, Ease.strongIn);
  marker.x = x - place.x;
  await TweenUtil.to(marker, { y: y - place.landing }, 700, null, Ease.sineIn);
}
