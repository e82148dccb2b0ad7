import { text } from '#src/Bus/Common/text';

/** Row of `cfg_uiview`. */
export const BARRIER_VIEW_ID: ViewId = 392901;
/** Used as both the window type and the page's view name. */
export const BARRIER_PAGE = 'BarrierView';
export const TEAM_SIZE = 5;

/** Column `type` of `cfg_instanceSingleAward`. */
export enum AwardType {
  items = 1,
  buff,
  offer,
}
/** `buff_type` of a passive buff. All other types heal when used. */
export const ATTRIBUTE_BUFF = 1;

/** Rows of `cfg_language`. */
export const BarrierText = {
  rule: 53800,
  ruleDetail: 53801,
  monsterLevel: 53802,
  raises: 53803,
  raisedBy: 53804,
  heals: 53805,
  sweptTo: 53806,
  ownLayer: 53807,
  ownRank: 53808,
  noLayer: 53809,
  noRank: 53810,
  layer: 53811,
  secondsLeft: 53812,
  merchant: 53813,
  placesFree: 53814,
  timeLeft: 53815,
  heroFallen: 53816,
  closed: 53817,
  allFallen: 53818,
  date: 53819,
  title: 53820,
} as const;

export const layerRow = (id: number) => m.st.table.cfg_instanceSingleRole.row(id);
export const awardRow = (id: number) => m.st.table.cfg_instanceSingleAward.row(id);

/** Formats a text with the name and number of a layer. */
export function layerText(textId: number, layerId: number): string {
  const row = layerRow(layerId);
  return row ? text(textId, row.name, row.layer) : '';
}

export const buffPicture = (file = ''): string => `uiRes/barrier/${file}`;
