import { fillErrorText } from '#src/config/placeholders';
import type { ResData } from '#src/proto';
import { D2TweenEffectUtil } from './D2TweenEffectUtil';

/** Tells the player, in red, why something can't be done. */
export const showRefusal = (text: string): void => D2TweenEffectUtil.showTipsDownToUp(text, 26, true);

/** Shows the refusal for a screen or function that is locked or does not exist. */
export const showClosed = (): void => showRefusal('功能未开启');

/** The result code of a request that was not sent, because its fight could not be loaded. No server uses it. */
export const NOT_LOADED = 7;

/** Shows that files could not be loaded, even after several tries. */
export const showLoadFailure = (): void => showRefusal('网络不稳定，加载失败，请重试');

/** Shows the reason that a reply gives for a refusal, after `intro`. Without a reply, the error is unknown. */
export const refuseBy = ({ result = 0, param = [] }: Partial<ResData> = {}, intro = ''): void =>
  showRefusal(intro + fillErrorText(m.st.errorCodeTips(result), param, ''));
