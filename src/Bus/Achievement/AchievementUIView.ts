/*
 * Draws the achievement page from a snapshot of the groups that `m.achievement_m` builds, plus the
 * selected category and the row claimed last. `redraw` takes a new snapshot, then passes through
 * `select` and `showSteps` for the lists and through `showAward` for the chest. Claims are sent
 * through the module, and after a successful reply the page reads the module again, because the
 * new progress is stored there. Replies can arrive after the player has moved to another category,
 * so the selection is checked again after waiting.
 */
import { goodsOf, showRewards } from '#src/Bus/Common/rewardCells';
import { MainButton } from '#src/config/buttonIds';
import { TopCoinType } from '#src/config/currency';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { catchSecondTapOn } from '#src/ui/layers/strayTaps';
import { AchievementUIViewUI } from '#src/ui/scenes/Achievement/AchievementUIViewUI';
import { colorCaption } from '#src/ui/text/skinWithCaption';
import { EffectUtil } from '#src/ui/tween/EffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { AchievementConst } from './AchievementConst';
import { type AchievementGroup, type AchievementStep, targetOf } from './achievementSteps';

declare global {
  interface Views {
    AchievementUIView: AchievementUIView;
  }
}

type TypeCell = CellOf<AchievementUIViewUI['list_types']>;
type StepCell = CellOf<AchievementUIViewUI['list_steps']>;

const { UE_ACHIEVE_IN, UE_ACHIEVE_ON } = UEConst;
const RANK_BOARD = 105;
const chest = { open: 'uiRes/battle/icon_box_02.png', closed: 'uiRes/battle/icon_box_01.png' };

/** Lists the current step of each achievement chain in a sub-type, and shows the next point reward. */
export class AchievementUIView extends UIPanel<AchievementUIViewUI> {
  static readonly _name = 'AchievementUIView';
  static readonly ress = [...AchievementUIViewUI.ress, ResConfig.engineUIRes.atlas.common2];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Snapshot from the module, which builds a new array on every call. A claim or push is not
   * visible here until the field is assigned again.
   */
  private groups: readonly AchievementGroup[] = [];
  /**
   * Position in `groups`, counted from 0. A group's own `index` counts from 1, so group 1 is
   * selected as 0.
   */
  private selected = 0;
  /** Index of the row that was just claimed. Only its replacement plays the entry animation. */
  private claimedCell = -1;

  override afterInit(): void {
    this.ui = new AchievementUIViewUI();
    const { list_types, list_steps, img_chest, box_awards, btn_rank } = this.ui;
    cellsOf(list_types, {
      draw: (cell, group: AchievementGroup) => this.drawType(cell, group),
      tap: ({ index }) => this.select(index - 1),
    });
    cellsOf(list_steps, {
      draw: drawStep,
      buttons: { claim: ({ cfg }, index) => this.claim(cfg.id, index), go: ({ cfg }) => goTo(cfg.target) },
    });
    EngineUtil.bindClickEvent(img_chest, this.onChest, this);
    EngineUtil.bindClickEvent(box_awards, this.closeAwards, this);
    EngineUtil.bindClickEvent(btn_rank, () => {
      m.common_tab.hideETabView();
      void m.rank_m.showRankView(RANK_BOARD);
    });
  }

  /**
   * Draws twice: first with what the module already knows, so the page has content while the
   * request runs, and again if the request succeeds. The selection is reset before the first draw
   * because `redraw` keeps whatever is selected.
   */
  override async afterShow(): Promise<void> {
    this.hideEffects();
    this.closeAwards();
    this.claimedCell = -1;
    this.selected = 0;
    this.ui.btn_rank.visible = m.funcOpen.cache.isBtnOpen(MainButton.rankRush);
    this.redraw();
    if (await m.achievement_m.getAchievement()) this.redraw();
  }

  override afterHide(): void {
    this.hideEffects();
  }

  /** Redraws from the latest server data. */
  redraw(): void {
    this.groups = m.achievement_m.getAchievementData();
    // Going through `select` also clears `claimedCell`, so a redraw after a push is not mistaken
    // for the replacement of a claimed row.
    this.select(this.selected);
    this.showAward();
  }

  private select(index: number): void {
    this.selected = index;
    this.claimedCell = -1;
    this.showSteps();
  }

  private showSteps(): void {
    const { list_types, list_steps, txt_none } = this.ui;
    // The steps are filtered and claimable ones come first, so a row's position here differs from
    // the step's `index` in its group.
    const steps = m.achievement_m.sortFunc(this.groups[this.selected]?.data ?? []);
    // `drawType` compares each category with `selected`, so this list is assigned again too, or
    // the highlight would stay on the old category.
    list_types.array = this.groups;
    list_steps.array = steps;
    txt_none.visible = steps.length === 0;
    EffectUtil.tweenListAppear(list_steps, this.claimedCell);
  }

  private drawType(cell: TypeCell, { index, hasRed }: AchievementGroup): void {
    cell.name.text = AchievementConst.showIconEff(index);
    cell.dot.visible = hasRed;
    cell.on.visible = index - 1 === this.selected;
    colorCaption(cell.name, cell.on.visible);
  }

  // ── Steps ──

  private async claim(id: number, cell: number): Promise<void> {
    // Remembers the category of the claimed row, since the player can select another one while the
    // request is pending.
    const { selected } = this;
    // A refusal gives undefined; the model has already shown the error, and the row stays as it
    // was.
    if (!(await m.achievement_m.getAchievementAward(id))) return;
    this.groups = m.achievement_m.getAchievementData();
    // `claimedCell` is a row of the category where the claim began, so it only applies if that one
    // is still selected. `showSteps` is called directly because `select` would reset the field to
    // -1.
    if (selected === this.selected) {
      this.claimedCell = cell;
      this.showSteps();
    } else {
      // Only the categories and their dots change here. The new step appears when the player goes
      // back, as `groups` is already replaced.
      this.ui.list_types.array = this.groups;
    }
  }

  // ── The award for points ──

  private showAward(): void {
    const { nextAward } = m.achievement_m;
    const points = m.YMain.getMoney(TopCoinType.achieve);
    const { txt_points, box_bar, bar_award, txt_award, img_chest, mark_in, mark_on, list_awards, txt_all } = this.ui;
    // `getValueFlag` is true when the reward can not be claimed yet, hence the negation.
    const canClaim = !m.achievement_m.getValueFlag();
    txt_points.text = FormatUtil.numTranfer(points);
    box_bar.visible = nextAward !== undefined;
    if (nextAward) {
      // Points can exceed the requirement: 60 points for a reward at 50 would give 1.2, so the bar
      // is capped at 1.
      bar_award.fill = Math.min(1, points / nextAward.point);
      txt_award.text = `${points}/${nextAward.point}`;
    }
    showRewards(list_awards, nextAward?.awards ?? []);
    txt_all.visible = nextAward === undefined;
    img_chest.skin = canClaim ? chest.open : chest.closed;
    // Effects from an earlier draw must go once the reward is claimed or the next one is out of
    // reach.
    if (!canClaim) {
      this.hideEffects();
      return;
    }
    m.ueMgr.show(UE_ACHIEVE_IN, mark_in);
    m.ueMgr.show(UE_ACHIEVE_ON, mark_on);
  }

  private hideEffects(): void {
    m.ueMgr.hide(UE_ACHIEVE_IN, this.ui.mark_in);
    m.ueMgr.hide(UE_ACHIEVE_ON, this.ui.mark_on);
  }

  /**
   * The chest has two roles. Until the next reward is reached, a tap opens or closes the preview
   * of its contents; after that, a tap claims it.
   */
  private async onChest(): Promise<void> {
    const { box_awards } = this.ui;
    if (m.achievement_m.getValueFlag()) {
      box_awards.visible = !box_awards.visible;
      return;
    }
    const reply = await m.achievement_m.getAchievementValueAward();
    if (!reply) return;
    this.showAward();
    // By now `nextAward` has moved on, so the goods are looked up by the id in the reply. After
    // claiming reward 1, the reply names 1 while the page already shows reward 2.
    const awards = m.st.table.cfg_achievementAwards.row(reply.achieve_cur_award_id)?.awards ?? [];
    void m.common_popUp_m.showGainGoodsV2(goodsOf(awards));
  }

  private closeAwards(): void {
    this.ui.box_awards.visible = false;
  }
}

/** Lists the step's points, then its items. If the drop has no display items, the points are hidden too. */
function rewardsOf({ award, achievement_point }: Tables['cfg_achievement']): readonly Pair[] {
  const shown = m.st.table.cfg_drop.row(award)?.show_item;
  if (!shown) return [];
  return achievement_point ? [[TopCoinType.achieve, achievement_point], ...shown] : shown;
}

/**
 * `targetOf` gives the number to reach, while `cfg.target` is the place the go button leads to.
 * With 1 of 2 done, the row shows "1/2", a half-filled bar and no claim button.
 */
function drawStep(cell: StepCell, { info: { num }, cfg }: AchievementStep): void {
  const target = targetOf(cfg);
  const isReached = num >= target;
  cell.des.text = cfg.des;
  cell.progress.text = `${FormatUtil.numTranfer(num)}/${FormatUtil.numTranfer(target)}`;
  cell.bar.fill = Math.min(1, num / target);
  showRewards(cell.rewards, rewardsOf(cfg));
  // Must run before `claim.visible` is overwritten, since it compares the cell's previous state
  // with the new one. It applies when a claimable row is redrawn as one that is not, as after a
  // claim.
  if (cell.claim.visible && !isReached) catchSecondTapOn(cell.node);
  cell.claim.visible = isReached;
  cell.go.visible = !isReached && cfg.target !== undefined;
}

function goTo(target: AchievementStep['cfg']['target']): void {
  if (!target) return;
  m.common_tab.hideETabView();
  void m.task_m.openOther(target);
}
