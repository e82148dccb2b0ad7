import { type DisplayNode, NodeEvent, stage } from '#engine';
import type { GuideStep } from '#src/config/guideStep';
import { LayerType } from '#src/ui/layers/LayerType';
import { placeOf } from './guideSteps';
import type { NewerGuide } from './NewerGuide';
import { EmptyTarget } from './NodeLocator';

/** Runs a step and resolves when it is finished. */
export type GuideCommand = (guide: NewerGuide, step: GuideStep) => Promise<void>;

/** The commands of guide steps, keyed by the `cmd` column. */
export const GuideActions = {
  /** Points at a control, with a text, until the player taps it. */
  async finger(guide, step) {
    if (!step.args?.length) return;
    clearPopUps(step.args[1]);
    const node = await targetOf(guide, step);
    if (!node) return;
    guide.targetNode = node;
    guide.focusNode(node);
    if (!(node instanceof EmptyTarget)) await guide.showText(step.desc, node);
    await tapOn(guide, step, node, node.has(NodeEvent.CLICK) ? NodeEvent.CLICK : NodeEvent.UP, step.args[3]);
  },

  /** Highlights a control without any text until the player taps it. */
  async locate(guide, step) {
    if (!step.args?.length) return;
    const node = await targetOf(guide, step);
    if (!node) return;
    guide.focusNode(node, Boolean(step.args[3]));
    await tapOn(guide, step, node, NodeEvent.UP);
  },

  async text() {},
} satisfies Record<string, GuideCommand>;

/** Closes the popups that cover the target's screen. */
function clearPopUps(viewName = ''): void {
  const others = m.gLayerMgr.getLayerByType(LayerType.PopUpUILayer)?.children.filter(({ name }) => name !== viewName);
  for (const node of others ?? []) {
    if (node.uuipanel) node.uuipanel.onHide();
    else node.removeSelf();
  }
}

async function targetOf(guide: NewerGuide, step: GuideStep): Promise<DisplayNode | undefined> {
  const [, view = '', path = ''] = step.args ?? [];
  const node = await guide.find(view, step, path);
  if (node || guide.isSkipped) return node;
  ELog.e(`节点不存在:${placeOf(step)}`);
  guide.onMissing(step);
  return undefined;
}

/** If the target is only an area, a tap anywhere ends the step. */
async function tapOn(
  guide: NewerGuide,
  step: GuideStep,
  node: DisplayNode,
  kind: string,
  patience?: number,
): Promise<void> {
  const isPlace = node instanceof EmptyTarget;
  await guide.untilTapped(isPlace ? stage : node, isPlace ? NodeEvent.UP : kind, patience);
  ELog.i(`节点被点击:${placeOf(step)}`);
  guide.unFocusNode();
  if (isPlace) node.destroy();
}
