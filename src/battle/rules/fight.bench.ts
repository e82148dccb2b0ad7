/*
 * Builds a fight with its own small skill and state tables, runs it for 120 simulated seconds and
 * times each second separately. A second consists of ten steps, and in each step the fight AI acts
 * before the world ticks. The result is one line that compares the median time with a limit, so a
 * slow run shows in its ok flag and does not throw.
 */
import { MovementSystem } from '#src/ecs/core';
import { tick } from '#src/ecs/core/testWorld';
import type { BenchLine } from '#tools/bench/BenchLine';
import { AutoFightAI } from './AutoFightAI';
import type { FighterData } from './FighterConfig';
import { TestFight } from './testFighters';

const SECONDS = 120;
const LIMIT_MS = 5;

/**
 * The two skills that use this spread it first, so their own fields win: the second one replaces
 * range type 4 with 1 and priority 1 with 5.
 */
const blow = { hurt_range_type: 4, target_type: 2, skill_distance: 1.5, hurt1_aims: 2, gcd: 1, priority: 1 };

/** Measures the script time of a locally computed fight. Nobody dies, so all fighters stay active. */
export async function benchFight(): Promise<BenchLine[]> {
  const fight = new TestFight({
    cfg_skillV2: [
      { ...blow, id: 1, skill_type: 0, hurt1_damage_attack_bonus: 10_000 },
      {
        ...blow,
        id: 2,
        skill_type: 1,
        cd: 4,
        priority: 5,
        hurt1_damage_attack_bonus: 15_000,
        hurt_range_type: 1,
        range_params: [3],
        harm_count: [5000, 5000],
        harm_time: [200, 500],
        state1_id: 7,
        state1_rate: 5000,
        state1_aims: 2,
      },
      { id: 3, skill_type: 2, cd: 2, target_type: 13, trigger_type: [[1, 9]], trigger_pro: 3000 },
    ],
    cfg_stateV2: [
      {
        id: 7,
        function_type: 2,
        duration: 3,
        interval: 1,
        gain_type: 1,
        attribute_id: 11004,
        num: -5,
        overlay_type: 1,
      },
    ],
  });
  const attributes: FighterData = {
    hp: 1e9,
    now_hp: 1e9,
    violent: 1000,
    luck_rate: 1000,
    power: 100,
    sec_add_power: 5,
  };
  for (let i = 0; i < 13; i++) {
    const camp = i < 5 ? 1 : 2;
    const entity = fight.add({ ...attributes }, { camp, skills: [1, 2], passives: [3] });
    // Camp 1 starts at x = 8 and camp 2 at x = 16. Because y is i % 5, the last three fighters
    // share their points with the sixth to eighth.
    MovementSystem.resetEntityMotionAndTrans(entity, { x: camp * 8, y: i % 5 });
  }

  const times = Array.from({ length: SECONDS }, (_, second) => {
    const start = performance.now();
    for (let step = 0; step < 10; step++) {
      // The step number runs on across the seconds: step 3 of second 2 is 23.
      AutoFightAI.fieldFight(fight.fighters, fight.world, 10 * second + step);
      tick(fight.world, 6);
    }
    return performance.now() - start;
  });
  // Use the median, because the first seconds include JIT compilation.
  const median = times.sort((a, b) => a - b)[SECONDS >> 1]!;
  return [
    {
      name: 'One second of a fight, 5 against 8',
      value: `${median.toFixed(2)} ms`,
      limit: `${LIMIT_MS} ms`,
      ok: median <= LIMIT_MS,
    },
  ];
}
