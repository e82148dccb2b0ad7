/*
 * Shows the monsters that guard the current barrier layer, with the name, level and skills of the
 * selected one. Opening the view and tapping a monster both go through select, which reads the
 * layer from the barrier cache and rebuilds both lists. The selection is kept nowhere but in the
 * monster cells themselves.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { text } from '#src/Bus/Common/text';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf, RecordOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BarrierBossUI } from '#src/ui/scenes/barrier/BarrierBossUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { BarrierText, layerRow } from './barrierTypes';

type MonsterBox = CellOf<BarrierBossUI['list_monster']>;

/**
 * Passed to resetListWidth as the limit when the monster list is fitted to its number of entries.
 */
const MOST_SHOWN = 5;

interface MonsterCell extends RecordOf<BarrierBossUI['list_monster'], 'head'> {
  readonly id: number;
  readonly isSelected: boolean;
}

interface SkillCell extends RecordOf<BarrierBossUI['list_skill'], 'icon' | 'name'> {
  readonly id: number;
}

/** The guards of the current layer and their skills. */
export class BarrierBossView extends UIPanel<BarrierBossUI> {
  static readonly _name = 'BarrierBossView';
  static readonly ress = BarrierBossUI.ress;
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new BarrierBossUI();
    const { popView, list_monster, list_skill } = this.ui;
    popUpOf(popView, () => this.onHide());
    cellsOf(list_monster, { draw: drawMonster, tap: (_, index) => this.select(index) });
    cellsOf(list_skill, {
      tap: ({ id }: SkillCell) => void GameUtil.openSkillTip(id, true, { descParams: [1, 1] }),
    });
  }

  override afterShow(): void {
    this.select(0);
  }

  private select(index: number): void {
    const { list_monster, list_skill, txt_name, txt_level, txt_hint, txt_noSkill } = this.ui;
    // Each entry is itself a list whose first value is the monster's id. [[101, 2], [102]] gives
    // 101 and 102, and an entry without a first value is dropped.
    const ids = (layerRow(m.barrier.cache.copyId)?.monster_id ?? []).flatMap(([id]) => id ?? []);
    list_monster.array = ids.map(
      (id, place): MonsterCell => ({
        id,
        head: m.st.getMonsterHeadIcon(id),
        isSelected: place === index,
      }),
    );
    EngineUtil.resetListWidth(ids.length, list_monster, MOST_SHOWN);
    // Undefined when the layer has no monsters; the name and level are then blank.
    const monster = m.st.getMonster(ids[index]);
    txt_name.text = monster?.monstername ?? '';
    txt_level.text = monster ? text(BarrierText.monsterLevel, monster.lv ?? 1) : '';
    const skills = skillsOf(monster?.profession);
    list_skill.array = skills;
    txt_hint.visible = skills.length > 0;
    // Shown only for a known monster without skills, so an empty layer does not claim that its
    // monster has none.
    txt_noSkill.visible = monster !== undefined && skills.length === 0;
  }
}

/**
 * Initial skills come before passive ones. An unknown class gives an empty list.
 */
function skillsOf(classId: number | undefined): SkillCell[] {
  const { skill_initi = [], skill_passive = [] } = m.st.GetHeroData(classId) ?? {};
  return [...skill_initi, ...skill_passive].flatMap((id) => {
    const skill = m.st.getSkillItem(id);
    // Skills without a row, or with a type of 0 or less, are left out.
    return skill && skill.skill_type > 0 ? { id, icon: m.st.getSkillSkin(id) ?? '', name: skill.name } : [];
  });
}

const drawMonster = (cell: MonsterBox, { isSelected }: MonsterCell): void => {
  // Set both ways, so that a cell loses its mark when the selection moves on.
  cell.select.visible = isSelected;
};
