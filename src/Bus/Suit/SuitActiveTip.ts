/*
 * Creates a new banner for each call, fades it in while it moves to its end position, and destroys
 * it after a pause.
 */
import { Ease, Image, set, stage, timer } from '#engine';
import { LayerType } from '#src/ui/layers/LayerType';
import { TweenUtil } from '#src/ui/tween/TweenUtil';

const END = { y: 536, alpha: 1 };
const [RISE_MS, STAY_MS] = [1000, 800];

/** A banner that floats up when a part has reached its next tier. */
export const SuitActiveTip = {
  Show(): void {
    const banner = set(new Image(), { skin: 'uiRes/equipbuild/fclip_suit_a.png', centerX: 0, alpha: 0 });
    // On a stage 1280 high the banner starts at y 680 and travels 144 up to y 536.
    banner.y = stage.height / 2 + 40;
    m.gLayerMgr.addNodeToLayer(banner, LayerType.MaskUILayer);
    // Runs when the tween ends, so a banner lives for about 1800 ms in total.
    const leave = (): void => timer.once(STAY_MS, banner, () => banner.destroy());
    TweenUtil.to(banner, END, RISE_MS, null, Ease.backOut, leave);
  },
};
