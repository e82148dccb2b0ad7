/*
 * Lets the player pick a hero and one of its starred genes, previews the next level or quick
 * upgrade, and requests it. Control runs from drawHero, which builds the cells and settles the
 * chosen slot, through drawChosen to drawStep, which shows attributes and costs. drawStep also
 * leaves upLimit behind for evolve, so it must run before a press is handled. After a successful
 * reply evolve starts again at drawHero, because the cells still hold the old gene.
 */
import { NodeEvent } from '#engine';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { drawCost } from '#src/Bus/Common/costCells';
import { Hold } from '#src/Bus/Common/Hold';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Id, Pt_GeneMsg } from '#src/proto';
import { cellsOf, showRecords } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { Choice } from '#src/ui/choice';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneStrongViewUI } from '#src/ui/scenes/Gene/GeneStrongViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { filledSlots } from './GeneStore';
import { type GeneLook, geneFiles, lookOf, openGene, showGene } from './geneCells';
import { GenePage } from './genePages';
import { showHeroes } from './heroStrip';
import { previewStrong, priceCell, skillLine, UpLimit } from './strongPreview';

declare global {
  interface Views {
    GeneStrongUIView: GeneStrongUIView;
  }
}

type GeneCell = CellOf<GeneStrongViewUI['list_gene']>;

const FAST_MS = 200;
/** Levels per quick upgrade. */
const QUICK = 10;

/**
 * A snapshot for one slot. GeneStrengProto puts a new gene object into the slot, so the cells must
 * be rebuilt after each upgrade.
 */
interface Cell extends GeneLook {
  readonly gene: Pt_GeneMsg;
  readonly pos: number;
  readonly hasRedDot: boolean;
}

type Cost = ReturnType<typeof priceCell>;

/** An attribute now, and by how much the next level raises it. */
interface GeneStrongUIAttrClass {
  readonly nameStr: string;
  readonly valueStr: string;
  readonly upStr: string;
}

const gradeText = (level: number): string => text(LanguageId.COM_GRADE, level);
const lackOfLevel = (level: string | number): string => text(LanguageId.COM_LACKLEVEL, level);
/**
 * Counts a gene as top one rank early: if maxGeneLv is 101, rank 100 is already top.
 */
const isTop = ({ strg_rank }: Pt_GeneMsg): boolean => strg_rank + 1 >= m.gene_m.maxGeneLv;

/** Levels up a hero's absorbed genes that have stars. */
export class GeneStrongUIView extends UIPanel<GeneStrongViewUI> {
  static readonly _name = GenePage.strong;
  static readonly ress = [...GeneStrongViewUI.ress, ...geneFiles];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * 0 means that no hero is drawn yet; setFast relies on this to skip the preview.
   */
  private roleUid: Id = 0;
  /** The chosen gene, by its slot. */
  private readonly slot = new Choice<number>();
  private fastStrong = false;
  /**
   * The obstacle found by the last drawStep; evolve reads it instead of computing the preview
   * again.
   */
  private upLimit: UpLimit = UpLimit.none;
  declare private evolveButton: Hold;

  override afterInit(): void {
    this.ui = new GeneStrongViewUI();
    const { list_gene, list_cost, gene_item, btn_strong, btn_rule, txt_skill } = this.ui;
    RichTextUtil.setStyle(txt_skill, { width: 600, height: 74, align: 'left', leading: 4, fontSize: 24 });
    cellsOf(list_gene, {
      draw: (cell, gene: Cell) => this.drawGene(cell, gene),
      tap: ({ pos }) => {
        this.slot.choose(pos);
        this.drawChosen();
      },
    });
    cellsOf(list_cost, {
      draw: drawCost,
      // Costs that are not items, as marked by priceCell, have no details to open.
      tap: ({ id, isItem }: Cost) => isItem && void GameUtil.openItemsTip(id),
    });
    gene_item.on(NodeEvent.CLICK, this, () => this.cell && void openGene(this.cell.gene));
    EngineUtil.bindClickEvent(btn_rule, () => showRules(LanguageId.GENE_RULE, LanguageId.GENE_RULE_DES_3));
    // A function, so that it yields the hero and slot of the moment it is called, not those at
    // setup.
    const choice = () => [this.roleUid, this.slot.key];
    this.evolveButton = Hold.of(btn_strong, () => this.evolve(), choice, FAST_MS);
    if (this.fastMark) this.fastMark.checkCb = (isOn) => this.setFast(isOn);
  }

  override afterShow(): void {
    // Must be cleared before setFast below, which would otherwise draw a step for the hero of the
    // last visit. The first drawing comes from showHeroes through drawHero.
    this.roleUid = 0;
    this.slot.reset();
    this.fastMark?.setCheckShow(false);
    this.setFast(false);
    this.whileShown(m.bag_m.item_num_change, this.onBagChange);
    void showHeroes(this.ui.hero_box, (hid) => this.drawHero(hid), m.gene_m.redot_gene_strong);
  }

  override afterHide(): void {
    this.evolveButton.release();
    this.roleUid = 0;
    this.ui.list_gene.scrollTo(0);
  }

  private get fastMark(): CheckBoxComp | undefined {
    return this.ui.check_fast.getComponent(CheckBoxComp);
  }

  /**
   * Returns the very object in the list, which lets drawGene compare by identity and drawChosen
   * use indexOf. Undefined if the chosen slot is not among the cells.
   */
  private get cell(): Cell | undefined {
    return (this.ui.list_gene.array as readonly Cell[]).find(({ pos }) => pos === this.slot.key);
  }

  // ── Heroes and their genes ──

  private drawHero(hid: Id): void {
    this.roleUid = hid;
    // Genes without stars cannot be levelled here, so a hero with only such genes gets the empty
    // notice.
    const slots = filledSlots(m.gene_m.getRoleGene(hid)).filter(({ gene_item }) => gene_item.star_rank > 0);
    const cells = slots.map(({ gene_item: gene, pos_id: pos }): Cell => {
      return { ...lookOf(gene), gene, pos, hasRedDot: m.gene_m.redot_slot_strong(hid, gene.strg_rank) };
    });
    const { all_ui, none_tips, list_gene } = this.ui;
    all_ui.visible = cells.length > 0;
    none_tips.visible = cells.length === 0;
    showRecords(list_gene, ['frame', 'skin', 'stars'], cells);
    // Proposes the first gene with a red dot, else the first gene; undefined if the hero has none.
    const proposal = cells.find(({ hasRedDot }) => hasRedDot) ?? cells[0];
    // Settles the slot key against the slots now listed, before drawChosen looks the cell up by
    // it.
    this.slot.keep(
      cells.map(({ pos }) => pos),
      proposal?.pos,
      hid,
    );
    this.drawChosen();
  }

  private drawGene(cell: GeneCell, gene: Cell): void {
    showGene(cell, gene);
    cell.dot.visible = gene.hasRedDot;
    cell.light.visible = gene === this.cell;
  }

  private drawChosen(): void {
    const { list_gene, gene_item } = this.ui;
    // Comes before the early return, so the highlight follows the new key even when no cell
    // matches.
    list_gene.refresh();
    const { cell } = this;
    if (!cell) return;
    const { cellWidth, width, scrollBar } = list_gene;
    const index = list_gene.array.indexOf(cell);
    if (scrollBar) scrollBar.value = cellWidth * (index + 1) - (width - cellWidth) / 2;
    showGene(childrenOf(gene_item), cell);
    childrenOf(gene_item).dot.visible = cell.hasRedDot;
    this.drawStep();
  }

  /**
   * With rank 12 and 10 levels, the second name shows grade 22. At the top only the third box is
   * visible.
   */
  private drawNames(gene: Pt_GeneMsg, levels: number): void {
    const { box_name1, box_name2, box_name3, img_next, txt_name1, txt_name2, txt_name3 } = this.ui;
    const name = m.st.GetGeneItemData(gene.base_id)?.name ?? '';
    const hasNext = !isTop(gene);
    for (const node of [box_name1, box_name2, img_next]) node.visible = hasNext;
    box_name3.visible = !hasNext;
    txt_name1.text = `${gradeText(gene.strg_rank)} ${name}`;
    txt_name3.text = txt_name1.text;
    txt_name2.text = `${gradeText(gene.strg_rank + levels)} ${name}`;
  }

  // ── The next step ──

  /** Shows what a press costs and brings: ten levels at once, if the player wants and can pay for them. */
  private drawStep(): void {
    const { cell } = this;
    if (!cell) return;
    const { gene } = cell;
    const heroLevel = m.role_m.getRoleById(this.roleUid)?.grade ?? 0;
    const next = m.st.getGeneLvItem(gene.strg_rank + 1);
    const preview = previewStrong(gene.strg_rank, this.fastStrong ? QUICK : 1, heroLevel);
    const { counted, upLimit } = preview;
    this.upLimit = upLimit;
    // If no level can be counted, the preview still shows what a single level would bring.
    const levels = counted || 1;
    this.drawNames(gene, levels);
    showRecords(this.ui.list_att, ['nameStr', 'valueStr', 'upStr'], attributeRows(gene, levels));
    const { txt_skill, strong_dot, txt_limit, btn_strong, list_cost, txt_max } = this.ui;
    // Passes 0 levels when there is no next level, as there is nothing to compare with.
    txt_skill.innerHTML = skillLine(gene, next ? levels : 0);
    // The dot needs a next level, no upLimit and enough gold. Only upLimit is checked again in
    // evolve; a lack of gold does not stop the request there.
    strong_dot.visible = Boolean(next) && !upLimit && !preview.goldLimit;
    txt_limit.visible = upLimit === UpLimit.heroLevel;
    if (next) txt_limit.text = lackOfLevel(gradeText(next.hero_lv));
    // Names the number of levels only above one: a count of 7 adds grade 7 to the label, a count
    // of 0 or 1 gives the plain text.
    btn_strong.label = counted > 1 ? `进化${gradeText(counted)}` : '进化';
    btn_strong.visible = Boolean(next);
    txt_max.visible = !next;
    const costs = preview.costs.map(priceCell);
    EngineUtil.resetListWidth(costs.length, list_cost);
    list_cost.array = costs;
  }

  /**
   * Also called while no hero is drawn, when only the flag is stored.
   */
  private setFast(isOn: boolean): void {
    this.fastStrong = isOn;
    if (this.roleUid) this.drawStep();
  }

  /**
   * Redraws only if a cost on display has changed. The dots in the gene list stay as they are
   * until drawHero runs.
   */
  private readonly onBagChange = ([itemIds]: readonly [readonly number[]]): void => {
    const costs = this.ui.list_cost.array as readonly Cost[];
    if (costs.some(({ id }) => itemIds.includes(id))) this.drawStep();
  };

  // ── Evolving ──

  private async evolve(): Promise<void> {
    // Captured before the request, so that the reply can be matched with the hero it was sent for.
    const { cell, roleUid } = this;
    if (!cell) return;
    const { gene, pos } = cell;
    if (this.upLimit === UpLimit.items) {
      D2TweenEffectUtil.showTipsDownToUp(m.st.getLanguage(LanguageId.COM_LACKMATERIAL), 26);
      // Opens the details of the first item that falls short, in the order of the cost list.
      const short = (this.ui.list_cost.array as readonly Cost[]).find(({ isItem, isEnough }) => isItem && !isEnough);
      if (short) void GameUtil.openItemsTip(short.id);
      return;
    }
    const next = m.st.getGeneLvItem(gene.strg_rank + 1);
    if (!next) return;
    if (this.upLimit === UpLimit.heroLevel) {
      D2TweenEffectUtil.showTipsDownToUp(lackOfLevel(next.hero_lv), 26);
      return;
    }
    // The quick flag follows the check box alone, even if the preview counted fewer than ten
    // levels.
    const isRaised = await m.gene_m.GeneStrengProto(roleUid, gene.id, pos, this.fastStrong ? 2 : 1);
    // Another hero may have been chosen meanwhile.
    if (!isRaised || !this.isShow() || roleUid !== this.roleUid) return;
    // Redrawing first refreshes the gene and upLimit, so a further evolve started by again() works
    // with the new level.
    this.drawHero(roleUid);
    this.evolveButton.again();
  }
}

/**
 * Pairs the attributes of both levels by position, so both config rows must list them in the same
 * order. A value of 50 that becomes 65 gives an upStr of "15)"; an attribute missing at the target
 * level gives "0)".
 */
function attributeRows(gene: Pt_GeneMsg, levels: number): GeneStrongUIAttrClass[] {
  const now = m.st.getGeneLvItem(gene.strg_rank)?.attribute ?? [];
  const next = m.st.getGeneLvItem(gene.strg_rank + levels)?.attribute;
  // Without a config row for the target level there are no rows, except at the top, where the
  // current values are shown with "Max)".
  if (!isTop(gene) && !next) return [];
  return now.map(([id, value], place) => {
    const row = m.st.getAttrDataById(id);
    return {
      nameStr: row?.display_name ?? '',
      valueStr: `+${FormatUtil.returnValOfType(value, row?.display_rule) ?? value}`,
      upStr: isTop(gene) ? 'Max)' : `${(next?.[place]?.[1] ?? value) - value})`,
    };
  });
}
