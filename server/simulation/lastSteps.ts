import { teamOf } from '#server/features/bosses/teams';
import { fight, isWon } from '#server/fights/fight';
import { monsterFighters, oneByOne, playerFighters } from '#server/fights/fighters';
import { marginAgainst } from './moves/bosses';
import type { SimulatedPlayer } from './SimulatedPlayer';

/** A boss that does not strike back counts as won if the team alone beats it within this many seconds. */
const PATIENCE = 120;

type Monsters = readonly (readonly number[])[];

/** Returns whether the team would win against entries of [monster, count]. The fight does not affect the game. */
export function beats(
  { game, player }: SimulatedPlayer,
  monsters: Monsters,
  mapId = 0,
  team = playerFighters(player),
): boolean {
  return isWon(fight({ game, mapId, heroes: [...team, ...monsterFighters(game, oneByOne(monsters))] }));
}

/** Returns, for each mode whose enemies are fixed, whether the team would win its last step. No entries are used. */
export function winsLastSteps(me: SimulatedPlayer): Record<string, boolean> {
  const { player } = me;
  const last = <Name extends keyof Tables>(table: Name) => me.rows(table).at(-1)!;
  const secondsFor = ({ hp_limit = 0 }: { readonly hp_limit?: number }) => hp_limit / teamOf(player).strength;
  const [tower, lair, cave, barrier] = [
    last('cfg_instanceTower'),
    last('cfg_instanceZombie'),
    last('cfg_treasurecaves'),
    last('cfg_instanceSingleRole'),
  ];
  return {
    tower: beats(me, tower.afk_monster, tower.map_afk),
    lair: beats(me, lair.afk_monster, lair.map_afk),
    caves: beats(me, cave.boss_id, cave.scene),
    barrier: playerFighters(player).some((hero) => beats(me, barrier.monster_id, barrier.map_id, [hero])),
    trial: marginAgainst(me, last('cfg_instanceBossTrialspass')) > 1,
    worldBoss: marginAgainst(me, last('cfg_instanceBossWorld')) > 1,
    jungle: marginAgainst(me, last('cfg_instanceBossRadiation')) > 1,
    neutralBoss: secondsFor(last('cfg_instanceBossDps')) < PATIENCE,
    guildBoss: secondsFor(last('cfg_instanceBossSect')) < 4 * PATIENCE,
  };
}
