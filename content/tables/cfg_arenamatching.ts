/** [name, colour, honour each day, score that the next season begins with] */
const tiers = [
  ['青铜', '#e0a066', 20, 0],
  ['白银', '#d9e6f2', 40, 200],
  ['黄金', '#ffd65e', 70, 700],
  ['铂金', '#86f3f7', 110, 1200],
  ['钻石', '#4797f9', 160, 1700],
  ['大师', '#cf9bff', 220, 2200],
  ['王者', '#ff8465', 300, 2700],
] as const;
const width = 1000;

/** The highest tier's upper limit is unreachable. */
export default tiers.map(([name, color, award, reset], index) => ({
  id: index + 1,
  ranking: [Math.max(1, width * index), index === tiers.length - 1 ? 99_999 : width * (index + 1) - 1] as const,
  name: `[t=color:${color}]${name}[/t]`,
  award,
  reset,
})) satisfies Tables['cfg_arenamatching'][];
