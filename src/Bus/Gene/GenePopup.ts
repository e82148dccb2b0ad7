/*
 * Announces a new gene with its look, skill and attributes. onUpdateUI fills the panel and chooses
 * the glow that fits the quality of the gene's level. afterShow unfolds the window and hands glow
 * to the tween, which then draws the effects around the gene. The chosen effect id is shared
 * through effectId, so that afterHide can remove what glow has shown.
 */
import { Ease, set } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import type { Pt_GeneMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { GenePopupUI } from '#src/ui/scenes/Gene/GenePopupUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { UIPanel } from '#src/ui/view/UIPanel';
import { geneFiles, lookOf, showGene } from './geneCells';
import { geneAttribute, glowPlace } from './geneLook';

declare global {
  interface Views {
    GenePopup: GenePopup;
  }
}

/** Row of `cfg_uiview`. A gift can hold a gene before this function has opened. */
const GENE_VIEW: ViewId = 390301;
const SPRING_MS = 300;
const GLOW_SCALE = 1.3;
/** The quality glow effect ids start right after this one. */
const BEFORE_GLOWS = UEConst.GENE_RARE_1 - 1;

/** Shows a newly gained gene. */
export class GenePopup extends UIPanel<GenePopupUI> {
  static readonly _name = 'GenePopup';
  static readonly ress = [...GenePopupUI.ress, ...geneFiles];
  override layerType = LayerType.PopUpUILayer;

  /** The glow of the gene's quality. */
  private effectId = UEConst.GENE_RARE_1;

  override afterInit(): void {
    this.ui = new GenePopupUI();
    RichTextUtil.setStyle(this.ui.des, { width: 450, height: 60, fontSize: 24, color: '#FFFFFF', leading: 12 });
    EngineUtil.bindClickEvent(this.ui.btn_sure, () => {
      this.onHide();
      // The popup closes in either case, but the gene screen follows just when its function is
      // open to the player.
      if (m.YMain.get_is_open(GENE_VIEW)) m.gene_m.show_main();
    });
  }

  override afterShow(): void {
    const { content_box } = this.ui;
    TweenUtil.clearTween(content_box);
    // The window starts flat and transparent at each showing, since the previous one left it at
    // full size.
    set(content_box, { scaleY: 0, alpha: 0 });
    void TweenUtil.to(content_box, { scaleY: 1, alpha: 1 }, SPRING_MS, this, Ease.backOut, this.glow);
  }

  override onUpdateUI(gene: Pt_GeneMsg): void {
    const { gene_item, title, des, skill_type, list_att } = this.ui;
    showGene(childrenOf(gene_item), lookOf(gene));
    title.text = m.st.GetGeneItemData(gene.base_id)?.name ?? '';
    // The empty list covers a gene without a skill entry. skillId is then undefined, and the
    // description and type fall back to no skill.
    const [skillId] = m.st.GetGeneSkill(gene.base_id, gene.star_rank) ?? [];
    const skill = skillId ? m.st.getSkillItem(skillId) : undefined;
    des.innerHTML = RichTextUtil.convertAll(RichTextUtil.convertSkillDesByLv(skill?.desc, 1, 1));
    const kinds = m.st.getLanguage(LanguageId.GENE_SKILL_TYPE).split(',');
    // The names start with the one for type -1, so type 0 takes the second entry.
    skill_type.text = (skill && kinds[skill.skill_type + 1]) ?? '';
    // A level of 0 is shown as level 1, for the attributes as well as the glow.
    const level = gene.strg_rank || 1;
    list_att.array = geneAttribute(level);
    // Quality 1 gives GENE_RARE_1 itself and quality 3 the id two above it. A level without a row
    // counts as quality 1.
    this.effectId = BEFORE_GLOWS + (m.st.getGeneLvItem(level)?.quality ?? 1);
  }

  override afterHide(): void {
    TweenUtil.clearTween(this.ui.content_box);
    m.ueMgr.hide(this.effectId, this.ui.gene_item);
  }

  /**
   * In a box of 100 by 100 the middle is (50, 60). The lightning is placed there directly, while
   * the glow is enlarged and so gets its place from glowPlace with the same factor. Showing the
   * glow may return nothing, in which case the scaling is skipped.
   */
  private glow(): void {
    const { gene_item } = this.ui;
    // The gene sits slightly below the centre of its box.
    const middle = { x: gene_item.width / 2, y: gene_item.height / 2 + 10 };
    m.ueMgr.show(this.effectId, gene_item, glowPlace(middle, GLOW_SCALE))?.scale(GLOW_SCALE);
    m.ueMgr.show(UEConst.UE_LIGHTNING, gene_item, middle);
  }
}
