/*
 * These helpers turn tiers, scores, places and reward lists into texts, skins, bar fills and
 * positions. Tier data comes from the cfg_groupPVP row that tierRow reads, and showPoints builds
 * on showTier before it adds the bar and the name. They keep no state and write straight into the
 * nodes they are given.
 */
import type { HtmlText, Image, Label } from '#engine';
import { ArenaUtil, type Badge } from '#src/Bus/Arena/ArenaUtil';
import { showRewards } from '#src/Bus/Common/rewardCells';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { EngineUtil } from '#src/ui/EngineUtil';
import { GroupPVPText } from '../groupPVPTypes';

const MOST_REWARDS = 4;

/** Labels of the places in the order of fighting. */
export const GroupPVPRoleIndex = ['1ST', '2ND', '3RD'] as const;
export const flagOf = (place: number): string => `uiRes/groupPVP/tab_roleIndex_${place}.png`;

export const tierRow = (tier: number) => m.st.table.cfg_groupPVP.row(tier);
/** A player without points has no rank. */
export const placeText = (place: number): string => (place ? String(place) : text(GroupPVPText.none));
export const confirmText = (secondsLeft: number): string =>
  text(LanguageId.COM_CONFIRM) + text(GroupPVPText.seconds, secondsLeft);

export function showTier(badge: Badge, tier: number): void {
  const row = tierRow(tier);
  if (row) badge.skin = row.icon;
  ArenaUtil.showIconEff(tier, badge);
}

interface TierBlock {
  readonly loading_icon: Badge;
  readonly loading_progress: Label;
  readonly loading_img: Image;
}

/** Draws a tier's badge and name, and the bar of the points. */
export function showPoints(block: TierBlock, name: HtmlText, tier: number, score: number): void {
  showTier(block.loading_icon, tier);
  const row = tierRow(tier);
  if (!row) return;
  const [, highest] = row.ranking;
  block.loading_progress.text = `${score}/${highest}`;
  // A score above the tier's highest is capped at a full bar, while the text keeps the real
  // number. With a highest of 150, a score of 60 fills 0.4, and 180 fills 1 but reads "180/150".
  block.loading_img.fill = Math.min(1, score / highest);
  block.loading_img.visible = score > 0;
  ArenaUtil.showRich(name, row.name);
}

/** Shows rewards centred in a horizontal range of their row. */
export function showAwards(
  list: Parameters<typeof showRewards>[0],
  awards: readonly Pair[],
  x: number,
  width: number,
): void {
  showRewards(list, awards);
  EngineUtil.resetListWidth(awards.length, list, MOST_REWARDS);
  // This reads the list's width, so it has to follow the call that resets it. With x = 20, a range
  // of 400 and a list 300 wide, the list lands at 70.
  list.x = x + (width - list.width) / 2;
}
