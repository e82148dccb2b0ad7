/*
 * Checks in a test client that the guides started by main tasks find their targets on the main
 * screen. Guide ids come from the task config, and the menus are folded again before each step, so
 * no step profits from what an earlier one unfolded. Misses are collected in a list and compared
 * at the end, so one failure shows them together.
 */
import { expect, test } from 'vitest';
import { mainTasks } from '#content/features/tasks/mainTasks';
import { type DisplayNode, NodeEvent, stage } from '#engine';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { TopFrameUIView } from '#src/Bus/MainView/TopFrameUIView';
import { TaskGuideType } from '#src/Bus/Task/taskTypes';
import { Deed } from '#src/config/deeds';
import { openClient, pass, press, textsOf } from '#src/game/testClient';
import { childrenOf } from '#src/ui/children';
import { taskOf } from './guideSteps';

const MAIN = TopFrameUIView._name;
/** A button that only an unfolded list shows. */
const TRAINING = 306;
const { MAIN_CITY, FIELD } = MainViewState;

/** The guides that tasks start in a place. One without a guide for the field starts the city's there, too. */
const guidesIn = (state: MainViewState): number[] =>
  mainTasks.flatMap(({ guide_type, guide_parameter = [] }) => {
    // A parameter with one entry serves both places: [[5]] gives 5 for the city and for the field.
    const [city, field = city] = guide_parameter;
    if (guide_type?.[0] !== TaskGuideType.GUIDE) return [];
    return (state === FIELD ? field : city)?.[0] ?? [];
  });

function isOnScreen(node: DisplayNode): boolean {
  // Only the horizontal extent is compared with the stage; the vertical position plays no part.
  const { x } = node.localToGlobal({ x: 0, y: 0 });
  return node.displayedInStage && x >= 0 && x + node.width <= stage.width;
}

test.each([
  ['city', MAIN_CITY],
  ['field', FIELD],
])('guides find their targets on the main screen of the %s although everything is folded', async (_, state) => {
  const lastTask = mainTasks.find(({ target1_type }) => target1_type === Deed.train)!.mis_id;
  const { idle } = await openClient({}, {}, ['pass_stage 4', `finish_task ${lastTask - 1}`]);
  await m.main_m.showMainView(state);
  m.main_m.showMainTaskGuide();
  await idle();
  const { ui } = m.uiMgr.getUI(TopFrameUIView)!;
  const settle = async (): Promise<void> => {
    // Time passes in 20 small steps with a wait after each, so that work started in one step can
    // go on in the next.
    for (let i = 0; i < 20; i++) {
      pass(100);
      await idle();
    }
  };
  const fold = async (): Promise<void> => {
    // The training button exists only while its list is unfolded, so a list that is already folded
    // is not pressed.
    if (m.main_m.getBtnNodeById(TRAINING)) press(ui.left_open);
    childrenOf(ui.taskBox).task_off.event(NodeEvent.CLICK);
    await settle();
  };

  press(ui.right_open);
  const lost: string[] = [];
  for (const id of guidesIn(state)) {
    for (const step of taskOf(id)!.steps.filter(({ args }) => args?.[1] === MAIN)) {
      const path = step.args![2]!;
      await fold();
      // The search is awaited only after settle, because it may need the time that settle lets
      // pass.
      const search = m.nGuide.find(MAIN, step, path);
      await settle();
      const node = await search;
      // If no button belongs to the path, the position alone decides.
      const button = m.main_m.getButton(Number(path));
      const isRight = node && isOnScreen(node) && (!button || textsOf(node).includes(button.cfg.name));
      if (!isRight) lost.push(`${id} ${path}`);
    }
  }
  expect(lost).toEqual([]);
});
