/*
 * Turns the lair stages into rows, each with one boss and two of its brood. Variations, unlocks
 * and sweeps are added only to the rows they apply to.
 */
import { lairStages, NEST_MAP } from '#content/features/lairClimb';

const DIAMOND = 1;
/**
 * One price per sweep: the first two are free and the other three cost 10. The number of sweeps is
 * the length of this list, so adding a price also allows another sweep.
 */
const sweepPrices = [0, 0, 10, 10, 10];
const sweeps = {
  mop_able: 1,
  mop_times: [[0, sweepPrices.length]],
  mop_cost: sweepPrices.map((price) => [DIAMOND, price] as const),
};

export default lairStages.map(({ id, name, tier, level, keeper, passives, boss, brood, unlock, drop }, index) => ({
  id,
  name,
  instance_type: 14,
  instance_tier: tier,
  instance_lv: level,
  map_afk: NEST_MAP,
  challenge_time: 60,
  afk_monster: [
    [boss.id, 1],
    [brood.id, 2],
  ],
  level: `${boss.lv}级`,
  skill: keeper.style,
  fight: `${boss.power[0]}%`,
  award_drop_id: [drop.id],
  // Auto-challenge stops at the end of an area, so that the player sees the next one before entering it.
  auto_challenge: level === 10 ? 0 : 1,
  ...(passives.ofMonsters.length > 0 && { variation: 1, mon_variation: passives.ofMonsters }),
  ...(passives.ofHeroes.length > 0 && { player_variation: passives.ofHeroes }),
  ...(unlock && { item_unlock: unlock }),
  ...(index > 0 && sweeps),
})) satisfies Tables['cfg_instanceZombie'][];
