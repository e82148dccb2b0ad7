/*
 * Lets the player pay for a hero's next gene stage, which opens a further slot. Choosing a hero
 * loads its gene record and the row of its stage, and from these the slots, the stage texts and
 * the costs are drawn. Drawing the costs also records whether materials and level suffice, and
 * `unlock` relies on those two results, so they have to be refreshed whenever the hero or the
 * relevant items change. After a successful request the chosen hero is drawn again from its
 * record.
 */
import { expectReply } from '#src/Bus/Common/askToOpen';
import { type CostCell, drawCost } from '#src/Bus/Common/costCells';
import { geneFrame } from '#src/Bus/Common/geneLook';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Id, Pt_HeroGeneMsg } from '#src/proto';
import { cellsOf, showRecords } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneUnlockViewUI } from '#src/ui/scenes/Gene/GeneUnlockViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import { showDone } from '#src/ui/tips/showDone';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { geneFiles, itemCost } from './geneCells';
import { getGeneUnlockItem } from './geneKeys';
import { ADD_ICON, LOCK_ICON } from './geneLook';
import { GenePage } from './genePages';
import { showHeroes } from './heroStrip';

declare global {
  interface Views {
    GeneUnlockUIView: GeneUnlockUIView;
  }
}

/**
 * The list has this many cells for every hero; positions not yet unlocked show a lock.
 */
const SLOTS = 7;

/** Unlocks a hero's slots, stage by stage. */
export class GeneUnlockUIView extends UIPanel<GeneUnlockViewUI> {
  static readonly _name = GenePage.unlock;
  static readonly ress = [...GeneUnlockViewUI.ress, ...geneFiles];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private roleUid: Id = 0;
  /** The row of the hero's current stage, which holds the cost of the next one. */
  private row_unlock: Tables['cfg_geneunlock'] | undefined;
  /**
   * Both flags are results of the last `drawCosts` and belong to the hero displayed then.
   */
  private materialEnough = false;
  private roleLevelEnough = false;

  override afterInit(): void {
    this.ui = new GeneUnlockViewUI();
    const { list_slot, list_cost, btn_unlock, btn_rule, btn_talent } = this.ui;
    cellsOf(list_slot, { tap: (_, index) => this.openSlot(index + 1) });
    cellsOf(list_cost, {
      draw: drawCost,
      tap: ({ id }: CostCell) => void GameUtil.openItemsTip(id),
    });
    EngineUtil.bindClickEvent(btn_unlock, this.unlock, this);
    EngineUtil.bindClickEvent(btn_talent, this.showTalents, this);
    EngineUtil.bindClickEvent(btn_rule, () => showRules(LanguageId.GENE_RULE, LanguageId.GENE_RULE_DES_2));
  }

  override afterShow(): void {
    this.roleUid = 0;
    this.whileShown(m.bag_m.item_num_change, this.onBagChange);
    void showHeroes(this.ui.hero_box, (hid) => this.selectHero(hid), m.gene_m.redot_gene_unlock);
  }

  override onUpdateUI(): void {
    this.selectHero(this.roleUid);
  }

  private selectHero(hid: Id): void {
    const record = m.gene_m.getRoleGene(hid);
    // Without a gene record the previous hero stays on display and selected.
    if (!record) return;
    this.roleUid = hid;
    this.row_unlock = getGeneUnlockItem(record.hero_id, record.talent_lv);
    const { txt_name, txt_stage, txt_slot, img_stage, txt_max, btn_unlock } = this.ui;
    const { talent_lv, hero_id } = record;
    // A stage whose row is missing or names no cost is the last one: the button and the next
    // slot's text give way to the maximum label.
    const isLast = !this.row_unlock?.cost_item;
    txt_name.text = m.role_m.getRoleById(hid)?.h_name ?? '';
    txt_stage.text = `${m.st.GetHeroData(hero_id)?.name ?? ''} ${talent_lv}阶`;
    // The text names the slot that comes next: a hero at stage 2 is offered the third.
    txt_slot.text = `第${talent_lv + 1}个吸收槽`;
    txt_slot.visible = !isLast;
    img_stage.skin = this.row_unlock?.icon ?? '';
    txt_max.visible = isLast;
    btn_unlock.visible = !isLast;
    this.drawSlots(record);
    this.drawCosts();
  }

  private drawSlots({ hero_genes_info }: Pt_HeroGeneMsg): void {
    this.ui.list_slot.array = Array.from({ length: SLOTS }, (_, index) => {
      const slot = hero_genes_info.find(({ pos_id }) => pos_id === index + 1);
      // Three cases follow: a gene shows its own icon, an open slot without one shows the plus,
      // and a position without an entry shows the lock.
      const gene = slot?.gene_item;
      return {
        frame: geneFrame(gene?.strg_rank),
        skin: gene ? (m.st.GetGeneItemData(gene.base_id)?.icon ?? '') : slot ? ADD_ICON : LOCK_ICON,
      };
    });
  }

  private drawCosts(): void {
    const { list_cost, unlock_dot } = this.ui;
    const { cost_item = [], need_lv = 0 } = this.row_unlock ?? {};
    const costs = cost_item.map(itemCost);
    // `every` is true for an empty list, so without costs the level alone decides.
    this.materialEnough = costs.every(({ isEnough }) => isEnough);
    // An unknown hero counts as level 0. With a required level of 40, a hero of level 38 fails and
    // one of level 40 passes.
    this.roleLevelEnough = (m.role_m.getRoleById(this.roleUid)?.grade ?? 0) >= need_lv;
    EngineUtil.resetListWidth(costs.length, list_cost);
    showRecords(list_cost, ['frame', 'icon', 'num'], costs);
    unlock_dot.visible = this.materialEnough && this.roleLevelEnough;
  }

  private readonly onBagChange = ([itemIds]: readonly [readonly number[]]): void => {
    // The costs are redrawn just when one of the changed items is part of them; other bag changes
    // do not affect this page.
    if (this.row_unlock?.cost_item?.some(([id]) => itemIds.includes(id))) this.drawCosts();
  };

  private async unlock(): Promise<void> {
    // Kept for use after the reply: by then `row_unlock` may belong to another hero, but
    // `wear_unlock` must come from the stage that was paid for.
    const row = this.row_unlock;
    if (!row) return;
    if (!this.materialEnough) {
      // The cells are in the order of the costs, so the tip opens for the first item that is
      // short. Materials are checked before the level, so a hero lacking both gets this tip.
      const short = (this.ui.list_cost.array as readonly CostCell[]).find(({ isEnough }) => !isEnough);
      if (short) void GameUtil.openItemsTip(short.id);
      return;
    }
    if (!this.roleLevelEnough) {
      const level = text(LanguageId.COM_GRADE, row.need_lv ?? 0);
      D2TweenEffectUtil.showTipsDownToUp(text(LanguageId.COM_LACKLEVEL, level), 26);
      return;
    }
    // Remembered to tell, once the reply arrives, whether the same hero is still chosen. If not, a
    // short message replaces the popup, which would otherwise appear over a different hero.
    const hid = this.roleUid;
    const isAwaited = expectReply();
    const reply = await m.gene_m.GeneUnlockPosProto(hid);
    // Without a reply nothing is announced or redrawn.
    if (!reply) return;
    if (!isAwaited() || hid !== this.roleUid) showDone('解锁成功');
    else if (row.wear_unlock) void m.gene_m.showGeneUnlockPopup(reply.pos_id, hid);
    // Another hero may have been chosen meanwhile.
    this.selectHero(this.roleUid);
  }

  /** Genes are absorbed on the window's first page. */
  private openSlot(pos: number): void {
    // A hero without a record gives undefined, which is refused like a locked slot. For an open
    // slot the empty list passed below selects the hero on the other page without playing an
    // unlock animation.
    const isUnlocked = m.gene_m.getRoleGene(this.roleUid)?.hero_genes_info.some(({ pos_id }) => pos_id === pos);
    if (isUnlocked) void m.gene_m.showGeneAndShowUnlockAnim([], this.roleUid);
    else showRefusal('未解锁');
  }

  private showTalents(): void {
    const classId = m.gene_m.getRoleGene(this.roleUid)?.hero_id;
    if (!classId) return;
    // Must precede the opening, because the popup asks the role model for the current hero when it
    // is shown.
    m.role_m.setCurShowRoleId(this.roleUid, classId);
    void m.uiMgr.showUI('GeneTalentUIView');
  }
}
