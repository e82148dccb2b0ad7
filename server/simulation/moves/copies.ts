/** The copies that a player climbs alone. Each move returns whether at least one step was won. */

import { sumBy } from 'es-toolkit';
import { func } from '#content/features/tasks/ids';
import { hasLevels } from '#server/features/heroes/Hero';
import { fightWithWounds, secondsOf } from '#server/fights/fight';
import { monsterFighters, playerFighters } from '#server/fights/fighters';
import { stageAfter } from '#src/config/lair';
import type { Pair } from '#src/config/rows/Row';
import { AssistMsg, ExpDungeonMsg, LairMsg, TowerMsg, TreasureMsg } from '#src/proto';
import type { SimulatedPlayer } from '../SimulatedPlayer';
import { seconds } from '../seconds';
import { whenOpen } from './Move';

const highestOpen = <Row extends { readonly open_lv?: Pair }>(me: SimulatedPlayer, rows: readonly Row[]) =>
  rows.findLast(({ open_lv }) => hasLevels(me.player, open_lv ?? [1, 1]));

export const climbTower = whenOpen(func.tower, (me) => {
  const { instance_tier } = highestOpen(me, me.rows('cfg_instanceTower')) ?? {};
  let instance_id = me.tap(
    TowerMsg.start,
    { instance_tier, is_open_vip_challage: false },
    seconds.aroundFight,
  )?.instance_id;
  let hasWon = false;
  while (instance_id) {
    if (me.watch(me.ask(TowerMsg.fightFloor, { instance_id })?.war_command, seconds.betweenFights)) hasWon = true;
    instance_id = me.ask(TowerMsg.settleFloor, { instance_id })?.next_instance_id;
  }
  return hasWon;
});

/** The client fights this dungeon itself, so its waves are fought here by the same rules, one after the other. */
function experienceFrom({ game, player }: SimulatedPlayer, layer: Tables['cfg_instanceBrushMonster']): number {
  let secondsLeft = layer.challenge_time;
  let experience = 0;
  for (let wave = 0; secondsLeft > 0; wave++) {
    const [, id = 0, count = 0] = layer.afk_monster[wave] ?? layer.afk_monster.at(-1)!;
    const monsters = monsterFighters(game, Array<number>(count).fill(id));
    const heroes = [...playerFighters(player), ...monsters];
    const { report, health } = fightWithWounds({ game, mapId: layer.map_afk, heroes, maxSeconds: secondsLeft });
    const fallen = monsters.filter((monster) => health.get(monster) === 0);
    experience += sumBy(fallen, () => game.st.getMonster(id)?.monsterexp ?? 0);
    secondsLeft = fallen.length < count ? 0 : secondsLeft - secondsOf(report);
  }
  return experience;
}

export const runDungeon = whenOpen(func.expDungeon, (me) => {
  const layer = highestOpen(me, me.rows('cfg_instanceBrushMonster'));
  if (!layer || !me.tap(ExpDungeonMsg.enter, { id: layer.id, in_num: 1 }, layer.challenge_time)) return false;
  return !!me.tap(ExpDungeonMsg.finish, { client_exp: experienceFrom(me, layer) }, seconds.aroundFight)?.total_exp;
});

export const climbLair = whenOpen(func.lair, (me) => {
  const best = me.ask(LairMsg.progress, {})?.top_instance_id ?? 0;
  if (!me.tap(LairMsg.enter, { instance_tier: stageAfter(best) })) return false;
  return me.watch(me.ask(LairMsg.fight, {})?.war_command) && !!me.tap(LairMsg.claimReward, {});
});

export const sweepLair = whenOpen(func.lair, (me) => !!me.tap(LairMsg.sweep, {}));

export const clearCave = whenOpen(func.treasures, (me) =>
  me.rows('cfg_treasurecaves').some(({ id: instance_id }) => {
    if (!me.tap(TreasureMsg.enterCave, { instance_id })) return false;
    return (
      me.watch(me.ask(TreasureMsg.fight, { instance_id })?.war_command) &&
      me.tap(TreasureMsg.claimRewards, { instance_id })
    );
  }),
);

export const breakBarrier = whenOpen(func.barrier, (me) => {
  me.tap(AssistMsg.chooseBarrierHeroes, { hid: me.heroes.map(({ id }) => id) }, seconds.screen);
  const instance_id = me.ask(AssistMsg.barrierSeason, {})?.id;
  return me.heroes.some(({ id: hid }) => {
    const report = me.tap(AssistMsg.fightBarrier, { instance_id, hid })?.war_command;
    if (!report) return false;
    me.watch(report);
    return me.tap(AssistMsg.barrierResult, {})?.success;
  });
});
