/** Idle income. It accumulates in a box, online or offline, until the player collects it. */

import { partition, range, sumBy } from 'es-toolkit';
import { set } from '#engine';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login, logout, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import type { Pair } from '#src/config/rows/Row';
import { StageMsg } from '#src/proto';
import { Currency, giveAssets } from './assets';
import { bagOf, Delivery } from './bag';
import type { Stack } from './bag/Store';
import { heat } from './equipment/melting';
import { isUseless, meltSurplus } from './equipment/surplus';
import { comingRates, experienceRate } from './experienceRate';
import { finds } from './finds';
import { isFunctionOpen } from './functions';
import { giveExperience } from './heroes/experience';
import { currentStage } from './stageProgress';

/** Rows of cfg_general. */
const tunable = { longestMinutes: 42, pauseSeconds: 43 };
/** Row of cfg_functionopen. */
const MELTS_BY_ITSELF = 380107;

const boxOf = keptState('hangUp.box', (player: Player) => ({
  since: player.createdAt,
  meltsByItself: 0,
  /** The time up to which the box has been filled. */
  searchedUntil: player.createdAt,
  goods: [] as Pair[],
  pieces: [] as Stack[],
  /** In sixtieths, so that the income of single seconds adds up exactly. */
  exp: 0,
  gold: 0,
  /** The stage and the experience multiplier since the last update. */
  stage: currentStage(player),
  rate: 1,
  /** While the player is away: when bonuses end, and the multiplier from then on. */
  laterRates: [] as Pair[],
}));
export type IdleBox = ReturnType<typeof boxOf>;

const secondsOf = (player: Player): number => player.game.seconds - boxOf(player).since;

/** Returns the number of seconds after which the box stops filling. */
export const longestIdleTime = ({ game }: Player): number => 60 * (game.st.generalCfg(tunable.longestMinutes) ?? 0);

export const isBoxFull = (player: Player): boolean => secondsOf(player) >= longestIdleTime(player);

/** What the field has brought. */
interface Finds {
  readonly goods: readonly Pair[];
  /** The equipment, whose attributes are drawn already. */
  readonly pieces: readonly Stack[];
}

export function unpack(player: Player, found: readonly Pair[]): Finds {
  const [equipment, goods] = partition(found, ([kind]) => player.game.st.getEquipItem(kind) !== undefined);
  return { goods, pieces: equipment.flatMap(([kind, count]) => range(count).map(() => bagOf(player).draw(kind))) };
}

export const itemsOf = ({ goods, pieces }: Finds): Pair[] =>
  sumPairs([...goods, ...pieces.map(({ kind }): Pair => [kind, 1])]);

const meltsByItself = (player: Player): boolean => boxOf(player).meltsByItself > 0;

/** Returns which pieces melt by themselves, and what that brings. */
export const melt = (player: Player, pieces: readonly Stack[]) =>
  meltsByItself(player) ? meltSurplus(player, pieces) : { kept: pieces, melted: [], exp: 0, gold: 0 };

/** Whether the player wants pieces of the kind to melt, and none can be of any use. */
export const alwaysMelts = (player: Player, kind: number): boolean => meltsByItself(player) && isUseless(player, kind);

/** Returns what the player gets by emptying the box now. */
function yieldOf(player: Player) {
  const { goods, exp, gold, ...box } = boxOf(player);
  // The pack may have lost some since.
  const pieces = box.pieces.filter(({ kind }) => player.game.st.getEquipItem(kind));
  const sifted = melt(player, pieces);
  return {
    goods,
    pieces: sifted.kept,
    exp: Math.floor(exp / 60),
    gold: Math.floor(gold / 60) + sifted.gold,
    meltExp: sifted.exp,
  };
}

/** Returns the sum of the multipliers of all seconds from the last update up to `end`. */
function ratedSeconds({ searchedUntil, rate, laterRates }: IdleBox, end: number): number {
  const changes: Pair[] = [[searchedUntil, rate], ...laterRates];
  return sumBy(changes, ([from, multiplier], index) => {
    const [until] = changes[index + 1] ?? [end];
    return multiplier * Math.max(0, Math.min(until, end) - from);
  });
}

/** Adds the income since the last update to the box, and returns the items found. */
export function search(player: Player): Pair[] {
  const { game } = player;
  const box = boxOf(player);
  const until = Math.min(game.seconds, box.since + longestIdleTime(player));
  const seconds = Math.max(0, until - box.searchedUntil);
  const found = finds(player, seconds, box.stage);
  box.exp += (box.stage?.drop_exp ?? 0) * ratedSeconds(box, until);
  box.gold += (box.stage?.drop_gold ?? 0) * seconds;
  const rate = experienceRate(player);
  set(box, { stage: currentStage(player), rate, laterRates: [], searchedUntil: game.seconds });
  const { goods, pieces } = unpack(player, found);
  box.goods = sumPairs([...box.goods, ...goods]);
  box.pieces.push(...pieces);
  return found;
}

/**
 * Call this when the stage or the multiplier has changed. The time before is paid at the old rate, and the client is
 * told the new experience per minute.
 */
export function updateIncome(player: Player): void {
  search(player);
  const { stage, rate } = boxOf(player);
  player.push(StageMsg.ListenHangUpExpProto, { exp_income: Math.floor((stage?.drop_exp ?? 0) * rate) });
}

login.on(updateIncome);

logout.on((player) => {
  search(player);
  boxOf(player).laterRates = comingRates(player);
});

second.on(({ online }) => {
  for (const player of online) if (experienceRate(player) !== boxOf(player).rate) updateIncome(player);
});

handle(StageMsg.hangUpTime, (player) => ({ on_hook_time: secondsOf(player) }));

handle(StageMsg.hangUpAward, (player) => {
  search(player);
  const income = yieldOf(player);
  const { exp, gold, meltExp } = income;
  return {
    arward_exp: exp,
    arward_list: {
      award_asset: gold > 0 ? [{ asset_type: Currency.gold, asset_num: gold }] : [],
      award_goods: itemsOf(income).map(([base_id, num]) => ({ base_id, num })),
    },
    melt_exp: meltExp,
    on_hook_time: secondsOf(player),
    is_auto: boxOf(player).meltsByItself,
  };
});

handle(StageMsg.collectHangUp, (player) => {
  if (secondsOf(player) < (player.game.st.generalCfg(tunable.pauseSeconds) ?? 0)) refuse(Code.tooSoon);
  search(player);
  const { goods, pieces, exp, gold, meltExp } = yieldOf(player);
  new Delivery(player, { items: goods }, -pieces.length).give();
  bagOf(player).put(...pieces);
  set(boxOf(player), { since: player.game.seconds, goods: [], pieces: [], exp: 0, gold: 0 });
  giveExperience(player, exp);
  giveAssets(player, [[Currency.gold, gold]]);
  heat(player, meltExp);
  did(player, Deed.collect);
});

handle(StageMsg.setAutoMelt, (player, { is_auto }) => {
  if (!isFunctionOpen(player, MELTS_BY_ITSELF)) refuse(Code.notOpen);
  boxOf(player).meltsByItself = is_auto ? 1 : 0;
});
