import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import type { Pair } from '#src/config/rows/Row';
import { LoginMsg, type Pt_GetAsset } from '#src/proto';

export const Currency = { diamond: 1, gold: 2, contribution: 4 } as const;

/** Every currency, with a new player's starting amount. */
const start: readonly Pair[] = [
  [Currency.diamond, 100],
  [Currency.gold, 1000],
  [3, 0],
  [Currency.contribution, 0],
  [5, 0],
  [6, 0],
  [7, 0],
];

const shortage: Readonly<Record<number, Code>> = {
  [Currency.diamond]: Code.notEnoughDiamonds,
  [Currency.gold]: Code.notEnoughGold,
  [Currency.contribution]: Code.notEnoughContribution,
};

const purseOf = keptState('assets.purse', (_: Player) => new Map(start));

export const assetsOf = (player: Player): Pt_GetAsset[] =>
  Array.from(purseOf(player), ([asset_type, asset_num]) => ({ asset_type, asset_num }));

export const amountOf = (player: Player, currency: number): number => purseOf(player).get(currency) ?? 0;

export function giveAssets(player: Player, gains: readonly Pair[]): void {
  if (gains.length === 0) return;
  fillPurse(player, gains);
  pushAmounts(player, gains);
}

/** Like `giveAssets`, but without a push: for a login, whose reply lists all amounts. */
export function fillPurse(player: Player, gains: readonly Pair[]): void {
  add(player, gains, 1);
  for (const [type, num] of gains) gainListeners.get(type)?.(player, num);
}

type GainListener = (player: Player, amount: number) => void;

const gainListeners = new Map<number, GainListener>();

/** Registers what else happens when a player gains a currency, wherever it comes from. */
export const onGain = (currency: number, listener: GainListener): void => void gainListeners.set(currency, listener);

export const canPay = (player: Player, price: readonly Pair[]): boolean =>
  sumPairs(price).every(([type, num]) => (purseOf(player).get(type) ?? 0) >= num);

/** Refuses if the player can't afford the price. */
export function demand(player: Player, price: readonly Pair[]): void {
  const purse = purseOf(player);
  for (const [type, num] of sumPairs(price)) {
    if ((purse.get(type) ?? 0) >= num) continue;
    const code = shortage[type];
    if (code) refuse(code);
    refuse(Code.currencyLacking, player.game.tables.cfg_currency.row(type)?.explain ?? '');
  }
}

/** Takes the whole price. If any currency is short, it refuses and takes nothing. */
export function pay(player: Player, price: readonly Pair[]): void {
  demand(player, price);
  if (price.length === 0) return;
  add(player, price, -1);
  pushAmounts(player, price);
}

function add(player: Player, amounts: readonly Pair[], sign: 1 | -1): void {
  const purse = purseOf(player);
  for (const [type, num] of amounts) purse.set(type, (purse.get(type) ?? 0) + sign * num);
}

function pushAmounts(player: Player, currencies: readonly Pair[]): void {
  const changed = new Set(currencies.map(([type]) => type));
  player.push(LoginMsg.unpdateCurrentProto, {
    asset: assetsOf(player).filter(({ asset_type }) => changed.has(asset_type)),
  });
}
