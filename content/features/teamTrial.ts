import type { Pair } from '#src/config/rows/Row';
import { TRIAL_PASS_TYPE } from '#src/config/teamTrial';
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

/** `hp` is the boss's, and `strike` is what it takes from each team every second. */
const wardens: readonly (readonly [name: string, body: BossName, level: number, hp: number, strike: number])[] = [
  ['霜甲异虫', 'frostBeetle', 4, 9000, 16],
  ['狱火猎犬', 'hellHound', 10, 30_000, 42],
  ['嗜血魔藤', 'bloodVine', 18, 70_000, 90],
  ['冰原巨猿', 'frostApe', 28, 130_000, 180],
  ['铁甲炮虫', 'ironBeetle', 40, 220_000, 300],
  ['雷暴狼王', 'stormWolf', 55, 360_000, 480],
  ['军阀暴猿', 'warlordApe', 70, 600_000, 750],
  ['黄金典狱长', 'goldenMech', 90, 1_000_000, 1200],
];

/** The `monstertype` of small monsters and bosses. Only these get a figure with an HP bar on a map. */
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
export const trialLayers = wardens.map(([name, body, lv, hp, strike], index) => {
  const id = index + 1;
  const { normals, elite } = inhabitantsOf(index);
  const monster = (place: number, kind: typeof elite, count: number, [hp, attack]: Pair) => ({
    id: 5_650_000 + 10 * id + place,
    ...kind,
    monstertype: SMALL,
    lv,
    count,
    /** HP and attack, in percent of a small monster's. */
    power: [Math.round(hp * (1 + 0.35 * index)), Math.round(attack * (1 + 0.12 * index))] as const,
  });
  const warden = {
    monstername: name,
    profession: bossBody(body),
    desc: `收容所第${id}区的主人。玻璃只是让它暂时不想出来。`,
  };
  const passes = [
    { type: TRIAL_PASS_TYPE.BRUSH, goal: '清剿{0}', monsters: [monster(1, normals[0], 6, [45, 55])] },
    {
      type: TRIAL_PASS_TYPE.NORMAL,
      goal: '镇压{0}',
      monsters: [monster(2, elite, 1, [200, 100]), monster(3, normals[1], 3, [45, 55])],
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
    hp,
    strike,
    map: trialMaps.firstHall + index,
    passes: passes.map((pass, place) => ({ id: 225_001 + 100 * id + place, ...pass })),
    awards: gradeShares.map((share, grade): Pair[] => [
      ...(grade === 0 ? [[diamond, 5] as const] : []),
      ...awardOf(id, share),
    ]),
    helpAward: awardOf(id, 0.5).slice(0, 2),
  };
});
