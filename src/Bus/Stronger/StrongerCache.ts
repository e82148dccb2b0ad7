/** The current state of the advice shown after a defeat. */
export class StrongerCache {
  isShowStongerBtn = false;
  isShowStongerDot = false;
  /** Rows of `cfg_strengthen`, in display order. */
  strongIds: readonly number[] = [];
}
