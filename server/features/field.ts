/** The idle fight of the current stage. The client fights; the server picks the waves and their rewards. */
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { StageMsg } from '#src/proto';
import { Currency } from './assets';
import { idleIncome } from './experienceRate';
import { pick } from './finds';
import { isBoxFull, search } from './hangUp';
import { heroesOf } from './heroes/Hero';
import { currentStage } from './stageProgress';

const wave = { normal: 1, elite: 2, boss: 3 };
/** Seconds that a fight takes, by the kind of the wave. */
const fightSeconds: Readonly<Record<number, number>> = { [wave.normal]: 8, [wave.elite]: 10, [wave.boss]: 15 };

const fieldOf = keptState('field.field', (_: Player) => ({ isFighting: false }));

/** The wave's award is only for display: those earnings are already in the idle box. A full one earns no more. */
function nextWave(player: Player) {
  const stage = currentStage(player) ?? refuse(Code.notOpen);
  const { afk_monster = [], afk_elitemonster, afk_boss, afk_rate = [1], walking_time = 0 } = stage;
  const type = 1 + pick(afk_rate, player.game.random());
  const first = afk_monster[0] ?? refuse(Code.notOpen);
  const [m_id, count] = { [wave.elite]: afk_elitemonster, [wave.boss]: afk_boss }[type] ?? first;
  const more = type === wave.normal ? heroesOf(player).length - 1 : 0;
  const fight = fightSeconds[type]!;
  const { exp, gold } = idleIncome(player, isBoxFull(player) ? 0 : walking_time + fight);
  return {
    hb: { m_type: type, m_id, num: count + more, fight_time: 1000 * fight, run_time: 1000 * walking_time },
    award: {
      award_goods: search(player).map(([base_id, num]) => ({ base_id, num })),
      award_asset: gold > 0 ? [{ asset_type: Currency.gold, asset_num: gold }] : [],
      exp,
    },
  };
}

handle(StageMsg.StartFieldFight, (player) => {
  // Settles earlier finds first, so that they don't all drop from one wave.
  search(player);
  fieldOf(player).isFighting = true;
  return nextWave(player);
});

handle(StageMsg.NextFieldMonsters, (player) => {
  if (!fieldOf(player).isFighting) refuse(Code.badRequest);
  return nextWave(player);
});

handle(StageMsg.StopFieldFight, (player) => {
  fieldOf(player).isFighting = false;
});
