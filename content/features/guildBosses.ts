/*
 * Works out the guild bosses and their drops from a short list. Level and `seconds` set the hit
 * points through `sharedBoss`, and the position in the list sets the ids, so new bosses belong at
 * the end.
 */
import type { Pair } from '#src/config/rows/Row';
import { sharedBoss } from './balance';
import { bossBody } from './bosses';

const [diamond, gold] = [1, 2];
const item = { nano: 200102, geneShard: 200103, alloy: 200151, crystal: 200152, catalyst: 200153, injection: 200133 };

/**
 * Guild bosses. `body` is an id in `cfg_hero`, and `seconds` is how long one typical team of the level would need. Each
 * boss drops one material.
 */
export const guildBosses = [
  { name: '围城主机', body: bossBody('siegeHost'), level: 20, seconds: 120, material: item.alloy },
  { name: '噬墙虫后', body: bossBody('termiteQueen'), level: 45, seconds: 240, material: item.catalyst },
  { name: '破城巨猿', body: bossBody('wallBreaker'), level: 70, seconds: 480, material: item.crystal },
].map(({ seconds, ...boss }, index) => {
  // Each boss takes five drop ids in a row: three for the ranks, one for joining, one for the
  // kill. The second boss starts at 600,846.
  const firstDrop = 600_841 + 5 * index;
  return {
    ...boss,
    hp: sharedBoss(boss.level, seconds).hp,
    id: 12_001 + index,
    monster: 5_412_001 + index,
    rankDrops: [firstDrop, firstDrop + 1, firstDrop + 2],
    joinDrop: firstDrop + 3,
    killDrop: firstDrop + 4,
  };
});

const rankAward = (material: number, shares: number): Pair[] => [
  [diamond, 5 * shares],
  [material, 2 * shares],
  [item.geneShard, shares],
];

/**
 * `place` counts from 0, so the top three get 4, 3 and 2 shares. First place means 20 diamonds, 8
 * of the material and 4 gene shards.
 */
export const guildBossDrops = guildBosses.flatMap(({ material, rankDrops, joinDrop, killDrop }) => [
  ...rankDrops.map((id, place) => ({ id, show_item: rankAward(material, 4 - place) })),
  {
    id: joinDrop,
    show_item: [
      [gold, 2000],
      [material, 3],
      [item.nano, 5],
    ] as const,
  },
  { id: killDrop, show_item: [[item.injection, 1]] as const },
]);
