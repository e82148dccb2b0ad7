import type { Image, Label, List } from '#engine';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';

/** The data of a skill's cell. */
export interface ShownSkill {
  readonly id: number;
  readonly level: number;
  readonly skin: string;
}

/** The nodes of a box that lists a fighter's skills. */
interface SkillNodes {
  readonly detail_box: { height: number };
  readonly detail_bg: Image;
  readonly skill_list: List;
  readonly no_skill: Label;
}

/** Height of the box without the skill rows. */
const HEAD = 200;
const COLUMNS = 4;

/** Descriptions name the level as `{lv}`, but those of outfits as `{star}`. */
export function openSkillsOnTap(list: CellList): void {
  cellsOf(list, {
    tap: ({ id, level }: ShownSkill) => void GameUtil.openSkillTip(id, true, { descParams: [level, level] }),
  });
}

/** Fills the list and resizes the box to fit. */
export function showSkills(
  { detail_box, detail_bg, skill_list, no_skill }: SkillNodes,
  skills: readonly ShownSkill[],
): void {
  const rows = Math.ceil(skills.length / COLUMNS);
  skill_list.repeatY = Math.max(1, rows);
  skill_list.array = [...skills];
  skill_list.visible = rows > 0;
  no_skill.visible = rows === 0;
  const content =
    rows > 0 ? rows * (skill_list.cellHeight + skill_list.spaceY) - skill_list.spaceY : no_skill.height + 10;
  if (rows > 0) skill_list.height = content;
  detail_box.height = detail_bg.height = HEAD + content;
}
