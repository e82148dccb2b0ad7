/** Idle income. It accumulates in a box, online or offline, until the player collects it. */

import { partition, sumBy } from 'es-toolkit';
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
import { giveItems } from './bag';
import { isOutgrown } from './equipment/better';
import { heat, isHottest } from './equipment/melting';
import { comingRates, experienceRate } from './experienceRate';
import { finds } from './finds';
import { isFunctionOpen } from './functions';
import { giveExperience } from './heroes/experience';
import { heroesOf } from './heroes/Hero';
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
  meltExp: 0,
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

function earned(player: Player): { exp: number; gold: number } {
  const { exp, gold } = boxOf(player);
  return { exp: Math.floor(exp / 60), gold: Math.floor(gold / 60) };
}

/** Returns the best quality of equipment that every hero can wear. */
function wearableQuality(player: Player): number {
  const lowest = Math.min(...heroesOf(player).map(({ level }) => level));
  const rows = [...player.game.tables.cfg_itemequip.rows.values()];
  const wearable = rows.filter(({ equip_lvl = 0, melting = 0 }) => melting > 0 && equip_lvl <= lowest);
  return Math.max(0, ...wearable.map(({ rare = 0 }) => rare));
}

/**
 * Separates the equipment that melts by itself from the other finds. It is what every hero has outgrown, and only if the
 * player wants that. It gives melting experience or, at the furnace's highest level, the gold it sells for.
 */
export function melt(player: Player, found: readonly Pair[]) {
  const { st } = player.game;
  const limit = boxOf(player).meltsByItself ? wearableQuality(player) : 0;
  const [melted, kept] = partition(found, ([kind]) => {
    const { rare = 0, melting = 0 } = st.getEquipItem(kind) ?? {};
    return melting > 0 && rare < limit && isOutgrown(player, kind);
  });
  const isSold = isHottest(player);
  return {
    kept,
    melted,
    exp: isSold ? 0 : sumBy(melted, ([kind, count]) => (st.getEquipItem(kind)?.melting ?? 0) * count),
    gold: isSold ? sumBy(melted, ([kind, count]) => (st.GetItemData(kind)?.price?.[1] ?? 0) * count) : 0,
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
  const { kept, exp, gold } = melt(player, found);
  box.goods = sumPairs([...box.goods, ...kept]);
  box.meltExp += exp;
  box.gold += 60 * gold;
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
  const { exp, gold } = earned(player);
  const { goods, meltExp, meltsByItself } = boxOf(player);
  return {
    arward_exp: exp,
    arward_list: {
      award_asset: gold > 0 ? [{ asset_type: Currency.gold, asset_num: gold }] : [],
      award_goods: goods.map(([base_id, num]) => ({ base_id, num })),
    },
    melt_exp: meltExp,
    on_hook_time: secondsOf(player),
    is_auto: meltsByItself,
  };
});

handle(StageMsg.collectHangUp, (player) => {
  if (secondsOf(player) < (player.game.st.generalCfg(tunable.pauseSeconds) ?? 0)) refuse(Code.tooSoon);
  search(player);
  const box = boxOf(player);
  const { exp, gold } = earned(player);
  giveItems(player, box.goods);
  const { meltExp } = box;
  set(box, { since: player.game.seconds, goods: [], meltExp: 0, exp: 0, gold: 0 });
  giveExperience(player, exp);
  giveAssets(player, [[Currency.gold, gold]]);
  heat(player, meltExp);
  did(player, Deed.collect);
});

handle(StageMsg.setAutoMelt, (player, { is_auto }) => {
  if (!isFunctionOpen(player, MELTS_BY_ITSELF)) refuse(Code.notOpen);
  boxOf(player).meltsByItself = is_auto ? 1 : 0;
});
