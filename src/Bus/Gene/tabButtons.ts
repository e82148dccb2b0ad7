/*
 * Marks one button of a group by its skin; the others get the `_bg` image.
 */
import type { Button } from '#engine';

export const tabFiles = ['res/atlas/uiRes/guild1.atlas'];

/** Highlights the selected tab button. */
export function showTabs(buttons: readonly Button[], chosen: Button): void {
  for (const button of buttons) button.skin = `uiRes/guild1/ty_btn_02${button === chosen ? '' : '_bg'}.png`;
}
