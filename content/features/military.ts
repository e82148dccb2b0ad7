import { rounded, typicalPower } from './balance';
import type { Goods } from './goods';

/** Military ranks and their promotion requirements. */

const attribute = { hp: 11001, attack: 11009, defence: 11012 };

export const medal = 200_421;

interface Rank {
  readonly name: string;
  /** Required level of the strongest hero. */
  readonly level: number;
  readonly power: number;
}

/** The share of a typical team's power that a rank requires. */
const POWER_SHARE = 0.7;

const rank = (name: string, level: number): Rank => ({
  name,
  level,
  power: level && rounded(POWER_SHARE * typicalPower(level)),
});

export const ranks: readonly Rank[] = [
  rank('列兵', 5),
  rank('下士', 10),
  rank('中士', 15),
  rank('上士', 21),
  rank('少尉', 28),
  rank('中尉', 36),
  rank('上尉', 45),
  rank('大尉', 55),
  rank('少校', 65),
  rank('中校', 78),
  rank('上校', 90),
  rank('将军', 0),
];

/** Ranks per metal. Each metal has a skill that levels up with them. */
const PER_METAL = 4;
export const rankSkill = (order: number): readonly [id: number, level: number] => [
  16_001 + Math.floor(order / PER_METAL),
  (order % PER_METAL) + 1,
];
export const rankSkills = [
  [16_001, 'shouting', 'bronze'],
  [16_002, 'rally-the-troops', 'silver'],
  [16_003, 'winged-sword', 'gold'],
] as const;

export const gainsOf = (order: number) =>
  [
    [attribute.hp, 20 * (order + 1) * (order + 2)],
    [attribute.attack, 2 * (order + 1) * (order + 2)],
    [attribute.defence, (order + 1) * (order + 2)],
  ] as const;

/** Promotion tasks per rank. Each one pays medals. */
const PER_RANK = 3;
const taskId = (order: number, index: number): number => 330_001 + 100 * order + index;
export const tasksOf = (order: number): number[] =>
  order + 1 < ranks.length ? Array.from({ length: PER_RANK }, (_, index) => taskId(order, index)) : [];
export const medalsFor = (order: number): number => 2 * (order + 1);
/** From the second promotion on, the tasks do not pay all medals: the rest comes from personal bosses or the shop. */
export const medalsNeeded = (order: number): number => PER_RANK * medalsFor(order) + 2 * order;

export const militaryGoods: readonly Goods[] = [
  {
    id: medal,
    name: '军功章',
    type: 4,
    rare: 4,
    overlay_num: 999,
    put_entrepot: 1,
    show: 1,
    art: ['jungongzhang', 'star-medal', 'gold'],
    des1: '晋升军阶的凭证，背面刻着得主的编号。',
  },
];
