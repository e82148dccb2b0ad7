import type { DisplayNode } from '#engine';
import { FormatUtil } from '#src/framework/util/FormatUtil';

/** Floats a change in experience above a node: green for a gain, red for a loss. */
export function floatExperience(change: number, parent: DisplayNode): void {
  if (change === 0) return;
  const [sign, font] = change < 0 ? ['-', 'exppool1'] : ['+', 'exppool'];
  const start = [0, 0, 0.8, 0.8] as const;
  const rise = [0, -100, 500, 1, 1, 100, 0.8, 0.8, 50] as const;
  const leave = [200, 0, -90, 450] as const;
  const text = sign + FormatUtil.numTranfer(Math.abs(change));
  m.common_tips.showNoBgTips(...start, ...rise, ...leave, text, parent, 20, '', font);
}
