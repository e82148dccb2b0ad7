/*
 * Draws the experience pool with its liquid level, and the role's progress bar. `initPool` ties
 * the button to its node and press handler, and `drawPool` switches between locked and open looks.
 * `showPool` and `showRoleExp` then bring in the amounts; the first hides the numeric texts, one
 * of which the second fills.
 */
import { floatExperience } from '#src/Bus/Main/floatExperience';
import { poolShare } from '#src/Bus/Main/poolShare';
import { EXP_POOL_VIEW_ID } from '#src/config/viewIds';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { childrenOf } from '#src/ui/children';
import type { MainViewUI } from '#src/ui/scenes/MainViewUI';
import type { MainBtnItem } from '../mainTypes';
import { onPress } from './cells';

const LOCKED = 'uiRes/main-view/btn_maincity_rightdown_lock-.png';
/** Number of fill-level images, from empty to full. */
const LEVELS = 20;

/** The experience pool at the right end of the bottom bar, and the bar shown instead until the pool is unlocked. */
export class ExpDisplays {
  /**
   * Width of the full bar, read before `showRoleExp` first shrinks it.
   */
  private readonly fullWidth: number;

  constructor(private readonly ui: MainViewUI) {
    this.fullWidth = ui.cur_exp.width;
  }

  initPool(button: MainBtnItem | undefined): void {
    if (!button) return;
    button.node = this.ui.exp_pool;
    onPress(this.ui.exp_pool, () => m.main_m.onBtnClick(button));
    this.drawPool(button);
  }

  drawPool(button: MainBtnItem | undefined): void {
    const isLocked = button?.isLock ?? true;
    const { exp_pool, mask_exp_box } = this.ui;
    // A missing button counts as locked, which also hides the liquid and the percentage below.
    childrenOf(exp_pool).frame.skin = isLocked || !button ? LOCKED : button.cfg.icon;
    mask_exp_box.visible = !isLocked;
    childrenOf(exp_pool).expPerL.visible = !isLocked;
  }

  showPool({ old, now }: { readonly old?: number; readonly now: number }): void {
    if (!m.YMain.get_is_open(EXP_POOL_VIEW_ID) || !m.role_m.tallestLevel) return;
    const { total_exp, exp_val, exp_pool } = this.ui;
    total_exp.visible = false;
    exp_val.visible = false;
    const share = now / m.YMain.getExpPoolMax();
    childrenOf(exp_pool).expPerL.text = poolShare(now, 0);
    this.fill(share);
    // Without `old` there is no gain to announce, so the pool is redrawn silently.
    if (old !== undefined) floatExperience(now - old, exp_pool);
  }

  showRoleExp(exp: number): void {
    const { cur_exp, exp_val } = this.ui;
    const needed = m.st.GetRoleRankExp(m.role_m.tallestLevel);
    // Stops before the division when the level has no requirement or the amount is not a finite
    // number; the bar then keeps its last state.
    if (!Number.isFinite(exp) || !needed) return;
    exp_val.text = `${FormatUtil.numTranfer(exp)}/${FormatUtil.numTranfer(needed)}`;
    // With a full width of 300, 50 of 200 points give 75. Experience beyond the requirement leaves
    // the bar full.
    cur_exp.width = this.fullWidth * Math.min(1, exp / needed);
  }

  private fill(share: number): void {
    // The share is clamped first, so the image number stays between 0 and 20. A share of 0.33
    // gives 6.6 and so image 7.
    const level = Math.round(Math.min(1, Math.max(0, share)) * LEVELS);
    childrenOf(this.ui.mask_exp_box).liquid.skin = `uiRes/main-view/liquid_${level}.png`;
  }
}
