import { boxTweens } from './boxTweens';
import { buttonFeedback } from './buttonFeedback';
import { showImgDownToUp } from './imgTips';
import { nodeEffects } from './nodeEffects';
import { textTips } from './textTips';

/** Floating tips and small effects. Each finishes on its own. */
export const D2TweenEffectUtil = { ...textTips, showImgDownToUp, ...boxTweens, ...nodeEffects, ...buttonFeedback };
