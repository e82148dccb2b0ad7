/*
 * Shows short-lived text labels that animate in, stay for a moment and remove themselves. A label
 * starts transparent because of `tipStyle`, so its entrance tween must also raise `alpha` to 1.
 * Later steps hang on timers that count from the call, and the last one is `fadeOut`, which
 * destroys the label when its tween ends. Nothing here keeps a list of tips, so a label whose last
 * tween is cleared stays on its parent.
 */
import { type DisplayNode, Ease, Label, set, stage, type TweenProps, timer } from '#engine';
import { TweenUtil } from '../tween/TweenUtil';
import { makeRoom } from './makeRoom';
import { BAD, GOOD, tipPlate, tipStyle } from './tipStyle';

const RISE = 120;

interface Look {
  readonly fontSize: number;
  readonly color: string;
}

const lookOf = (fontSize: number, isRed: boolean): Look => ({ fontSize, color: isRed ? BAD : GOOD });

const makeTip = (text: string, look: Look): Label => set(new Label(), { ...tipStyle, ...look, text, zOrder: 1000 });

function fadeOut(tip: Label, ms: number, props: TweenProps = { alpha: 0 }, ease = Ease.linearNone): void {
  TweenUtil.to(tip, props, ms, null, ease, () => tip.destroy());
}

/** Shows a tip that scales from `scale` to 1 around its corner, stays and fades. */
function showScaled(text: string, fontSize: number, isRed: boolean, scale: number, borderColor = ''): void {
  const tip = makeTip(text, lookOf(fontSize, isRed));
  tip.borderColor = borderColor;
  stage.addChild(tip.pos((stage.width - tip.width) / 2, stage.height / 2).scale(scale));
  TweenUtil.to(tip, { scaleX: 1, scaleY: 1, alpha: 1 }, 200);
  timer.once(1000, tip, fadeOut, [tip, 500]);
}

/** Texts that show the outcome of an action for a moment: green for a success, red for a refusal. */
export const textTips = {
  /** Rises from the middle of the screen and fades. */
  showTipsDownToUp(text = '', fontSize = 26, isRed = false, target: DisplayNode | null = stage): void {
    // The default covers only an omitted target, so an explicit null gets this far.
    if (!target) {
      console.warn('tips target is null');
      return;
    }
    // An empty text gets no plate, which would otherwise show as a bare dark box.
    const tip = set(makeTip(text, lookOf(fontSize, isRed)), text ? tipPlate : {});
    // The tip starts at mid-screen even in a target that is moved or scaled, so the height is
    // converted to the target's coordinates.
    const { y } = target.globalToLocal({ x: 0, y: stage.height / 2 });
    target.addChild(tip.pos((target.width - tip.width) / 2, y));
    makeRoom(target, tip);
    TweenUtil.to(tip, { y: y - RISE, alpha: 1 }, 800, null, Ease.backOut, () => fadeOut(tip, 500));
  },

  /** Slides in from one side, drifts and leaves at the other. */
  showTipsLeftOrRight(text = '', fontSize = 25, isRed = false, fromLeft = true): void {
    const tip = makeTip(text, lookOf(fontSize, isRed));
    // The sign of the movement. With a stage of 750 and a tip of 150, a tip from the left goes
    // from -150 to 250, drifts to 350 and leaves at 750.
    const way = fromLeft ? 1 : -1;
    const middle = (stage.width - tip.width) / 2;
    const [start, end] = fromLeft ? [-tip.width, stage.width] : [stage.width, -tip.width];
    stage.addChild(tip.pos(start, stage.height / 2));
    TweenUtil.to(tip, { x: middle - 50 * way, alpha: 1 }, 300, null, Ease.sineInOut);
    const drift = () => TweenUtil.to(tip, { x: tip.x + 100 * way }, 500);
    // The drift reads `tip.x` when it starts, so it must wait until the 300 ms entrance is over.
    timer.once(300, tip, drift);
    timer.once(800, tip, fadeOut, [tip, 300, { x: end }, Ease.sineIn]);
  },

  showColorTipsLeftOrRight(text = '', fontSize = 25, color = '#fcf5f5', fromLeft = true): void {
    const tip = set(makeTip(text, { fontSize, color }), {
      bold: false,
      stroke: 3,
      font: 'SimHei,sans-serif',
    });
    const end = fromLeft ? stage.width : -tip.width;
    stage.addChild(tip.pos(fromLeft ? 0 : stage.width - tip.width, stage.height / 2));
    TweenUtil.to(tip, { x: (stage.width - tip.width) / 2, alpha: 1 }, 250, null, Ease.sineInOut);
    // 250 ms in, 1000 ms at rest and 250 ms out make 1500 ms.
    timer.once(1250, tip, fadeOut, [tip, 250, { x: end, alpha: 0 }, Ease.sineIn]);
  },

  showTipsFromCenter(text = '', fontSize = 25, isRed = false): void {
    showScaled(text, fontSize, isRed, 0);
  },

  showTipsBigToSmall(text = '', fontSize = 25, isRed = false): void {
    showScaled(text, fontSize, isRed, 4, 'red');
  },
};
