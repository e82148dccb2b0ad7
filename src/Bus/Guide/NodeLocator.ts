/*
 * Turns a guide step's screen name, arguments and slash-separated path into a node on the stage.
 * locateNode picks the node to start from, walk follows the names down from there, and cellOf
 * steps into a list when the step's form asks for a cell. A step whose form is a bare rectangle
 * skips the search and gets a new EmptyTarget instead. A search that fails returns undefined,
 * which callers have to handle.
 */
import { Box, type DisplayNode, List, stage } from '#engine';
import { type GuideStep, TargetForm } from '#src/config/guideStep';
import { Injectable } from '#src/framework/app/inject';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import { UIPanel } from '#src/ui/view/UIPanel';

/** Represents an area of the stage that has no node. It takes no input itself. */
export class EmptyTarget extends Box {
  constructor(rect: string | undefined) {
    super();
    // Blank parts must become NaN, since Number('') is 0 and would pass for a real coordinate.
    // '10,,50' gives x 10, the middle of the stage for y, width 50 and the usual height of 100.
    const given = (rect ?? '').split(',').map((text) => (text.trim() ? Number(text) : Number.NaN));
    const [x, y, width, height] = [stage.width / 2, stage.height / 2, 100, 100].map((usual, i) => {
      const value = given[i];
      return value === undefined || Number.isNaN(value) ? usual : value;
    });
    this.pos(x!, y!).size(width!, height!);
    this.mouseEnabled = false;
  }
}

/** Finds the nodes that the steps of a guide name. */
@Injectable()
export class NodeLocator {
  locateNode(viewName: string, step: GuideStep, path: string, root: DisplayNode = stage): DisplayNode | undefined {
    const { args: [form, , , , cell, rect] = [] } = step;
    const view = viewName ? m.uiMgr.getUI(viewNamed(viewName)) : undefined;
    const isPlace = form === TargetForm.Rect;
    if (!isPlace && !path.trim()) {
      ELog.e('【NodeLocator】路径解析出错，路径为空');
      ELog.e('路径异常，解析有误', path);
      return undefined;
    }
    if (isPlace && (view || !viewName)) return new EmptyTarget(rect);
    const start = viewName ? view && rootOf(view, viewName) : root;
    if (!start) {
      ELog.e(`不存在界面:${viewName}`);
      return undefined;
    }
    return walk(start, path.split('/'), form === TargetForm.Cell ? (list) => cellOf(list, cell) : undefined, () =>
      ELog.e(`这个节点不是列表:${viewName},${path}`),
    );
  }
}

function rootOf(view: object, name: string): DisplayNode | null {
  const layer = view instanceof UIPanel ? m.gLayerMgr.getLayerByType(view.layerType) : undefined;
  return layer?.getChildByName(name) ?? null;
}

/** The first name may be a member of the root, wherever that node is in the tree. */
function walk(
  root: DisplayNode,
  names: readonly string[],
  enterList: ((list: List) => DisplayNode | null) | undefined,
  onNoList: () => void,
): DisplayNode | undefined {
  const [first = '', ...others] = names;
  const member = memberOf(root, first);
  // If the root has no such member, the first name stays in the list and is looked up as a child
  // instead.
  let rest = member ? others : names;
  let node: DisplayNode | null = member ?? root;
  if (enterList) {
    // The list is entered before the remaining names are followed, so they are searched inside the
    // cell.
    if (node instanceof List) node = enterList(node);
    else onNoList();
  }
  for (; node && rest.length > 0; rest = rest.slice(1)) node = node.getChildByName(rest[0]!);
  return node ?? undefined;
}

function memberOf(root: DisplayNode, name: string): DisplayNode | undefined {
  // A name can also match a plain property such as width, so the value has to look like a node to
  // count.
  const member: unknown = Reflect.get(root, name);
  return isNode(member) ? member : undefined;
}

const isNode = (value: unknown): value is DisplayNode =>
  typeof value === 'object' && value !== null && 'localToGlobal' in value;

function cellOf(list: List, index: string | undefined): DisplayNode | null {
  // Text that is not a number and a selectedIndex of -1 both end up at cell 0.
  const wanted = index === undefined ? list.selectedIndex : Number.parseInt(index, 10);
  return list.getCell(Math.max(0, wanted || 0)) ?? null;
}
