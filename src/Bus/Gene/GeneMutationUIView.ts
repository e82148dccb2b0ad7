/*
 * Shows how far a hero's mutation has come: the rate, the present level and the next one, each
 * with its requirement, bonuses and form. onUpdateUI receives the data, fills the texts, fits the
 * boxes to them and then plays the opening spring. The data is kept so that the preview button can
 * use it later. Closing goes through m.gene_m, which owns the state of the announcement.
 */
import { Ease } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneDetail_MutationUI } from '#src/ui/scenes/Gene/GeneDetail_MutationUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { UIPanel } from '#src/ui/view/UIPanel';
import { geneFiles } from './geneCells';
import { getGeneUnlockID } from './geneKeys';
import type { MutationData } from './Mutation';

declare global {
  interface Views {
    GeneMutationUIView: GeneMutationUIView;
  }
}

const SPRING_MS = 300;
/** Margin below the last line. */
const MARGIN = 48;
const [REACHED, MISSING, NAME] = ['#61E543', '#E63232', '#7897C2'];

type Level = Tables['cfg_genestarlvl'];

/**
 * Gives undefined for an id without a row, which is how the code below recognises that there is no
 * present or no next level.
 */
const levelRow = (id: number): Level | undefined => m.st.table.cfg_genestarlvl.row(id);
const colored = (text: string, color: string): string => `[color='${color}']${text}[-]`;

/** Describes the requirement and bonus of a level. */
function levelText({ need, attribute = [], show }: Level, { mutationValue, hero_id }: MutationData): string {
  // The border counts as reached: a rate of 20 meets a need of 20.
  const isReached = mutationValue >= need;
  const state = m.st.getLanguage(isReached ? LanguageId.ASSASSIN_HAS_ACTIVE : LanguageId.ASSASSIN_NOT_ACTIVE);
  // Returning an empty list for an unknown attribute removes its line, where a plain map would
  // leave a gap.
  const attributes = attribute.flatMap(([id, value]) => {
    const row = m.st.getAttrDataById(id);
    return row
      ? `${colored(`${row.display_name}：`, NAME)} ${FormatUtil.returnValOfType(value, row.display_rule)}`
      : [];
  });
  const look = m.st.table.cfg_geneinjection.row(getGeneUnlockID(hero_id, show))?.name ?? '';
  const lines = [
    colored(`变异率达到\u00a0${need}% （${state}）`, isReached ? REACHED : MISSING),
    ...attributes,
    colored('变异形态：', NAME) + colored(look, REACHED),
  ];
  // The colour marks are still plain text in the lines, so they are converted once after joining.
  return RichTextUtil.convertColor(lines.join('<br/>'));
}

/** Shows a hero's mutation level and the next one. */
export class GeneMutationUIView extends UIPanel<GeneDetail_MutationUI> {
  static readonly _name = 'GeneMutationUIView';
  static readonly ress = [...GeneDetail_MutationUI.ress, ...geneFiles];
  override layerType = LayerType.PopUpUILayer;

  /**
   * Undefined until the first update, in which case the preview does nothing.
   */
  private outData: MutationData | undefined;

  override afterInit(): void {
    this.ui = new GeneDetail_MutationUI();
    const { btn_close, btn_preview, txt_cur, txt_next, txt_note } = this.ui;
    for (const html of [txt_cur, txt_next]) {
      RichTextUtil.setStyle(html, { width: 500, height: 160, fontSize: 24, color: '#C5DDFF', leading: 20 });
    }
    txt_note.text = m.st.getLanguage(LanguageId.GENE_MUTATION_RULE);
    EngineUtil.bindClickEvent(btn_close, () => m.gene_m.hideGeneMutation());
    EngineUtil.bindClickEvent(btn_preview, this.preview, this);
  }

  override onClickMask(): void {
    m.gene_m.hideGeneMutation();
  }

  override onUpdateUI(data: MutationData): void {
    this.outData = data;
    const { txt_rate, img_new, box_next, txt_cur, txt_next, content_box } = this.ui;
    const current = levelRow(data.mutationId);
    const next = levelRow(data.mutationId + 1);
    txt_rate.text = `变异率：${data.mutationValue}%`;
    img_new.visible = data.autoPopup;
    if (data.autoPopup) m.ueMgr.show(UEConst.UE_NEW, img_new);
    // A hero below the first level has no present row, so the upper box shows the next level
    // instead. The lower box is then hidden, as it is at the last level.
    const first = current ?? next;
    txt_cur.innerHTML = first ? levelText(first, data) : '';
    box_next.visible = Boolean(current && next);
    if (next) txt_next.innerHTML = levelText(next, data);
    // Has to follow the texts, because their measured heights decide the box sizes.
    this.fit();
    // An update can arrive while the spring still runs. The old tween is stopped first so that it
    // does not work against the new start from scale 0.
    TweenUtil.clearTween(content_box);
    content_box.scale(0);
    void TweenUtil.to(content_box, { scaleX: 1, scaleY: 1 }, SPRING_MS, null, Ease.backOut);
  }

  override afterHide(): void {
    m.ueMgr.hide(UEConst.UE_NEW, this.ui.img_new);
  }

  /** Sizes the panels to their texts, and the window to the panels. */
  private fit(): void {
    const { box_cur, txt_cur, box_next, txt_next, box_levels, content_box } = this.ui;
    // The text's own offset serves as margin above and below: at y 20 with a text 100 high, the
    // box becomes 140.
    box_cur.height = txt_cur.contextHeight + 2 * txt_cur.y;
    box_next.height = txt_next.contextHeight + 2 * txt_next.y;
    // With the level boxes at y 80 and 300 high, the window becomes 80 + 300 + 48 = 428.
    content_box.height = box_levels.y + box_levels.height + MARGIN;
  }

  /** Previews the hero at the next level, or at the current one if it is the last. */
  private preview(): void {
    if (!this.outData) return;
    const { mutationId, hero_id } = this.outData;
    // At level 2 this takes row 3, or row 2 if there is no third.
    const level = levelRow(mutationId + 1) ?? levelRow(mutationId);
    if (level) void m.gene_m.showHerosPopup(hero_id, level.show, true);
  }
}
