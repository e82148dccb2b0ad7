/*
 * Shows a hero's absorbed genes and raises the chosen one by a star in exchange for materials.
 * `drawHero` builds the entries and settles the chosen slot, `drawChosen` compares the present
 * star with the next, and `drawMaterials` works out what is needed and whether it is there. The
 * picked genes of other kinds arrive through `onUpdateUI` and are kept in `mergeGeneid` until the
 * hero or slot changes. The lists also serve as state: `chosen` and `isReady` read their arrays,
 * so these must be filled first.
 */
import type { Image, Label } from '#engine';
import { ENOUGH } from '#src/Bus/Common/costCells';
import { geneFrame } from '#src/Bus/Common/geneLook';
import { showRules } from '#src/Bus/Common/showRules';
import { LanguageId } from '#src/config/LanguageId';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Id, Pt_GeneMsg } from '#src/proto';
import { cellsOf, showRecords } from '#src/ui/cells';
import { type CellOf, childrenOf, type NodeWith } from '#src/ui/children';
import { Choice } from '#src/ui/choice';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneFuseViewUI } from '#src/ui/scenes/Gene/GeneFuseViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { drawMaterial, type Material, materialsOf, OTHER_KIND } from './fuseMaterials';
import { filledSlots } from './GeneStore';
import { type GenePicture, geneFiles, lookOf, showGene } from './geneCells';
import { GenePage } from './genePages';
import { showHeroes } from './heroStrip';

declare global {
  interface Views {
    GeneFuseUIView: GeneFuseUIView;
  }
}

type GeneCell = CellOf<GeneFuseViewUI['list_gene']>;
type AttCurCell = CellOf<GeneFuseViewUI['list_att_cur']>;

const ARROW = '<img src="uiRes/headicon/ty_arrow_up.png" width="22" height="22"/>';
/** X positions of the gene and skill: alone at the highest star, otherwise beside their next versions. */
const places = { alone: { gene: 315.5, skill: 340 }, paired: { gene: 135.5, skill: 170 } };

/** A gene that the hero has absorbed, with its slot. */
interface GeneEntry {
  readonly gene: Pt_GeneMsg;
  readonly pos: number;
  readonly canFuse: boolean;
}

/**
 * `tail` is markup for a rich text node, while the other two are plain texts.
 */
interface AttributeRow {
  readonly name: string;
  readonly value: string;
  readonly tail: string;
}

/** Raises the stars of a gene that a hero has absorbed. */
export class GeneFuseUIView extends UIPanel<GeneFuseViewUI> {
  static readonly _name = GenePage.merge;
  static readonly ress = [...GeneFuseViewUI.ress, ...geneFiles];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private roleUid: Id = 0;
  /** The chosen gene, by its slot. */
  private readonly slot = new Choice<number>();
  /** Ids of the genes of other kinds that the player spends. */
  private mergeGeneid: readonly Id[] = [];

  override afterInit(): void {
    this.ui = new GeneFuseViewUI();
    const { list_gene, list_materials, list_att_cur, btn_fuse, txt_rule } = this.ui;
    cellsOf(list_gene, {
      draw: (cell, entry: GeneEntry) => this.drawGene(cell, entry),
      tap: ({ pos }) => {
        // The picks were made for the earlier gene. They must go before `drawChosen`, which would
        // count them as materials for the new one.
        if (pos !== this.slot.key) this.mergeGeneid = [];
        this.slot.choose(pos);
        this.drawChosen();
      },
    });
    cellsOf(list_materials, {
      draw: drawMaterial,
      tap: (material) => this.onHandler_SelectMaterialGene(material),
    });
    cellsOf(list_att_cur, { draw: drawTail });
    EngineUtil.bindClickEvent(btn_fuse, this.onHandler_Merge, this);
    EngineUtil.bindClickEvent(txt_rule, () => showRules(LanguageId.GENE_RULE, LanguageId.GENE_RULE_DES_4));
    // The number is added to the gene's star rank: 0 opens the tip for the present star, 1 for the
    // next.
    for (const [node, more] of [
      [this.ui.gene_item, 0],
      [this.ui.next_gene_item, 1],
    ] as const) {
      EngineUtil.bindClickEvent(node, () => this.showGene(more));
    }
    for (const [node, more] of [
      [this.ui.cur_skill, 0],
      [this.ui.next_skill, 1],
    ] as const) {
      EngineUtil.bindClickEvent(node, () => this.showSkill(more));
    }
  }

  override afterShow(): void {
    this.slot.reset();
    this.mergeGeneid = [];
    // With 0, `onUpdateUI` stores picks but draws nothing until a hero is chosen.
    this.roleUid = 0;
    // Both parts stay hidden until `drawHero` knows whether the hero has genes to show.
    this.ui.all_ui.visible = false;
    this.ui.none_tips.visible = false;
    this.whileShown(m.bag_m.item_num_change, this.drawMaterials);
    void showHeroes(this.ui.main_box, (hid) => this.drawHero(hid), m.gene_m.redot_gene_merge);
  }

  override afterHide(): void {
    this.ui.list_gene.scrollTo(0);
  }

  /** `picked` are the ids of the genes of other kinds that the player has chosen to spend. */
  override onUpdateUI(picked: readonly Id[] = this.mergeGeneid): void {
    this.mergeGeneid = picked;
    if (this.roleUid) this.drawHero(this.roleUid);
  }

  private get chosen(): GeneEntry | undefined {
    // Looked up by slot each time, so after a redraw it yields the new entry and not a stale one.
    // Undefined if the slot is not in the list.
    return (this.ui.list_gene.array as readonly GeneEntry[]).find(({ pos }) => pos === this.slot.key);
  }

  // ── Hero and gene ──

  private drawHero(hid: Id): void {
    const { all_ui, none_tips, list_gene } = this.ui;
    // Must come before `roleUid` is overwritten, or the comparison could not notice a new hero. A
    // redraw of the same hero keeps the picks.
    if (hid !== this.roleUid) this.mergeGeneid = [];
    this.roleUid = hid;
    const entries = filledSlots(m.gene_m.getRoleGene(hid))
      .filter(({ gene_item }) => gene_item.star_rank > 0)
      .map(({ gene_item: gene, pos_id: pos }) => ({ gene, pos, canFuse: m.gene_m.redot_slot_merge(gene) }));
    all_ui.visible = entries.length > 0;
    none_tips.visible = entries.length === 0;
    list_gene.array = entries;
    // Proposes the first gene that can be fused, or else the first one. With no entries it is
    // undefined.
    const proposal = entries.find(({ canFuse }) => canFuse) ?? entries[0];
    this.slot.keep(
      entries.map(({ pos }) => pos),
      proposal?.pos,
      hid,
    );
    this.drawChosen();
  }

  private drawGene(cell: GeneCell, { gene, canFuse }: GeneEntry): void {
    drawGeneAt(cell, gene, gene.star_rank);
    // Comparing objects works because `chosen` takes its entry from the array that this list
    // draws.
    cell.light.visible = this.chosen?.gene === gene;
    cell.dot.visible = canFuse;
  }

  private drawChosen(): void {
    // Redraws the cells so that the light moves to the newly chosen gene.
    this.ui.list_gene.refresh();
    const { chosen, ui } = this;
    const row = chosen && m.st.GetGeneItemData(chosen.gene.base_id);
    if (!chosen || !row) return;
    const { gene, canFuse } = chosen;
    const star = gene.star_rank;
    // No row for the next star means that the gene is at its highest: at star 5, row 6 is looked
    // up.
    const [now, next] = [m.st.getGeneFuseItem(star), m.st.getGeneFuseItem(star + 1)];

    this.drawStep(ui.gene_item, ui.cur_skill, gene, star);
    ui.list_att_cur.array = now ? getAttrListData(now, next) : [];
    const growing = [ui.next_gene_item, ui.next_skill, ui.list_materials, ui.arrow, ui.btn_fuse];
    // Hides what belongs to the next star, including the fuse button; the text for the maximum
    // takes their place.
    for (const node of growing) node.visible = Boolean(next);
    ui.txt_max.visible = !next;
    const place = next ? places.paired : places.alone;
    ui.gene_item.x = place.gene;
    ui.cur_skill.x = place.skill;
    if (next) {
      this.drawStep(ui.next_gene_item, ui.next_skill, gene, star + 1);
      childrenOf(ui.next_gene_item).dot.visible = canFuse;
    }
    this.drawMaterials();
  }

  /** Draws the gene and its skill at a star rank. */
  private drawStep(
    geneNode: NodeWith<GenePicture & { name: Label }>,
    skillNode: NodeWith<{ frame: Image; skin: Image; name: Label }>,
    gene: Pt_GeneMsg,
    star: number,
  ): void {
    // The star is a parameter because the same gene is drawn once as it is and once a star higher.
    drawGeneAt(childrenOf(geneNode), gene, star);
    childrenOf(geneNode).name.text = `${star}星 ${m.st.GetGeneItemData(gene.base_id)?.name ?? ''} `;
    const { skill, level } = skillAt(gene, star);
    const { frame, skin, name } = childrenOf(skillNode);
    frame.skin = geneFrame(gene.strg_rank);
    skin.skin = skill?.icon ?? '';
    name.text = skill ? `${skill.name} LV${level}` : '';
  }

  // ── Tips ──

  private showGene(moreStars: number): void {
    const { gene } = this.chosen ?? {};
    if (gene) void GameUtil.openGenesTip([gene.base_id, gene.star_rank + moreStars, gene.strg_rank]);
  }

  private showSkill(moreStars: number): void {
    const { gene } = this.chosen ?? {};
    if (!gene) return;
    const star = gene.star_rank + moreStars;
    const { skill, level } = skillAt(gene, star);
    if (!skill) return;
    // The language text is a comma-separated list, with the caption first and the type names after
    // it. From "a,b,c", type 1 gives "a:c".
    const [caption = '', ...types] = m.st.getLanguage(LanguageId.GENE_SKILL_TYPE).split(',');
    void GameUtil.openSkillTip(skill.id, true, {
      _name: GeneFuseUIView._name,
      skill_lv: ` LV.${level}`,
      _type: `${caption}:${types[skill.skill_type] ?? ''}`,
      descParams: [star, level],
      imgBgSkin: geneFrame(gene.strg_rank),
    });
  }

  private onHandler_SelectMaterialGene({ id, stars }: Material): void {
    const { gene } = this.chosen ?? {};
    if (id === OTHER_KIND) {
      // The selection needs the kind and star of the chosen gene. Its result comes back through
      // `onUpdateUI`.
      if (gene) void m.gene_m.showGeneSelectMerge(gene.base_id, gene.star_rank);
    } else if (m.st.GetGeneItemData(id)) {
      // An id with gene data opens the gene tip at the star the material requires; other ids are
      // treated as plain items.
      void GameUtil.openGenesTip([id, stars, 1]);
    } else {
      void GameUtil.openItemsTip(id);
    }
  }

  // ── Fusing ──

  /** Whether the player has all materials. */
  private get isReady(): boolean {
    const materials = this.ui.list_materials.array as readonly Material[];
    // The length check matters because `every` is true for an empty list, which is what a gene at
    // the highest star has.
    return materials.length > 0 && materials.every(({ have, need }) => have >= need);
  }

  private drawMaterials(): void {
    const { gene } = this.chosen ?? {};
    // Picks that `m.gene_m` no longer finds drop out here. They are written back below so that the
    // fuse request does not name genes that are gone.
    const picked = this.mergeGeneid.flatMap((id) => m.gene_m.oneGeneByUid(id) ?? []);
    this.mergeGeneid = picked.map(({ id }) => id);
    const materials = gene && m.st.getGeneFuseItem(gene.star_rank + 1) ? materialsOf(gene, picked) : [];
    showRecords(this.ui.list_materials, ['frame', 'skin', 'stars'], materials);
    // Comes after the list is filled, because `isReady` counts the materials in its array.
    childrenOf(this.ui.btn_fuse).dot.visible = this.isReady;
  }

  private async onHandler_Merge(): Promise<void> {
    // Held from before the request, which therefore concerns this gene and hero even if another is
    // chosen during the wait.
    const { chosen, roleUid } = this;
    if (!chosen || !this.isReady) {
      D2TweenEffectUtil.showTipsDownToUp(m.st.getLanguage(LanguageId.COM_LACKMATERIAL), 26);
      return;
    }
    const isFused = await m.gene_m.GeneFuseProto(roleUid, chosen.gene.id, chosen.pos, this.mergeGeneid);
    // Another hero may have been chosen meanwhile.
    if (isFused && this.isShow()) this.drawHero(this.roleUid);
  }
}

/**
 * Both parts can be undefined: a gene without a skill at this star leaves its picture and name
 * empty, and `showSkill` opens nothing.
 */
function skillAt({ base_id }: Pt_GeneMsg, star: number) {
  const [skillId, level] = m.st.GetGeneSkill(base_id, star) ?? [];
  return { skill: skillId ? m.st.getSkillItem(skillId) : undefined, level };
}

function drawGeneAt(cell: GenePicture, gene: Pt_GeneMsg, star_rank: number): void {
  // Builds a fresh object with the wished star, so the gene's own record is not altered.
  showGene(cell, lookOf({ base_id: gene.base_id, strg_rank: gene.strg_rank, star_rank }));
}

/** Returns a star rank's attributes and what the next rank adds. */
function getAttrListData(now: Tables['cfg_genefuse'], next?: Tables['cfg_genefuse']): AttributeRow[] {
  const green = (text: string | number) => RichTextUtil.HtmlDivFont(text, ENOUGH, false, 22);
  return (now.attribute ?? []).map(([id, value], index) => {
    const row = m.st.getAttrDataById(id);
    const write = (amount: number) => FormatUtil.returnValOfType(amount, row?.display_rule) ?? '';
    // Attributes are paired by position, so both rows must list them in the same order. A value of
    // 100 followed by 150 gives "+100" and a tail with 50; a missing next value counts as no
    // growth. At the highest star the value has no plus sign and the tail says MAX.
    const more = write((next?.attribute?.[index]?.[1] ?? value) - value);
    return {
      name: row?.display_name ?? '',
      value: `${next ? '+' : ''}${write(value)}`,
      tail: `${green('(')}${ARROW}${green(next ? `${more})` : 'MAX)')}`,
    };
  });
}

function drawTail(cell: AttCurCell, item: AttributeRow): void {
  cell.name.text = item.name;
  cell.value.text = item.value;
  // Set as HTML because the tail contains coloured text and the arrow image.
  cell.txt_html.innerHTML = item.tail;
}
