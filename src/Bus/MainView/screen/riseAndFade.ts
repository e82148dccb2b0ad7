import { type DisplayNode, Ease, set } from '#engine';
import { TweenUtil } from '#src/ui/tween/TweenUtil';

const RISE = 100;

/** Shows a node that rises and fades out, then resets it to `centerY`. */
export function riseAndFade(
  node: DisplayNode,
  centerY: number,
  ms: { readonly rise: number; readonly fade: number },
): void {
  const end = (): void => {
    set(node, { visible: false, centerY });
  };
  const fade = () => TweenUtil.to(node, { alpha: 0 }, ms.fade, null, null, end);
  set(node, { visible: true, alpha: 0, centerY });
  TweenUtil.to(node, { alpha: 1, centerY: centerY - RISE }, ms.rise, null, Ease.backOut, fade, 0, true);
}
