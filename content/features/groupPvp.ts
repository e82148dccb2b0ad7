/** Group PvP. A win brings 60 points and a defeat 20, so the free challenges of a month bring about 3,600. */
import { SeasonBoard } from '#src/config/groupPvp';

const [diamond, gold] = [1, 2];
const item = { nano: 200102, alloy: 200151, catalyst: 200153 };

/** [name, colour, points at which the next tier begins] */
const tiers = [
  ['新锐', '#7fe08a', 300],
  ['精英', '#e0a066', 800],
  ['先锋', '#d9e6f2', 1400],
  ['统领', '#ffd65e', 2100],
  ['战将', '#6fb6ff', 2900],
  ['霸主', '#cf9bff', 3800],
  ['巅峰', '#ff8465', 10_000],
] as const;

export const tierRows: Tables['cfg_groupPVP'][] = tiers.map(([name, color, next], index) => ({
  id: index + 1,
  ranking: [tiers[index - 1]?.[2] ?? 0, next - 1],
  icon: `uiRes/groupPVP/icon_tier_${index + 1}.png`,
  name: `[t=color:${color}]${name}[/t]`,
}));

/** The first match reaches the first reward, however it ends. */
export const pointRewardRows: Tables['cfg_groupRankingAward'][] = [20, 120, 300, 550, 800, 1400, 2100, 2900, 3800].map(
  (integration, index) => ({
    id: index + 1,
    integration,
    awards: [
      [diamond, 20 * (index + 1)],
      [gold, 5000 * (index + 1)],
      [index % 2 ? item.alloy : item.nano, 5 * (index + 1)],
    ],
  }),
);

/** [first place, last place, shares of the prize] */
const places = [
  [1, 1, 10],
  [2, 2, 8],
  [3, 3, 6],
  [4, 10, 4],
  [11, 30, 2],
  [31, 100, 1],
] as const;

export const seasonRewardRows: Tables['cfg_groupSeasonAward'][] = [SeasonBoard.local, SeasonBoard.cross].flatMap(
  (type) =>
    places.map(([first, last, shares], index) => ({
      id: 100 * type + index + 1,
      type,
      ranking: [first, last],
      awards: [
        [diamond, (type === SeasonBoard.cross ? 100 : 50) * shares],
        [type === SeasonBoard.cross ? item.catalyst : item.alloy, 5 * shares],
        [gold, 20_000 * shares],
      ],
    })),
);
