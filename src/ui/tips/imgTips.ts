/*
 * Floats a picture upwards while it fades in, then fades it out and returns its wrapper to the
 * pool. The pool gets its factory on the first call, so nothing has to be registered beforehand.
 * The wrapper is freed only when the second tween ends.
 */
import { type DisplayNode, Ease, Image, set, stage } from '#engine';
import { LayerType } from '../layers/LayerType';
import type { IPoolObj } from '../pool/PoolMgr';
import { TweenUtil } from '../tween/TweenUtil';

/** The pooled picture of a floating tip. */
export class imgTips implements IPoolObj {
  static readonly poolSign = 'D2TweenImg';
  readonly imgTips = set(new Image(), { anchorX: 0.5, anchorY: 0.5 });

  onGet(skin: string, x: number, y: number): void {
    this.imgTips.skin = skin;
    this.imgTips.pos(x, y);
  }

  /**
   * Only detaches the picture, which keeps it usable for the next `onGet`.
   */
  onFree(): void {
    this.imgTips.removeSelf();
  }

  onKill(): void {
    this.imgTips.destroy();
  }

  getImg(): Image {
    return this.imgTips;
  }
}

/** Shows a picture that rises and fades. An x or y of 0 means the centre of the stage. */
export function showImgDownToUp(
  skin: string,
  x = 0,
  y = 0,
  parent?: DisplayNode | null,
  riseTime = 800,
  fadeTime = 500,
  distance = 120,
): void {
  const { gPoolMgr } = m;
  if (!gPoolMgr.hasCreateFunc(imgTips.poolSign)) gPoolMgr.createByFunc(imgTips.poolSign, () => new imgTips());
  const tip = gPoolMgr.get<imgTips>(imgTips.poolSign, skin, x || stage.width / 2, y || stage.height / 2);
  if (!tip) return;
  const image = tip.getImg();
  if (parent) parent.addChild(image);
  else m.gLayerMgr.addNodeToLayer(image, LayerType.TipsUILayer);
  image.alpha = 0;
  const free = () => gPoolMgr.free(tip);
  const fade = () => TweenUtil.to(image, { alpha: 0 }, fadeTime, null, null, free);
  // With the defaults, a tip at y 500 ends its rise at 380 after 800 ms.
  TweenUtil.to(image, { y: image.y - distance, alpha: 1 }, riseTime, null, Ease.backOut, fade);
}
