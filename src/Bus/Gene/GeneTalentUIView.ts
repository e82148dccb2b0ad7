/*
 * Shows a popup with the skills that the gene stages grant to the current hero's class, marking
 * those already active. On show it takes the class and the reached stage from the role and gene
 * models, which is why other pages set the current hero there before opening it. The stage is
 * stored before the list is touched, because each cell compares its own stage with it while being
 * drawn. The rows are rebuilt when the class changes and otherwise just redrawn.
 */
import { set } from '#engine';
import { ENOUGH, SHORT } from '#src/Bus/Common/costCells';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneTalentViewUI } from '#src/ui/scenes/Gene/GeneTalentViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { geneFiles } from './geneCells';
import { getGeneUnlockItem } from './geneKeys';

declare global {
  interface Views {
    GeneTalentUIView: GeneTalentUIView;
  }
}

type SkillCell = CellOf<GeneTalentViewUI['skill_list']>;

const NO_ICON = 'uiRes/headicon/head_icon.png';
const GAP = 12;
const description = { fontSize: 19, align: 'left', color: '#D6E6FD', leading: 4 } as const;

/** A skill that a stage grants. */
interface StageSkill {
  readonly skill_id: number;
  readonly skin: string;
  readonly name: string;
  readonly unlock_lv: string;
  readonly text: string;
  readonly item_talent_lv: number;
}

/** Lists the skills that the displayed hero learns at each gene stage. */
export class GeneTalentUIView extends UIPanel<GeneTalentViewUI> {
  static readonly _name = 'GeneTalentUIView';
  static readonly ress = [...GeneTalentViewUI.ress, ...geneFiles];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  /**
   * Class whose skills fill the list. It survives closing, so opening the popup again for the same
   * class reuses the rows.
   */
  private listedFor: number | undefined;
  /** The stage that the hero has reached. */
  private stage = 0;

  override afterInit(): void {
    this.ui = new GeneTalentViewUI();
    popUpOf(this.ui.popView, () => this.close());
    cellsOf(this.ui.skill_list, { draw: (cell, skill: StageSkill) => this.drawSkill(cell, skill) });
  }

  override afterShow(): void {
    const classId = m.role_m.getCurRoleId();
    // A hero without a gene record counts as stage 0. Listed stages start at 1, so its skills are
    // all drawn as inactive.
    this.stage = m.gene_m.getRoleGene(m.role_m.getCurHid())?.talent_lv ?? 0;
    if (classId === this.listedFor) {
      // The rows depend on the class alone, but the hero may have reached a new stage since, so
      // the active flags need a redraw.
      this.ui.skill_list.refresh();
    } else {
      this.listedFor = classId;
      this.ui.skill_list.array = skillsList(classId);
      this.ui.skill_list.scrollTo(0);
    }
    this.talentDetails(classId);
  }

  close(): void {
    m.uiMgr.hideUI(GeneTalentUIView);
  }

  private talentDetails(classId: number | undefined): void {
    const hero = classId && m.st.GetHeroData(classId);
    if (!hero || this.stage === 0) return;
    const { talent_skin, talent_name, talent_dec, attack_order } = this.ui;
    // `||` rather than `??`, so that an empty icon path also falls back to the default picture.
    talent_skin.skin = getGeneUnlockItem(classId, this.stage)?.icon || NO_ICON;
    talent_name.text = hero.attack_type ?? '';
    talent_dec.text = hero.style ?? '';
    attack_order.text = hero.role_feature ?? '';
  }

  private drawSkill({ skin, name, unlock_lv, active_flag: flag, dec }: SkillCell, skill: StageSkill): void {
    const { text, item_talent_lv } = skill;
    skin.skin = skill.skin;
    name.text = skill.name;
    unlock_lv.text = skill.unlock_lv;
    // At stage 3 the skills of stages 1 to 3 are active and those of stage 4 are not.
    const isActive = this.stage >= item_talent_lv;
    set(flag, { text: isActive ? '(已激活)' : '(未激活)', color: isActive ? ENOUGH : SHORT });
    // Placed after the name's text is set, because the width is read here. A name at x 10 that is
    // 80 wide puts the flag at 10 + 80 + 12 = 102.
    flag.x = name.x + name.width + GAP;
    set(dec.style, description);
    dec.innerHTML = RichTextUtil.convertAll(RichTextUtil.convertSkillDesByLv(text, 1, 1));
  }
}

/** Returns the skills of all stages, starting with the first. */
function skillsList(classId: number | undefined): StageSkill[] {
  const skills: StageSkill[] = [];
  // The first stage without a row ends the loop, so stages must be numbered from 1 without gaps.
  // Rows for 1, 2 and 4 would give the skills of 1 and 2.
  for (let stage = 1; ; stage++) {
    const row = getGeneUnlockItem(classId, stage);
    if (!row) return skills;
    for (const skill_id of row.skill ?? []) {
      const skill = m.st.getSkillItem(skill_id);
      // An id without a skill row is left out instead of becoming an empty cell.
      if (!skill) continue;
      const { icon = '', name = '', desc } = skill;
      const unlock_lv = `解锁阶数：${stage}阶`;
      skills.push({ skill_id, skin: icon, name, unlock_lv, text: desc || '暂无描述', item_talent_lv: stage });
    }
  }
}
