/*
 * Turns a node pressed in the running game into a guide step and prints it as JSON. showDebugPanel
 * has to run first, because it attaches the listener that stores the pressed node. outputStep then
 * looks for the screen around that node and lets getNodePath fill in the arguments.
 */
import { type DisplayNode, List, NodeEvent, type NodePointerEvent, Panel, stage } from '#engine';
import { type GuideStep, type StepArgs, TargetForm } from '#src/config/guideStep';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import { placeOnStage } from './Shade';

type Args = { -readonly [Place in keyof StepArgs]: StepArgs[Place] };

/** Records guide steps from what the guide's author presses in the running game. */
export class StepRecorder {
  private picked: DisplayNode | undefined;

  readonly showDebugPanel = (): void => {
    // Taking the listener off first keeps a second call from registering it twice.
    stage.off(NodeEvent.DOWN, this, this.pick).on(NodeEvent.DOWN, this, this.pick);
    ELog.i('点选一个节点，再调用 m.nGuide.outputStep(delay, fDelay, circle, listIndex) 输出引导步骤');
    ELog.i('m.nGuide.testGuideStep(step) 测试一个步骤，m.nGuide.hideGuideView() 关闭引导界面');
  };

  readonly outputStep = (delay = 0, fDelay = 0, circle = false, listIndex = -1): GuideStep => {
    const node = this.picked;
    const view = node && this.getViewName(node);
    const args: Args = view ? [TargetForm.Path, view] : [];
    if (node && view) {
      // The screen name must already be in args[1], where the climb stops. The call may also
      // replace the form in args[0], which is tested below.
      this.getNodePath(node, '', args);
      args[3] = circle ? 1 : 0;
      if (args[0] === TargetForm.Cell && listIndex >= 0) args[4] = `${listIndex}`;
      if (args[0] === TargetForm.Rect) {
        const { x, y, width, height } = placeOnStage(node);
        args[5] = [x, y, width, height].join(',');
      }
    } else alert('界面名不存在，找程序');
    // Spreading false adds nothing, so the delays appear only when they are above 0.
    const step = { desc: 'test', cmd: 'finger', args, ...(delay > 0 && { delay }), ...(fDelay > 0 && { fDelay }) };
    console.log(JSON.stringify(step));
    return step;
  };

  /** Returns the name of the screen that contains the node. */
  readonly getViewName = (node: DisplayNode): string | undefined => {
    for (let at: DisplayNode | null = node; at; at = at.parent) {
      if (at.name && m.uiMgr.isState(viewNamed(at.name))) return at.name;
    }
    return undefined;
  };

  /** Fills in a step's arguments: the path, and its form if it is not a plain one. */
  readonly getNodePath = (node: DisplayNode, suffix: string, args: Args): void => {
    // Climbs towards the screen and puts each name in front of the suffix. For label inside box
    // inside _panel, the suffix grows from '/label' to '/box/label', and the path becomes
    // 'panel/box/label'.
    const { parent, name } = node;
    // A cell is a grandchild of its list. Its own name is left out of the path, since a cell is
    // found by index.
    if (parent?.parent instanceof List) {
      args[0] = TargetForm.Cell;
      this.getNodePath(parent.parent, suffix, args);
    } else if (!name || !parent) args[0] = TargetForm.Rect;
    else if (name === args[1]) args[2] = suffix.replace(/^\//, '');
    else if (name.startsWith('_')) {
      const path = name.slice(1) + suffix;
      args[2] = node instanceof Panel ? path.replace('/content', '') : path;
    } else this.getNodePath(parent, `/${name}${suffix}`, args);
  };

  private pick({ target }: NodePointerEvent): void {
    this.picked = target;
  }
}
