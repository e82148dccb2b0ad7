import { type DisplayNode, type Image, type Label, NodeEvent } from '#engine';
import { childrenOf, type NodeWith } from '#src/ui/children';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { hasRedDot, type MainBtnItem } from '../mainTypes';

/** A button of the registry on the main screen. */
export type ButtonNode = NodeWith<{ skin: Image; name: Label; dot: Image }>;

const NO_ICON = 'uiRes/main-view/icon_02.png';
/** Caller of what a button's click does, so that the next use of its node can take it off. */
const press = {};

/** Replaces what an earlier click did. The node's picture gives way under the finger. */
export function onPress(node: DisplayNode, run: () => unknown): void {
  node.offAllCaller(press);
  node.on(NodeEvent.CLICK, press, () => {
    const skin = node.getChildByName('skin');
    if (skin) D2TweenEffectUtil.BtnScaleTween(skin, 0.86, 200);
    run();
  });
}

export const showDot = (node: NodeWith<{ dot: Image }>, button: MainBtnItem | undefined): void => {
  childrenOf(node).dot.visible = Boolean(button && hasRedDot(button));
};

/** Shows a button of the registry; a click on it is the click on that button. */
export function showButton(node: ButtonNode, button: MainBtnItem): void {
  const { icon, name } = button.cfg;
  childrenOf(node).skin.skin = icon?.trim() ? icon : NO_ICON;
  childrenOf(node).name.text = name;
  showDot(node, button);
  onPress(node, () => m.main_m.onBtnClick(button));
}
