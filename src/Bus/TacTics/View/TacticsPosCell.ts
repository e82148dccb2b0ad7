/*
 * Draws one position of a tactic as a pooled cell: its hero, its name and up to two skills.
 * `update` builds the skill cells, sizes the cell to fit them and rebinds the tap, so the caller
 * can read the height right afterwards. `dispose` hands the skill cells and then the cell itself
 * back to their pools.
 */
import { NodeEvent, Pool } from '#engine';
import { TacticsPosCellUI } from '#src/ui/scenes/tactics/TacticsPosCellUI';
import type { TacTicsInfo } from '../TacTicsInfo';
import { TacticsSkillCell } from './TacticsSkillCell';

const POOL = 'TacticsPosCell';
const MARGIN = 20;

/** A position with its hero and the skills that it grants now and next. */
export class TacticsPosCell extends TacticsPosCellUI {
  private position = 0;
  private skills: TacticsSkillCell[] | undefined;

  static create(): TacticsPosCell {
    return Pool.get(POOL, () => new TacticsPosCell());
  }

  dispose(): void {
    // A reused cell must start without its old skills, listener, parent and offset.
    this.dropSkills();
    this.box_head.offAllCaller(this);
    this.removeSelf();
    this.pos(0, 0);
    Pool.recover(POOL, this);
  }

  update(position: number, info: TacTicsInfo, choose: (position: number) => void): void {
    this.position = position;
    this.showSkills(info);
    this.showHero(info);
    this.txt_name.text = m.tacTics.cache.getPosName(position);
    this.selected(0);
    // Removes the earlier listener first; a second `update` would otherwise leave two, and a tap
    // would also run the old callback.
    this.box_head.offAllCaller(this).on(NodeEvent.CLICK, this, () => choose(position));
  }

  /** Highlights the cell if it shows this position. */
  selected(position: number): void {
    this.img_selectFrame.visible = position === this.position;
  }

  private showHero(info: TacTicsInfo): void {
    const hero = m.role_m.getRoleById(info.posInfo(this.position)?.hero_id);
    this.txt_roleName.text = hero?.h_name ?? '';
    this.img_skillIcon.visible = hero !== undefined;
    this.img_add.visible = !hero;
    if (hero) this.img_skillIcon.skin = m.st.GetHeroHeadRes(hero.role_id) ?? '';
  }

  private showSkills(info: TacTicsInfo): void {
    this.dropSkills();
    const { box_skill, img_line } = this;
    this.skills = skillRows(info, this.position).map((row) => {
      const cell = TacticsSkillCell.create();
      cell.update(row, this.position, info);
      return box_skill.addChild(cell);
    });
    // Two skills have one gap. The maximum keeps an empty list at 0 instead of a negative height.
    const gaps = box_skill.space * Math.max(0, this.skills.length - 1);
    box_skill.height = this.skills.reduce((sum, { height }) => sum + height, gaps);
    const head = this.box_head.y + this.box_head.height;
    // The taller side decides: a head ending at 120 and skills ending at 150 give a height of 170.
    this.height = Math.max(head, box_skill.y + box_skill.height) + MARGIN;
    img_line.y = this.height;
  }

  private dropSkills(): void {
    for (const skill of this.skills ?? []) skill.dispose();
    this.skills = [];
  }
}

/** Returns the rows of the position's current and next skill, or only the first row while that is not reached. */
function skillRows(info: TacTicsInfo, position: number): Tables['cfg_tactics'][] {
  const { cache } = m.tacTics;
  const first = cache.getPosSkillTactics(info.tacticsId, position);
  if (!first) return [];
  // At level 2 a first row of level 3 is not reached, so no following row is looked up.
  const isReached = info.info_tac !== undefined && info.tacticsCfg.lv >= first.lv;
  const next = isReached ? cache.getPosSkillTacticsNext(first, position) : undefined;
  return next ? [first, next] : [first];
}
