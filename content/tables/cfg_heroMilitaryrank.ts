const names = ['列兵', '下士', '中士', '上士', '少尉', '中尉', '上尉', '大尉', '少校', '中校', '上校', '将军'];

export default names.map((name, index) => ({
  military_rank: index + 1,
  name,
  icon: `icon_rank_${index + 1}.png`,
})) satisfies Tables['cfg_heroMilitaryrank'][];
