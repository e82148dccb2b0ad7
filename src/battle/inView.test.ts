/*
 * Films a short fight on the scenes that the game's tables name and expects no faults, for teams
 * of one to five heroes. modesFor collects the fights from the tables, and filmOf picks the way to
 * play each one: as a boss fight, as waves, or as a replay of a fight computed by the server code.
 * The modes of a team run one after another in the same film, so each has to leave its fight
 * before the next begins.
 */
import { castArray, uniqBy } from 'es-toolkit/compat';
import { expect, test } from 'vitest';
import { fight } from '#server/fights/fight';
import { monsterFighters, playerFighters } from '#server/fights/fighters';
import type { Cell } from '#src/config/rows/Row';
import { type Film, openFilm, whileFilming } from './testFilm';

const FIELD = 380101;
/** Row of `cfg_general`: the next wave spawns when this few enemies are left. */
const FEW_ENEMIES = 34;
const SECONDS = 8;

/** Columns in which the game modes name their map and their enemies, as a list of monsters or of [monster, count]. */
const mapColumns = ['map_boss_id', 'map_id', 'map', 'map_afk', 'scene'];
const enemyColumns = ['boss_id', 'monster_id', 'monster', 'boss', 'afk_monster'];

interface Mode {
  readonly table: string;
  readonly mapId: number;
  readonly enemies: readonly number[];
}

/** Returns one fight for each scene of each table that names maps and enemies. Only a lone hero enters the barrier. */
function modesFor(teamSize: number): Mode[] {
  const fights = Object.entries(m.st.table).flatMap(([table, { rows }]) =>
    [...rows.values()].flatMap((row): Mode[] => {
      // The wider type allows looking up columns that this table may not have; they read as
      // undefined.
      const cells: Readonly<Record<string, Cell | undefined>> = { ...row };
      // The first column with a truthy cell wins, so the order of the names above is their
      // priority, and a map id of 0 counts as missing.
      const [mapId, enemies] = [mapColumns, enemyColumns].map((names) =>
        names.map((name) => cells[name]).find(Boolean),
      );
      if (!Number(mapId) || !Array.isArray(enemies)) return [];
      const each = enemies.flatMap((enemy) => {
        // A plain id counts once: 7 gives [7]. A pair is repeated, but at most six times, so [7,
        // 20] gives six 7s.
        const [id, count = 1] = castArray(enemy).map(Number);
        return Array.from({ length: Math.min(count, 6) }, () => id!);
      });
      return [{ table, mapId: Number(mapId), enemies: each }];
    }),
  );
  const open = fights.filter(({ table }) => table !== 'cfg_instanceSingleRole' || teamSize === 1);
  // Rows of one table whose maps share a scene file are filmed once, with the enemies of the first
  // such row. The same scene in another table is filmed again.
  return uniqBy(open, ({ table, mapId }) => `${table} ${m.st.table.cfg_map.row(mapId)?.mapUrl}`);
}

async function filmBoss(film: Film, { table, mapId, enemies }: Mode): Promise<void> {
  const { singleBossBattle, mpBossBattle } = m.battle_m;
  const battle = table === 'cfg_instanceBossPerson' ? singleBossBattle : mpBossBattle;
  await whileFilming(battle.startFight(mapId, enemies[0]!));
  await film.run(SECONDS);
  await whileFilming(battle.stopFight());
}

async function filmWaves(film: Film, { mapId, enemies }: Mode): Promise<void> {
  const { brushFight } = m.battle_m;
  // Each listed id becomes an entry of six monsters, whatever count its row had.
  const waves = enemies.map((id) => [id, 6] as const);
  await whileFilming(brushFight.init(waves, mapId, undefined, m.st.generalCfg(FEW_ENEMIES)));
  void brushFight.start();
  await film.run(SECONDS);
  brushFight.exitFight();
}

async function filmReport(film: Film, { table, mapId, enemies }: Mode): Promise<void> {
  const { player, server } = film.client;
  const { game } = server;
  // The whole fight is computed before anything is shown. The replay is then set up with the
  // fighters from the report, so both agree on who takes part.
  const report = fight({ game, mapId, heroes: [...playerFighters(player), ...monsterFighters(game, enemies)] });
  const { cmdFightCtrl } = m.battle_m;
  const walksIn = ['cfg_instanceplot', 'cfg_instanceMission'].includes(table);
  const config = { mapId, warHeros: report.war_heros, isMoveToStandBeforeReady: walksIn };
  await whileFilming(cmdFightCtrl.initPveFight(config));
  cmdFightCtrl.startFight(report);
  await film.run(SECONDS);
  await whileFilming(new Promise<void>((done) => cmdFightCtrl.exitFight(done)));
}

/**
 * Boss tables with several enemies are played as reports, because filmBoss passes on just the
 * first enemy.
 */
function filmOf({ table, enemies }: Mode): typeof filmReport {
  if (table === 'cfg_instanceBrushMonster') return filmWaves;
  return table.startsWith('cfg_instanceBoss') && enemies.length === 1 ? filmBoss : filmReport;
}

/** The first hero is a warrior, whom every player has. */
const teams = [[], [3], [3, 5], [3, 5, 4], [3, 5, 4, 6]];

// The size includes the first hero, who is not in the list: [3, 5] becomes [3, [3, 5]].
test.each(teams.map((others) => [1 + others.length, others] as const))(
  'all fighters are in view in every mode, with %i of the own heroes',
  async (teamSize, others) => {
    const film = await openFilm([
      `open_function ${FIELD}`,
      'pass_stage 12',
      ...others.map((id) => `add_hero ${id}`),
      'set_level 18',
    ]);
    const faults: string[] = [];
    for (const mode of modesFor(teamSize)) {
      await filmOf(mode)(film, mode);
      // splice(0) empties the film's list, so a fault is reported just once, under the mode in
      // which it occurred.
      faults.push(...film.faults.splice(0).map((fault) => `${mode.table}, map ${mode.mapId}, ${fault}`));
    }
    // Comparing after the loop makes a failure list the faults of all modes together.
    expect(faults).toEqual([]);
  },
);
