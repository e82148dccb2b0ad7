import { D2TweenEffectUtil } from './D2TweenEffectUtil';

/** Tells the player, in red, why something can't be done. */
export const showRefusal = (text: string): void => D2TweenEffectUtil.showTipsDownToUp(text, 26, true);

/** For a screen or function that the player can't use yet, or that is still to come. */
export const showClosed = (): void => showRefusal('功能未开启');

/** The configured text of a result code. */
export const refuseBy = (code: number): void => showRefusal(m.st.errorCodeTips(code));
