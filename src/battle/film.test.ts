import { expect, test } from 'vitest';
import { type Film, openFilm, whileFilming } from './testFilm';

const FIELD = 380101;
/** Row of `cfg_general`: the next wave spawns when this few enemies are left. */
const FEW_ENEMIES = 34;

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
  const waves = layer.afk_monster!.map(([, monster = 0, count = 0]) => [monster, count] as const);
  await whileFilming(brushFight.init(waves, layer.map_afk!, undefined, m.st.generalCfg(FEW_ENEMIES)));
  void brushFight.start();
  await film.run(25);
  brushFight.stopFight();
  brushFight.exitFight();
  expect(film.faults).toEqual([]);
});
