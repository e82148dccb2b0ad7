import { Ease, Label, set, stage, timer } from '#engine';
import { LayerType } from '../layers/LayerType';
import { TweenUtil } from '../tween/TweenUtil';
import { D2TweenEffectUtil } from './D2TweenEffectUtil';
import { makeRoom } from './makeRoom';
import { PropertyList } from './PropertyList';
import { GOOD, tipPlate, tipStyle } from './tipStyle';

/** The current toast. A new one replaces it. */
let shown: Label | null = null;
let properties: PropertyList | undefined;

function remove(toast: Label): void {
  toast.destroy();
  if (shown === toast) shown = null;
}

export const Toast = {
  SHORT_TIME: 1000,
  LONG_TIME: 2500,

  /** Shows a green text that rises and stays for `holdTime` milliseconds. */
  Show(text: string, holdTime?: number): void {
    if (shown) remove(shown);
    const toast = set(new Label(), { ...tipStyle, ...tipPlate, text, fontSize: 26, color: GOOD });
    shown = toast;
    toast.pos((stage.width - toast.width) / 2, stage.height / 2);
    m.gLayerMgr.addNodeToLayer(toast, LayerType.GuideUILayer);
    makeRoom(stage, toast);
    const hold = () => timer.once(holdTime || Toast.SHORT_TIME, toast, remove, [toast]);
    TweenUtil.to(toast, { y: toast.y - 120, alpha: 1 }, 1000, null, Ease.backOut, hold);
  },

  /** Shows a red text for a refusal or an error. */
  showWarn(text: string): void {
    D2TweenEffectUtil.showTipsDownToUp(text, 24, true);
  },

  /** Lists gained attributes, one text each. */
  addProperty(texts: readonly string[]): void {
    if (texts.length === 0) return;
    properties ??= new PropertyList();
    properties.show(texts);
  },

  /** Shows a message that scrolls across the top of the screen. */
  showPublicBoard(text: string, params?: readonly string[], slide?: boolean): void {
    m.broadCast.rollMsg(text, params, slide);
  },
};
