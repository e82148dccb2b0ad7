const names: Record<number, string> = {
  1: 'zhanshi',
  2: 'zhaohuanshi',
  3: 'cike',
  4: 'quanshou',
  5: 'kongzhi',
  6: 'yiliao',
  7: 'nvqiang',
  8: 'fashi',
  1001: 'npc_zhihuiguan',
  1002: 'npc_boshi',
  1003: 'npc_jishi',
  1004: 'npc_shangren',
  1101: 'mon_fushechong',
  1102: 'mon_tengyao',
};

export default Object.entries(names).map(([id, name]) => ({
  id: Number(id),
  url: `${name}.lh`,
  headicon: `head_${name}.png`,
  bodyTextureUrl: `${name}.png`,
  ...(Number(id) < 1000 && { body_icon: `N_${name}.png` }),
})) satisfies Tables['cfg_mode'][];
