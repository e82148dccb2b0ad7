import { D2TweenEffectUtil } from '../../ui/tips/D2TweenEffectUtil';

/** Shows a view; one that can't be shown tells the player so. */
export async function showOrTell(view: string): Promise<boolean> {
  const shown = await m.uiMgr.showUI(view);
  if (!shown) D2TweenEffectUtil.showTipsDownToUp('功能未开启', 26, true);
  return shown !== undefined;
}
