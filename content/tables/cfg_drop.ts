import { achievementDrops } from '#content/features/achievements';
import { activityDrops } from '#content/features/activities';
import { basicParts, partBox } from '#content/features/boosterArmor';
import { stones } from '#content/features/energyStones';
import { fieldDrops } from '#content/features/fieldBosses';
import { scoutsMap } from '#content/features/goods';
import { guildDrops } from '#content/features/guild';
import { guildBossDrops } from '#content/features/guildBosses';
import { lairStages } from '#content/features/lairClimb';
import { neutralDrops } from '#content/features/neutralBosses';
import { bossDrops } from '#content/features/personalBosses';
import { rushDrops } from '#content/features/rankRush';
import { shopDrops } from '#content/features/shopGoods';
import { stones as talentStones } from '#content/features/talents';

/** Contents of the boxes in features/goods.ts. Random and selectable rewards are defined by a drop package. */
export default [
  ...achievementDrops,
  ...activityDrops,
  ...bossDrops,
  ...fieldDrops,
  ...lairStages.map(({ drop }) => drop),
  ...neutralDrops,
  ...shopDrops,
  ...rushDrops,
  ...guildDrops,
  ...guildBossDrops,
  {
    id: 600101,
    show_item: [
      [100102, 1],
      [200102, 20],
      [200104, 5],
    ],
    show_gene: [[41002, 1, 1, 1]],
  },
  {
    id: 600111,
    package_id: [610111],
    show_item: [
      [200151, 5],
      [200152, 5],
      [200153, 5],
    ],
  },
  {
    id: 600112,
    package_id: [610112],
    show_item: [
      [200102, 100],
      [200131, 5],
      [200121, 4],
      [200133, 1],
      [1, 60],
    ],
  },
  {
    id: 600113,
    show_item: [
      [200132, 1],
      [200151, 10],
      [2, 5000],
    ],
  },
  {
    id: 600114,
    show_item: [
      [200131, 5],
      [200151, 10],
      [200133, 1],
    ],
  },
  {
    id: 600115,
    show_item: [
      [200104, 5],
      [2, 1000],
    ],
  },
  { id: 600116, package_id: [610116] },
  { id: 600310, package_id: [610310], show_item: stones.map(({ id }) => [id, 1] as const) },
  { id: 600711, package_id: [610711], show_item: talentStones.map(({ id }) => [id, 1] as const) },
  { id: partBox.drop, package_id: [partBox.package], show_item: basicParts.map(({ id }) => [id, 1] as const) },
  {
    id: scoutsMap.drop,
    show_item: [
      [200102, 10],
      [200104, 2],
      [2, 500],
    ],
  },
  { id: 600121, show_item: [[2, 500]] },
  { id: 600122, show_item: [[1, 50]] },
] satisfies Tables['cfg_drop'][];
