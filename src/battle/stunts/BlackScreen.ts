/*
 * Hangs a dark sheet in front of the current camera and takes it off after a while, keeping it for
 * the next time.
 */
import { D3SpriteCtrl } from '#src/d3/models/D3SpriteCtrl';

const FILE = 'd3Res/d3Effects/black_ground.lh';
/** Distance in front of the camera. */
const DISTANCE = 2;

/** Darkens everything that is rendered before it. */
export class BlackScreen {
  static readonly files = [FILE];
  private sheet: D3SpriteCtrl | undefined;
  private timeout: ReturnType<typeof setTimeout> | undefined;

  show(duration: number): void {
    if (duration <= 0) return;
    // A sheet that was destroyed, for example along with its scene, cannot be attached again.
    if (!this.sheet || this.sheet.sp.destroyed) this.sheet = m.yd3Mgr.inst3DSprite(FILE, D3SpriteCtrl);
    const { sheet } = this;
    const camera = m.yd3Mgr.getCurShowScene()?.getCamera();
    if (!sheet || !camera) return;
    camera.addChild(sheet.sp);
    sheet.setLocalPos(0, 0, -DISTANCE);
    // Otherwise the timeout of an earlier call would end this one too soon.
    clearTimeout(this.timeout);
    this.timeout = setTimeout(() => sheet.sp.removeSelf(), duration);
  }
}
