import { LanguageId } from './LanguageId';

export enum TopCoinType {
  diamond = 1,
  gold_coin,
  honner,
  guildCoin,
  nature,
  achieve,
  pureWater,
}

/** Returns the language id of the text that says which currency of a price is short. */
export const shortageTextId = (currency: number): number =>
  currency === TopCoinType.diamond ? LanguageId.COM_LACKDIAMON : LanguageId.COM_LACKCOINS;

/** Icon of each currency. */
export const TopCoinSkin: Readonly<Record<number, string>> = {
  [TopCoinType.diamond]: 'uiRes/common2/icon_diamond.png',
  [TopCoinType.gold_coin]: 'uiRes/common2/coin.png',
  [TopCoinType.honner]: 'uiRes/arena/icon_arena_01.png',
  [TopCoinType.guildCoin]: 'uiRes/main-view/icon_sys_zongmengongxian.png',
  [TopCoinType.nature]: 'uiRes/main-view/icon_expedition_currency.png',
  [TopCoinType.achieve]: 'uiRes/headicon/icon_achievement_point.png',
  [TopCoinType.pureWater]: 'uiRes/common1/icon_water.png',
};
