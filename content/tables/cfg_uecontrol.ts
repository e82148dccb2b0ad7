const atlas = 2;

export default [
  { id: 2000, var: 'UE_ANI_CLICK', type: atlas, ue_path: 'click', interval: 40, zh: '点击涟漪' },
  { id: 2017, var: 'UE_LOADING', type: atlas, loop: 1, ue_path: 'loading', interval: 60, zh: '加载中' },
] satisfies Tables['cfg_uecontrol'][];
