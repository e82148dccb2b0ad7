/** Whether its fights may show stunts that take the whole screen. */
const stunts = { special_eff: 1 };

export default [
  { instance_type: 2, instance_name: '世界首领' },
  { instance_type: 3, instance_name: '个人首领' },
  { instance_type: 7, instance_name: '辐射丛林' },
  { instance_type: 8, instance_name: '主线关卡', ...stunts },
  { instance_type: 9, instance_name: '任务副本', ...stunts },
  { instance_type: 101, instance_name: '竞技场', map_id: 404301, ...stunts },
] satisfies Tables['cfg_instance'][];
