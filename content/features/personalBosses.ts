/*
 * Gives each of eight classes a chain of three bosses. Name, body and text come from the class's
 * chain, while level, layers, time and drop come from the rank at the same position. Bosses of one
 * rank therefore share one drop row, whatever their class. The boss id encodes class and rank, and
 * the monster id follows from it.
 */
import type { Pair } from '#src/config/rows/Row';
import { type BossName, bossBody } from './bosses';
import { medal } from './military';

type Boss = readonly [name: string, body: BossName, desc: string];

/** The bosses of each class, weakest first. */
const chains: readonly (readonly [Boss, Boss, Boss])[] = [
  [
    ['碎岩巨猿', 'rockApe', '它把整座采石场当成了自己的玩具箱。'],
    ['裂地甲王', 'rockBeetle', '甲壳里嵌着矿脉，走到哪里，哪里就塌方。'],
    ['山脉之影', 'drillMech', '旧时代的掘进机甲，挖穿了山，也挖丢了命令。'],
  ],
  [
    ['失控蜂母', 'beeQueen', '蜂群仍然听它的，它却不再听任何人的。'],
    ['蜂巢守卫', 'hiveMech', '守着一座早已空掉的蜂巢，见人就打。'],
    ['万蜂之藤', 'hiveVine', '每一朵花里都睡着一窝机械蜂。'],
  ],
  [
    ['夜行猎犬', 'nightHound', '只在断电的街区出没，脚步声比心跳还轻。'],
    ['无声机甲', 'stealthMech', '为暗杀而造，出厂时就没有装扬声器。'],
    ['暗影魔藤', 'shadowVine', '长在没有光的地方，也把光从别处偷走。'],
  ],
  [
    ['地下拳王', 'boxerApe', '连胜九十九场，第一百场没有对手敢来。'],
    ['液压暴君', 'pistonMech', '安全阀早就拆了，每一拳都是极限压力。'],
    ['不败巨猿', 'championApe', '拳场的灯灭了，它还在等下一声铃响。'],
  ],
  [
    ['缠绕藤妖', 'vineMother', '先缠住影子，再缠住影子的主人。'],
    ['深渊甲虫', 'abyssBeetle', '从下水道最深处爬上来，带着那里的黑。'],
    ['千触之母', 'deepKraken', '没有人数清过它的触手，数过的都没有回来。'],
  ],
  [
    ['瘟疫甲虫', 'plagueBeetle', '它停过的地方，连纳米药剂都会生锈。'],
    ['零号病患', 'patientZero', '第一个被治好的人，也是第一个变成这样的。'],
    ['腐化之母', 'rotMother', '医院的废墟里，只有它还在开花。'],
  ],
  [
    ['追踪猎犬', 'trackerHound', '闻过一次火药味，就能追你三座城。'],
    ['移动炮台', 'desertGun', '射程之内没有朋友，射程之外没有意义。'],
    ['荒原犬王', 'sandHound', '子弹在它的皮毛里攒了半斤，它只当是首饰。'],
  ],
  [
    ['带电甲虫', 'stormBeetle', '啃断了高压线，从此再也停不下来。'],
    ['过载机甲', 'stormMech', '电池永远是满的，理智永远是空的。'],
    ['雷暴核心', 'stormCore', '整片街区的停电，都能在它胸口找到原因。'],
  ],
];

/** Requirement and drop of each boss rank. `time` is the length of the fight in seconds. */
const ranks = [
  { level: 3, layers: 3, time: 20, drop: 600201 },
  { level: 20, layers: 4, time: 25, drop: 600202 },
  { level: 45, layers: 5, time: 25, drop: 600203 },
] as const;

/** The item that each challenge costs. */
export const bossPass = 200144;

/**
 * The position in the chain doubles as the index into `ranks`. Both have three entries, so the
 * lookup finds a rank for every boss; a longer chain would need another rank and drop row.
 */
export const personalBosses = chains.flatMap((chain, index) =>
  chain.map(([name, body, desc], rank) => {
    // Class ids start at 1 and follow the order of `chains`, so moving a chain hands its bosses to
    // another class. The second boss of the third class gets 3 * 100 + 1 + 1 = 302.
    const classId = index + 1;
    return { id: classId * 100 + rank + 1, classId, name, body: bossBody(body), desc, ...ranks[rank]! };
  }),
);

/**
 * A fixed offset, so no lookup is needed: boss 302 is monster 5300302. It doesn't check that the
 * boss exists.
 */
export const monsterOf = (bossId: number): number => 5_300_000 + bossId;

/**
 * Only the middle rank drops this item. In the recipes, three of them make one chest 200112, which
 * the top rank drops directly.
 */
const ALLOY_KEY = 200143;

/** Drops by boss rank. */
export const bossDrops: readonly { readonly id: number; readonly show_item: readonly Pair[] }[] = [
  {
    id: ranks[0].drop,
    show_item: [
      [2, 1000],
      [200102, 10],
      [200103, 3],
      [200104, 2],
      [medal, 1],
    ],
  },
  {
    id: ranks[1].drop,
    show_item: [
      [2, 4000],
      [200102, 25],
      [200103, 6],
      [200131, 1],
      [200151, 3],
      [medal, 2],
      [ALLOY_KEY, 1],
    ],
  },
  {
    id: ranks[2].drop,
    show_item: [
      [2, 10_000],
      [200103, 12],
      [200132, 1],
      [200152, 5],
      [200153, 5],
      [200112, 1],
      [medal, 3],
    ],
  },
];
