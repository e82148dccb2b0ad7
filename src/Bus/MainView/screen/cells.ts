import { type DisplayNode, type Image, type Label, NodeEvent } from '#engine';
import { childrenOf, type NodeWith } from '#src/ui/children';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { hasRedDot, type MainBtnItem } from '../mainTypes';

/** The node that displays a registered button. */
export type ButtonNode = NodeWith<{ skin: Image; name: Label; dot: Image }>;

const NO_ICON = 'uiRes/main-view/icon_02.png';
/** Caller token of the click listeners, so that a reused node can remove its old one. */
const press = {};

/** Sets a node's click handler, replacing the previous one. The node's icon shrinks briefly when pressed. */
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

/** Displays a registered button in a node and forwards the node's clicks to it. */
export function showButton(node: ButtonNode, button: MainBtnItem): void {
  const { icon, name } = button.cfg;
  childrenOf(node).skin.skin = icon?.trim() ? icon : NO_ICON;
  childrenOf(node).name.text = name;
  showDot(node, button);
  onPress(node, () => m.main_m.onBtnClick(button));
}
