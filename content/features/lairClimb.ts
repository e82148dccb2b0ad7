/*
 * Generates the stages of the lair by crossing the list of areas with the list of keepers. A
 * running index from 0 to 49 drives nearly every number: level, ids, boss HP, rewards and unlocks
 * follow from it, so inserting or reordering an area or a keeper renumbers the stages after it.
 * The same keepers return in each area under its prefix, and from the second area on passivesOf
 * adds a mutation to their own skills. All of it is computed once, when the module loads.
 */
import type { Tone } from '#content/art/icons';
import { type AttributeName, RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import { FIRST_LAIR_STAGE } from '#src/config/lair';
import type { Pair } from '#src/config/rows/Row';
import { against, heroesAtLevel, levelsWorth, rounded } from './balance';
import { type BossName, bossBody, speciesIds } from './bosses';
import { droneParts, drones } from './drones';
import { mutationId, mutations } from './lairMutations';

/** The lair climb: five areas of ten stages, each with one boss and its brood. */

export const NEST_MAP = 406538;
const GOLD = 2;

/** Passive skills that a stage adds to its monsters or to the heroes. */
export const variations = {
  carapace: { id: 17_381, sign: ['layered-armor', 'green'] },
  bloodlust: { id: 17_382, sign: ['bestial-fangs', 'purple'] },
  venom: { id: 17_383, sign: ['poison-gas', 'green'] },
  adrenaline: { id: 17_384, sign: ['heart-beats', 'orange'] },
} satisfies Record<string, { id: number; sign: readonly [sign: string, tone: Tone] }>;

/**
 * Must stand above keepers, whose entries read these ids while the module loads.
 */
const { carapace, bloodlust, venom, adrenaline } = variations;

/**
 * The position sets the area's tier and its range of levels. The prefix goes straight before the
 * keeper's name, as in 腐化尸犬.
 */
const areas = [
  { name: '废弃站台', prefix: '游荡' },
  { name: '腐化隧道', prefix: '腐化' },
  { name: '孵化温床', prefix: '畸变' },
  { name: '尸潮深井', prefix: '狂化' },
  { name: '巢穴之心', prefix: '不朽' },
];

/**
 * A boss that recurs in all areas with the same body, style and traits. Only its level, power,
 * prefix and added mutations change.
 */
interface Keeper {
  readonly name: string;
  readonly body: BossName;
  /** How it fights, in a few words. */
  readonly style: string;
  /**
   * Ids of skills that its stage gives the monsters in every area, the first included. Absent
   * means none.
   */
  readonly monsters?: readonly number[];
  readonly heroes?: readonly number[];
  /** Its strengths and weaknesses beyond HP and attack. Rates are in ten-thousandths. */
  readonly traits: Partial<Record<AttributeName, number>>;
}

/** The bosses of an area's ten stages. */
const keepers: readonly Keeper[] = [
  {
    name: '感染者',
    body: 'patientZero',
    style: '重击',
    traits: { penetrate: 500, penetrate_add_rate: 1000, physics_hurt_add_rate: 500, base_hit: 10, hit_add_rate: 500 },
  },
  {
    name: '尸犬',
    body: 'hellHound',
    style: '撕咬',
    traits: {
      flame_hurt_add_rate: 1000,
      flame_mininjury_rate: 2000,
      frost_mininjury_rate: -2000,
      light_time_add_rate: 3000,
      light_layer_add: 1,
    },
  },
  {
    name: '食腐虫',
    body: 'plagueBeetle',
    style: '剧毒',
    monsters: [venom.id],
    traits: {
      poison_hurt_add_rate: 1000,
      poison_mininjury_rate: 2000,
      flame_mininjury_rate: -1000,
      poison_time_add_rate: 3000,
      poison_layer_add: 1,
    },
  },
  {
    name: '血藤',
    body: 'bloodVine',
    style: '缠绕',
    traits: {
      bleed_hurt_add_rate: 1000,
      bleed_hurt_mininjury_rate: 2000,
      bleed_time_add_rate: 3000,
      bleed_layer_add: 1,
      continue_hurt_add_rate: 500,
      continue_mininjury_rate: -1000,
    },
  },
  {
    name: '铁甲虫',
    body: 'ironBeetle',
    style: '坚甲',
    monsters: [carapace.id],
    heroes: [adrenaline.id],
    traits: {
      physics_mininjury_rate: 1000,
      magic_mininjury_rate: -1000,
      near_mininjury_rate: 500,
      far_mininjury_rate: -500,
      single_mininjury_rate: 500,
      group_mininjury_rate: -500,
    },
  },
  {
    name: '血獠',
    body: 'crimsonHound',
    style: '撕咬',
    traits: { deadly: 300, deadly_add_rate: 2000, near_hurt_add_rate: 500, single_hurt_add_rate: 500 },
  },
  {
    name: '孢子母',
    body: 'sporeGiant',
    style: '剧毒',
    monsters: [venom.id],
    traits: {
      negative_hurt_add_rate: 500,
      negative_time_add_rate: 2000,
      negative_hurt_mininjury_rate: 1000,
      magic_hurt_add_rate: 500,
    },
  },
  {
    name: '督军',
    body: 'warlordApe',
    style: '重击',
    traits: { role_hurt_add_rate: 500, group_hurt_add_rate: 500, hit_power_restore: 3, power_restore_add_rate: 2000 },
  },
  {
    name: '育巢者',
    body: 'radiantMother',
    style: '嗜血',
    monsters: [bloodlust.id],
    traits: {
      violent_mininjury_rate: 1000,
      deadly_resist_rate: 500,
      deadly_mininjury_rate: 1000,
      penetrate_resist_rate: 500,
      penetrate_mininjury_rate: 1000,
      boos_hurt_drop_rate: 300,
    },
  },
  {
    name: '尸王',
    body: 'corpseKing',
    style: '全能',
    monsters: [carapace.id, bloodlust.id],
    heroes: [adrenaline.id],
    traits: {
      absolute_hit: 1,
      all_hurt_add_rate: 300,
      all_hurt_drop_rate: 300,
      defy_resist_rate: 500,
      frost_hurt_add_rate: 1000,
      far_hurt_add_rate: 500,
    },
  },
];

/** Every fifth stage unlocks a drone core, lowest quality first. */
const UNLOCK_EVERY = 5;
/** A stage's experience reward, in level-ups per hero. */
const LEVEL_UPS = 0.15;

/**
 * Amounts grow in steps. Index 0 gives 600 gold, 4 screws and 1 servo; index 49 gives 7950 gold,
 * 13 screws, 5 servos and 3 modules.
 */
function rewardsOf(index: number): Pair[] {
  const rewards: Pair[] = [
    [GOLD, 600 + 150 * index],
    [droneParts.screws, 4 + Math.floor(index / 5)],
    [droneParts.servo, 1 + Math.floor(index / 10)],
  ];
  // Below index 15 the division gives 0, so the module is left out rather than listed with an
  // amount of zero.
  return index < 15 ? rewards : [...rewards, [droneParts.module, Math.floor(index / 15)]];
}

/** Returns the passive skills of a stage's monsters and heroes. The first area has none but its keepers' own. */
function passivesOf(index: number, { monsters = [], heroes = [] }: Keeper) {
  // Negative throughout the first area, where indexes 0 to 9 give -10 to -1, and 0 at the first
  // stage of the second.
  const place = index - keepers.length;
  // The 17 entries wrap around over 40 stages, so index 27 uses the first entry again. As keepers
  // repeat every 10 stages, one keeper meets different entries: the first keeper gets entries 0,
  // 10, 3 and 13 in areas two to five.
  const added = place < 0 ? undefined : mutations[place % mutations.length];
  // The keeper's skills are already ids, while mutations are names and need mutationId.
  return {
    ofMonsters: [...monsters, ...(added?.monsters ?? []).map(mutationId)],
    ofHeroes: [...heroes, ...(added?.heroes ?? []).map(mutationId)],
  };
}

export const lairStages = areas.flatMap(({ name, prefix }, area) =>
  keepers.map((keeper, place) => {
    // Both counters start at 0: the third area's fourth keeper has index 2 * 10 + 3 = 23.
    const index = area * keepers.length + place;
    // Runs from 22 at index 0 through 58 at index 23 (57.65 rounded) to 98 at index 49.
    const lv = Math.round(22 + 1.55 * index);
    const common = { lv, range_hate: 10 };
    // Ids advance by 10 per stage, which leaves room for the brood's id right after the boss's.
    // The HP percentage rises from 240 to 289 over the climb, while the attack percentage stays at
    // 130.
    const boss = {
      ...common,
      id: 5_380_001 + 10 * index,
      monstername: prefix + keeper.name,
      profession: bossBody(keeper.body),
      monsterexp: rounded(levelsWorth(lv, LEVEL_UPS)),
      isBoss: true,
      /** HP and attack, in percent of a small monster's. */
      power: against(heroesAtLevel(lv), [240 + index, 130]),
      traits: Object.entries(keeper.traits).map(([name, value]): Pair => [RoleAttrMap[name as AttributeName], value]),
    };
    // Species and name alternate together: beetles at even places, hounds at odd ones. The
    // percentages are the same on all stages, so a brood grows only through its level.
    const brood = {
      ...common,
      id: boss.id + 1,
      monstername: place % 2 ? '巢穴猎犬' : '巢穴幼虫',
      profession: place % 2 ? speciesIds.hound : speciesIds.beetle,
      isBoss: false,
      power: against(heroesAtLevel(lv), [40, 90]),
      traits: [],
    };
    // Adds 1 because stages are counted from one: indexes 4, 9, 14 and so on unlock a core.
    const unlocks = (index + 1) % UNLOCK_EVERY === 0;
    // Index 4 takes the first drone and index 9 the second. The remainder starts the list over if
    // there are fewer drones than unlocks. The level restarts at 1 in each area, whereas the id
    // runs on.
    return {
      id: FIRST_LAIR_STAGE + index,
      name,
      tier: area + 1,
      level: place + 1,
      keeper,
      passives: passivesOf(index, keeper),
      boss,
      brood,
      unlock: unlocks ? drones[Math.floor(index / UNLOCK_EVERY) % drones.length]?.core : undefined,
      drop: { id: 638_001 + index, show_item: rewardsOf(index) },
    };
  }),
);
