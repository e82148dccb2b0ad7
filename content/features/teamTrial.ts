import type { Pair } from '#src/config/rows/Row';
import { TRIAL_PASS_TYPE } from '#src/config/teamTrial';
import { against, heroesAtLevel, sharedBoss } from './balance';
import { type BossName, bossBody } from './bosses';
import { inhabitantsOf } from './experienceDungeon';

export const trialMaps = { firstHall: 407101, cell: 407201, bossCell: 407202 };

const [diamond, gold] = [1, 2];
const item = { nano: 200102, alloy: 200151, catalyst: 200153 };
export const trialPreview = [diamond, gold, item.nano, item.alloy, item.catalyst];

/** Upper limits of the five grades, in seconds. The last one is the layer's time limit. */
export const gradeLimits = [100, 140, 180, 240, 300] as const;
/** Reward of each grade, as a multiple of the lowest one's. */
const gradeShares = [2, 1.7, 1.4, 1.2, 1];

/** Seconds that one typical team of its level needs to kill a layer's boss. */
const BOSS_SECONDS = 40;

const wardens: readonly (readonly [name: string, body: BossName, level: number])[] = [
  ['霜甲异虫', 'frostWorm', 11],
  ['狱火猎犬', 'hellHound', 23],
  ['嗜血魔藤', 'bloodVine', 32],
  ['冰原巨猿', 'frostApe', 42],
  ['铁甲炮虫', 'ironBeetle', 54],
  ['雷暴狼王', 'stormWolf', 68],
  ['军阀暴猿', 'warlordApe', 82],
  ['黄金典狱长', 'goldenMech', 96],
];

/** The `monstertype` of small monsters and bosses. Only these get a model with an HP bar on a map. */
const [SMALL, BOSS] = [1, 3];

function awardOf(layer: number, share: number): Pair[] {
  const amounts: Pair[] = [
    [gold, 500 + 500 * layer],
    [item.nano, 2 + layer],
    [layer % 2 ? item.alloy : item.catalyst, 1 + layer],
  ];
  return amounts.map(([id, count]) => [id, Math.round(count * share)]);
}

/** Each layer has two monster passes and a boss. A pass's first monster also stands in the hall, so it is its own row. */
export const trialLayers = wardens.map(([name, body, lv], index) => {
  const id = index + 1;
  const { normals, elite } = inhabitantsOf(index);
  const monster = (place: number, kind: typeof elite, count: number, strength: Pair) => ({
    id: 5_650_000 + 10 * id + place,
    ...kind,
    monstertype: SMALL,
    lv,
    count,
    /** HP and attack, in percent of a small monster's. */
    power: against(heroesAtLevel(lv), strength),
  });
  const warden = {
    monstername: name,
    profession: bossBody(body),
    desc: `收容所第${id}区的主人。玻璃只是让它暂时不想出来。`,
  };
  const passes = [
    { type: TRIAL_PASS_TYPE.BRUSH, goal: '清剿{0}', monsters: [monster(1, normals[0], 6, [30, 75])] },
    {
      type: TRIAL_PASS_TYPE.NORMAL,
      goal: '镇压{0}',
      monsters: [monster(2, elite, 1, [150, 110]), monster(3, normals[1], 3, [30, 75])],
    },
    {
      type: TRIAL_PASS_TYPE.BOSS,
      goal: '击败{0}',
      monsters: [{ ...monster(4, warden, 1, [3000, 120]), monstertype: BOSS }],
    },
  ];
  return {
    id,
    body,
    warden: name,
    ...sharedBoss(lv, BOSS_SECONDS),
    map: trialMaps.firstHall + index,
    passes: passes.map((pass, place) => ({ id: 225_001 + 100 * id + place, ...pass })),
    awards: gradeShares.map((share, grade): Pair[] => [
      ...(grade === 0 ? [[diamond, 5] as const] : []),
      ...awardOf(id, share),
    ]),
    helpAward: awardOf(id, 0.5).slice(0, 2),
  };
});
