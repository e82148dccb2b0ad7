/** Formats how full the experience pool is. Heroes of the highest level give it no limit. */
export function poolShare(amount: number, digits: number): string {
  const most = m.YMain.getExpPoolMax();
  return Number.isFinite(most) ? `${((100 * amount) / most).toFixed(digits)}%` : '不限';
}
