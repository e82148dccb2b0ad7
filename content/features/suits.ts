/** The parts that suits are made of. Every part has nine tiers on each of two ladders. */

export const HIGHEST = 8;

interface Part {
  readonly part: number;
  readonly name: string;
  readonly sign: string;
}

/** Parts that form a set. `activate` lists the part counts at which a bonus applies. */
interface Group {
  readonly activate: readonly number[];
  readonly parts: readonly Part[];
  /** Bonus attributes by tier, then by number of parts. */
  readonly attributes: readonly (readonly (readonly [id: number, value: number])[])[];
  readonly rate: 'ornament_att_add' | 'armor_hp_add' | 'weapon_att_add';
}

const [hp, attack, defence] = [11001, 11009, 11012];

export const groups: readonly Group[] = [
  {
    activate: [2, 3],
    parts: [
      { part: 9, name: '项链', sign: 'gem-pendant' },
      { part: 10, name: '耳环', sign: 'earrings' },
      { part: 11, name: '戒指', sign: 'diamond-ring' },
    ],
    attributes: [[[attack, 8]], [[attack, 15]]],
    rate: 'ornament_att_add',
  },
  {
    activate: [2, 3, 4, 5],
    parts: [
      { part: 2, name: '头盔', sign: 'spartan-helmet' },
      { part: 3, name: '衣服', sign: 'breastplate' },
      { part: 4, name: '护腿', sign: 'armored-pants' },
      { part: 8, name: '护腕', sign: 'gauntlet' },
      { part: 5, name: '鞋子', sign: 'metal-boot' },
    ],
    attributes: [
      [[hp, 80]],
      [[defence, 10]],
      [[hp, 60]],
      [
        [hp, 140],
        [defence, 20],
      ],
    ],
    rate: 'armor_hp_add',
  },
  {
    activate: [2],
    parts: [
      { part: 6, name: '主武器', sign: 'bolter-gun' },
      { part: 12, name: '副武器', sign: 'energy-sword' },
    ],
    attributes: [[[attack, 25]]],
    rate: 'weapon_att_add',
  },
];

export const parts = groups.flatMap((group, index) => group.parts.map((part) => ({ ...part, group: index })));

export const ladders = { general: 1, elite: 2 } as const;
export type Ladder = keyof typeof ladders;

export const stepId = (ladder: Ladder, part: number, tier: number): number =>
  ladders[ladder] * 10_000 + part * 100 + tier;
export const suitId = (ladder: Ladder, group: number, tier: number): number =>
  ladders[ladder] * 1000 + group * 100 + tier;

/** Returns a tier's quality: white first, then two tiers per colour. */
export const qualityOf = (tier: number): number => Math.min(5, 1 + Math.ceil(tier / 2));

const material = { nano: 200102, alloy: 200151, crystal: 200152, ruby: 200106 };

/**
 * Returns the cost of going from `tier` to the next one. The nano material, which runs out first, comes first: the red dots
 * on the main screen only check that one.
 */
export function costOf(ladder: Ladder, part: number, tier: number): (readonly [id: number, count: number])[] {
  const isElite = ladder === 'elite';
  const forGear = isElite ? material.crystal : material.alloy;
  const special = part >= 9 && part <= 11 ? material.ruby : forGear;
  return [
    [material.nano, (isElite ? 10 : 5) * (tier + 1)],
    [special, (isElite ? 2 : 1) * (tier + 1)],
  ];
}

/** Returns the total cost of reaching `tier`. */
export const spentOn = (ladder: Ladder, part: number, tier: number): (readonly [id: number, count: number])[] => {
  const [first, second] = costOf(ladder, part, 0) as [readonly [number, number], readonly [number, number]];
  const times = (tier * (tier + 1)) / 2;
  return times > 0
    ? [
        [first[0], first[1] * times],
        [second[0], second[1] * times],
      ]
    : [];
};

const names = ['未激活', '青铜', '白银', '黄金', '铂金', '钻石', '星辉', '曜日', '苍穹'];
export const nameOf = (ladder: Ladder, part: string, tier: number): string =>
  `${names[tier]}${ladder === 'elite' ? '精英' : ''}${part}`;

export const pictureOf = (part: number): string => `suit_${part}`;
