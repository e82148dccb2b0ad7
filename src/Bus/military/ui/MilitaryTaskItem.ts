/*
 * Draws one military rank as a card with its banner, attributes and skill, and opens the skill's
 * description on a click. `updateRank` stores the rank and the flag for a future rank; the
 * attribute cells, the skill getter and the click handler read these later.
 */
import { ResConfig } from '#src/config/ResConfig';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import type { RecordOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { MilitaryItemUI } from '#src/ui/scenes/military/MilitaryItemUI';
import { SkillDescDialog } from '../SkillDescDialog';

const DEFAULT_ICON = 'uiRes/gene/icon_jyz_01.png';

type Gain = RecordOf<MilitaryItemUI['list_attr'], 'name' | 'value'>;

/** The card of a military rank. */
export class MilitaryTaskItem extends MilitaryItemUI {
  private rank!: number;
  /** Whether the card shows a rank that is not reached yet. */
  private isNext!: boolean;

  protected override createChildren(): void {
    super.createChildren();
    this.rank = 0;
    this.isNext = false;
    cellsOf(this.list_attr, {
      draw: ({ up }) => {
        up.visible = this.isNext;
      },
    });
    EngineUtil.bindClickEvent(this.img_icon, this.showSkill, this);
  }

  /**
   * Both fields are set before anything is drawn, because the `skill` getter looks up `this.rank`
   * and the attribute cells read `isNext`.
   */
  updateRank(rank: number, isNext = false): void {
    this.rank = rank;
    this.isNext = isNext;
    const row = m.st.getArmyRankItem(rank);
    if (!row) return;
    this.img_rank.skin = `uiRes/imgs/${row.icon}`;
    this.img_bg.skin = ResConfig.militBanner[rank] ?? '';
    this.img_titleBg.skin = ResConfig.militTitleBg[rank] ?? '';
    this.txt_name.text = row.name;
    const [skillId, level] = this.skill;
    const skill = m.st.getSkillItem(skillId);
    this.txt_lv.text = `Lv${level}`;
    this.txt_skill.text = skill?.name ?? '';
    this.img_icon.skin = skill?.icon || DEFAULT_ICON;
    this.list_attr.array = (row.attribute ?? []).map(([id, value]): Gain => {
      // An id that gives no attribute leaves the name empty and shows the raw value, so 5 becomes
      // ` + 5`.
      const attribute = FormatUtil.returnAttrValItem(id, value);
      return { name: attribute?.name ?? '', value: ` + ${attribute?.val ?? value}` };
    });
  }

  private get skill(): readonly [id: number, level: number] {
    // Accepts a single id or a pair: 12 gives id 12 at level 1, and [12, 3] gives level 3. A rank
    // without a skill gives id 0.
    const [id = 0, level = 1] = [m.st.getArmyRankItem(this.rank)?.skill_id ?? []].flat().map(Number);
    return [id, level];
  }

  private showSkill(): void {
    const [id, level] = this.skill;
    // Id 0 stands for no skill, so the click does nothing. The last argument tells whether the
    // player's rank has reached this card's.
    if (id) void SkillDescDialog.show(id, level, m.military.cache.rank >= this.rank);
  }
}
