import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import type { GeneEntry, Pair } from '#src/config/rows/Row';
import { heroesAtLevel, sharedBoss } from './balance';
import { type BossName, bossBody } from './bosses';
import { equipmentId } from './equipment';
import { bloodId } from './growthGoods';
import { samples } from './soulMachines';
import { tacticItems } from './tactics';

/**
 * Entry requirement and strength of each boss rank. A boss loses HP every second by the damage of all attacking teams.
 */
const ranks = [10, 18, 25, 32, 40, 50, 60, 72, 88].map((level, rank) => ({
  heroes: rank === 0 ? 1 : heroesAtLevel(level),
  level,
  ...sharedBoss(level, 70 + 5 * rank),
}));

type Boss = readonly [name: string, body: BossName, desc: string];

/** Three bosses per tier, weakest first. All players on a server share them. */
const worldNames: readonly Boss[] = [
  ['废土巨甲', 'rockBeetle', '荒原上的第一课：会动的山丘不是山丘。'],
  ['沙暴犬王', 'sandHound', '它追着风暴跑，风暴追着它跑，谁也没有追上谁。'],
  ['荒原魔藤', 'fireVine', '根扎在旧时代的油井里，开出来的花一点就着。'],
  ['攻城者零号', 'siegeWalker', '接到的最后一条命令是“进攻”，没有人告诉它战争结束了。'],
  ['岩浆母虫', 'magmaWorm', '甲壳缝里透着红光，靠近时记得先关掉燃油阀。'],
  ['蛮荒暴猿', 'savageApe', '把坦克当核桃敲，味道不好，但它不挑食。'],
  ['猩红猎王', 'crimsonHound', '三支讨伐队的旗帜挂在它的巢穴门口，都是它自己挂的。'],
  ['深渊树母', 'elderTree', '地图上消失的那座小镇，就在它的树荫下面。'],
  ['末日巨像', 'doomColossus', '旧时代最后一台战争机器，它的倒计时从未停过。'],
];

/** Three bosses per part of the jungle, from the edge inwards. */
const jungleNames: readonly Boss[] = [
  ['毒刺藤妖', 'thornVine', '它只是想抱抱你，用一百二十根毒刺。'],
  ['荧光甲虫', 'glowBeetle', '夜里会发光，白天也会，别问为什么。'],
  ['变异头狼', 'alphaWolf', '嗅觉退化了，因为它已经不需要靠鼻子找到你。'],
  ['千年孢藤', 'sporeGiant', '吸一口它的花粉，你会梦见整片森林。'],
  ['失控采集机', 'drillMech', '仍在采集样本，只是样本的定义越来越宽。'],
  ['辐光巨猿', 'glowApe', '胸口的伤疤在黑暗里亮得像一盏灯。'],
  ['核心守望者', 'coreWatcher', '反应堆熔毁那天起，它就没有离开过岗位。'],
  ['衰变兽王', 'decayKing', '它每走一步，盖革计数器就尖叫一声。'],
  ['辐射源母体', 'radiantMother', '丛林里所有的光，都是它的孩子。'],
];

export const jungleParts = ['外围', '密林', '核心'] as const;

interface FieldBoss {
  /** Id of its copy. */
  readonly id: number;
  /** Row of `cfg_monster`, which is also its place on the map. */
  readonly monster: number;
  readonly name: string;
  readonly body: number;
  readonly desc: string;
  /** Starts at 0. */
  readonly tier: number;
  readonly drop: number;
}

const bossesOf = (names: readonly Boss[], firstCopy: number, firstMonster: number, firstDrop: number) =>
  names.map(([name, body, desc], index): FieldBoss & (typeof ranks)[number] => {
    const tier = Math.floor(index / 3);
    const own = { id: firstCopy + index, monster: firstMonster + index, drop: firstDrop + index };
    return { ...own, name, body: bossBody(body), desc, tier, ...ranks[index]! };
  });

export const worldBosses = bossesOf(worldNames, 2001, 5_400_001, 600_301);
export const jungleBosses = bossesOf(jungleNames, 7001, 5_410_001, 600_311);

/** The item that further jungle entries cost. */
export const jungleTonic = 200_145;

interface Drop {
  readonly show_item: readonly Pair[];
  readonly show_gene?: readonly GeneEntry[];
}

/** Loot for the owner of a world boss, by tier. */
const worldLoot: readonly Drop[] = [
  {
    show_item: [
      [2, 3000],
      [200_103, 5],
      [jungleTonic, 1],
      [200_102, 20],
    ],
    show_gene: [[41_002, 1, 1, 1]],
  },
  {
    show_item: [
      [2, 12_000],
      [200_103, 12],
      [jungleTonic, 2],
      [200_131, 2],
    ],
    show_gene: [
      [41_006, 1, 1, 1],
      [41_004, 1, 1, 1],
    ],
  },
  {
    show_item: [
      [2, 30_000],
      [200_103, 25],
      [jungleTonic, 3],
      [200_132, 2],
      [200_112, 1],
    ],
    show_gene: [
      [41_008, 2, 1, 1],
      [41_007, 2, 1, 1],
    ],
  },
];

const jungleLoot: readonly Drop[] = [
  {
    show_item: [
      [2, 2000],
      [200_151, 4],
      [200_153, 3],
    ],
  },
  {
    show_item: [
      [2, 8000],
      [200_151, 8],
      [200_152, 8],
      [200_153, 6],
    ],
  },
  {
    show_item: [
      [2, 20_000],
      [200_152, 15],
      [200_153, 12],
      [200_155, 3],
      [200_112, 1],
    ],
  },
];

const RUBY = 200_106;
const BLOODLINES = 5;
/** The three bosses of a tier drop a weapon, a breastplate and a necklace. */
const trophyParts = [6, 3, 9];

const dropOf = ({ drop, tier }: FieldBoss, loot: readonly Drop[], ...own: Pair[]): Tables['cfg_drop'] => ({
  ...loot[tier]!,
  id: drop,
  show_item: [...own, ...loot[tier]!.show_item],
});

export const fieldDrops = [
  ...worldBosses.map((boss, index) =>
    dropOf(
      boss,
      worldLoot,
      [equipmentId(trophyParts[index % trophyParts.length]!, boss.tier + 2), 1],
      [bloodId((index % BLOODLINES) + 1), boss.tier + 1],
      [tacticItems.order, 1],
    ),
  ),
  ...jungleBosses.map((boss) => dropOf(boss, jungleLoot, [RUBY, 2 * (boss.tier + 1)], [samples.rare, boss.tier + 1])),
];

/** Bonus for a boss's owner, which grows with the number of rivals: [players, attribute, hundredths of a percent]. */
export const ownerBonus = [
  [1, RoleAttrMap.attack_add_rate, 500],
  [2, RoleAttrMap.attack_add_rate, 1000],
  [4, RoleAttrMap.attack_add_rate, 2000],
] as const;
