/** The developed player, who has every function open and goods for every page. */
import { amountOf, giveAssets } from '#server/features/assets';
import { giveItems } from '#server/features/bag/index';
import { bagOf } from '#server/features/bag/stores';
import { giveGenes } from '#server/features/genes/gains';
import { experienceOf, giveExperience } from '#server/features/heroes/experience';
import { heroesOf } from '#server/features/heroes/Hero';
import { LARGEST_TEAM } from '#server/features/heroes/lineUp';
import { finishTasksThrough } from '#server/features/tasks/mainLine';
import type { Player } from '#server/game/Player';
import { TopCoinType } from '#src/config/currency';
import type { Pair } from '#src/config/rows/Row';
import { raiseTeamTo, recruit, winStagesUpTo } from './progress';

export const DEVELOPED_LEVEL = 60;

/** Column `type` of cfg_item. Every item of these types is given, so a new material needs no line here. */
const MATERIAL_TYPES = [3, 4, 5, 11, 12];
const MATERIAL_COUNT = 500;
/** The pool is filled this far, which leaves room for what the modes bring. */
const POOL_SHARE = 0.5;

const money: readonly Pair[] = [
  [TopCoinType.diamond, 100_000],
  [TopCoinType.gold_coin, 10_000_000],
  [TopCoinType.honner, 50_000],
  [TopCoinType.guildCoin, 50_000],
  [TopCoinType.nature, 50_000],
  [TopCoinType.pureWater, 50_000],
];

const extras: ((player: Player) => void)[] = [];

/** Adds a feature's own goods or state to the developed player. It runs after heroes, stages and materials are there. */
export const addToDeveloped = (give: (player: Player) => void): void => void extras.push(give);

export function develop(player: Player, level = DEVELOPED_LEVEL): void {
  const { st, tables } = player.game;
  finishTasksThrough(player, Number.POSITIVE_INFINITY);
  winStagesUpTo(player, st.getMainline_arr().length);
  fillTeam(player);
  raiseTeamTo(player, level);
  giveExperience(player, Math.max(0, POOL_SHARE * (st.GetRoleRankLimit(level) ?? 0) - experienceOf(player)));
  giveAssets(
    player,
    topUp(money, (currency) => amountOf(player, currency)),
  );
  const materials = [...tables.cfg_item.rows.values()]
    .filter(({ type = 0, overlay_num = 1 }) => MATERIAL_TYPES.includes(type) && overlay_num > 1)
    .map(({ id, overlay_num = 1 }): Pair => [id, Math.min(MATERIAL_COUNT, overlay_num)]);
  giveItems(
    player,
    topUp(materials, (item) => bagOf(player).count(item)),
  );
  const genes = [...tables.cfg_gene.rows.values()];
  giveGenes(
    player,
    genes.map(({ id }) => [id, 1, 1, 1]),
  );
  for (const give of extras) give(player);
}

function fillTeam(player: Player): void {
  const team = heroesOf(player);
  while (team.length < LARGEST_TEAM) {
    const choices = player.game.st.getHeroCreateItem(team.length + 1)?.create_id?.flat() ?? [];
    const classId = choices.find((id) => team.every((hero) => hero.classId !== id));
    if (classId === undefined) return;
    recruit(player, classId);
  }
}

/** Returns what is missing of the wanted amounts. */
const topUp = (wanted: readonly Pair[], owned: (id: number) => number): Pair[] =>
  wanted.map(([id, count]): Pair => [id, count - owned(id)]).filter(([, missing]) => missing > 0);
