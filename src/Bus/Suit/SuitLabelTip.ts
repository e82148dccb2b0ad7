/*
 * Puts a line of text on a fresh ground image, which fades in while it moves up, stays for a while
 * and is then destroyed. Nothing is kept between calls.
 */
import { Ease, Image, Label, set, stage, timer } from '#engine';
import { LayerType } from '#src/ui/layers/LayerType';
import { TweenUtil } from '#src/ui/tween/TweenUtil';

const SIZE = { width: 560, height: 64 };
const [RISE_MS, STAY_MS] = [400, 1800];

/** Announces an activated suit bonus, below the upgrade banner. */
export const SuitLabelTip = {
  Show(text: string): void {
    const ground = set(new Image(), {
      skin: 'uiRes/equipbuild/lab_suit_a.png',
      ...SIZE,
      centerX: 0,
      alpha: 0,
    });
    const label = set(new Label(), {
      ...SIZE,
      text,
      align: 'center',
      valign: 'middle',
      fontSize: 26,
      bold: true,
      color: '#ffe08a',
      stroke: 2,
    });
    ground.addChild(label);
    // Starts invisible, 60 below the middle of the stage; the tween ends 40 below it at full
    // alpha.
    ground.y = stage.height / 2 + 60;
    m.gLayerMgr.addNodeToLayer(ground, LayerType.MaskUILayer);
    const leave = (): void => timer.once(STAY_MS, ground, () => ground.destroy());
    TweenUtil.to(ground, { y: ground.y - 20, alpha: 1 }, RISE_MS, null, Ease.quadOut, leave);
  },
};
