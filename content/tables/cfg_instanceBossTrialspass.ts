/*
 * Flattens the trial layers into one row per pass, each carrying the id of its layer.
 */
import { sumBy } from 'es-toolkit';
import { trialLayers, trialMaps } from '#content/features/teamTrial';
import { TRIAL_PASS_TYPE } from '#src/config/teamTrial';

/**
 * An ordinary pass counts its monsters, so groups of 3 and 4 give 7. The boss columns must be
 * spread last, because they replace the map and the count set above them.
 */
export default trialLayers.flatMap(({ id: layer, passes, hp, strike }) =>
  passes.map(({ id, type, goal, monsters }) => ({
    id,
    layer_id: layer,
    target_type: type,
    target_explain: goal,
    boss_id: monsters.map((monster) => [monster.id, monster.count] as const),
    monster_num: sumBy(monsters, ({ count }) => count),
    map_boss_id: trialMaps.cell,
    ...(type === TRIAL_PASS_TYPE.BOSS && {
      map_boss_id: trialMaps.bossCell,
      // Until the server sends its HP, a boss shows 100 of these.
      monster_num: 100,
      blood_num: 2 + layer,
      hp_limit: hp,
      minus_hp: strike,
    }),
  })),
) satisfies Tables['cfg_instanceBossTrialspass'][];
