/** What the advice after a defeat looks like now. */
export class StrongerCache {
  isShowStongerBtn = false;
  isShowStongerDot = false;
  /** Rows of `cfg_strengthen`, as they are listed. */
  strongIds: readonly number[] = [];
}
