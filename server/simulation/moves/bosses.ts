/** Each move picks the strongest boss that lets the team in, and returns whether that boss fell. */

import { sumBy } from 'es-toolkit';
import { func } from '#content/features/tasks/ids';
import type { FieldBossRow } from '#server/features/bosses/field/Lair';
import { teamOf } from '#server/features/bosses/teams';
import { hasLevels } from '#server/features/heroes/Hero';
import { GuildBossMsg, JungleMsg, NeutralBossMsg, PersonalBossMsg, SceneMsg, WorldBossMsg } from '#src/proto';
import type { SimulatedPlayer } from '../SimulatedPlayer';
import { seconds } from '../seconds';
import { whenOpen } from './Move';

/** The longest time spent on one boss, in seconds. */
const PATIENCE = 240;

export const beatPersonalBoss = whenOpen(func.personalBoss, (me) =>
  me
    .rows('cfg_instanceBossPerson')
    .toSorted((a, b) => (b.lv?.[1] ?? 0) - (a.lv?.[1] ?? 0))
    .some(({ id: boss_id }) => {
      if (me.tap(PersonalBossMsg.sweep, { boss_id }, seconds.screen)) return true;
      const fight = me.tap(PersonalBossMsg.challenge, { boss_id });
      if (!fight) return false;
      me.wait(fight.war_time + seconds.aroundFight);
      return me.tap(PersonalBossMsg.claimRewards, { boss_id });
    }),
);

/** Returns the team's survival time divided by the time that it needs to beat the boss alone. */
export function marginAgainst(
  me: SimulatedPlayer,
  { hp_limit = 1, minus_hp = 1 }: Pick<FieldBossRow, 'hp_limit' | 'minus_hp'>,
): number {
  const { strength, heroes } = teamOf(me.player);
  return sumBy(heroes, ({ hp }) => hp) / minus_hp / (hp_limit / strength);
}

/** Returns the bosses that the team may fight and can beat, strongest first. The first row is always worth a try. */
const targetsOf = (me: SimulatedPlayer, rows: readonly FieldBossRow[]) =>
  rows
    .filter(
      (row, index) => hasLevels(me.player, row.lvl_limit ?? [1, 1]) && (index === 0 || marginAgainst(me, row) > 1),
    )
    .reverse();

export const beatWorldBoss = whenOpen(func.worldBoss, (me) => {
  // The list opens before the fight begins. Otherwise the boss could fall while the screen opens, unnoticed.
  me.tap(WorldBossMsg.WorldBossInfo, {}, 0);
  const rows = targetsOf(me, me.rows('cfg_instanceBossWorld'));
  if (!rows.some(({ id }) => me.tap(WorldBossMsg.WdBEntryProto, { id }, 0))) return false;
  const end = me.waitForPush([WorldBossMsg.bossDied, WorldBossMsg.WBDeadProto], PATIENCE);
  me.tap(WorldBossMsg.leave, {}, seconds.aroundFight);
  return end === WorldBossMsg.bossDied;
});

export const beatJungleBoss = whenOpen(func.jungle, (me) => {
  const rows = targetsOf(me, me.rows('cfg_instanceBossRadiation'));
  if (!rows[0] || !me.tap(SceneMsg.enter, { map_id: rows[0].map_safety_id }, seconds.walk)) return false;
  const isIn = rows.some(({ id }) => me.tap(JungleMsg.fight, { fuben_id: id }, 0));
  const end = isIn && me.waitForPush([JungleMsg.bossDied, JungleMsg.playerDied, JungleMsg.radiationFull], PATIENCE);
  me.send(SceneMsg.leave, {});
  me.tap(JungleMsg.leave, {}, seconds.aroundFight);
  return end === JungleMsg.bossDied;
});

export const beatNeutralBoss = whenOpen(func.neutralBoss, (me) => {
  const rows = me.rows('cfg_instanceBossDps').reverse();
  if (!rows.some(({ id }) => me.tap(NeutralBossMsg.CS_NEUTRAL_CHALLENGE_BOSS, { fuben_id: id }, 0))) return false;
  const end = me.waitForPush([NeutralBossMsg.SC_NEUTRAL_DISPLAY_DROP_ITEMS], PATIENCE);
  me.tap(NeutralBossMsg.CS_NEUTRAL_BACK_MAINCITY, {}, seconds.aroundFight);
  return end !== undefined;
});

/** A guild boss takes a whole guild, so this one goes for the weakest. */
export const beatGuildBoss = whenOpen(func.guildBoss, (me) => {
  const [first] = me.rows('cfg_instanceBossSect');
  if (!first || !me.tap(GuildBossMsg.join, { id: first.id }, 0)) return false;
  const end = me.waitForPush([GuildBossMsg.bossDied], PATIENCE);
  me.tap(GuildBossMsg.leave, {}, seconds.aroundFight);
  return end !== undefined;
});
