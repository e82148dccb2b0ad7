/*
 * Shows the gene slots of a chosen hero and spends bag items to raise the affinity of one of them.
 * The hero strip calls `drawHero`, which builds the slot list and passes on to `selectSlot`; that
 * draws the slot's levels and the materials its current level accepts. The hero, the slot index
 * and the chosen material are shared state, which `inject` reads at its start and compares again
 * after the reply. A successful injection or a relevant bag change goes through `drawHero` again,
 * so what is on screen follows the records in `m.gene_m`.
 */
import { sortBy } from 'es-toolkit';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { drawCost } from '#src/Bus/Common/costCells';
import { geneFrame } from '#src/Bus/Common/geneLook';
import { Hold } from '#src/Bus/Common/Hold';
import { showRules } from '#src/Bus/Common/showRules';
import { LanguageId } from '#src/config/LanguageId';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Id, Pt_GeneMsg } from '#src/proto';
import { cellsOf, showRecords } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import { Choice } from '#src/ui/choice';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneAffineViewUI } from '#src/ui/scenes/Gene/GeneAffineViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GeneAffineAttrPopView } from './GeneAffineAttrPopView';
import { filledSlots } from './GeneStore';
import { type GeneLook, geneFiles, itemCost, lookOf, showGene } from './geneCells';
import { getGeneAffineID } from './geneKeys';
import { ADD_ICON, attribute, LOCK_ICON, setImgSize } from './geneLook';
import { GenePage } from './genePages';
import { showHeroes } from './heroStrip';

declare global {
  interface Views {
    GeneAffineUIView: GeneAffineUIView;
  }
}

type GeneCell = CellOf<GeneAffineViewUI['list_gene']>;
type CostCell = CellOf<GeneAffineViewUI['list_cost']>;

/**
 * Length of the slot list for any hero. Positions that the hero's record lacks are still drawn,
 * with the lock icon.
 */
const SLOTS = 7;
const ICON = [100, 100] as const;
const FAST_MS = 100;
const AT_TOP = '已满级';

/**
 * `isOpen` and `gene` are separate states: an open slot without a gene can be selected, but its
 * inject button stays hidden.
 */
interface Slot extends GeneLook {
  readonly isOpen: boolean;
  readonly gene?: Pt_GeneMsg | null;
  readonly hasRedDot: boolean;
}

interface Food {
  readonly id: number;
  readonly cost: ReturnType<typeof itemCost>;
  readonly gain: string;
}

/**
 * Undefined when the table has no row for a level, as for the level after the last one.
 */
type Level = Tables['cfg_geneaffinity'] | undefined;

/** Raises the affinity of a hero's slots. Higher affinity increases the bonus of the genes in them. */
export class GeneAffineUIView extends UIPanel<GeneAffineViewUI> {
  static readonly _name = GenePage.affinity;
  static readonly ress = [...GeneAffineViewUI.ress, ...geneFiles];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private roleUid: Id = 0;
  /**
   * Counts from 0, while `pos_id` counts from 1. It is not reset when the panel is shown again,
   * and -1 makes `drawHero` fall back to the first slot.
   */
  private lastGeneIndex = -1;
  /** The item that is injected. */
  private readonly food = new Choice<number>();
  /** If true, always continues with the lowest-level slot. */
  private autoLowest = false;
  declare private injectButton: Hold;

  override afterInit(): void {
    this.ui = new GeneAffineViewUI();
    const { list_gene, list_cost, btn_inject, btn_overview, btn_rule } = this.ui;
    cellsOf(list_gene, { draw: drawSlot, tap: (_, index) => this.selectSlot(index) });
    cellsOf(list_cost, {
      draw: (cell, food: Food) => this.drawFood(cell, food),
      tap: (food) => this.onFood(food),
    });
    btn_overview.visible = !m.env.isBanshu;
    EngineUtil.bindClickEvent(btn_overview, () => void m.uiMgr.showAndUpdateUI(GeneAffineAttrPopView, this.roleUid));
    EngineUtil.bindClickEvent(btn_rule, () => showRules(LanguageId.GENE_RULE, LanguageId.GENE_RULE_DES_5));
    // With the automatic mode on, `true` takes the place of the slot index, so a move to another
    // slot does not alter this list. For slot index 2 it holds the hero, 2 and the item when off,
    // but the hero, `true` and the item when on.
    const choice = () => [this.roleUid, this.autoLowest || this.lastGeneIndex, this.food.key];
    this.injectButton = Hold.of(btn_inject, () => this.inject(), choice, FAST_MS);
    if (this.autoMark) this.autoMark.checkCb = (isOn) => this.setAuto(isOn);
  }

  override afterShow(): void {
    this.roleUid = 0;
    this.food.reset();
    this.autoLowest = false;
    this.autoMark?.setCheckShow(false);
    this.whileShown(m.bag_m.item_num_change, this.onBagChange);
    // Passing `true` lets a change of hero lead to that hero's lowest slot while the automatic
    // mode is on.
    void showHeroes(this.ui.hero_box, (hid) => this.drawHero(hid, true), m.gene_m.redot_gene_affinity);
  }

  override afterHide(): void {
    this.injectButton.release();
  }

  private get autoMark(): CheckBoxComp | undefined {
    return this.ui.check_auto.getComponent(CheckBoxComp);
  }

  // ── Slots ──

  /** `movesOn` leads to the lowest slot if the player wants that. */
  private drawHero(hid: Id, movesOn = false): void {
    // Set before the record is looked up, so the hero counts as chosen even if there is nothing to
    // draw.
    this.roleUid = hid;
    const record = m.gene_m.getRoleGene(hid);
    if (!record) return;
    const slots = Array.from({ length: SLOTS }, (_, index): Slot => {
      const pos = index + 1;
      // Matched by `pos_id` and not by array index, so the record may list its slots in any order
      // or leave some out.
      const slot = record.hero_genes_info.find(({ pos_id }) => pos_id === pos);
      const gene = slot?.gene_item;
      const empty = { frame: geneFrame(), skin: slot ? ADD_ICON : LOCK_ICON, stars: 0 };
      return {
        ...(gene ? lookOf(gene) : empty),
        isOpen: Boolean(slot),
        gene,
        hasRedDot: Boolean(slot) && m.gene_m.redot_slot_affine(hid, pos),
      };
    });
    const { list_gene, inject_dot } = this.ui;
    // Clears the mark until `selectSlot` sets it. If that refuses a locked slot, none stays
    // marked.
    list_gene.selectedIndex = -1;
    showRecords(list_gene, ['frame', 'skin', 'stars'], slots);
    inject_dot.visible = slots.some(({ hasRedDot }) => hasRedDot);
    // This hero may have fewer slots than the one before.
    const last = slots[this.lastGeneIndex]?.isOpen ? this.lastGeneIndex : 0;
    // `??` is needed here because the lowest slot can have index 0. Without a lowest slot, `last`
    // is taken.
    this.selectSlot((movesOn && this.autoLowest ? this.lowestSlot : undefined) ?? last);
  }

  /** Only slots with a gene count, since nothing can be injected into the others. */
  private get lowestSlot(): number | undefined {
    const record = m.gene_m.getRoleGene(this.roleUid);
    const filled = filledSlots(record).map(({ pos_id }) => pos_id);
    const affinities = record?.hero_genes_aff.filter(({ pos_id }) => filled.includes(pos_id)) ?? [];
    // Equal levels are decided by position. With levels 3, 2 and 2 in positions 1, 2 and 3,
    // position 2 wins and the getter returns index 1.
    const [lowest] = sortBy(affinities, ['lv', 'pos_id']);
    return lowest && lowest.pos_id - 1;
  }

  private selectSlot(index: number): void {
    const { list_gene, gene_item, txt_title, btn_inject, none_tips } = this.ui;
    const slot = list_gene.getItem(index) as Slot | undefined;
    const record = m.gene_m.getRoleGene(this.roleUid);
    if (!record) return;
    // A locked slot leaves the earlier choice and its details untouched.
    if (!slot?.isOpen) {
      showRefusal('当前基因未解锁');
      return;
    }
    this.lastGeneIndex = index;
    list_gene.selectedIndex = index;
    // A slot without an affinity entry counts as level 0 with no experience.
    const { lv, exp } = record.hero_genes_aff.find(({ pos_id }) => pos_id === index + 1) ?? { lv: 0, exp: 0 };
    txt_title.text = `第${index + 1}吸收槽    亲和等级：${lv}级`;
    // An empty slot gets a blank picture here, where the list shows `ADD_ICON`.
    showGene(childrenOf(gene_item), slot.gene ? slot : { ...slot, skin: '' });
    const levelOf = (level: number): Level => m.st.table.cfg_geneaffinity.row(getGeneAffineID(record.hero_id, level));
    const [now, next] = [levelOf(lv), levelOf(lv + 1)];
    this.drawLevels(exp, now, next);
    this.drawFoods(now);
    // Hidden for an empty slot and for a level that accepts no items, which is how the highest
    // level is recognised.
    btn_inject.visible = Boolean(slot.gene && now?.item_need);
    none_tips.visible = !slot.gene;
  }

  private drawLevels(exp: number, now: Level, next: Level): void {
    const { bar_exp, txt_exp, cur_att, cur_skill, next_att, next_skill } = this.ui;
    const needed = now?.affinity_need ?? 0;
    const isHighest = now !== undefined && !now.item_need;
    // The `&&` avoids a division by zero: without a requirement the bar is 0. With 30 of 120 it is
    // 0.25, and surplus experience is capped at 1.
    bar_exp.value = isHighest ? 1 : needed && Math.min(1, exp / needed);
    txt_exp.text = isHighest ? 'MAX' : `${exp}/${needed}`;
    cur_att.text = affinityText(now);
    next_att.text = affinityText(next);
    cur_skill.text = bonusText(now);
    next_skill.text = next ? bonusText(next) : '';
  }

  // ── Injection materials ──

  private drawFoods(level: Level): void {
    const { list_cost, txt_max } = this.ui;
    // `item_need` holds pairs of item id and gain. The cost is written for one item, whatever the
    // level.
    const foods = (level?.item_need ?? []).map(([id, gain]): Food => {
      return { id, cost: itemCost([id, 1]), gain: `亲和度+${gain}` };
    });
    txt_max.visible = foods.length === 0;
    EngineUtil.resetListWidth(foods.length, list_cost);
    const held = foods.filter(({ cost }) => cost.isEnough);
    // A slot at the highest level takes none, and the next one the same again.
    const proposal = held.at(-1) ?? foods[0];
    if (proposal) {
      // The proposal comes first so that the list is not empty when nothing is held. If 11 and 12
      // are held out of 11, 12 and 13, the proposal is 12 and the ids are 12, 11, 12.
      const ids = [proposal, ...held].map(({ id }) => id);
      this.food.keep(ids, proposal.id, this.roleUid);
    }
    // Comes after the choice is settled, because `drawFood` lights the cell whose id equals
    // `food.key`.
    showRecords(list_cost, ['cost', 'gain'], foods);
  }

  private drawFood(cell: CostCell, item: Food): void {
    const { id, cost } = item;
    cell.gain.text = item.gain;
    drawCost(childrenOf(cell.cost), cost);
    cell.light.visible = id === this.food.key;
  }

  /**
   * The first tap on a material chooses it, and a tap on the chosen one opens its tip.
   */
  private onFood({ id }: Food): void {
    if (id === this.food.key) {
      void GameUtil.openItemsTip(id);
      return;
    }
    this.food.choose(id);
    this.ui.list_cost.refresh();
  }

  private async inject(): Promise<void> {
    // Copies of the choice at the start. The fields may change while the reply is awaited, and the
    // copies show whether they did.
    const { roleUid, lastGeneIndex, food } = this;
    if (food.key === undefined) {
      showRefusal('请先选择亲和材料');
      return;
    }
    if (m.bag_m.getBagNumByItemId(food.key) <= 0) {
      showRefusal(m.st.getLanguage(LanguageId.COM_LACKMATERIAL));
      void GameUtil.openItemsTip(food.key);
      return;
    }
    const injection = m.gene_m.GeneAffineProto(roleUid, lastGeneIndex + 1, food.key);
    // Called once the request is under way but before its reply is awaited, so it does not depend
    // on the result.
    this.injectButton.again();
    // Another hero or slot may have been chosen meanwhile.
    if ((await injection) && this.isShow() && roleUid === this.roleUid) {
      // If the player has switched to another slot, the redraw must not carry them off to the
      // lowest one.
      this.drawHero(roleUid, lastGeneIndex === this.lastGeneIndex);
    }
  }

  /**
   * Switching on jumps to the lowest filled slot at once, if there is one. Switching off keeps the
   * current slot.
   */
  private setAuto(isOn: boolean): void {
    this.autoLowest = isOn;
    const lowest = isOn ? this.lowestSlot : undefined;
    if (lowest !== undefined) this.selectSlot(lowest);
  }

  /**
   * An arrow function, so that `this` survives being handed over as a callback. It redraws only if
   * a listed material changed, and leaves `movesOn` off so that a bag change does not switch
   * slots.
   */
  private readonly onBagChange = ([itemIds]: readonly [readonly number[]]): void => {
    const foods = this.ui.list_cost.array as readonly Food[];
    if (foods.some(({ id }) => itemIds.includes(id))) this.drawHero(this.roleUid);
  };
}

function drawSlot(cell: GeneCell, slot: Slot): void {
  showGene(cell, slot);
  cell.dot.visible = slot.hasRedDot;
  setImgSize(cell.skin, ICON);
}

function affinityText(level: Level): string {
  if (!level) return AT_TOP;
  // Only the first attribute of the row is written, and a row without attributes gives an empty
  // text.
  const [first] = attribute(level.attribute ?? []);
  return first ? `${first.name} ${first.value}` : '';
}

/**
 * The table value is divided by 10,000 to get the percentage: 25,000 becomes 2.5%. A missing row
 * counts as 0.
 */
const bonusText = (level: Level): string => `等级属性 + ${(level?.skill ?? 0) / 10_000}%`;
