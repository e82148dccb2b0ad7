/*
 * Shows the mastery level with its stars, attributes and cost, and raises it through the upgrade
 * button. drawLevel loads the row of a level and of the one after it, and the other drawing
 * methods work from these two. A successful upgrade passes the replied level back to drawLevel,
 * while a bag change redraws only the cost. The background effect and the swinging emblem start in
 * afterShow and are stopped in afterHide.
 */
import { type DisplayNode, Ease, timer } from '#engine';
import { expectReply } from '#src/Bus/Common/askToOpen';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf, showRecords } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { RideUpgradeViewUI } from '#src/ui/scenes/Ride/RideUpgradeViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { bindCosts, GARAGE, rideFiles, showCosts, showMissing, teamGain } from './mountCells';
import { RIDE_CONST } from './rideConst';

declare global {
  interface Views {
    RideUpgradeView: RideUpgradeView;
  }
}

const STARS = 10;
/**
 * How long the effect plays before the new star is lit, in milliseconds.
 */
const STAR_MS = 200;
/** Angle and duration of the emblem's pendulum swing. */
const [SWING, SWING_MS] = [30, 3000];

/**
 * The keys match the nodes of a list cell, not their content: curhp holds the name of the
 * attribute and nexthp its present value.
 */
interface Gain {
  readonly curhp: string;
  readonly nexthp: string;
  /** The value at the next level, if it is higher. */
  readonly nextattr: string;
}

/** Raises the player's mastery of all mounts. */
export class RideUpgradeView extends UIPanel<RideUpgradeViewUI> {
  static readonly _name = RIDE_CONST.viewKey.upgradeView;
  static readonly ress = [...RideUpgradeViewUI.ress, GARAGE, ...rideFiles];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Row of the drawn level, which also holds the cost and the mount limit for leaving it. next is
   * undefined at the top level.
   */
  private row: Tables['cfg_rideLv'] | undefined;
  private next: Tables['cfg_rideLv'] | undefined;
  /**
   * Star count of the last drawing. It is undefined before the first one, so that the stars found
   * on opening appear without an effect.
   */
  private drawnStars: number | undefined;
  /** True while a new star lights up. Presses are blocked meanwhile. */
  private isRising = false;

  override afterInit(): void {
    this.ui = new RideUpgradeViewUI();
    const { list_star, list_attr, list_add, list_cost, rule_tips, txt_condition } = this.ui;
    RichTextUtil.setStyle(txt_condition, { width: 400, fontSize: 25, align: 'center' });
    bindCosts(list_cost);
    const draw = (cell: CellOf<typeof list_attr>, { nextattr }: Gain): void => {
      // The arrow and the next value show or hide together, and an empty string means there is
      // nothing to gain.
      cell.img_arrow.visible = cell.nextattr.visible = nextattr !== '';
    };
    for (const list of [list_attr, list_add]) cellsOf(list, { draw });
    cellsOf(list_star, {
      draw: (cell, { isLit }: { readonly isLit: boolean }) => {
        cell.star.visible = isLit;
        cell.icon.visible = !isLit;
      },
    });
    this.press?.holdTo(
      () => this.upgrade(),
      () => 'mastery',
    );
    EngineUtil.bindClickEvent(rule_tips, () => showRules(LanguageId.RIDE_RULE, LanguageId.RIDE_RULE_DES_2));
  }

  override onLanguage(): void {
    this.ui.label_name.text = m.st.getLanguage(LanguageId.RIDE_AXIS);
  }

  override afterShow(): void {
    void m.common_tab.showETabViewByType(RIDE_CONST.viewKey.tab, RIDE_CONST.viewKey.upgradeView);
    this.whileShown(m.bag_m.item_num_change, this.onBagChange);
    this.drawLevel(m.ride_m.RideLv ?? 0);
    const { back_effect_pos, hero_texture } = this.ui;
    m.ueMgr.hide(UEConst.UE_RIDE_BACKGROUD, back_effect_pos);
    m.ueMgr.show(UEConst.UE_RIDE_BACKGROUD, back_effect_pos, { x: 0, y: 40 });
    // Ends a swing that may still be running, so that two chains don't pull at the same emblem.
    TweenUtil.clearTween(hero_texture);
    swing(hero_texture, 1);
  }

  override afterHide(): void {
    m.ueMgr.hide(UEConst.UE_RIDE_BACKGROUD, this.ui.back_effect_pos);
    TweenUtil.clearTween(this.ui.hero_texture);
    // Ends a press that is still held when the page closes.
    this.press?.buttonUp();
  }

  private get press(): ButtonLongPress | undefined {
    return this.ui.btn_upgrade.getComponent(ButtonLongPress);
  }

  // ── Levels ──

  private drawLevel(level: number): void {
    const row = m.st.getRideMasterItem(level);
    // A level without a row leaves the page, row and next as they were.
    if (!row) return;
    this.row = row;
    this.next = m.st.getRideMasterItem(level + 1);
    const { status, list_attr, list_add } = this.ui;
    // None is selected until the main page has been open.
    status.visible = m.ride_m.getCurChooseRideId() !== undefined && !m.ride_m.isCurActive();
    this.showRank(row);
    this.showStars(row.ride_lv_star);
    showRecords(
      list_attr,
      ['curhp', 'nexthp', 'nextattr'],
      (row.ride_lv_attribute ?? []).map((pair, index): Gain => {
        // teamGain multiplies by the five heroes of a team, so a value of 10 is shown as a total
        // of 50 before formatting.
        const now = teamGain(pair);
        const after = this.next?.ride_lv_attribute?.[index];
        // Attributes are paired by position. The cell then shows the full value of the next level,
        // not the difference, and a next value of 0 counts as no gain.
        const isMore = after && after[1] !== 0 && after[1] !== pair[1];
        return { curhp: now.name, nexthp: now.add, nextattr: isMore ? teamGain(after).add : '' };
      }),
    );
    showRecords(
      list_add,
      ['curhp', 'nexthp', 'nextattr'],
      [this.bonus(LanguageId.RIDE_ATTR_STR_1, 'ride_hp_add'), this.bonus(LanguageId.RIDE_ATTR_STR_2, 'ride_att_add')],
    );
    this.showCost();
  }

  private bonus(name: number, column: 'ride_hp_add' | 'ride_att_add'): Gain {
    const [now = 0, after] = [this.row?.[column], this.next?.[column]];
    // The columns hold hundredths of a percent: 5000 becomes "+50%", and 5050 is rounded down to
    // the same text.
    const percent = (value: number): string => `+${Math.floor(value / 100)}%`;
    const isMore = after !== undefined && after !== now;
    return { curhp: m.st.getLanguage(name), nexthp: percent(now), nextattr: isMore ? percent(after) : '' };
  }

  private showRank({ ride_lv_rank: rank, ride_lv_star: stars }: Tables['cfg_rideLv']): void {
    const { level1, level2, level_suffix, hero_texture } = this.ui;
    // Each digit of the rank is an image of its own. Rank 12 gives 1 for level2 and 2 for level1,
    // and below 10 level2 is hidden. The emblem follows the last digit, so rank 12 uses axis_2.
    const digit = (value: number): string => `uiRes/ride/img_carfont_lv${value}.png`;
    level2.visible = rank > 9;
    level2.skin = digit(Math.floor(rank / 10));
    level1.skin = digit(rank % 10);
    level1.visible = stars > 0;
    level_suffix.visible = stars > 0;
    hero_texture.skin = `uiRes/ride/axis_${rank % 10}.png`;
  }

  private showStars(stars: number): void {
    const before = this.drawnStars;
    // Drawing the same count again must not replay the effect.
    if (stars === before) return;
    this.drawnStars = stars;
    const { list_star } = this.ui;
    const light = (count: number): void => {
      list_star.array = Array.from({ length: STARS }, (_, index) => ({ isLit: index < count }));
    };
    // Only a redraw with at least one star has a newest star. Going from 3 to 4, it is the cell at
    // index 3. The first drawing and a count of 0 give null, and all stars are set at once.
    const newest = before !== undefined && stars > 0 ? list_star.getCell(stars - 1) : null;
    // Leaves the newest star dark for now. In the example 3 stars are lit here and the timer
    // lights the fourth after 200 ms.
    light(newest ? stars - 1 : stars);
    if (!newest) return;
    this.isRising = true;
    m.ueMgr.show(UEConst.UE_RIDE_UP_STAR, newest, { x: 30, y: 32 });
    timer.once(STAR_MS, this, () => {
      this.isRising = false;
      light(stars);
      m.ueMgr.hide(UEConst.UE_RIDE_UP_STAR, newest);
    });
  }

  // ── Cost of the next level ──

  private onBagChange(): void {
    this.showCost();
  }

  private showCost(): void {
    const { row, next } = this;
    if (!row) return;
    const { list_cost, btn_upgrade, btn_dot, txt_condition, label_tipLv_tips } = this.ui;
    // With a limit of 2 and one active mount, one is missing and the condition replaces the
    // button. Zero or less means the limit is met.
    const missing = row.num_limit - (m.ride_m.ActiveRideNum ?? 0);
    const hasMounts = missing <= 0;
    showCosts(list_cost, row.item_cost);
    list_cost.visible = next !== undefined;
    btn_upgrade.visible = next !== undefined && hasMounts;
    txt_condition.visible = next !== undefined && !hasMounts;
    label_tipLv_tips.visible = !next;
    const condition = text(LanguageId.RIDE_MASTER_CONDITION, missing);
    txt_condition.innerHTML = RichTextUtil.convertAll(condition);
    // Reads the visibility set a few lines above, so it has to stay below that. It covers the top
    // level and the mount limit, which leaves only the material to check.
    const canRise = btn_upgrade.visible && GameUtil.isCostMaterialEnough(row.item_cost);
    btn_dot.visible = canRise;
    // The page and the mount buttons thus share one result, without waiting for a separate red dot
    // check.
    m.ride_m.setMasterRedDot(canRise);
  }

  private async upgrade(): Promise<void> {
    // A press during the star effect is dropped, not queued.
    if (this.isRising) return;
    // Taken before the request is sent, because isAwaited is asked about it once the reply is in.
    const isAwaited = expectReply();
    const [isFine, reply] = await m.ride_m.reqUpgradeRide();
    if (isFine && reply) {
      this.drawLevel(reply.ride_lv);
      return;
    }
    // A refusal ends the hold, so the button does not go on asking.
    this.press?.buttonUp();
    if (isAwaited()) showMissing(this.row?.item_cost);
  }
}

/**
 * Swings to one side and, when that ends, calls itself for the other: 30 degrees at alpha 0.9,
 * then -30 at alpha 1, with 3 seconds for each. The chain has no end of its own, so whoever starts
 * it must clear the tween.
 */
function swing(emblem: DisplayNode, side: 1 | -1): void {
  const aim = { rotation: side * SWING, alpha: side > 0 ? 0.9 : 1 };
  void TweenUtil.to(emblem, aim, SWING_MS, null, Ease.circInOut, () => swing(emblem, side > 0 ? -1 : 1));
}
