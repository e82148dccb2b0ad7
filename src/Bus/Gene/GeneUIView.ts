/*
 * Draws a hero's seven gene slots over a 3D DNA strand that moves as the slots are scrolled.
 * Choosing a hero in the strip looks up its gene record and stores the record, the hero's id and
 * the assist code; the slots and the mutation value are drawn from these, and later clicks act on
 * them. A hero without a record is treated as an assist hero and redirected to the hero it
 * replaces. Other code reaches the page through `onUpdateUI`, for a redraw, for unlock animations
 * or to get the strand back. What is started on show is undone on hide, since the 3D display is
 * shared with another screen.
 */
import type { Sprite3D } from '#d3';
import { type DisplayNode, NodeEvent } from '#engine';
import { geneFrame, showStars } from '#src/Bus/Common/geneLook';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { LanguageId } from '#src/config/LanguageId';
import type { Id, Pt_GeneMsg, Pt_HeroGeneMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneViewUI } from '#src/ui/scenes/Gene/GeneViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GeneUnlockShowHeros } from './GeneUnlockShowHeros';
import { geneFiles } from './geneCells';
import { ADD_ICON, glowPlace, LOCK_ICON, setImgSize } from './geneLook';
import { GenePage } from './genePages';
import { showHeroes } from './heroStrip';

declare global {
  interface Views {
    GeneUIView: GeneUIView;
  }
}

const STRIP = { centerX: 0, top: 104 };
const BACKGROUND = 'jiyinzu_dna_bg';
const STRAND = 'jiyinzu_dna';
/** How far the DNA strand moves with the slots, in metres per point. */
const SCROLL_SPEED = 0.01;
const RARE_SCALE = 1.18;
/** Size of a gene's icon. A larger one would reach over the frame. */
const ICON = [100, 100] as const;

/** The genes of an assist hero have their own ids, made of this base, the class and the gene. */
const ASSISTER = 2_500_000;
/** Greater than any index in the hero strip. */
const FIRST_CODE = 100;

/** An update that other code passes to the page. */
interface Change {
  /**
   * Slot positions, counted from 1. An empty array still counts as given: the hero is selected but
   * no animation plays.
   */
  readonly unlockPos?: readonly number[];
  readonly unlockRole?: Id;
}

/** Shows a hero's slots and absorbed genes. */
export class GeneUIView extends UIPanel<GeneViewUI> {
  static readonly _name = GenePage.injection;
  static readonly ress = [...GeneViewUI.ress, 'uiRes/imgs/img_gene_bg.png', ...geneFiles];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Reset to 0 on every show, so that the first hero chosen counts as a new one and its mutation
   * level is not announced as an increase.
   */
  private roleUid: Id = 0;
  /**
   * Record behind the drawn slots. It is undefined until a hero has been chosen, so the click
   * handlers check it first.
   */
  private store: Pt_HeroGeneMsg | undefined;
  private mutationValue = 0;
  /**
   * Mutation level at the last drawing of this hero, kept to detect an increase. Undefined if no
   * level was found.
   */
  private row_mutation: Tables['cfg_genestarlvl'] | undefined;
  /** Code of the displayed assist hero, or 0. */
  private assisterCode = 0;
  private boxes: readonly GeneViewUI['item0'][] = [];
  private effect: Sprite3D | undefined;
  /**
   * Settles when the hero strip of the latest show is ready. `showUnlocked` waits for it before
   * selecting a hero.
   */
  private heroesShown: Promise<void> = Promise.resolve();

  override afterInit(): void {
    this.ui = new GeneViewUI();
    const { item0, item1, item2, item3, item4, item5, item6 } = this.ui;
    this.boxes = [item0, item1, item2, item3, item4, item5, item6];
    for (const [index, box] of this.boxes.entries()) {
      // Positions count from 1 while the boxes count from 0, so `item0` stands for position 1.
      EngineUtil.bindClickEvent(box, () => this.onHandler_Gene(index + 1));
    }
    EngineUtil.bindClickEvent(this.ui.talent, this.onHandler_Talent, this);
    EngineUtil.bindClickEvent(this.ui.btn_mutation, () => this.onShow_Mutation(false));
    for (const node of [this.ui.rule_tips, this.ui.rule_tips_label]) {
      EngineUtil.bindClickEvent(node, () => showRules(LanguageId.GENE_RULE, LanguageId.GENE_RULE_DES_1));
    }
  }

  override afterShow(): void {
    this.roleUid = 0;
    this.heroesShown = showHeroes(
      this.ui.main_box,
      (hid, index) => this.onHandler_SelectRole(hid, index),
      m.gene_m.redot_gene_injection,
      STRIP,
    );
    void this.heroesShown.then(() => m.common_tab.showAssister());
    // Removed again in `afterHide` with the same event, caller and method. The three must stay
    // identical, or the listener would remain attached.
    this.scrollBar?.on(NodeEvent.CHANGE, this, this.moveStrand);
    this.showStrand();
  }

  override afterHide(): void {
    m.common_tab.hideAssister();
    this.scrollBar?.off(NodeEvent.CHANGE, this, this.moveStrand).stopScroll();
    // By now the listener is gone, so resetting the scroll position does not move the strand.
    this.ui.gene_boxs.scrollTo(0, 0);
    m.common_tab.hideRoleList();
    m.uiMgr.hideUI(GeneUnlockShowHeros);
    this.display?.hide();
    // Until the next `showStrand` delivers a new effect, `moveStrand` has nothing to move and
    // returns.
    this.effect = undefined;
    for (const box of this.boxes) m.ueMgr.removeAll(box);
    m.gene_m.hideGeneMutation();
  }

  /**
   * With no argument the hero is redrawn. An empty `change` restores the strand after another screen has used the 3D
   * display.
   */
  override onUpdateUI(change?: Change): void {
    if (!this.isShow()) return;
    // Passing the code as the index keeps an assist hero what it is: codes start at 2,500,000, far
    // above `FIRST_CODE`, and an ordinary hero passes 0.
    if (!change) this.onHandler_SelectRole(this.roleUid, this.assisterCode);
    else if (change.unlockPos) void this.showUnlocked(change.unlockPos, change.unlockRole);
    else this.showStrand();
  }

  // ── The strand ──

  private get display(): UID3ModelShowComp | undefined {
    return this.ui.box_render.getComponent(UID3ModelShowComp);
  }

  private get scrollBar() {
    return this.ui.gene_boxs.vScrollBar;
  }

  private showStrand(): void {
    const { display } = this;
    display?.show();
    // This method also runs while the page is already open, so the earlier effects are cleared
    // before new ones are added.
    display?.clearEffect();
    display?.showEffect(m.yd3Mgr.getEffectUrl(BACKGROUND));
    display?.showEffect(m.yd3Mgr.getEffectUrl(STRAND), (effect) => {
      this.effect = effect;
      // The slots may have been scrolled while the effect was loading, so it is put in place at
      // once.
      this.moveStrand();
    });
  }

  private moveStrand(): void {
    const { effect } = this;
    // Scrolling can happen before the effect has loaded or after it was destroyed.
    if (!effect || effect.destroyed) return;
    // The position is computed from the scroll value itself, not added up, so repeated calls do no
    // harm. A scroll value of 250 raises the strand by 250 * 0.01 = 2.5.
    effect.transform.setLocalPosition(0, (this.scrollBar?.value ?? 0) * SCROLL_SPEED, 0);
  }

  // ── The hero ──

  /** `index` is the hero's index in the strip, or an assist hero's code. */
  private onHandler_SelectRole(hid: Id, index = 0): void {
    const record = m.gene_m.getRoleGene(hid);
    if (!record) {
      this.showAssisted(hid);
      return;
    }
    // Compared before `roleUid` is overwritten below. A redraw of the same hero gives false, which
    // lets `showMutation` announce an increase.
    const isOther = hid !== this.roleUid;
    if (isOther) this.row_mutation = undefined;
    this.roleUid = hid;
    this.store = record;
    // A strip index such as 3 becomes 0, meaning an ordinary hero, while a code such as 2,503,100
    // is kept.
    this.assisterCode = index >= FIRST_CODE ? index : 0;
    this.drawSlots(record);
    this.showMutation(record, isOther);
  }

  /** An assist hero uses the genes of the hero it replaces. */
  private showAssisted(hid: Id): void {
    // The place in the fighter list doubles as the index of the replaced hero. It is -1 if the
    // list is absent or does not hold the id.
    const place = m.assister_m.fighterList?.indexOf(hid) ?? -1;
    const hero = place < 0 ? undefined : m.role_m.getRoleByIndex(place);
    // The record check also prevents endless recursion: without a record, `onHandler_SelectRole`
    // would come straight back here.
    if (!hero || !m.gene_m.getRoleGene(hero.h_id)) {
      ELog.w(`没有这个英雄的数据:${this.roleUid}`);
      return;
    }
    // From here on `roleUid` is the replaced hero, while the code comes from the assist hero's
    // class. Class 31 gives 2,500,000 + 100 * 31 = 2,503,100, whose last two digits stay free for
    // the gene.
    this.onHandler_SelectRole(hero.h_id, ASSISTER + FIRST_CODE * (m.role_m.getRoleIdByHid(hid) ?? 0));
  }

  private drawSlots({ hero_genes_info, hero_id }: Pt_HeroGeneMsg): void {
    this.boxes.forEach((box, index) => {
      // Slots are matched by `pos_id`, not by their order in the record. A position without an
      // entry is locked; an entry without a gene is open and empty.
      const slot = hero_genes_info.find(({ pos_id }) => pos_id === index + 1);
      drawSlot(box, slot?.gene_item, slot ? ADD_ICON : LOCK_ICON, this.assisterCode);
    });
    // The slots of an assist hero cannot be changed here, so they get no red dot.
    if (this.assisterCode) return;
    const isBetter = (gene?: Pt_GeneMsg | null) => m.gene_m.isBetterGene(this.roleUid, gene, hero_id);
    // An empty slot takes priority over one whose gene could be replaced.
    const toAct =
      hero_genes_info.find(({ gene_item }) => !gene_item && isBetter()) ??
      hero_genes_info.find(({ gene_item }) => gene_item && isBetter(gene_item));
    // At most one box gets the dot, as `drawSlot` has just hidden it on all of them. Position 3 is
    // `boxes[2]`.
    const box = toAct && this.boxes[toAct.pos_id - 1];
    if (box) childrenOf(box).dot.visible = true;
  }

  /** An increase is only shown if the hero has not changed. */
  private showMutation({ hero_id }: Pt_HeroGeneMsg, isOther: boolean): void {
    this.mutationValue = m.gene_m.calculateMutation(this.roleUid);
    childrenOf(this.ui.btn_mutation).value.text = `${this.mutationValue}%`;
    // The old level must be read before the new one replaces it.
    const before = this.row_mutation;
    const level = m.gene_m.getMutationLevel(this.mutationValue);
    this.row_mutation = level;
    if (isOther || !level) return;
    // Having had no level before also counts as an increase. `show` and `id` are compared
    // separately: going from id 4 to id 5 with the same `show` opens the mutation popup but not
    // the hero's new form.
    if (!before || level.show > before.show) void m.gene_m.showHerosPopup(hero_id, level.show);
    if (!before || level.id > before.id) this.onShow_Mutation(true);
  }

  // ── Actions ──

  private onHandler_Talent(): void {
    if (!this.store) return;
    // The talent popup reads the current hero from the role model as it opens, so this has to come
    // first.
    m.role_m.setCurShowRoleId(this.roleUid, this.store.hero_id);
    void m.uiMgr.showUI('GeneTalentUIView');
  }

  private onShow_Mutation(autoPopup: boolean): void {
    if (!this.store) return;
    const { mutationValue, row_mutation, store } = this;
    const mutationId = row_mutation?.id ?? 0;
    void m.gene_m.showGeneMutation({ autoPopup, mutationValue, hero_id: store.hero_id, mutationId });
  }

  private onHandler_Gene(pos: number): void {
    // The order of the checks matters: a filled slot opens its details even for an assist hero,
    // and just the empty ones are refused there.
    const slot = this.store?.hero_genes_info.find(({ pos_id }) => pos_id === pos);
    if (!slot) showRefusal('未解锁');
    else if (slot.gene_item) void this.showGene(slot.gene_item, pos);
    else if (this.assisterCode) showRefusal('助战英雄不可操作');
    else void m.gene_m.showGeneReplace(pos, this.roleUid);
  }

  private async showGene({ base_id, star_rank, strg_rank }: Pt_GeneMsg, pos: number): Promise<void> {
    // Copied before the awaits, because another hero may be chosen while the panel loads. The
    // buttons must act on the hero whose gene was tapped.
    const { assisterCode, roleUid } = this;
    const panel = await (await m.tip_m.showDetail()).gene([shownKind(base_id, assisterCode), star_rank, strg_rank]);
    // An assist hero's gene is shown without any buttons.
    if (assisterCode) return;
    const leaveFor = (open: () => unknown) => (): void => {
      m.tip_m.hideDetail();
      open();
    };
    const row = m.st.GetGeneItemData(base_id);
    // A missing requirement counts as 0, so the action is offered. With a requirement of 3, a gene
    // of 2 stars does not get the button.
    const isReady = (needed: unknown) => star_rank >= Number(needed ?? 0);
    panel?.comp_BtnArray([
      ['替换', leaveFor(() => m.gene_m.showGeneReplace(pos, roleUid))],
      ...(isReady(row?.evolve__needs) ? [['强化', leaveFor(m.gene_m.showGeneStrong)] as const] : []),
      ...(isReady(row?.fuse_needs) ? [['融合', leaveFor(m.gene_m.showGeneMerge)] as const] : []),
    ]);
  }

  private async showUnlocked(slots: readonly number[], hid?: Id): Promise<void> {
    await this.heroesShown;
    m.common_tab.selectRoleByHid(hid);
    for (const pos of slots) this.playUnlockAnim(pos);
  }

  private playUnlockAnim(pos: number): void {
    // A position outside 1 to 7 has no box and is skipped.
    const box = this.boxes[pos - 1];
    if (box) m.ueMgr.show(UEConst.UE_ANI_GENE_UNLOCK_BOOM, box, middleOf(box));
  }
}

/** An assist hero has its own version of most genes. */
function shownKind(kind: number, assisterCode: number): number {
  // With code 2,503,100, gene 112 becomes 2,503,100 + 12 = 2,503,112 if that row exists, and stays
  // 112 otherwise. An id that already contains the base ends up the same way, since the remainders
  // strip the base and the class. Remainders up to 100 keep their own id, as does everything when
  // the code is 0.
  const number = kind % ASSISTER;
  const own = assisterCode + (number % FIRST_CODE);
  return assisterCode && number > FIRST_CODE && m.st.GetGeneItemData(own) ? own : kind;
}

const middleOf = ({ width, height }: DisplayNode) => ({ x: width / 2, y: height / 2 });

/** Draws a gene, or the icon of an empty slot. */
function drawSlot(
  box: GeneViewUI['item0'],
  gene: Pt_GeneMsg | null | undefined,
  emptyIcon: string,
  assisterCode: number,
): void {
  const row = gene && m.st.GetGeneItemData(shownKind(gene.base_id, assisterCode));
  const { frame, skin, stars, widget, dot, grade, name } = childrenOf(box);
  frame.skin = geneFrame(gene?.strg_rank);
  skin.skin = row?.icon ?? emptyIcon;
  setImgSize(skin, ICON);
  showStars(stars, gene?.star_rank);
  widget.visible = Boolean(gene);
  // Cleared on every drawing; `drawSlots` turns it on afterwards for the one slot that needs
  // action.
  dot.visible = false;
  grade.text = gene ? text(LanguageId.COM_GRADE, gene.strg_rank) : '';
  name.text = row?.name ?? '';
  // Done before the early return, so that a slot that lost its gene loses its glow too, and a
  // redraw does not stack a second one.
  m.ueMgr.removeAll(box);
  if (!gene) return;
  const quality = m.st.getGeneLvItem(gene.strg_rank)?.quality ?? 1;
  // Quality 1 is `GENE_RARE_1` itself and quality 3 lies two above it, so the effect ids must be
  // consecutive. A gene level without a row counts as quality 1.
  m.ueMgr.show(UEConst.GENE_RARE_1 + quality - 1, box, glowPlace(middleOf(box), RARE_SCALE))?.scale(RARE_SCALE);
}
