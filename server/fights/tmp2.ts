/*
 * Prints, for several teams and stages, the lowest of the tried levels at which a team beats the
 * stage's bosses in at least two of three seeded fights.
 */
import { heroesOf } from '../features/heroes/Hero';
import { addHero } from '../features/heroes/team';
import { readContent } from '../game/content';
import { Game } from '../game/Game';
import { fight } from './fight';
import { monsterFighters, playerFighters } from './fighters';

const { tables, maps } = readContent('/work/main/public');
const game = new Game({ tables, maps, log: (...w) => console.log(...w) });
const world = [...game.worlds.values()][0]!;
let k = 0;
for (const classes of [[1], [3], [6], [7], [8], [1, 7], [1, 6, 7], [1, 6, 7, 8, 3]]) {
  const line = [];
  for (const rank of [0, 1, 2, 4, 9, 10, 19, 30, 49]) {
    const stage = [...tables.cfg_instanceplot!.rows.values()][rank];
    if (!stage) continue;
    const need = [];
    for (const lv of [1, 2, 3, 5, 8, 10, 15, 20, 30, 40, 60, 80]) {
      // A new player for each trial, with the counter keeping account and nickname unique.
      const player = world.add({ account: `a${++k}`, nickname: `b${k}`, headIcon: 1 });
      for (const c of classes) addHero(player, c, 'x');
      for (const h of heroesOf(player)) h.level = lv;
      const heroes = [
        ...playerFighters(player),
        ...monsterFighters(
          game,
          stage.boss!.map(([id]) => id),
        ),
      ];
      const r = [1, 2, 3].map((seed) => fight({ game, mapId: stage.map!, heroes, seed }));
      const wins = r.filter((x) => x.war_res === 1).length;
      if (wins >= 2) {
        // The time is that of seed 1, even if that was the fight lost. Ten rounds make a second.
        need.push(`L${lv}:${r[0]!.bs.length / 10}s`);
        break;
      }
    }
    // Shows "undefined" if no level was enough.
    line.push(`${rank + 1}→${need[0]}`);
  }
  console.log(classes.join('+'), line.join('  '));
}
