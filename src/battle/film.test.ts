/*
 * Plays fights in the client against the game server's code and checks what is seen. The first two
 * tests run the field and the experience dungeon for 25 seconds each and expect the film to have
 * collected no faults. The last one compares the fighters' places in a replay with those that the
 * server's rules compute. Starts and stops that have to finish first are awaited through
 * whileFilming.
 */
import { expect, test } from 'vitest';
import { Battle } from '#server/fights/Battle';
import { Battlefield } from '#server/fights/Battlefield';
import { monsterFighters, playerFighters } from '#server/fights/fighters';
import { withRulesOf } from '#server/fights/withRulesOf';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { placeOf } from '#src/ecs/testCtrl';
import { type Film, openFilm, whileFilming } from './testFilm';

const FIELD = 380101;
/** Row of `cfg_general`: the next wave spawns when this few enemies are left. */
const FEW_ENEMIES = 34;
const MONSTER = 44101;

/** The first hero is a warrior. Together, these teams have all classes. */
const teams = [
  [2, 3, 4, 5],
  [6, 7, 8, 3],
];

const openTeam = (team: readonly number[]): Promise<Film> =>
  openFilm([`open_function ${FIELD}`, 'pass_stage 12', ...team.map((id) => `add_hero ${id}`), 'set_level 18']);

test.each(teams)(
  'in the field, nobody moves without walking, the heroes stay in view, and all HP bars are right: %i, %i, %i, %i',
  async (...team) => {
    const film = await openTeam(team);
    expect(await whileFilming(m.battle_m.showMatchUI())).toBe(true);
    await film.run(25);
    await whileFilming(m.battle_m.stopAllFieldFight());
    expect(film.faults).toEqual([]);
  },
);

test.each(teams)('the same holds for the waves of the experience dungeon: %i, %i, %i, %i', async (...team) => {
  const film = await openTeam(team);
  const { brushFight } = m.battle_m;
  const layer = m.st.table.cfg_instanceBrushMonster.row(2)!;
  // The first element of an entry is skipped: [1, 44101, 6] becomes [44101, 6].
  const waves = layer.afk_monster!.map(([, monster = 0, count = 0]) => [monster, count] as const);
  await whileFilming(brushFight.init(waves, layer.map_afk!, undefined, m.st.generalCfg(FEW_ENEMIES)));
  // The promise is not awaited, as the fight goes on while the film runs.
  void brushFight.start();
  await film.run(25);
  brushFight.stopFight();
  brushFight.exitFight();
  expect(film.faults).toEqual([]);
});

// The extra brackets keep each class list together as one argument, because test.each spreads the
// outer array of a case. The teams above are spread into single ids on purpose.
test.each([[[5]], [[1, 3, 4, 5, 6]]])(
  'in a replay, both sides stand where the server let them fight, against players and monsters: %j',
  async (classes) => {
    const film = await openFilm([3, 4, 5, 6].map((id) => `add_hero ${id}`));
    const { player, server } = film.client;
    const { game } = server;
    const { cmdFightCtrl } = m.battle_m;
    const mapId = game.tables.cfg_instance.row(ECopy.Arena)!.map_id!;
    const team = (camp: 1 | 2) =>
      playerFighters(player, camp).filter(({ heroatt }) => classes.includes(heroatt.hero_id));
    for (const [enemies, setUp] of [
      [team(2), cmdFightCtrl.initFightForPvp],
      [
        monsterFighters(
          game,
          classes.map(() => MONSTER),
        ),
        cmdFightCtrl.initPveFight,
      ],
    ] as const) {
      // The own team comes first, in the order in which both sides are compared below, since the
      // places are matched by index.
      const warHeros = [...team(1), ...enemies];
      // The battle is only constructed, not fought: its units already have their starting places.
      const { units } = withRulesOf(game, () => new Battle(new Battlefield(game, mapId, 0), warHeros));
      await whileFilming(setUp({ mapId, warHeros }));
      expect([...m.ecsCtrl.getSelfTeam(), ...m.ecsCtrl.getEnemys()].map(placeOf)).toEqual(units.map(placeOf));
      // Leaving has to be complete before the next round of the loop sets up its fight in the same
      // client.
      await whileFilming(new Promise<void>((done) => cmdFightCtrl.exitFight(done)));
    }
  },
);
