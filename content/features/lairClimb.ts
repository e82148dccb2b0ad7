import type { Tone } from '#content/art/icons';
import { FIRST_LAIR_STAGE } from '#src/config/lair';
import type { Pair } from '#src/config/rows/Row';
import { against, heroesAtLevel, levelsWorth, rounded } from './balance';
import { type BossName, bossBody, speciesIds } from './bosses';
import { droneParts, drones } from './drones';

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

const { carapace, bloodlust, venom, adrenaline } = variations;

const areas = [
  { name: '废弃站台', prefix: '游荡' },
  { name: '腐化隧道', prefix: '腐化' },
  { name: '孵化温床', prefix: '畸变' },
  { name: '尸潮深井', prefix: '狂化' },
  { name: '巢穴之心', prefix: '不朽' },
];

interface Keeper {
  readonly name: string;
  readonly body: BossName;
  /** How it fights, in a few words. */
  readonly style: string;
  readonly monsters?: readonly number[];
  readonly heroes?: readonly number[];
}

/** The bosses of an area's ten stages. */
const keepers: readonly Keeper[] = [
  { name: '感染者', body: 'patientZero', style: '重击' },
  { name: '尸犬', body: 'hellHound', style: '撕咬' },
  { name: '食腐虫', body: 'plagueBeetle', style: '剧毒', monsters: [venom.id] },
  { name: '血藤', body: 'bloodVine', style: '缠绕' },
  { name: '铁甲虫', body: 'ironBeetle', style: '坚甲', monsters: [carapace.id], heroes: [adrenaline.id] },
  { name: '血獠', body: 'crimsonHound', style: '撕咬' },
  { name: '孢子母', body: 'sporeGiant', style: '剧毒', monsters: [venom.id] },
  { name: '督军', body: 'warlordApe', style: '重击' },
  { name: '育巢者', body: 'radiantMother', style: '嗜血', monsters: [bloodlust.id] },
  { name: '尸王', body: 'corpseKing', style: '全能', monsters: [carapace.id, bloodlust.id], heroes: [adrenaline.id] },
];

/** Every fifth stage unlocks a drone core, lowest quality first. */
const UNLOCK_EVERY = 5;
/** A stage's experience reward, in level-ups per hero. */
const LEVEL_UPS = 0.15;

function rewardsOf(index: number): Pair[] {
  const rewards: Pair[] = [
    [GOLD, 600 + 150 * index],
    [droneParts.screws, 4 + Math.floor(index / 5)],
    [droneParts.servo, 1 + Math.floor(index / 10)],
  ];
  return index < 15 ? rewards : [...rewards, [droneParts.module, Math.floor(index / 15)]];
}

export const lairStages = areas.flatMap(({ name, prefix }, area) =>
  keepers.map((keeper, place) => {
    const index = area * keepers.length + place;
    const lv = Math.round(22 + 1.55 * index);
    const common = { lv, range_hate: 10 };
    const boss = {
      ...common,
      id: 5_380_001 + 10 * index,
      monstername: prefix + keeper.name,
      profession: bossBody(keeper.body),
      monsterexp: rounded(levelsWorth(lv, LEVEL_UPS)),
      isBoss: true,
      /** HP and attack, in percent of a small monster's. */
      power: against(heroesAtLevel(lv), [240 + index, 130]),
    };
    const brood = {
      ...common,
      id: boss.id + 1,
      monstername: place % 2 ? '巢穴猎犬' : '巢穴幼虫',
      profession: place % 2 ? speciesIds.hound : speciesIds.beetle,
      isBoss: false,
      power: against(heroesAtLevel(lv), [40, 90]),
    };
    const unlocks = (index + 1) % UNLOCK_EVERY === 0;
    return {
      id: FIRST_LAIR_STAGE + index,
      name,
      tier: area + 1,
      level: place + 1,
      keeper,
      boss,
      brood,
      unlock: unlocks ? drones[Math.floor(index / UNLOCK_EVERY) % drones.length]?.core : undefined,
      drop: { id: 638_001 + index, show_item: rewardsOf(index) },
    };
  }),
);
