import { type DisplayNode, Image, Label, NodeEvent } from '#engine';
import { D2TweenEffectUtil } from '../../../ui/tips/D2TweenEffectUtil';
import { hasRedDot, type MainBtnItem } from '../mainTypes';

const NO_ICON = 'uiRes/main-view/icon_02.png';
/** Caller of what a button's click does, so that the next use of its node can take it off. */
const press = {};

export const showSkin = (node: DisplayNode, name: string, skin: string): void => {
  const image = node.getChildByName(name);
  if (image instanceof Image) image.skin = skin;
};

export const showText = (node: DisplayNode, name: string, text: string): void => {
  const label = node.getChildByName(name);
  if (label instanceof Label) label.text = text;
};

export const showNode = (node: DisplayNode, name: string, isShown: boolean): void => {
  const child = node.getChildByName(name);
  if (child) child.visible = isShown;
};

/** Replaces what an earlier click did. The node's picture gives way under the finger. */
export function onPress(node: DisplayNode, run: () => unknown): void {
  node.offAllCaller(press);
  node.on(NodeEvent.CLICK, press, () => {
    const skin = node.getChildByName('skin');
    if (skin) D2TweenEffectUtil.BtnScaleTween(skin, 0.86, 200);
    run();
  });
}

export const showDot = (node: DisplayNode, button: MainBtnItem | undefined): void =>
  showNode(node, 'dot', Boolean(button && hasRedDot(button)));

/** Shows a button of the registry; a click on it is the click on that button. */
export function showButton(node: DisplayNode, button: MainBtnItem): void {
  const { icon, name } = button.cfg;
  showSkin(node, 'skin', icon?.trim() ? icon : NO_ICON);
  showText(node, 'name', name);
  showDot(node, button);
  onPress(node, () => m.main_m?.onBtnClick(button));
}
