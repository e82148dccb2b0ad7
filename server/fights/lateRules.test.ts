/*
 * Checks combat and attribute rules on developed teams: the skills of the best equipment, the
 * damage that late bosses take, the sites of the roaming stage, and the bonuses of genes and
 * suits. The tests share one content pack, but each starts its own career from it, so gear and
 * genes given in one don't reach another. The equipment test steps through battles itself because
 * it must see the fighters after each round, while the boss test needs only the finished report.
 * Fixed seeds make the fights repeatable.
 */
import { describe, expect, test } from 'vitest';
import { equipment } from '#content/features/equipment';
import { stepId } from '#content/features/suits';
import { bossOf } from '#content/maps/monsters';
import { roamingStage } from '#content/maps/roamingStage';
import { equipmentSkills, OVERLOAD_SHOT, PIERCING_BEAM } from '#content/skills/equipment';
import { StateId } from '#content/skills/states';
import { giveItems } from '#server/features/bag/index';
import { wornBy } from '#server/features/equipment/worn';
import { makeGenes } from '#server/features/genes/Genes';
import { geneSkills, slotOf } from '#server/features/genes/HeroGenes';
import { develop } from '#server/features/gm/developed';
import { recruit } from '#server/features/gm/progress';
import { attributesOf } from '#server/features/heroes/attributes';
import { readContent } from '#server/game/content';
import { Career } from '#server/simulation/Career';
import { MathUtil } from '#src/battle/rules/MathUtil';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import { getSkillById } from '#src/battle/rules/SkillState';
import { EAFCompType, type FighterComp } from '#src/ecs/core';
import { type Pt_WarHeroAtt, SuitMsg } from '#src/proto';
import { Battle } from './Battle';
import { Battlefield } from './Battlefield';
import { fight } from './fight';
import { monsterFighters, playerFighters } from './fighters';
import { withRulesOf } from './withRulesOf';

const pack = readContent('public');
const JELLYFISH = 41009;

/** A developed team whose classes summon, poison, stun and cause bleeding. */
function developedTeam() {
  const { me } = new Career(pack, 2);
  for (const classId of [1, 3, 5]) recruit(me.player, classId);
  develop(me.player);
  return me;
}

describe('the best equipment', () => {
  const has = ({ buffState }: FighterComp, state: StateId) => buffState.buffMap.has(state);
  const skillOf = ({ skillState }: FighterComp, id: number) => getSkillById(skillState, id);
  // A pair of name and check, so that the list can be turned into a map as it is.
  type Sign = readonly [name: string, holds: (fighter: FighterComp) => boolean];

  /** Each must hold for some fighter after some round. */
  const signs: readonly Sign[] = [
    ...equipmentSkills.map(
      ({ id, name, pet_skill }): Sign => [
        `${name} is released`,
        (one) => {
          // A counter at its full length is the sign of a release. A fighter without the skill has
          // 0 for both, which would be equal too, so `cd` must be above 0. The last condition
          // wants pet skills on pets and the others on fighters that aren't pets.
          const { now_cd = 0, cd = 0 } = skillOf(one, id) ?? {};
          return cd > 0 && now_cd === cd && Boolean(pet_skill) === Boolean(one.skillState.isPet);
        },
      ],
    ),
    ['immunity', ({ buffState }) => buffState.immunityAbleArr.includes(StateId.steadfast)],
    ['healing', (one) => (one.buffState.buffMap.get(StateId.rallying)?.nowAddAttValue ?? 0) > 0],
    ['a brand hurts', (one) => (one.buffState.buffMap.get(StateId.branded)?.nowAddAttValue ?? 0) < 0],
    ['a charge', (one) => has(one, StateId.charged)],
    ['a raised chance', (one) => has(one, StateId.surging) && skillOf(one, PIERCING_BEAM)?.trigger_pro === 5000],
    ['a lent skill', (one) => has(one, StateId.overloaded) && Boolean(skillOf(one, OVERLOAD_SHOT))],
  ];

  test('uses every one of its skills in duels of two teams that wear it', () => {
    const { game, player, heroes } = developedTeam();
    for (const hero of heroes) {
      for (const { id, part } of equipment.filter(({ quality }) => quality === 4)) {
        // Goes straight into the worn pieces, without passing through the bag. The key is the
        // part, so a hero wears one piece for each.
        wornBy(player, hero).set(part, { id: game.nextId(), kind: id, count: 1 });
      }
    }
    // Shared by all the duels: a sign has to hold only once in up to 20 seeds, and the loop ends
    // early when none is left.
    const unseen = new Map(signs);
    for (let seed = 1; seed <= 20 && unseen.size > 0; seed++) {
      // The same heroes stand on both sides, so each side's equipment meets its equal.
      const teams = [...playerFighters(player), ...playerFighters(player, 2)];
      withRulesOf(game, () => {
        MathUtil.seed = seed;
        const battle = new Battle(new Battlefield(game, roamingStage.mapId, 0), teams);
        while (!battle.isOver && battle.rounds.length < 600) {
          battle.playRound();
          const fighters = battle.units.map((unit) => unit[EAFCompType.Fighter]!);
          // Deleting the current entry while iterating over a map is allowed and skips no other
          // entry.
          for (const [name, holds] of unseen) if (fighters.some(holds)) unseen.delete(name);
          expect(fighters.filter(({ baseData }) => Number.isNaN(baseData.now_hp))).toEqual([]);
        }
      });
    }
    expect([...unseen.keys()]).toEqual([]);
  });
});

test.each([
  ['level', 34, { hero_lvl: 20 }],
  ['power', 42, { fightPower: 0 }],
])('a late boss takes less damage from a hero of low %s', (_, stage, lack) => {
  const { game, player } = developedTeam();
  // Returns the first loss of HP that the boss suffers. The hero is alone on its side, so the boss
  // is fighter 2. Losses are logged as negative numbers, hence the minus signs: a `hurt` of -120
  // gives 120.
  const firstHit = (hero: Pt_WarHeroAtt): number => {
    const { bs } = fight({ game, mapId: 0, seed: 1, heroes: [hero, ...monsterFighters(game, [bossOf(stage - 1)])] });
    const logs = bs.flatMap(({ pcs }) => pcs.flatMap(({ fight_log }) => fight_log?.skill_logs ?? []));
    return -logs.find(({ tar_id, hurt }) => tar_id === 2 && hurt < 0)!.hurt;
  };
  // The last fighter is the leader. `lack` is spread over this one later and replaces a single
  // field, so level and power are tested apart.
  const strong = { ...playerFighters(player).at(-1)!, fightPower: 1_000_000 };
  // Both fights have the same seed. Hits of 90 and 100 would give 0.9, which lies within the
  // bounds: the penalty must exist but cost less than 15 percent.
  const share = firstHit({ ...strong, ...lack }) / firstHit(strong);
  expect(share).toBeLessThan(1);
  expect(share).toBeGreaterThan(0.85);
});

test('the roaming stage has a fight at every site of its chapter', () => {
  const { game } = new Career(pack, 1).me;
  const row = [...game.tables.cfg_instanceplot.rows.values()].find(({ map_edit }) => map_edit)!;
  // Places count from 0, so a `point_num` of 5 would give 0 to 4.
  const fields = Array.from({ length: row.point_num! }, (_, place) => new Battlefield(game, row.map!, place));
  // Two sites with the same x would make the set smaller than the number of places.
  expect(new Set(fields.map(({ center }) => center.x)).size).toBe(roamingStage.places);
  for (const field of fields) {
    for (const { x, y } of [...field.takePlaces(1, [1]), ...field.takePlaces(2, [1])]) {
      expect(field.canStand(x, y) && Math.abs(x - field.center.x) < 4).toBe(true);
    }
  }
});

test('a gene with damage of its own adds it to its skill, and elite jewellery raises its attack', () => {
  const me = developedTeam();
  const { player } = me;
  const hero = me.heroes[0]!;
  const attack = () => attributesOf(player, hero).get(RoleAttrMap.base_attack)!;
  // Leaves the new gene in slot 1, where the check of `geneSkills` below finds it.
  const gainByGene = (): number => {
    // On the second call the gene of the first is still there. Without this line it would count in
    // both values and the gain would be 0.
    slotOf(hero, 1).gene = undefined;
    const without = attack();
    slotOf(hero, 1).gene = makeGenes(player, [JELLYFISH, 0, 50, 1])[0];
    return attack() - without;
  };
  const plain = gainByGene();
  // The gene was made with 50 as its third number, so the sum is 16 + 150 = 166.
  expect(geneSkills(player, hero)[0]).toMatchObject({ extra_hurt: 16 + 3 * 50 });

  giveItems(player, [[200106, 20]]);
  for (const part of [9, 10, 11]) {
    me.ask(SuitMsg.CS_EQUIP_SUIT_UPGRADE, { hero_id: hero.id, parts: stepId('general', part, 0) });
    me.ask(SuitMsg.CS_EQUIP_ELITE_SUIT_UPGRADE, { hero_id: hero.id, parts: stepId('elite', part, 0) });
  }
  // Compares gains, not attacks, so attack that the suits add by themselves cancels out. A gain of
  // 1000 would have to become 1005.
  expect(gainByGene() / plain).toBeCloseTo(1.005, 4);
});
