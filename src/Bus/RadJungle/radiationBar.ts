/*
 * Draws the radiation for any view that has the two nodes, and provides the click handlers that
 * open the jungle's help texts.
 */
import type { Image, Label } from '#engine';
import { showRules } from '#src/Bus/Common/showRules';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { LanguageId } from '#src/config/LanguageId';

const FULL_WIDTH = 139;

/** Shows the player's radiation against the limit. */
export function radNumUpdate({ rad_num, rad_bar }: { readonly rad_num: Label; readonly rad_bar: Image }): void {
  const { rb_radNum } = m.RadJungle_m;
  // Without a configured limit the text reads, for example, `7/0`.
  const limit = m.st.getCopyRadLimit(ECopy.RedJungle) ?? 0;
  rad_num.text = `${rb_radNum}/${limit}`;
  m.bossCommon_m.plyHPUI(limit, rb_radNum, rad_bar, FULL_WIDTH);
}

/**
 * Returns a handler instead of showing the text at once, so the results can be bound to buttons
 * directly.
 */
const showHelp = (text: number) => (): void => showRules(LanguageId.DUN_RULE, text);

export const showJungleRule = showHelp(LanguageId.RADIATION_RULE);
export const showRadiationWarning = showHelp(LanguageId.RADIATION_WARN);
