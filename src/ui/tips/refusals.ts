import { D2TweenEffectUtil } from './D2TweenEffectUtil';

/** Tells the player, in red, why something can't be done. */
export const showRefusal = (text: string): void => D2TweenEffectUtil.showTipsDownToUp(text, 26, true);

/** Shows the refusal for a screen or function that is locked or does not exist. */
export const showClosed = (): void => showRefusal('功能未开启');

/** Shows the configured text of a result code. */
export const refuseBy = (code: number): void => showRefusal(m.st.errorCodeTips(code));
