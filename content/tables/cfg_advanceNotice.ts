import { sortBy, uniqBy } from 'es-toolkit';
import { openings } from '#content/features/tasks/mainTasks';
import { stageId } from '#content/maps/mainLine';
import functions from './cfg_functionopen';
import buttons from './cfg_mainuibutton';
import heroUnlocks from './cfg_roleunlock';

const kind = { button: 1, named: 2 };
/** A function with a button of the same name is shown as that button. */
const buttonOf = (name: string) => buttons.find((button) => button.name === name)?.id;

const heroes = heroUnlocks.map(({ id, lvl_num }) => ({
  stages: lvl_num,
  name: `第${id}名英雄`,
  icon: 'uiRes/main-view/icon_sys_juese.png',
}));
const announced = functions.flatMap(({ id, name, open_icon }) => {
  const stages = openings.get(id)?.stages;
  return stages && open_icon ? { stages, name, icon: open_icon } : [];
});

/** A stage's result announces the next unlock. Each stage has at most one, and heroes take priority over functions. */
const notices = sortBy(
  uniqBy([...heroes, ...announced], ({ stages }) => stages),
  ['stages'],
);

export default notices.map(({ stages, name, icon }, index) => ({
  id: index + 1,
  // The player's current stage at that point.
  instanceplot: stageId(0, stages),
  ...(buttonOf(name) ? { type: kind.button, button_id: buttonOf(name) } : { type: kind.named }),
  unlock_detail: name,
  icon,
})) satisfies Tables['cfg_advanceNotice'][];
