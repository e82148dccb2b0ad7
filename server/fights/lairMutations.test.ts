/*
 * Plays the lair's stages with a developed team until every mutation skill has been logged and
 * every state these skills name has been seen on a fighter. Two sets hold what is still missing:
 * the spy on the skill log empties one, and a look at all units after each round empties the
 * other. Both carry over from fight to fight and must be empty in the end.
 */
import { expect, test, vi } from 'vitest';
import { mutationSkills } from '#content/skills/lairMutations';
import { develop } from '#server/features/gm/developed';
import { recruit } from '#server/features/gm/progress';
import { readContent } from '#server/game/content';
import { Career } from '#server/simulation/Career';
import { BattleLogCompare } from '#src/battle/rules/BattleLogCompare';
import { MathUtil } from '#src/battle/rules/MathUtil';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import type { SkillItem } from '#src/battle/rules/SkillItem';
import { EAFCompType } from '#src/ecs/core';
import { Battle } from './Battle';
import { Battlefield } from './Battlefield';
import { monsterFighters, oneByOne, playerFighters, withBonuses, withPassives } from './fighters';
import { withRulesOf } from './withRulesOf';

/** The lair's first area has no mutations. */
const FIRST_AREA = 10;
/**
 * A round is a tenth of a second, so this is one minute.
 */
const MOST_ROUNDS = 600;
/** The developed team is too weak for the last areas, where it could not wound the monsters. */
const strengthened = [
  [RoleAttrMap.hp_add_rate, 30_000],
  [RoleAttrMap.attack_add_rate, 10_000],
] as const;

test('every mutation strikes in the lair, and each of its states takes hold', () => {
  // Some skills pick their targets without the fight's seed.
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  const { me } = new Career(readContent('public'), 2);
  for (const classId of [1, 6, 5, 7]) recruit(me.player, classId);
  develop(me.player);
  const { game, player } = me;
  const names = new Map(mutationSkills.map(({ id, name }) => [id, name]));
  // Holds names rather than ids, so that a failure is readable. Skills that share a name count as
  // one.
  const unseen = new Set(names.values());
  /** The states that some fighter must have had. */
  const states = new Set(
    mutationSkills.flatMap(({ state1_id, state2_id }) => [state1_id, state2_id].flatMap((id) => id ?? [])),
  );
  vi.spyOn(BattleLogCompare, 'clientSkillLog').mockImplementation((skill) => {
    unseen.delete(names.get((skill as SkillItem).id) ?? '');
  });

  const stages = me.rows('cfg_instanceZombie').slice(FIRST_AREA);
  // A rare mutation may miss its moment in one fight.
  for (const [attempt, stage] of Array(5).fill(stages).flat().entries()) {
    if (unseen.size + states.size === 0) break;
    withRulesOf(game, () => {
      // The attempt counts on through all five passes, so a stage meets a new seed each time: of
      // 40 stages, the first would get 0, 40, 80, 120 and 160.
      MathUtil.seed = attempt;
      // The leader comes last within a side, so the stage's first monster must end up there: [[7,
      // 2], [9, 1]] becomes 7, 7, 9 and then 9, 7, 7.
      const monsters = monsterFighters(game, oneByOne(stage.afk_monster).reverse());
      const battle = new Battle(new Battlefield(game, stage.map_afk, 0), [
        ...playerFighters(player).map((hero) => withPassives(withBonuses(hero, strengthened), stage.player_variation)),
        ...monsters.map((monster) => withPassives(monster, stage.mon_variation)),
      ]);
      BattleLogCompare.openLog = true;
      while (!battle.isOver && battle.rounds.length < MOST_ROUNDS) {
        battle.playRound();
        for (const unit of battle.units) {
          const { buffState, baseData } = unit[EAFCompType.Fighter]!;
          for (const id of buffState.buffMap.keys()) states.delete(id);
          // NaN spreads through later sums without an error, so the stage is named at once.
          if (Number.isNaN(baseData.now_hp)) throw new Error(`stage ${stage.id} breaks a fighter's HP`);
        }
      }
      // `withRulesOf` doesn't restore this flag.
      BattleLogCompare.openLog = false;
    });
  }
  expect([...unseen]).toEqual([]);
  expect([...states]).toEqual([]);
});
