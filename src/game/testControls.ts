import { type DisplayNode, List, Panel } from '#engine';
import { textsOf } from './testClient';

const CLOSES = /close(?!st)|goback|btn_?back|btn_?return|btn_exit|cancel|mask/i;
/** Controls that lead to other windows. */
const LINKS = /comp_access|CommonGetWayView|html_box|btn_rank/;
/** Captions of buttons that start a fight, lead away to one or can't be undone. */
export const RISKY =
  /^.{0,2}(挑 ?战|切磋|匹配|加入|入队|进 ?入|前 ?往(?!升阶))|^(开始?战|开始突破|攻占|胜利\+|移交队长|退出|解散|切换|注销)/;

/** Returns a node and all visible ones in it. */
export function drawn(root: DisplayNode): DisplayNode[] {
  const found: DisplayNode[] = [];
  const collect = (node: DisplayNode): void => {
    if (!node.visible) return;
    found.push(node);
    node.children.forEach(collect);
  };
  collect(root);
  return found;
}

export const listens = (node: DisplayNode): boolean =>
  !(node instanceof Panel || node instanceof List) && (node.has('click') || node.has('up') || node.has('down'));

export const isInList = (node: DisplayNode | null): boolean =>
  node !== null && (node instanceof List || isInList(node.parent));

/** Whether a control closes something or leads to another window. */
export const isWayOut = (node: DisplayNode): boolean => LINKS.test(placeOf(node)) || CLOSES.test(node.name);

/** Whether a control closes something, leads to another window, starts a fight or can't be undone. */
export const leadsAway = (node: DisplayNode): boolean => isWayOut(node) || RISKY.test(textsOf(node).join(' '));

/** Returns the path of a control's names, which is the same whenever its window opens. */
export function placeOf(node: DisplayNode): string {
  if (node.uuipanel || !node.parent) return node.constructor.name;
  return `${placeOf(node.parent)}/${node.name || node.parent.children.indexOf(node)}`;
}

/** The cells of a list share a family. */
export const familyOf = (place: string): string => place.replace(/\d+$/, '');
