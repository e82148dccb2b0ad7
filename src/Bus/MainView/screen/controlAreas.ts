import type { DisplayNode } from '#engine';
import type { NameArea } from '#src/ecs/hud/spreadNames';
import type { MainViewUI } from '#src/ui/scenes/MainViewUI';

/** Names may touch the empty margin around a button. */
const MARGIN = 6;

function areaOf(node: DisplayNode): NameArea {
  const { x: left, y: top } = node.localToGlobal({ x: 0, y: 0 });
  const { x: right, y: bottom } = node.localToGlobal({ x: node.width, y: node.height });
  return { left: left + MARGIN, right: right - MARGIN, top: top + MARGIN, bottom: bottom - MARGIN };
}

/** Returns the stage areas of the main screen's controls that lie over the city. */
export function controlAreas(ui: MainViewUI): NameArea[] {
  const lists = [ui.left_btn_top_list, ui.left_btn_list, ui.right_btn_list, ui.flostBtnList];
  const controls: DisplayNode[] = [
    ...lists.flatMap((list) => list.cells.slice(0, list.array.length)),
    ui.role_list,
    ui.f_role,
    ui.nick_name,
    ui.power,
    ui.currencyList,
    ui.exp_tips,
    ui.buffBtn,
    ui.left_btn,
    ui.right_btn,
    ui.taskBox,
    ui.common_chat_pannel,
    ui.be_stonger,
  ];
  return controls.filter(({ wasDrawn }) => wasDrawn).map(areaOf);
}
