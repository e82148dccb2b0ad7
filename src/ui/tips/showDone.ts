import { D2TweenEffectUtil } from './D2TweenEffectUtil';

/** Tells the player that something has worked. `showRefusal` is its counterpart. */
export const showDone = (text = '操作成功'): void => D2TweenEffectUtil.showTipsDownToUp(text);
