/*
 * Draws one skill text as a pooled cell, white once its level is reached and gray with a red level
 * note below it before that. The cell takes the height of the laid-out text, which the position
 * cell adds up after `update`.
 */
import { Pool, set } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import { GameUtil } from '#src/framework/game/GameUtil';
import { TacticsSkillCellUI } from '#src/ui/scenes/tactics/TacticsSkillCellUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { ColorConst } from '#src/ui/text/textColors';
import type { TacTicsInfo } from '../TacTicsInfo';

const POOL = 'TacticsSkillCell';
const WIDTH = 440;

/** A skill that a position grants, now or at a later level. */
export class TacticsSkillCell extends TacticsSkillCellUI {
  static create(): TacticsSkillCell {
    return Pool.get(POOL, () => new TacticsSkillCell());
  }

  dispose(): void {
    this.removeSelf();
    this.pos(0, 0);
    Pool.recover(POOL, this);
  }

  update(row: Tables['cfg_tactics'], position: number, info: TacTicsInfo): void {
    // A locked tactic counts as not reached even for a level 1 row, since `tacticsCfg` then still
    // returns the first row.
    const isReached = info.info_tac !== undefined && info.tacticsCfg.lv >= row.lv;
    this.img_head.visible = !isReached;
    this.img_headGray.visible = isReached;
    const skill = m.st.getSkillItem(m.tacTics.cache.getPosSkillId(row, position));
    const text = RichTextUtil.convertSkillDesByLv(skill?.desc, row.skill_add_lv);
    const { txt_html } = this;
    GameUtil.setDefultStyle(txt_html);
    set(txt_html.style, {
      width: WIDTH,
      wordWrap: true,
      leading: 6,
      fontSize: 22,
      color: isReached ? ColorConst.COLOR_WHITE : ColorConst.COLOR_GRAY,
    });
    txt_html.innerHTML = RichTextUtil.convertAll(text) + (isReached ? '' : `<br>${lockText(row)}`);
    // Measured after the style and the text are set, as both decide the height.
    this.height = txt_html.height = txt_html.contextHeight;
  }
}

/**
 * Puts the level between two translated texts, in red at size 20.
 */
function lockText({ lv }: Tables['cfg_tactics']): string {
  const { TACTICS_SKILL_CHANGE_LV1, TACTICS_SKILL_CHANGE_LV2 } = LanguageId;
  const [before, after] = [TACTICS_SKILL_CHANGE_LV1, TACTICS_SKILL_CHANGE_LV2].map((id) => m.st.getLanguage(id));
  return RichTextUtil.HtmlDivFont(`${before}${lv}${after}`, ColorConst.COLOR_RED, false, 20);
}
